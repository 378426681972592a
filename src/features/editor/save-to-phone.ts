import { showToast } from "~/core/toast";
import { compose } from "~/media/compose";
import type { DraftItem } from "~/media/draft-item";
import { toComposition } from "~/media/to-composition";
import { withProgress } from "~/ui/dialogs/with-progress";
import { keepInGallery } from "~/ui/files/keep-in-gallery";
import { text } from "./texts";

/** Keeps a picture or video on the phone, with all that was done to it and as large as it is. */
export async function saveToPhone(item: DraftItem): Promise<void> {
  try {
    const file = await withProgress((options) => compose(toComposition(item, "own"), options));
    if (file) await keepInGallery(file, file.name.split(".").at(-1)!);
  } catch (error) {
    reportError(error);
    showToast(text("It couldn’t be saved. Please try again."));
  }
}
