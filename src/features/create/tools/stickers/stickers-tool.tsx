import IconMoodPlus from "@tabler/icons-react/icons/IconMoodPlus";
import { useEffect, useEffectEvent, useState } from "react";
import { noAnswer } from "~/core/outcome";
import { showFailure, showToast } from "~/core/toast";
import { download } from "~/platform/download";
import { pickFiles } from "~/platform/pick-files";
import type { CanvasItem } from "~/ui/canvas/canvas-items";
import { Painted } from "~/ui/canvas/painted";
import { shapeAfter } from "~/ui/canvas/picture-shapes";
import { type PlacedPicture, picturePainting, placedPicture } from "~/ui/canvas/placed-picture";
import { withLoading } from "~/ui/dialogs/with-loading";
import { CanvasTool } from "../../canvas/canvas-tool";
import { CanvasToolFrame } from "../../canvas/canvas-tool-frame";
import { text } from "../../texts";
import type { ToolProps } from "../../tool";
import { chooseSticker } from "./sticker-sheet";
import styles from "./stickers.module.css";

interface Sticker extends PlacedPicture {
  readonly name: string;
  /** A picture of the user's; taps cut it to shapes. */
  readonly isOwn: boolean;
}

/** Stickers and the user's own pictures on an item. */
export function StickersTool({ item, onDone }: ToolProps) {
  const [tool] = useState(() => new CanvasTool<Sticker>(item, { tool: "stickers" }, picturePainting));
  const { items, canvas } = tool;

  const place = async (file: Blob, name: string, isOwn: boolean) => {
    const share = isOwn ? 0.7 : 0.4;
    const side = { width: canvas.width * share, height: canvas.height * share };
    try {
      items.add({ ...(await placedPicture(file, side)), name, isOwn });
    } catch {
      showToast(text("This file can’t be read."));
    }
  };
  const add = async () => {
    const chosen = await chooseSticker();
    if (chosen === "own") {
      for (const file of await pickFiles("image/*")) await withLoading(place(file, file.name, true));
    } else if (chosen) {
      const file = await withLoading(download(chosen.url));
      if (file) await place(file, chosen.name, false);
      else showFailure(noAnswer);
    }
  };
  const begin = useEffectEvent(() => items.list.value.length === 0 && void add());
  useEffect(() => void begin(), []);

  const cutAnew = (item: CanvasItem<Sticker>) => {
    const { content } = item;
    if (content.isOwn) items.change(item, { ...content, shape: shapeAfter(content.shape) });
  };
  return (
    <CanvasToolFrame
      tool={tool}
      title={text("Stickers")}
      add={{ name: text("Add sticker"), Icon: IconMoodPlus, onClick: () => void add() }}
      onDone={onDone}
    >
      {(item) => (
        <button
          type="button"
          className={styles.sticker}
          aria-label={item.content.name}
          onClick={() => cutAnew(item)}
        >
          <Painted item={item} items={items} paintingOf={picturePainting} />
        </button>
      )}
    </CanvasToolFrame>
  );
}
