import { Notifier } from "~/core/notifier";
import { storageKey } from "~/core/storage-keys";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { truth } from "../record";
import { box } from "../session/session";
import { entry } from "../store/box";

export const slideShowSetting = entry(storageKey("slideShow"), truth, false);

const holds = new Set<symbol>();

/** Told whenever posts start or stop advancing by themselves. */
const changed = new Notifier<void>(undefined);

/** Posts advance by themselves while the user's setting is on and nothing holds them. */
export const slideShow = {
  changed,

  /** The user's setting. */
  get isOn(): boolean {
    return box().get(slideShowSetting);
  },

  get isRunning(): boolean {
    return slideShow.isOn && !slideShow.isHeld;
  },

  get isHeld(): boolean {
    return holds.size > 0;
  },

  toggle(): void {
    box().put(slideShowSetting, !slideShow.isOn);
    changed.notify();
  },

  /** Stops the slideshow until the returned function is called; an open caption or sheet asks for it. */
  hold(): () => void {
    const hold = Symbol();
    holds.add(hold);
    changed.notify();
    return () => {
      holds.delete(hold);
      changed.notify();
    };
  },
};

// Nobody watches while the app is away.
if (globalThis.document) {
  let release = () => {};
  onPaused(() => {
    release = slideShow.hold();
  });
  onResumed(() => release());
}
