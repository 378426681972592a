/*
 * Opens four sheets that differ in what dragging has to cope with: little content, a long text, a
 * field and a sheet that can't be dismissed. Each is a function without parameters that calls
 * `open`, and the component turns the four into buttons.
 */
import { CornerButton } from "~/ui/buttons/action-buttons";
import { open } from "~/ui/navigation/navigation";
import { Example } from "../example";
import styles from "./draggable-sheets.module.css";

/**
 * Enough lines to give the long sheet something to scroll inside, where a drag can mean the lines
 * or the sheet. Each text is unique, as it serves as the key too.
 */
const lines = Array.from({ length: 60 }, (_, place) => `Line ${place + 1}`);

const short = () =>
  open("sheet", () => <div className={styles.panel}>Drag me down, or fling me.</div>, { label: "Short" });

const long = () =>
  open(
    "sheet",
    ({ close }) => (
      <div className={styles.panel}>
        <div className={styles.lines}>
          {lines.map((line) => (
            <p key={line}>{line}</p>
          ))}
        </div>
        <CornerButton onClick={() => close()}>Done</CornerButton>
      </div>
    ),
    { label: "Long" },
  );

const withField = () =>
  open(
    "sheet",
    () => (
      <div className={styles.panel}>
        <input aria-label="Answer" placeholder="It stays above the keyboard" />
      </div>
    ),
    { label: "Field" },
  );

/**
 * With `dismissible` off, the sheet needs a way out of its own, so the button calling `close` must
 * stay.
 */
const firm = () =>
  open(
    "sheet",
    ({ close }) => (
      <div className={styles.panel}>
        <CornerButton onClick={() => close()}>Only this closes it</CornerButton>
      </div>
    ),
    { label: "Firm", dismissible: false },
  );

export default function DraggableSheets() {
  return (
    <Example title="Sheets follow the finger; what scrolls inside them comes first">
      {Object.entries({ Short: short, Long: long, "With a field": withField, Firm: firm }).map(
        ([name, show]) => (
          <CornerButton key={name} onClick={show}>
            {name}
          </CornerButton>
        ),
      )}
    </Example>
  );
}
