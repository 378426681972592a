import IconCamera from "@tabler/icons-react/icons/IconCamera";
import IconFileText from "@tabler/icons-react/icons/IconFileText";
import IconPhoto from "@tabler/icons-react/icons/IconPhoto";
import { pickFiles } from "~/platform/pick-files";
import { type MenuAction, showActionSheet } from "~/ui/sheets/action-sheet";
import { text } from "../texts";
import { type Offer, offerDocument, offerMedia } from "./offer";
import { openCamera } from "./open-camera";

/** Lets the user choose where a file comes from. */
export function attach(offer: Offer): void {
  const pick = async (accept: string, send: (file: File) => Promise<unknown>) => {
    const [file] = await pickFiles(accept);
    if (file) await send(file);
  };
  const action = (title: string, icon: MenuAction["icon"], act: () => unknown): MenuAction => ({
    title,
    icon,
    onClick(sheet) {
      sheet.close();
      void act();
    },
  });
  showActionSheet(
    [
      action(text("Gallery"), IconPhoto, () =>
        pick("image/*,video/*", (file) => offerMedia(offer, file, file.name)),
      ),
      action(text("Document"), IconFileText, () =>
        pick("application/pdf", (file) => offerDocument(offer, file)),
      ),
      action(text("Camera"), IconCamera, () => openCamera(offer)),
    ],
    text("Attach"),
  );
}
