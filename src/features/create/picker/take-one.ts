import type { SourceMedia } from "~/media/source-media";
import { withLoading } from "~/ui/dialogs/with-loading";
import { takeIntoAlbum } from "./album";
import { showRefused } from "./show-refused";

/** Takes a single file into the album. Nothing comes back where it can't be used; the user knows why. */
export async function takeOne(
  file: File,
  options: { isFromCamera: boolean },
): Promise<SourceMedia | undefined> {
  let media: SourceMedia | undefined;
  const take = (taken: SourceMedia) => {
    media = taken;
  };
  showRefused(await withLoading(takeIntoAlbum([file], take, options)));
  return media;
}
