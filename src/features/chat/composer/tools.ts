import type { TablerIcon } from "@tabler/icons-react";
import IconCamera from "@tabler/icons-react/icons/IconCamera";
import IconPaperclip from "@tabler/icons-react/icons/IconPaperclip";
import { text } from "../texts";
import { attach } from "./attach";
import type { Offer } from "./offer";
import { openCamera } from "./open-camera";

/** What can be sent beside words: a button of the composer. */
interface ComposerTool {
  name: () => string;
  Icon: TablerIcon;
  use: (offer: Offer) => void;
  /** It leaves its room to what is being written. */
  makesRoom?: boolean;
}

export const tools: readonly ComposerTool[] = [
  { name: () => text("Attach"), Icon: IconPaperclip, use: attach },
  { name: () => text("Camera"), Icon: IconCamera, use: (offer) => void openCamera(offer), makesRoom: true },
];
