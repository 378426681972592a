import { noAnswer } from "~/core/outcome";
import { showFailure } from "~/core/toast";
import { download } from "~/platform/download";
import { withProgress } from "../dialogs/with-progress";
import { text } from "../texts";

/** Fetches a file while the user waits. Null where that fails, which the user is told, or where they cancel it. */
export async function fetchFile(address: string): Promise<Blob | null> {
  const file = await withProgress((options) => download(address, options), text("Downloading…"));
  if (file === null) showFailure(noAnswer);
  return file ?? null;
}
