import { PagedList } from "~/core/paged-list";
import { savedMusics } from "~/data/account/interaction-sets";
import { music, type Sound } from "~/data/music/music";
import { startWithKept } from "~/ui/lists/start-with-kept";

/** The sounds that the user has saved. One that is taken off here stays as long as the list is watched, to be put back. */
export class SavedSounds {
  readonly list = new PagedList<Sound>(music.saved());
  isWatched = true;
  #listening: (() => void)[] = [];

  start(): void {
    this.#listening = [
      savedMusics.changed.listen(() => this.isWatched || this.#dropUnsaved()),
      startWithKept(this.list, music.keptSaved),
    ];
  }

  close(): void {
    for (const stop of this.#listening) stop();
    this.list.close();
  }

  #dropUnsaved(): void {
    const isSaved = (id: string) => savedMusics.has(id) || !savedMusics.hasKnown(id);
    this.list.change((sounds) => sounds.filter((sound) => isSaved(this.list.keyOf(sound))));
  }
}
