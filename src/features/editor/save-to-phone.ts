import { showError } from "~/core/show-error";
import { showToast } from "~/core/toast";
import { compose } from "~/media/compose";
import { type DraftItem, isAsTaken } from "~/media/draft-item";
import { toComposition } from "~/media/to-composition";
import { withProgress } from "~/ui/dialogs/with-progress";
import { keepInGallery } from "~/ui/files/keep-in-gallery";
import { text } from "./texts";

/** Duets that the phone has already. A changed one is another. */
const keptDuets = new WeakSet<DraftItem>();

/** Keeps a picture or video on the phone, with all that was done to it and as good as it is. */
export async function saveToPhone(item: DraftItem): Promise<void> {
  const { file, isFromCamera } = item.source;
  const isUnchanged = isAsTaken(item);
  if ((isUnchanged && !isFromCamera) || keptDuets.has(item)) {
    return showToast(text("It’s in your gallery already."));
  }
  try {
    const made = isUnchanged
      ? file
      : await withProgress((options) => compose(toComposition(item, "own"), options));
    const isKept = made && (await keepInGallery(made, made.name.split(".").at(-1)!));
    if (isKept && item.stage) keptDuets.add(item);
  } catch (error) {
    showError(error, text("It couldn’t be saved. Please try again."));
  }
}
