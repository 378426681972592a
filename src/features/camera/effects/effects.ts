import { whyMissing } from "~/core/missing-code";
import { Notifier } from "~/core/notifier";
import { noAnswer } from "~/core/outcome";
import { showFailure, showToast } from "~/core/toast";
import type { CameraEffect } from "~/data/creation/camera-effects";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import type { Camera } from "~/media/camera";
import { isOnline } from "~/platform/device";
import { checkNewVersion } from "../../update/check-new-version";
import { text } from "../texts";
import type { Color, Effect } from "./effect";
import { filesOf } from "./effect-files";
import { behindPeople, effectOf, extrasOf } from "./effect-kinds";
import { createEffectLists, type EffectList } from "./effect-lists";
import { LiveEffect } from "./live-effect";

export interface EffectsState {
  readonly worn: CameraEffect | null;
  /** On its way. The one before stays until its files are there. */
  readonly loading: CameraEffect | null;
}

const able: { page?: boolean; worker?: boolean } = {};
/** Faces and people are looked for in a worker, where older browsers don't draw. */
function canShow({ finds }: Effect): boolean {
  const place = finds ? "worker" : "page";
  const canvas = finds ? new OffscreenCanvas(1, 1) : document.createElement("canvas");
  able[place] ??= canvas.getContext("webgl2") !== null;
  return able[place];
}

/** What the user has put on the camera's picture. */
export class Effects {
  readonly state = new Notifier<EffectsState>({ worn: null, loading: null });
  readonly lists = createEffectLists();
  /** The one looked at. */
  readonly list = new Notifier<EffectList | null>(null);
  readonly #live: LiveEffect;
  /** That of the effect worn. */
  #effect: Effect | null = null;
  #changing = new AbortController();

  constructor(camera: Camera) {
    this.lists.start();
    this.#live = new LiveEffect(camera, (hadWorked) => {
      const { worn } = this.state.value;
      const effect = this.#effect;
      if (hadWorked && worn && effect) return void this.#change(worn, async () => effect);
      this.takeOff();
      sayItCant();
    });
  }

  async choose(chosen: CameraEffect): Promise<void> {
    const { worn, loading } = this.state.value;
    if (chosen.name === (loading ?? worn)?.name) return;
    await this.#change(chosen, async (signal) => {
      const files = await filesOf(chosen);
      if (signal.aborted) return null;
      if (!files) {
        void sayItFailed();
        return null;
      }
      sendAnalyticsEvent("publish_screen", "ar_filters", {
        ar_filters_action: "press_ar_filter",
        ar_filter_name: chosen.type,
      });
      const effect = await effectOf(chosen, files);
      if (signal.aborted) return null;
      if (effect) return canShow(effect) ? effect : sayItCant();
      this.takeOff();
      // A newer version may know it.
      if (isOnline()) void checkNewVersion();
      else showFailure(noAnswer);
      return null;
    });
  }

  takeOff(): void {
    this.#changing.abort();
    this.#live.takeOff();
    this.#effect = null;
    this.state.set({ worn: null, loading: null });
  }

  /** Colours the picture, with an effect that does so. */
  recolor(tint: Color): void {
    if (this.#effect) this.#effect.tint = tint;
  }

  /** Puts a photo of the user's behind whoever is in the picture. */
  async setBackground(photo: Blob): Promise<void> {
    const { worn } = this.state.value;
    if (worn) await this.#change(worn, () => behindPeople(photo));
  }

  videoBegins(): void {
    const { triesOnFor } = extrasOf(this.state.value.worn);
    if (triesOnFor) this.#live.tryOn(triesOnFor);
  }

  close(): void {
    this.takeOff();
    this.#live.close();
    this.lists.close();
  }

  /** Puts on what `make` gives. Where that is nothing, the effect before it stays. */
  async #change(chosen: CameraEffect, make: (signal: AbortSignal) => Promise<Effect | null>): Promise<void> {
    this.#changing.abort();
    this.#changing = new AbortController();
    const { signal } = this.#changing;
    this.state.set({ ...this.state.value, loading: chosen });
    try {
      const effect = await make(signal);
      if (signal.aborted) return;
      if (effect) await this.#live.wear(effect);
      if (signal.aborted) return;
      this.#effect = effect ?? this.#effect;
      this.state.set({ worn: effect ? chosen : this.state.value.worn, loading: null });
    } catch (error) {
      if (signal.aborted) return;
      reportError(error);
      this.takeOff();
      void sayItFailed();
    }
  }
}

function sayItCant(): null {
  showToast(text("Your device doesn’t support this feature."));
  return null;
}

/** What finds faces and people is code, too. */
async function sayItFailed(): Promise<void> {
  const failure = await whyMissing();
  if (isOnline() && failure.why === "offline") {
    showToast(text("The effect couldn’t be loaded. Please try again."));
  } else showFailure(failure);
}
