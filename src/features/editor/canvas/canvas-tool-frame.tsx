/*
 * Lays out the screen of a tool that puts movable things on an item. The tool holds the state: its
 * background is previewed, its items lie on a canvas above that, and its finish method makes the
 * result for onDone. The caller supplies how a thing is drawn, how one is added, and the editor
 * that comes up for one of them.
 */
import type { TablerIcon } from "@tabler/icons-react";
import type { ReactNode } from "react";
import type { CanvasItem } from "~/features/editor/canvas/canvas-items";
import { CanvasLayer } from "~/features/editor/canvas/canvas-layer";
import { DeleteTarget } from "~/features/editor/canvas/delete-target";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { CreationFrame } from "../creation-frame";
import { ItemPreview } from "../item-preview";
import type { ToolProps } from "../tool";
import { useFinish } from "../use-finish";
import type { CanvasTool } from "./canvas-tool";
import styles from "./canvas-tool.module.css";

interface CanvasToolFrameProps<Content> {
  tool: CanvasTool<Content>;
  title: string;
  /** Puts one more thing on the canvas; so does a tap beside them. */
  add: { name: string; Icon: TablerIcon; onClick: () => void };
  onDone: ToolProps["onDone"];
  /** Edits one of the things, or a new one, in front of the others. */
  editor?: ReactNode;
  /**
   * Hidden on the canvas meanwhile, so it doesn't show twice beside its editor.
   */
  edited?: CanvasItem<Content>;
  children: (item: CanvasItem<Content>) => ReactNode;
}

/** An item with things on it that fingers move. */
export function CanvasToolFrame<Content>(props: CanvasToolFrameProps<Content>) {
  const { tool, title, add, onDone, editor, edited, children } = props;
  // The background lacks what this tool drew earlier, since the canvas shows those things live.
  const { items, canvas, background } = tool;
  useLeaveQuestion(() => tool.isChanged);
  // Finishing is withheld below while an editor is open. An unchanged tool finishes with undefined
  // instead of a new item.
  const done = useFinish(() => tool.finish(), onDone);
  return (
    <CreationFrame title={title} done={editor ? undefined : done}>
      <div className={styles.body}>
        <div className={styles.stage}>
          <ItemPreview item={background} isStill={tool.isOnCover} isLooping={!tool.isOnCover}>
            <CanvasLayer items={items} size={canvas} hidden={edited} onTap={add.onClick}>
              {children}
            </CanvasLayer>
          </ItemPreview>
          <DeleteTarget zone={items.deleteZone} />
        </div>
        <div className={styles.bar}>
          <button type="button" onClick={add.onClick}>
            <add.Icon size={22} />
            {add.name}
          </button>
        </div>
        {editor}
      </div>
    </CreationFrame>
  );
}
