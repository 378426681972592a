import type { AddedSound } from "~/media/draft-item";
import { openSheet } from "~/ui/sheets/sheet";
import { SoundPicker } from "./sound-picker";
import { text } from "./texts";

/** Lets the user choose a sound of the network, and the part of it that is to play. */
export const pickSound = (): Promise<AddedSound | undefined> =>
  openSheet<AddedSound>(({ close }) => <SoundPicker onChosen={close} />, {
    label: text("Music"),
    height: "85%",
  }).closed;
