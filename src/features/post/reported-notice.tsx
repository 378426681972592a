import { useContext } from "react";
import { PillButton } from "~/ui/buttons/action-buttons";
import { LayerContext } from "~/ui/navigation/navigation";
import { text } from "./first-texts";
import styles from "./post-item.module.css";

/** Lies over a post that the user has reported, or whose page the user has blocked. */
export function ReportedNotice() {
  const screen = useContext(LayerContext);
  return (
    <div className={styles.reported}>
      <p>{text("You reported this post or blocked the person who shared it.")}</p>
      {screen && (
        <PillButton filled onClick={() => screen.close()}>
          {text("Back")}
        </PillButton>
      )}
    </div>
  );
}
