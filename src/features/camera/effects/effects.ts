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
import { behindPeople, effectOf } from "./effect-kinds";
import { LiveEffect } from "./live-effect";

export interface EffectsState {
  readonly worn: CameraEffect | null;
  /** On its way. The one before stays until its files are there. */
  readonly loading: CameraEffect | null;
}

/** With this name it tries on its paints as a video begins. */
const triesOn = { name: "Celebrity", seconds: 3 };

const canShowEffects = (): boolean =>
  "OffscreenCanvas" in window && new OffscreenCanvas(1, 1).getContext("webgl2") !== null;

/** What the user has put on the camera's picture. */
export class Effects {
  readonly state = new Notifier<EffectsState>({ worn: null, loading: null });
  readonly #live: LiveEffect;
  #effect: Effect | null = null;

  constructor(camera: Camera) {
    this.#live = new LiveEffect(camera, () => {
      this.takeOff();
      showToast(text("Your device doesn’t support this feature."));
    });
  }

  async choose(chosen: CameraEffect): Promise<void> {
    const { worn, loading } = this.state.value;
    if (chosen === (loading ?? worn)) return;
    if (!canShowEffects()) return showToast(text("Your device doesn’t support this feature."));
    await this.#while(chosen, async (isWanted) => {
      const files = await filesOf(chosen);
      if (!isWanted()) return;
      if (!files) return showToast(text("The effect couldn’t be downloaded. Please try again."));
      sendAnalyticsEvent("publish_screen", "ar_filters", {
        ar_filters_action: "press_ar_filter",
        ar_filter_name: chosen.type,
      });
      const effect = await effectOf(chosen, files);
      if (!isWanted()) return;
      if (effect) return this.#wear(effect, chosen);
      this.takeOff();
      // A newer version may know it.
      if (isOnline()) void checkNewVersion();
      else showFailure(noAnswer);
    });
  }

  takeOff(): void {
    void this.#live.wear(null);
    this.state.set({ worn: null, loading: null });
  }

  /** Colours the picture, with an effect that does so. */
  recolor(tint: Color): void {
    if (this.#effect) this.#effect.tint = tint;
  }

  /** Puts a photo of the user's behind whoever is in the picture. */
  async setBackground(photo: Blob): Promise<void> {
    const { worn } = this.state.value;
    if (worn) await this.#while(worn, async () => this.#wear(await behindPeople(photo), worn));
  }

  videoBegins(): void {
    if (this.state.value.worn?.name === triesOn.name) this.#live.tryOn(triesOn.seconds);
  }

  close(): void {
    this.takeOff();
    this.#live.close();
  }

  async #wear(effect: Effect, chosen: CameraEffect): Promise<void> {
    this.#effect = effect;
    await this.#live.wear(effect);
    if (this.#effect === effect) this.state.set({ ...this.state.value, worn: chosen });
  }

  /** Shows an effect as loading until the work on it has ended, well or badly. */
  async #while(chosen: CameraEffect, work: (isWanted: () => boolean) => Promise<void>): Promise<void> {
    this.state.set({ ...this.state.value, loading: chosen });
    const isWanted = () => this.state.value.loading === chosen;
    try {
      await work(isWanted);
    } catch (error) {
      reportError(error);
      if (!isWanted()) return;
      this.takeOff();
      showToast(text("The effect can’t be shown. Please try again."));
    }
    if (isWanted()) this.state.set({ ...this.state.value, loading: null });
  }
}
