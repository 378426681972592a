import { noAnswer } from "~/core/outcome";
import { failureText, showToast } from "~/core/toast";
import type { SourceMedia } from "~/media/source-media";
import { takeIn } from "~/media/take-in";
import { withLoading } from "../dialogs/with-loading";
import { text } from "../texts";

/** Takes in a picture of the phone while the user waits. Where it can't be read, the user is told, and null comes back. */
export async function readPicture(file: File): Promise<SourceMedia | null> {
  const taken = await withLoading(takeIn(file, { isPicture: true }));
  if (taken.ok) return taken.media;
  showToast(taken.reason === "offline" ? failureText(noAnswer) : text("This file can’t be read."));
  return null;
}
