import { showToast } from "~/core/toast";
import { saveFile, savesByShareSheet, shareFile } from "~/platform/download";
import { confirm } from "../dialogs/confirm-dialog";
import { text } from "../texts";
import { fetchFile } from "./fetch-file";

/** Puts a picture or video among those of the phone. False where the user turned away. */
export async function keepInGallery(media: Blob, ending: string): Promise<boolean> {
  const file = new File([media], `tavlo-${Date.now()}.${ending}`, { type: media.type });
  if (savesByShareSheet(file)) {
    let isSaved = false;
    const act = async () => {
      isSaved = await shareFile(file);
    };
    await confirm({ question: text("Ready to be saved"), accept: text("Save"), act });
    return isSaved;
  }
  saveFile(file);
  showToast(text("Saved to your phone"));
  return true;
}

/** The same for one that lies behind an address. */
export async function saveToGallery(address: string, ending: string): Promise<boolean> {
  const media = await fetchFile(address);
  return media !== null && keepInGallery(media, ending);
}
