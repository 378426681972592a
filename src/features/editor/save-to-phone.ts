import { Notifier } from "~/core/notifier";
import { showToast } from "~/core/toast";
import { compose } from "~/media/compose";
import type { DraftItem } from "~/media/draft-item";
import { toComposition } from "~/media/to-composition";
import { withProgress } from "~/ui/dialogs/with-progress";
import { keepInGallery } from "~/ui/files/keep-in-gallery";
import { text } from "./texts";

/** Keeps a picture or video on the phone, with all that was done to it and as large as it is. */
export async function saveToPhone(item: DraftItem): Promise<void> {
  const percent = new Notifier(0);
  const cancelling = new AbortController();
  const { signal } = cancelling;
  const make = async () =>
    compose(toComposition(item, "own"), { signal, onProgress: (share) => percent.set(share * 100) });
  try {
    const file = await withProgress(make(), { percent, cancel: () => cancelling.abort() });
    if (!signal.aborted) await keepInGallery(file, file.name.split(".").at(-1)!);
  } catch (error) {
    if (signal.aborted) return;
    reportError(error);
    showToast(text("It couldn’t be saved. Please try again."));
  }
}
