import { type Audible, SoundPreview } from "~/ui/sounds/sound-preview";

class Voices extends SoundPreview {
  #isSilent = false;

  /** Nothing is heard while the user speaks. */
  set isSilent(isSilent: boolean) {
    this.#isSilent = isSilent;
    if (isSilent) this.close();
  }

  override async toggle(voice: Audible): Promise<void> {
    if (!this.#isSilent) await super.toggle(voice);
  }
}

/** Plays voice messages: of all chats one at a time. */
export const voices = new Voices(undefined, 1);
