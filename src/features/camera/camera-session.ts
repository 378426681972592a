import { Notifier } from "~/core/notifier";
import { showToast } from "~/core/toast";
import { wait } from "~/core/wait";
import { Camera } from "~/media/camera";
import type { AddedSound, AppliedFilter } from "~/media/draft-item";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { openMicrophone } from "~/platform/microphone";
import { keepAwake } from "~/platform/wake-lock";
import { Recording } from "./recording";
import { text } from "./texts";

/** A photo or video from the camera, with what was chosen to go with it. The file itself is as the camera saw it. */
export interface Taken {
  readonly file: File;
  readonly filters: readonly AppliedFilter[];
  readonly sound: AddedSound | null;
}

export type Mode = "photo" | "video";
const flashes = { photo: ["off", "on", "auto"], video: ["off", "on"] } as const;
const timers = [0, 3, 10] as const;

export interface SessionState {
  readonly mode: Mode;
  readonly flash: "off" | "on" | "auto";
  /** Seconds between the tap and the picture. */
  readonly timer: (typeof timers)[number];
  /** Seconds that are left of them; 0 while none are counted. */
  readonly countdown: number;
  readonly zoom: number;
  readonly filters: readonly AppliedFilter[];
  readonly sound: AddedSound | null;
  readonly recording: Recording | null;
  /** A photo is being taken. */
  readonly isTaking: boolean;
}

/** Darker than this, the automatic flash lights up. */
const dark = 0.2;
/** The camera gets used to the light meanwhile. */
const lightSeconds = 0.5;
const shortestVideo = 1;

const following = <Value>(values: readonly Value[], value: Value): Value =>
  values[(values.indexOf(value) + 1) % values.length]!;

interface SessionOptions {
  mode: Mode;
  /** Seconds of a video. */
  longest: number;
  sound?: AddedSound | null;
  onTaken: (taken: Taken) => void;
}

/** What the user sets on the camera screen, and the way from a tap to a photo or video. */
export class CameraSession {
  readonly camera = new Camera();
  readonly state: Notifier<SessionState>;
  readonly #options: SessionOptions;
  readonly #endings: (() => void)[] = [];
  #microphone: Promise<MediaStreamTrack | null> | null = null;
  #counting: AbortController | null = null;
  #isClosed = false;

  constructor(options: SessionOptions) {
    this.#options = options;
    this.state = new Notifier<SessionState>({
      ...{ mode: options.mode, flash: "off", timer: 0, countdown: 0, zoom: 1, filters: [] },
      ...{ sound: options.sound ?? null, recording: null, isTaking: false },
    });
  }

  start(): void {
    void this.camera.prepareFor(this.state.value.mode);
    this.#open();
    this.#endings.push(
      keepAwake(),
      // What was recorded until the camera was lost stays.
      this.camera.state.listen(({ status }) => status === "missing" && this.state.value.recording?.finish()),
      // A recording pauses by itself, and needs the camera to go on.
      onPaused(() => !this.state.value.recording && this.#shut()),
      onResumed(() => !this.state.value.recording && this.#open()),
    );
  }

  close(): void {
    this.#isClosed = true;
    this.state.value.recording?.finish();
    this.#shut();
    for (const end of this.#endings.splice(0)) end();
  }

  setMode(mode: Mode): void {
    this.#counting?.abort();
    this.#set({ mode, flash: "off" });
    void this.camera.light(false);
    void this.camera.prepareFor(mode);
    if (mode === "video") this.#listen();
  }

  nextFlash(): void {
    const { mode, flash } = this.state.value;
    const next = following<SessionState["flash"]>(flashes[mode], flash);
    this.#set({ flash: next });
    if (mode === "video") void this.camera.light(next === "on");
  }

  nextTimer(): void {
    this.#set({ timer: following(timers, this.state.value.timer) });
  }

  setFilters(filters: readonly AppliedFilter[]): void {
    this.#set({ filters });
  }

  setSound(sound: AddedSound | null): void {
    this.#set({ sound });
  }

  zoomTo(zoom: number): void {
    this.camera.zoomTo(zoom);
    this.#set({ zoom: this.camera.zoom });
  }

  async flip(): Promise<void> {
    await this.camera.flip();
    this.#set({ zoom: 1, flash: "off" });
  }

  /** The large button: takes a photo, begins a video or ends it, after the self-timer where one is set. */
  async shoot(): Promise<void> {
    const { recording, isTaking, mode } = this.state.value;
    if (this.#counting) return this.#counting.abort();
    if (recording) return this.finish();
    if (isTaking || this.camera.state.value.status !== "open" || !(await this.#countDown())) return;
    await (mode === "photo" ? this.#takePhoto() : this.#record());
  }

  finish(): void {
    const { recording } = this.state.value;
    if (!recording) return;
    if (recording.state.value.seconds >= shortestVideo) recording.finish();
    else showToast(text("A video lasts at least a second."));
  }

  /** False where the user stops it. */
  async #countDown(): Promise<boolean> {
    const counting = new AbortController();
    this.#counting = counting;
    for (let left: number = this.state.value.timer; left > 0 && !counting.signal.aborted; left--) {
      this.#set({ countdown: left });
      await wait(1, counting.signal);
    }
    this.#counting = null;
    this.#set({ countdown: 0 });
    return !counting.signal.aborted;
  }

  async #takePhoto(): Promise<void> {
    const { flash, filters } = this.state.value;
    this.#set({ isTaking: true });
    try {
      const { hasLight } = this.camera.state.value;
      const isLit = hasLight && (flash === "on" || (flash === "auto" && this.camera.brightness() < dark));
      if (isLit) {
        await this.camera.light(true);
        await wait(lightSeconds);
      }
      const file = await this.camera.takePicture();
      if (isLit) void this.camera.light(false);
      this.#options.onTaken({ file, filters, sound: null });
    } catch (error) {
      reportError(error);
      showToast(text("The photo couldn’t be taken. Please try again."));
    }
    this.#set({ isTaking: false });
  }

  async #record(): Promise<void> {
    const { sound, filters } = this.state.value;
    this.#set({ isTaking: true });
    const microphone = sound ? null : await this.#listen();
    if (!sound && !microphone) {
      showToast(text("Your video has no sound: the app may not use the microphone."), { seconds: 4 });
    }
    const picture = this.camera.record();
    const heard = sound ? sound.part[1] - sound.part[0] : this.#options.longest;
    const recording = new Recording(
      microphone ? [picture.track, microphone] : [picture.track],
      sound,
      Math.min(this.#options.longest, heard),
    );
    await recording.start();
    this.#set({ recording, isTaking: false });
    const recorded = await recording.ended;
    picture.stop();
    this.#set({ recording: null });
    if (this.#isClosed) return;
    if (recorded) this.#options.onTaken({ ...recorded, filters });
    else showToast(text("The video couldn’t be recorded. Please try again."));
  }

  #open(): void {
    void this.camera.open();
    if (this.state.value.mode === "video") this.#listen();
  }

  #shut(): void {
    this.#counting?.abort();
    this.camera.close();
    void this.#microphone?.then((track) => track?.stop());
    this.#microphone = null;
  }

  /** Asks for the microphone before the first video, so that it begins with the tap. */
  #listen(): Promise<MediaStreamTrack | null> {
    this.#microphone ??= openMicrophone();
    return this.#microphone;
  }

  #set(part: Partial<SessionState>): void {
    this.state.set({ ...this.state.value, ...part });
  }
}
