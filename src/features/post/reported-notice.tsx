import { useContext } from "react";
import { text } from "~/core/translations";
import { LayerContext } from "~/ui/navigation";
import styles from "./post-item.module.css";

/** Lies over a post that the user has reported, or whose page the user has blocked. */
export function ReportedNotice() {
  const screen = useContext(LayerContext);
  return (
    <div className={styles.reported}>
      <p>{text("This Post was Reported and blocked By You")}</p>
      {screen && (
        <button type="button" onClick={screen.close}>
          {text("Back")}
        </button>
      )}
    </div>
  );
}
