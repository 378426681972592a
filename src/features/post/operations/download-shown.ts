import { noAnswer } from "~/core/outcome";
import { showFailure, showToast } from "~/core/toast";
import { download } from "~/platform/download";
import { withProgress } from "~/ui/dialogs/with-progress";
import type { PostOnShow } from "../post-on-show";
import { text } from "../texts";

/** The file of the album's page on show. Nothing comes back where it can't be had; the user knows why. */
export async function downloadShown({ post, albumPage }: PostOnShow): Promise<Blob | undefined> {
  const address = post.staticMetadata?.contents[albumPage]?.links.high;
  if (!address) return void showToast(text("It couldn’t be downloaded. Please try again."));
  const file = await withProgress((options) => download(address, options), text("Downloading…"));
  if (file === null) showFailure(noAnswer);
  return file ?? undefined;
}
