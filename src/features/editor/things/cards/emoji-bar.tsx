/*
 * Shows a row of emoji buttons to scroll through, with a mark for the page in view. The caller
 * owns the choice and passes it back in as `chosen`; only the page is kept here, worked out from
 * how far the row is scrolled.
 */
import { useState } from "react";
import { text } from "../../texts";
import styles from "./emoji-bar.module.css";

/**
 * Each serves as its button's key, so none may occur twice.
 */
const emojis = [
  ...["😍", "😂", "😀", "🔥", "😠", "😱", "😢", "🙌"],
  ...["🤣", "🙂", "🙃", "😉", "😊", "😇", "🥰", "🤩"],
  ...["😘", "😗", "☺️", "😚", "🤔", "❤️", "💯", "👌"],
];
/**
 * Three pages of eight for the 24 emojis above; the two have to change together.
 */
const pages = [0, 1, 2];

/** Emojis side by side, eight to a page, to choose one of them. */
export function EmojiBar(props: { chosen: string; onChoose: (emoji: string) => void }) {
  const [page, setPage] = useState(0);
  return (
    <div className={styles.bar}>
      <fieldset
        aria-label={text("Emojis")}
        onScroll={({ currentTarget: { scrollLeft, clientWidth } }) =>
          setPage(Math.round(scrollLeft / clientWidth))
        }
      >
        {emojis.map((emoji) => (
          <button
            key={emoji}
            type="button"
            aria-pressed={emoji === props.chosen}
            onClick={() => props.onChoose(emoji)}
          >
            {emoji}
          </button>
        ))}
      </fieldset>
      {pages.map((each) => (
        <i key={each} data-shown={each === page || undefined} />
      ))}
    </div>
  );
}
