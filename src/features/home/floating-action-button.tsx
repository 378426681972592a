import IconLayoutGrid from "@tabler/icons-react/icons/IconLayoutGrid";
import { floatingButton } from "~/core/floating-button";
import { showToastTimeOut } from "~/core/toast";
import { text } from "~/core/translations";
import { useNotifier } from "~/ui/use-notifier";
import styles from "./floating-action-button.module.css";

const openGrid = () =>
  import("./action-grid").then(({ openActionGrid }) => openActionGrid(), showToastTimeOut);

/** The round button over the tabs; it opens the action grid. */
export function FloatingActionButton() {
  const { size, opacity } = useNotifier(floatingButton);
  if (size === 0) return null;
  return (
    <button
      type="button"
      className={styles.button}
      style={{ width: size, height: size, opacity }}
      aria-label={text("Shortcuts")}
      onClick={() => void openGrid()}
    >
      <IconLayoutGrid size={26} />
    </button>
  );
}
