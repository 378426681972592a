import { text } from "../../texts";
import styles from "./emoji-bar.module.css";

const emojis = [..."😍 😂 😀 🔥 😠 😱 😢 🙌 🤣 🙂 🙃 😉 😊 😇 🥰 🤩 😘 😗 ☺️ 😚 🤔 ❤️ 💯 👌".split(" ")];

/** Emojis side by side, to choose one of them. */
export const EmojiBar = (props: { chosen: string; onChoose: (emoji: string) => void }) => (
  <fieldset className={styles.bar} aria-label={text("Emojis")}>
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
);
