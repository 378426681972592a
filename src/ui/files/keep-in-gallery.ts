import { showToast } from "~/core/toast";
import { saveFile, savesByShareSheet, shareFile } from "~/platform/download";
import { confirm } from "../dialogs/confirm-dialog";
import { text } from "../texts";

/** Puts a picture or video among those of the phone. */
export async function keepInGallery(media: Blob, ending: string): Promise<void> {
  const file = new File([media], `tavlo-${Date.now()}.${ending}`, { type: media.type });
  if (savesByShareSheet(file)) {
    const question = text("Ready to be saved");
    await confirm({ question, accept: text("Save"), act: () => shareFile(file) });
  } else {
    saveFile(file);
    showToast(text("Saved to your phone"));
  }
}
