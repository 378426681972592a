import { nextIn } from "~/core/next-in";
import { Notifier } from "~/core/notifier";
import { showError } from "~/core/show-error";
import { showToast } from "~/core/toast";
import { wait } from "~/core/wait";
import { Camera } from "~/media/camera";
import type { Span } from "~/media/composition";
import type { AddedSound, AppliedFilter } from "~/media/draft-item";
import { Microphone } from "~/media/microphone";
import { Player } from "~/media/player";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { keepAwake } from "~/platform/wake-lock";
import type { CameraSetup, Taken } from "./camera-setup";
import type { Effects } from "./effects/effects";
import { type Recorded, Recording } from "./recording";
import { text } from "./texts";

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
/** Seconds to get ready for another try. */
const readySeconds = 3;
const usualLongest = 60;

/** What the user sets on the camera screen, and the way from a tap to a photo or video. */
export class CameraSession {
  readonly camera: Camera;
  readonly state: Notifier<SessionState>;
  /** Null until somebody looks for them, since most users never do. */
  readonly effects = new Notifier<{ own: Effects; views: typeof import("./effects/views") } | null>(null);
  readonly #setup: CameraSetup;
  readonly #onTaken: (taken: Taken) => void;
  readonly #microphone: Microphone;
  readonly #endings: (() => void)[] = [];
  #counting: AbortController | null = null;
  /** A finger rests on the button to film. */
  #isHeld = false;
  #startsOver = false;
  #isClosed = false;
  #opening = Promise.resolve();
  #resuming: Promise<void> | null = null;

