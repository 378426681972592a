import { PillButton } from "~/ui/buttons/action-buttons";
import { openCreation } from "../home/open-creation";
import styles from "./profile.module.css";
import { text } from "./texts";

/** Stands on the own page as long as it holds no posts. */
export const FirstPost = () => (
  <div className={styles.firstPost}>
    <h2>{text("Share photos and videos")}</h2>
    <p>{text("When you share photos and videos, they’ll appear on your profile.")}</p>
    <PillButton filled onClick={() => void openCreation()}>
      {text("Share your first photo or video")}
    </PillButton>
  </div>
);
