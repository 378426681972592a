import IconMoodPlus from "@tabler/icons-react/icons/IconMoodPlus";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { noAnswer } from "~/core/outcome";
import { showFailure, showToast } from "~/core/toast";
import { text } from "~/features/create/texts";
import type { CanvasItem } from "~/features/editor/canvas/canvas-items";
import { Painted } from "~/features/editor/canvas/painted";
import { shapeAfter } from "~/features/editor/canvas/picture-shapes";
import { type PlacedPicture, picturePainting, placedPicture } from "~/features/editor/canvas/placed-picture";
import { download } from "~/platform/download";
import { pickFiles } from "~/platform/pick-files";
import { withLoading } from "~/ui/dialogs/with-loading";
import { readPicture } from "~/ui/files/read-picture";
import { useHint } from "~/ui/hints/use-hint";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { CanvasTool } from "../../canvas/canvas-tool";
import { CanvasToolFrame } from "../../canvas/canvas-tool-frame";
import type { ToolProps } from "../../tool";
import { chooseSticker, type StickerPicture } from "./sticker-sheet";
import styles from "./stickers.module.css";

/** For the download of a sticker. */
const patienceMs = 15_000;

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
    const share = isOwn ? 0.55 : 0.4;
    const side = { width: canvas.width * share, height: canvas.height * share };
    try {
      items.add({ ...(await placedPicture(file, side)), name, isOwn });
    } catch {
      showToast(text("This file can’t be read."));
    }
  };
  const placeOwn = async (file: File) => {
    const picture = await readPicture(file);
    if (picture) await place(picture.file, file.name, true);
  };
  const placeSticker = async ({ name, url }: StickerPicture) => {
    const file = await download(url, { signal: AbortSignal.timeout(patienceMs) });
    if (file) await place(file, name, false);
    else showFailure(noAnswer);
  };
  const add = async () => {
    const chosen = await chooseSticker();
    if (chosen === "own") for (const file of await pickFiles("image/*")) await placeOwn(file);
    else if (chosen) await withLoading(placeSticker(chosen));
  };
  const begin = useEffectEvent(() => items.list.value.length === 0 && void add());
  useEffect(() => void begin(), []);

  const cutAnew = (item: CanvasItem<Sticker>) => {
    const { content } = item;
    if (content.isOwn) items.change(item, { ...content, shape: shapeAfter(content.shape) });
  };
  const last = useRef<HTMLButtonElement>(null);
  useHint(useNotifier(items.list).some(({ content }) => content.isOwn) ? "storySticker" : undefined, () => [
    { target: last.current, title: text("Your picture"), text: text("Tap it to see other shapes.") },
  ]);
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
          ref={item.content.isOwn ? last : undefined}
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