  constructor(setup: CameraSetup, onTaken: (taken: Taken) => void) {
    this.camera = new Camera(setup.lens);
    this.#setup = setup;
    this.#onTaken = onTaken;
    this.state = new Notifier<SessionState>({
      ...{
        mode: setup.takes === "videos" ? "video" : "photo",
        flash: "off",
        timer: 0,
        countdown: 0,
        zoom: 1,
      },
      ...{ filters: [], sound: setup.sound ?? null, recording: null, isTaking: false },
    });
    this.#microphone = new Microphone({ echoCancellation: setup.along !== undefined }, () => {
      if (!this.state.value.recording) return;
      this.state.value.recording.pause();
      showToast(text("Paused: a call or another app is using the microphone."), { seconds: 4 });
    });
  }

  start(): void {
    void this.camera.prepareFor(this.state.value.mode);
    this.#open();
    this.#endings.push(
      keepAwake(),
      // What was recorded until the camera was lost stays.
      this.camera.state.listen(({ status }) => status === "missing" && this.state.value.recording?.finish()),
      // Nothing looks or listens while the app is away. What was recorded waits.
      onPaused(() => this.#shut()),
      onResumed(() => this.#open()),
    );
  }

  close(): void {
    this.#isClosed = true;
    this.state.value.recording?.finish();
    this.effects.value?.own.close();
    this.#shut();
    for (const end of this.#endings.splice(0)) end();
  }

  setMode(mode: Mode): void {
    this.#counting?.abort();
    this.#set({ mode, flash: "off" });
    void this.camera.light(false);
    void this.camera.prepareFor(mode);
    this.#listen();
  }

  nextFlash(): void {
    const { mode, flash } = this.state.value;
    const next = nextIn<SessionState["flash"]>(flashes[mode], flash);
    this.#set({ flash: next });
    if (mode === "video") void this.camera.light(next === "on");
  }

  nextTimer(): void {
    this.#set({ timer: nextIn(timers, this.state.value.timer) });
  }

  setFilters(filters: readonly AppliedFilter[]): void {
    this.#set({ filters });
  }

  setSound(sound: AddedSound | null): void {
    this.#set({ sound });
    this.#listen();
  }

  async loadEffects(): Promise<void> {
    if (this.effects.value) return;
    const [{ Effects }, views] = await Promise.all([import("./effects/effects"), import("./effects/views")]);
    if (!this.#isClosed) this.effects.set({ own: new Effects(this.camera), views });
  }

  zoomTo(zoom: number): void {
    this.camera.zoomTo(zoom);
    this.#set({ zoom: this.camera.zoom });
  }

  async flip(): Promise<void> {
    // The photo would come too early for the other lens.
    if (this.state.value.countdown > 0 || this.state.value.isTaking) return;
    this.#opening = this.camera.flip();
    await this.#opening;
    this.#set({ zoom: 1 });
  }

  /** The large button: takes a photo, after the self-timer where one is set; begins a video or ends it. */
  async shoot(): Promise<void> {
    const { recording, mode } = this.state.value;
    if (this.#counting) return this.#counting.abort();
    if (recording) return this.finish();
    if (!this.#isReady) return;
    if (mode === "video") return this.#record();
    if ((await this.#countDown(this.state.value.timer)) && this.#isReady) await this.#takePhoto();
  }

  /** The large button is held: films until `letGo`. */
  async hold(): Promise<void> {
    if (this.#counting || !this.#isReady) return;
    this.#isHeld = true;
    const isLit = this.state.value.flash === "on";
    if (isLit) void this.camera.light(true);
    await this.#record();
    if (isLit) void this.camera.light(false);
  }

  letGo(): void {
    this.#isHeld = false;
    this.state.value.recording?.finish();
  }

  finish(): void {
    const { recording } = this.state.value;
    if (!recording) return;
    if (recording.state.value.seconds >= shortestVideo) recording.finish();
    else showToast(text("Videos must be at least a second long."));
  }

  /** Throws away what was recorded, and records anew when the user had time to get ready. */
  startOver(): void {
    this.#startsOver = true;
    this.state.value.recording?.finish();
  }

  /** Goes on with a paused video, as soon as a lens that was just changed has opened. */
  resume(): Promise<void> {
    this.#resuming ??= this.#resume().finally(() => {
      this.#resuming = null;
    });
    return this.#resuming;
  }

  async #resume(): Promise<void> {
    await this.#opening;
    const { recording } = this.state.value;
    if (!recording || this.camera.state.value.status !== "open") return;
    if (this.#microphone.isRecorded && !(await this.#microphone.open())) {
      return showToast(text("The microphone is still in use. Try again, or end your video here."), {
        seconds: 4,
      });
    }
    await recording.resume();
  }

  get #isReady(): boolean {
    const { recording, isTaking } = this.state.value;
    const isChanging = this.effects.value?.own.state.value.loading != null;
    return !recording && !isTaking && !isChanging && this.camera.state.value.status === "open";
  }

  /** False where the user stops it. */
  async #countDown(seconds: number): Promise<boolean> {
    const counting = new AbortController();
    this.#counting = counting;
    for (let left = seconds; left > 0 && !counting.signal.aborted; left--) {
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
      // Where the app is left meanwhile, there is no picture.
      const file = await this.camera.takePicture().finally(() => isLit && void this.camera.light(false));
      this.#onTaken({ file, filters, sound: null, played: null });
    } catch (error) {
      showError(error, text("The photo couldn’t be taken. Please try again."));
    }
    this.#set({ isTaking: false });
  }

  async #record(): Promise<void> {
    const { sound, filters } = this.state.value;
    const endings: (() => void)[] = [];
    this.#startsOver = false;
    this.#set({ isTaking: true });
    const recorded = await this.#film(endings).catch(reportError);
    for (const end of endings) end();
    this.#set({ recording: null, isTaking: false });
    if (this.#isClosed) return;
    if (this.#startsOver) {
      if ((await this.#countDown(readySeconds)) && this.#isReady) await this.#record();
      return;
    }
    if (!recorded) return showToast(text("The video couldn’t be recorded. Please try again."));
    const { file, played } = recorded;
    if (played[1] - played[0] < shortestVideo)
      return showToast(text("Videos must be at least a second long."));
    this.#onTaken({ file, filters, sound: sound && { ...sound, part: played, isRecordedTo: true }, played });
  }

  /** Leaves behind what is to be done at the end. */
  async #film(endings: (() => void)[]): Promise<Recorded | null> {
    const { sound } = this.state.value;
    const { along, longest = usualLongest, takes } = this.#setup;
    const player = sound ? new Player(sound.file) : (along?.player ?? null);
    if (sound) endings.push(() => player?.dispose());
    const heard = player ? await cue(player, sound?.part) : longest;
    if (player === along?.player) endings.push(goingBack(along.player));

    const isHeard = this.#usesMicrophone && (await this.#microphone.open());
    if (this.#usesMicrophone && !isHeard) {
      showToast(text("Your video will have no sound: Tavlo can’t use the microphone."), { seconds: 4 });
    }
    const picture = this.camera.record();
    const tracks = [picture, ...(isHeard ? [await this.#microphone.record()] : [])];
    endings.push(...tracks.map(({ stop }) => stop));

    const recording = new Recording(
      tracks.map(({ track }) => track),
      player,
      Math.min(longest, heard),
      picture.shape,
    );
    await recording.start();
    picture.show();
    this.effects.value?.own.videoBegins();
    this.#set({ recording, isTaking: false });
    if (this.#isClosed || (takes === "hold" && !this.#isHeld)) recording.finish();
    return recording.ended;
  }

  #open(): void {
    this.#opening = this.camera.open();
    this.#listen();
  }

  #shut(): void {
    this.#counting?.abort();
    this.state.value.recording?.pause();
    this.camera.close();
    this.#microphone.close();
  }

  get #usesMicrophone(): boolean {
    return !this.state.value.sound && this.#setup.along?.withMicrophone !== false;
  }

  /** Asks for the microphone before the first video, so that it begins with the tap. */
  #listen(): void {
    const isFilming = this.state.value.mode === "video" || this.#setup.takes === "hold";
    if (isFilming && this.#usesMicrophone) void this.#microphone.open();
    else this.#microphone.close();
  }

  #set(part: Partial<SessionState>): void {
    this.state.set({ ...this.state.value, ...part });
  }
}

/** Takes a player back to where it stands now. */
function goingBack({ element }: Player): () => void {
  const { currentTime } = element;
  return () => {
    element.currentTime = currentTime;
  };
}

/** Takes the player to where it is to begin, and gives the seconds that are left from there. */
async function cue(player: Player, part: Span | null = null): Promise<number> {
  await player.reach("loadedmetadata");
  const { element } = player;
  if (part) element.currentTime = part[0];
  else if (element.ended) element.currentTime = 0;
  return Math.min(part?.[1] ?? element.duration, element.duration) - element.currentTime;
}
