import { whyMissing } from "~/core/missing-code";
import { failureText, showToast } from "~/core/toast";
import type { SourceMedia } from "~/media/source-media";
import { type TakenIn, takeIn } from "~/media/take-in";
import { withLoading } from "../dialogs/with-loading";
import { withProgress } from "../dialogs/with-progress";
import { text } from "../texts";

async function read(taken: TakenIn, tooLong = ""): Promise<SourceMedia | null> {
  if (taken.ok) return taken.media;
  const { reason } = taken;
  if (reason === "tooLong") showToast(tooLong, { seconds: 4 });
  else showToast(reason === "offline" ? failureText(await whyMissing()) : text("This file can’t be read."));
  return null;
}

/** Takes in a picture of the phone while the user waits. Where it can't be read, the user is told, and null comes back. */
export const readPicture = async (file: File, { mayBeClear = false } = {}): Promise<SourceMedia | null> =>
  read(await withLoading(takeIn(file, { isPicture: true, mayBeClear })));

/**
 * The same for a picture, or for a video of any size that is shorter than `longest` seconds; `tooLong` tells the user so.
 * Some take so long that the user may cancel it.
 */
export async function readMedia(file: File, longest: number, tooLong: string): Promise<SourceMedia | null> {
  const longestSide = Number.POSITIVE_INFINITY;
  const taken = await withProgress((options) => takeIn(file, { ...options, longestSide, longest }));
  return taken ? read(taken, tooLong) : null;
}
