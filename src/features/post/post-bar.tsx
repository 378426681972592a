import IconArrowLeft from "@tabler/icons-react/icons/IconArrowLeft";
import IconDots from "@tabler/icons-react/icons/IconDots";
import { useContext } from "react";
import { text } from "~/core/translations";
import { IconButton } from "~/ui/buttons/icon-button";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { LayerContext, type Opened } from "~/ui/navigation";
import { showActionSheet } from "~/ui/sheets/action-sheet";
import styles from "./post-item.module.css";
import type { PostOnShow } from "./post-on-show";

async function openMenu(shown: PostOnShow): Promise<void> {
  const loaded = await whenLoaded(import("./menu-operations"));
  if (!loaded) return;
  const items = loaded.menuOf(shown).map(({ title, icon, guide, run }) => ({
    title: title(shown),
    icon,
    guide,
    onTap(sheet: Opened<void>) {
      sheet.close();
      run(shown);
    },
  }));
  showActionSheet(items);
}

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
      <IconButton name={text("Menu")} onClick={() => void openMenu(shown)}>
        <IconDots size={27} />
      </IconButton>
    </div>
  );
}
