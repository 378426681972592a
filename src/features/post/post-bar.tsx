import IconArrowLeft from "@tabler/icons-react/icons/IconArrowLeft";
import IconDots from "@tabler/icons-react/icons/IconDots";
import { useContext } from "react";
import { text } from "~/core/translations";
import { IconButton } from "~/ui/buttons/icon-button";
import { LayerContext } from "~/ui/navigation";
import { showActionSheet } from "~/ui/sheets/action-sheet";
import { menuOperations } from "./menu-operations";
import styles from "./post-item.module.css";
import type { PostOnShow } from "./post-on-show";

const openMenu = (shown: PostOnShow) =>
  showActionSheet(
    menuOperations
      .filter(({ appliesTo }) => appliesTo?.(shown) ?? true)
      .map(({ title, icon, run }) => ({
        title: text(title(shown)),
        icon,
        onTap(sheet) {
          sheet.close();
          run(shown);
        },
      })),
  );

/** The way back, where there is one, and the post's menu. */
export function PostBar(shown: PostOnShow) {
  const screen = useContext(LayerContext);
  return (
    <div className={styles.bar}>
      {screen && (
        <IconButton name={text("Back")} onClick={screen.close}>
          <IconArrowLeft size={25} />
        </IconButton>
      )}
      <IconButton name={text("Menu")} onClick={() => openMenu(shown)}>
        <IconDots size={27} />
      </IconButton>
    </div>
  );
}
