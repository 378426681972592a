import IconDots from "@tabler/icons-react/icons/IconDots";
import { memo, useContext } from "react";
import { BackButton } from "~/ui/buttons/back-button";
import { IconButton } from "~/ui/buttons/icon-button";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { LayerContext } from "~/ui/navigation/navigation";
import { text } from "./first-texts";
import styles from "./post-item.module.css";
import type { PostOnShow } from "./post-on-show";

/** The way back, where there is one, and the post's menu. */
export const PostBar = memo((shown: PostOnShow) => {
  const screen = useContext(LayerContext);
  const openMenu = async () => (await whenLoaded(import("./post-menu")))?.openMenu(shown);
  return (
    <div className={styles.bar}>
      {screen && <BackButton onClick={screen.close} />}
      <IconButton name={text("Menu")} onClick={() => void openMenu()}>
        <IconDots size={27} />
      </IconButton>
    </div>
  );
});
