import { noAnswer } from "~/core/outcome";
import { showFailure, showToast } from "~/core/toast";
import type { Sticker } from "~/data/creation/stickers";
import { download } from "~/platform/download";
import { pickFiles } from "~/platform/pick-files";
import { withLoading } from "~/ui/dialogs/with-loading";
import { readPicture } from "~/ui/files/read-media";
import { placedPicture } from "../../canvas/placed-picture";
import { text } from "../../texts";
import type { ThingsOnItem } from "../../things/things-on-item";
import { chooseSticker, type StickerSet } from "./sticker-sheet";

/** For the download of a sticker. */
const patienceMs = 15_000;

/** Lets the user choose a sticker or a picture of their own, and puts it on the item. */
export async function addSticker(things: ThingsOnItem, set: StickerSet): Promise<void> {
  const { width, height } = things.canvas;
  const place = async (file: Blob, name: string, isOwn: boolean) => {
    const share = isOwn ? 0.55 : 0.4;
    try {
      const picture = await placedPicture(file, { width: width * share, height: height * share });
      things.add({ kind: "picture", content: { ...picture, name, isOwn } });
    } catch {
      showToast(text("This file can’t be read."));
    }
  };
  const placeOwn = async (file: File) => {
    const picture = await readPicture(file, { mayBeClear: true });
    if (picture) await place(picture.file, file.name, true);
  };
  const placeSticker = async ({ name, links }: Sticker) => {
    const file = await download(links?.url ?? "", { signal: AbortSignal.timeout(patienceMs) });
    if (file) await place(file, name ?? text("Sticker"), false);
    else showFailure(noAnswer);
  };
  const chosen = await chooseSticker(set);
  if (!chosen) return;
  if (chosen === "own") for (const file of await pickFiles("image/*")) await placeOwn(file);
  else if ("kind" in chosen) things.add(chosen);
  else await withLoading(placeSticker(chosen));
}
