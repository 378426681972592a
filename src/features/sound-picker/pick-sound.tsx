import type { AddedSound } from "~/media/draft-item";
import { openSheet, SheetHandle } from "~/ui/sheets/sheet";
import { SoundPart } from "./sound-part";
import { SoundPicker } from "./sound-picker";
import { text } from "./texts";

/** Lets the user choose a sound of the network, and the part of it that is to play. */
export const pickSound = (): Promise<AddedSound | undefined> =>
  openSheet<AddedSound>(({ close }) => <SoundPicker onChosen={close} />, {
    label: text("Music"),
    height: "85dvh",
  }).closed;

/** Lets the user choose another part of a sound that was chosen before. */
export const trimSound = (sound: AddedSound): Promise<AddedSound | undefined> =>
  openSheet<AddedSound>(
    ({ close }) => (
      <>
        <SheetHandle />
        <SoundPart file={sound.file} start={sound.part} onChosen={(part) => close({ ...sound, part })} />
      </>
    ),
    { label: text("Trim") },
  ).closed;
