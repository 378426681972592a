import IconLayoutGrid from "@tabler/icons-react/icons/IconLayoutGrid";
import { useEffect } from "react";
import { hideShortcutsButton, shortcutsButton, showShortcutsButton } from "~/core/shortcuts-button";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { navigation } from "~/ui/navigation/navigation";
import { text } from "./first-texts";
import styles from "./shortcuts-button.module.css";

const openShortcuts = async () => (await whenLoaded(import("./shortcuts")))?.openShortcuts();

/** The round button over the tabs; it opens the shortcuts. It stays away from the chats. */
export function ShortcutsButton() {
  const { size, opacity } = useNotifier(shortcutsButton);
  const { tab } = useNotifier(navigation);
  useEffect(() => {
    if (tab === "chat") return hideShortcutsButton();
    showShortcutsButton();
    return showWhileTouched();
  }, [tab]);

  return (
    <button
      type="button"
      className={styles.button}
      inert={size === 0}
      style={{ width: size, height: size, opacity }}
      aria-label={text("Shortcuts")}
      onClick={() => void openShortcuts()}
    >
      <IconLayoutGrid size={26} />
    </button>
  );
}

/** It is drawn in full while the user touches the screen. */
function showWhileTouched(): () => void {
  let lastTouch = 0;
  const wake = ({ buttons, timeStamp }: PointerEvent) => {
    if (buttons === 0 || timeStamp - lastTouch <= 1000) return;
    lastTouch = timeStamp;
    showShortcutsButton();
  };
  const stop = new AbortController();
  const options = { capture: true, passive: true, signal: stop.signal };
  document.addEventListener("pointerdown", wake, options);
  document.addEventListener("pointermove", wake, options);
  return () => stop.abort();
}
