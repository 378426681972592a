import { volume } from "~/core/volume";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { giveBackElement, takeElement } from "./media-elements";

/** Plays a video or a sound. Its element tells the rest: position, length, whether it plays. */
export class Player {
  readonly element = takeElement();
  readonly url: string;
  readonly #endings: (() => void)[] = [];

  /** From an address, or from a file on the device. */
  constructor(source: string | Blob) {
    const isFile = typeof source !== "string";
    const url = isFile ? URL.createObjectURL(source) : source;
    if (isFile) this.#endings.push(() => URL.revokeObjectURL(url));
    this.url = url;
    this.element.src = url;
  }

  /** It is silent while the app is away, and goes on afterwards if it was playing. */
  pauseWithApp(): void {
    let wasPlaying = false;
    this.#endings.push(
      onPaused(() => {
        wasPlaying = !this.element.paused;
        this.element.pause();
      }),
      onResumed(() => {
        if (wasPlaying) void this.play();
        wasPlaying = false;
      }),
    );
  }

  /** It has told its length and can play. */
  get isReady(): boolean {
    return this.element.readyState >= HTMLMediaElement.HAVE_METADATA;
  }

  /** Resolves when it has come so far; fails when the address can't be played or the player was disposed. */
  reach(stage: "loadedmetadata" | "canplaythrough"): Promise<void> {
    const { element } = this;
    const isThere =
      stage === "loadedmetadata" ? this.isReady : element.readyState === element.HAVE_ENOUGH_DATA;
    return new Promise((resolve, reject) => {
      const fail = () => reject(element.error ?? new Error("The player was disposed."));
      if (element.error) return fail();
      if (isThere) return resolve();
      element.addEventListener(stage, () => resolve(), { once: true });
      element.addEventListener("error", fail, { once: true });
      this.#endings.push(fail);
    });
  }

  /** 0 is muted. Phones that keep the loudness to themselves still obey that. */
  setVolume(loudness: number): void {
    this.element.volume = loudness;
    this.element.muted = loudness === 0;
  }

  /**
   * False when the browser refuses. Before the user has touched the page it refuses only sound: the app is muted then,
   * and plays.
   */
  async play(): Promise<boolean> {
    const { element } = this;
    const isRefused = (error: Error) => error.name === "NotAllowedError";
    const start = () =>
      element.play().then(
        () => true,
        (error) => !isRefused(error),
      );
    if (await start()) return true;
    if (element.muted) return false;
    volume.set(0);
    this.setVolume(0);
    return start();
  }

  /** Listens to its element, until it is disposed. */
  on(type: keyof HTMLMediaElementEventMap, listener: () => void): void {
    this.element.addEventListener(type, listener);
    this.endWith(() => this.element.removeEventListener(type, listener));
  }

  /** Calls it as soon as the player is disposed. */
  endWith(end: () => void): void {
    this.#endings.push(end);
  }

  /** Frees what it holds. The element serves others afterwards. */
  dispose(): void {
    for (const end of this.#endings) end();
    giveBackElement(this.element);
  }
}
