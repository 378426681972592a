import IconAt from "@tabler/icons-react/icons/IconAt";
import IconHash from "@tabler/icons-react/icons/IconHash";
import { type ReactNode, useEffect, useRef } from "react";
import { showToast } from "~/core/toast";
import { search } from "~/data/search/search";
import { Chip } from "~/ui/controls/chip";
import { TypeAheadField } from "~/ui/text/type-ahead-field";
import { text } from "../texts";
import { type CaptionLimit, completed, limited, wordAt, wordsOf } from "./caption";
import styles from "./publish-form.module.css";

const limits: Record<CaptionLimit, () => string> = {
  length: () => text("Your caption can’t be any longer."),
  tag: () => text("A post can have up to 30 hashtags."),
  mention: () => text("You can mention up to 30 people."),
};

async function suggestionsFor(word: string): Promise<readonly string[]> {
  if (!word) return [];
  const typed = word.slice(1);
  const found = await (word.startsWith("#") ? search.suggest("hashtags", typed) : search.suggestNames(typed));
  return found.ok ? found.value : [];
}

interface CaptionFieldProps {
  value: string;
  onChange: (caption: string) => void;
  /** Stands beside it. */
  children: ReactNode;
}

/** What the author says about the post, with suggestions for hashtags and names as they are being typed. */
export function CaptionField({ value, onChange, children }: CaptionFieldProps) {
  const field = useRef<HTMLTextAreaElement>(null);
  const caret = () => field.current!.selectionStart;
  useEffect(() => field.current!.focus({ preventScroll: true }), []);

  /** It moves once the new text stands. */
  const moveCaret = (at: number) =>
    requestAnimationFrame(() => {
      field.current?.focus();
      field.current?.setSelectionRange(at, at);
    });
  const change = (typed: string) => {
    const { caption, caret, limit } = limited(value, typed);
    onChange(caption);
    if (!limit) return;
    showToast(limits[limit]());
    moveCaret(caret);
  };
  const write = (caption: string, at: number) => {
    change(caption);
    moveCaret(at);
  };
  const begin = (sign: "#" | "@") => {
    const at = caret();
    const start = value.slice(0, at);
    const added = /\S$/.test(start) ? ` ${sign}` : sign;
    write(start + added + value.slice(at), at + added.length);
  };
  const select = (suggestion: string) => {
    const { caption, caret: at } = completed(value, caret(), suggestion);
    write(caption, at);
  };
  const words = [...wordsOf(value, "tag"), ...wordsOf(value, "mention")];
  return (
    <>
      <div className={styles.caption}>
        <TypeAheadField
          isMultiline
          value={value}
          placeholder={text("Describe your post…")}
          field={field}
          suggest={(typed) => suggestionsFor(wordAt(typed, caret()))}
          onChange={change}
          onSelected={select}
        />
        {children}
      </div>
      <div className={styles.words}>
        <button type="button" onClick={() => begin("#")}>
          <IconHash size={18} />
          {text("Hashtag")}
        </button>
        <button type="button" onClick={() => begin("@")}>
          <IconAt size={18} />
          {text("Mention")}
        </button>
        {[...new Set(words)].map((word, index) => (
          <Chip key={word} text={word} index={index} />
        ))}
      </div>
    </>
  );
}
