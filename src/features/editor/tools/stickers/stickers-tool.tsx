import IconMoodPlus from "@tabler/icons-react/icons/IconMoodPlus";
import { useEffect, useEffectEvent, useState } from "react";
import { noAnswer } from "~/core/outcome";
import { showFailure, showToast } from "~/core/toast";
import { download } from "~/platform/download";
import { pickFiles } from "~/platform/pick-files";
import { withLoading } from "~/ui/dialogs/with-loading";
import { readPicture } from "~/ui/files/read-picture";
import { placedPicture } from "../../canvas/placed-picture";
import { text } from "../../texts";
import { ThingsOnItem } from "../../things/things-on-item";
import { ThingsToolFrame } from "../../things/things-tool-frame";
import type { ToolProps } from "../../tool";
import { chooseSticker, type StickerPicture } from "./sticker-sheet";

/** For the download of a sticker. */
const patienceMs = 15_000;

/** Stickers and the user's own pictures on an item. */
export function StickersTool({ item, onDone }: ToolProps) {
  const [things] = useState(() => new ThingsOnItem(item, { tool: "stickers" }));
  const { items, canvas } = things;

  const place = async (file: Blob, name: string, isOwn: boolean) => {
    const share = isOwn ? 0.55 : 0.4;
    const side = { width: canvas.width * share, height: canvas.height * share };
    try {
      const content = { ...(await placedPicture(file, side)), name, isOwn };
      things.add({ kind: "picture", content });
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

  return (
    <ThingsToolFrame
      things={things}
      title={text("Stickers")}
      add={{ name: text("Add sticker"), Icon: IconMoodPlus, onClick: () => void add() }}
      onDone={onDone}
    />
  );
}
