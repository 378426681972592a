import IconCamera from "@tabler/icons-react/icons/IconCamera";
import IconFileText from "@tabler/icons-react/icons/IconFileText";
import IconPhoto from "@tabler/icons-react/icons/IconPhoto";
import { pickFiles } from "~/platform/pick-files";
import { showActionSheet } from "~/ui/sheets/action-sheet";
import { text } from "../texts";
import { type Offer, offerDocument, offerMedia } from "./offer";
import { openCamera } from "./open-camera";

/** Lets the user choose where a file comes from. */
export function attach(offer: Offer): void {
  const pick = async (accept: string, send: (file: File) => Promise<unknown>) => {
    const [file] = await pickFiles(accept);
    if (file) await send(file);
  };
  showActionSheet(
    [
      {
        title: text("Gallery"),
        icon: IconPhoto,
        onClick: () => pick("image/*,video/*", (file) => offerMedia(offer, file)),
      },
      {
        title: text("Document"),
        icon: IconFileText,
        onClick: () => pick("application/pdf", (file) => offerDocument(offer, file)),
      },
      { title: text("Camera"), icon: IconCamera, onClick: () => openCamera(offer) },
    ],
    text("Attach"),
  );
}
