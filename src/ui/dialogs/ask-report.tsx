import { useState } from "react";
import { CornerButton } from "../buttons/action-buttons";
import { open } from "../navigation/navigation";
import { openSheet, SheetHandle } from "../sheets/sheet";
import { text } from "../texts";
import styles from "./ask-report.module.css";

interface Report {
  /** The place of the chosen reason: the server knows it by that. */
  category: number;
  description: string;
  /** The page that is reported is to be blocked, too. */
  block: boolean;
}

/** Asks for what somebody or something is reported. Nothing comes back when the user turns away. */
export async function askReport(
  reasons: readonly string[],
  { offersBlock = false } = {},
): Promise<Report | undefined> {
  const category = await askReason(reasons);
  if (category === undefined) return;
  const details = open<Omit<Report, "category">>(
    "dialog",
    ({ close }) => <Details reason={reasons[category]!} offersBlock={offersBlock} close={close} />,
    { label: text("Report") },
  );
  const told = await details.closed;
  return told && { ...told, category };
}

const askReason = (reasons: readonly string[]): Promise<number | undefined> =>
  openSheet<number>(
    ({ close }) => (
      <>
        <SheetHandle />
        <ul className={styles.reasons}>
          {reasons.map((reason, category) => (
            <li key={reason}>
              <button type="button" onClick={() => close(category)}>
                {reason}
              </button>
            </li>
          ))}
        </ul>
      </>
    ),
    { label: text("Report") },
  ).closed;

interface DetailsProps {
  reason: string;
  offersBlock: boolean;
  close: (details?: Omit<Report, "category">) => void;
}

function Details({ reason, offersBlock, close }: DetailsProps) {
  const [description, setDescription] = useState("");
  const [block, setBlock] = useState(false);
  const send = () => close({ description, block });
  return (
    <form
      className={styles.details}
      onSubmit={(event) => {
        event.preventDefault();
        send();
      }}
    >
      <label>
        {text("Description ({reason})", { reason })}
        <input
          // biome-ignore lint/a11y/noAutofocus: the dialog opens for this field alone.
          autoFocus
          dir="auto"
          value={description}
          onChange={(event) => setDescription(event.target.value)}
        />
      </label>
      {offersBlock && (
        <label className={styles.block}>
          <input type="checkbox" checked={block} onChange={() => setBlock(!block)} />
          {text("Report and block")}
        </label>
      )}
      <CornerButton filled onClick={send}>
        {text("Send")}
      </CornerButton>
      <CornerButton onClick={() => close()}>{text("Cancel")}</CornerButton>
    </form>
  );
}
