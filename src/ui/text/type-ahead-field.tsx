import IconX from "@tabler/icons-react/icons/IconX";
import {
  type ComponentProps,
  type KeyboardEvent,
  type RefObject,
  useEffect,
  useId,
  useRef,
  useState,
} from "react";
import { Suggestions } from "~/core/suggestions";
import { textDirection } from "~/core/text-direction";
import { useNotifier } from "../hooks/use-notifier";
import { text } from "../texts";
import styles from "./type-ahead-field.module.css";
import { useGrowingField } from "./use-growing-field";
import { useRoomBelow } from "./use-room-below";

type Field = HTMLInputElement | HTMLTextAreaElement;

interface TypeAheadFieldProps {
  value: string;
  onChange: (value: string) => void;
  /** The lookup; it gets the text of the moment, the empty one too. */
  suggest: (text: string) => Promise<readonly string[]>;
  onSelected: (suggestion: string) => void;
  /** With it, every suggestion for the empty text can be taken off the list: a history. */
  onRemove?: (suggestion: string) => void;
  onSubmit?: () => void;
  placeholder: string;
  /** A text of several lines grows with what is typed, from three lines to five. */
  isMultiline?: boolean;
  field?: RefObject<Field | null>;
  input?: Pick<
    ComponentProps<"input">,
    "autoFocus" | "disabled" | "inputMode" | "enterKeyHint" | "maxLength"
  >;
}

/** A text field with suggestions under it while it is being used. */
export function TypeAheadField(props: TypeAheadFieldProps) {
  const { value, onChange, onSelected, onRemove, onSubmit, isMultiline = false } = props;
  const own = useRef<Field>(null);
  const field = props.field ?? own;
  const list = useId();
  const suggest = useRef(props.suggest);
  const [suggestions] = useState(() => new Suggestions((typed) => suggest.current(typed)));
  const [isOpen, setIsOpen] = useState(false);
  const [removed, setRemoved] = useState<readonly string[]>([]);
  const [marked, setMarked] = useState(-1);
  const room = useRoomBelow(field, isOpen);
  useGrowingField(field, value);
  const canRemove = onRemove && value === "";
  const found = useNotifier(suggestions.found);
  const shown = isOpen ? found.filter((one) => !(canRemove && removed.includes(one))) : [];

  useEffect(() => {
    suggest.current = props.suggest;
  }, [props.suggest]);
  useEffect(() => () => suggestions.stop(), [suggestions]);

  const start = () => {
    setIsOpen(true);
    setRemoved([]);
    suggestions.start(value);
  };
  const end = () => {
    setIsOpen(false);
    setMarked(-1);
    suggestions.stop();
  };
  const change = (next: string) => {
    onChange(next);
    setIsOpen(true);
    setMarked(-1);
    suggestions.change(next);
  };
  const select = (suggestion: string) => {
    // In a longer text the writer goes on.
    if (isMultiline) end();
    else field.current?.blur();
    onSelected(suggestion);
  };
  const press = (event: KeyboardEvent) => {
    const { key } = event;
    if (event.nativeEvent.isComposing) return;
    if ((key === "ArrowDown" || key === "ArrowUp") && shown.length > 0) {
      setMarked((marked + (key === "ArrowDown" ? 1 : shown.length + (marked < 0 ? 0 : -1))) % shown.length);
    } else if (key === "Enter" && shown[marked] !== undefined) select(shown[marked]);
    else if (key === "Enter" && !isMultiline && onSubmit) {
      // What was found lies under the suggestions and the keyboard.
      field.current?.blur();
      onSubmit();
    } else if (key === "Escape" && shown.length > 0) end();
    else return;
    event.preventDefault();
  };

  const TextField = isMultiline ? "textarea" : "input";
  return (
    <div className={styles.field}>
      <TextField
        {...(props.input as object)}
        ref={field as RefObject<never>}
        dir={textDirection(value || (props.placeholder ?? ""))}
        value={value}
        placeholder={props.placeholder}
        aria-label={props.placeholder}
        aria-autocomplete="list"
        {...(!isMultiline && { role: "combobox", "aria-expanded": shown.length > 0 })}
        aria-controls={list}
        aria-activedescendant={marked >= 0 ? `${list}-${marked}` : undefined}
        autoComplete="off"
        onChange={({ target }: { target: Field }) => change(target.value)}
        onFocus={start}
        onBlur={end}
        onKeyDown={press}
      />
      {shown.length > 0 && (
        <div id={list} className={styles.suggestions} style={{ maxHeight: room }} role="listbox">
          {shown.map((suggestion, index) => (
            <div key={suggestion}>
              <button
                type="button"
                id={`${list}-${index}`}
                role="option"
                aria-selected={index === marked}
                tabIndex={-1}
                // The field keeps the focus until the choice is made.
                onPointerDown={(event) => event.preventDefault()}
                onMouseDown={(event) => event.preventDefault()}
                onClick={() => select(suggestion)}
              >
                {suggestion}
              </button>
              {canRemove && (
                <button
                  type="button"
                  className={styles.remove}
                  aria-label={text("Remove {name}", { name: suggestion })}
                  onMouseDown={(event) => event.preventDefault()}
                  onClick={() => {
                    setRemoved([...removed, suggestion]);
                    onRemove(suggestion);
                  }}
                >
                  <IconX size={18} />
                </button>
              )}
            </div>
          ))}
        </div>
      )}
    </div>
  );
}
