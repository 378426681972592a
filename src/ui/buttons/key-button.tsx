import styles from "./key-button.module.css";

interface KeyButtonProps {
  name: string;
  /** The edge that it stands at. */
  at?: "top" | "bottom" | "left" | "right";
  /** It stays where it is, since it has the focus, but does nothing. */
  isOff?: boolean;
  onClick: () => void;
}

/** Does what others do by a swipe. Only those who come with a keyboard, a switch or a screen reader meet it. */
export const KeyButton = ({ name, at = "top", isOff = false, onClick }: KeyButtonProps) => (
  <button
    type="button"
    className={styles.button}
    data-at={at}
    aria-disabled={isOff || undefined}
    onClick={() => isOff || onClick()}
  >
    {name}
  </button>
);
