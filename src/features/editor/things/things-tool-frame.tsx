import type { TablerIcon } from "@tabler/icons-react";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { DeleteTarget } from "../canvas/delete-target";
import { CreationFrame } from "../creation-frame";
import { ItemPreview } from "../item-preview";
import type { ToolProps } from "../tool";
import { useFinish } from "../use-finish";
import styles from "./things.module.css";
import { ThingEditor, ThingsLayer } from "./things-layer";
import type { ThingsOnItem } from "./things-on-item";

interface ThingsToolFrameProps {
  things: ThingsOnItem;
  title: string;
  /** Puts one more thing on the item; so does a tap beside them. */
  add: { name: string; Icon: TablerIcon; onClick: () => void };
  onDone: ToolProps["onDone"];
}

/** A tool that puts things on an item. */
export function ThingsToolFrame({ things, title, add, onDone }: ThingsToolFrameProps) {
  const { items, background, isOnCover } = things;
  const isEditing = useNotifier(things.edited) !== null;
  useLeaveQuestion(() => things.isChanged);
  const done = useFinish(() => things.finish(), onDone);
  return (
    <CreationFrame title={title} done={isEditing ? undefined : done}>
      <div className={styles.body}>
        <div className={styles.stage}>
          <ItemPreview item={background} isStill={isOnCover} isLooping={!isOnCover}>
            <ThingsLayer things={things} onTap={add.onClick} />
          </ItemPreview>
        </div>
        <div className={styles.bar}>
          <button type="button" onClick={add.onClick}>
            <add.Icon size={22} />
            {add.name}
          </button>
        </div>
        <DeleteTarget zone={items.deleteZone} />
        <ThingEditor things={things} />
      </div>
    </CreationFrame>
  );
}
