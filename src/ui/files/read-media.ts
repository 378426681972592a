import { whyMissing } from "~/core/missing-code";
import { failureText, showToast } from "~/core/toast";
import type { SourceMedia } from "~/media/source-media";
import { type TakenIn, takeIn } from "~/media/take-in";
import { withLoading } from "../dialogs/with-loading";
import { withProgress } from "../dialogs/with-progress";
import { text } from "../texts";

async function read(taken: TakenIn): Promise<SourceMedia | null> {
  if (taken.ok) return taken.media;
  showToast(taken.reason === "offline" ? failureText(await whyMissing()) : text("This file can’t be read."));
  return null;
}

/** Takes in a picture of the phone while the user waits. Where it can't be read, the user is told, and null comes back. */
export const readPicture = async (file: File): Promise<SourceMedia | null> =>
  read(await withLoading(takeIn(file, { isPicture: true })));

/** The same for a picture or a video of any size. Some take so long that the user may cancel it. */
export async function readMedia(file: File): Promise<SourceMedia | null> {
  const longestSide = Number.POSITIVE_INFINITY;
  const taken = await withProgress((options) => takeIn(file, { ...options, longestSide }));
  return taken ? read(taken) : null;
}
