import { Notifier } from "~/core/notifier";
import { isAway, onPaused, onResumed } from "~/platform/life-cycle";
import { keepAwake } from "~/platform/wake-lock";
import type { Composition, Span } from "./composition";
import { Player } from "./player";
import { scrub, settle } from "./scrub";

/** One video or sound of a composition. */
interface Running {
  readonly file: Blob;
  /** The second of the file with which it begins. */
  readonly from: number;
  /** The seconds of the composition in which it runs. Without them, always. */
  readonly runsIn?: Span;
  volume: number;
}

type Played = Running & { readonly player: Player };

export interface Showing {
  /** How the second is called with which it begins: a trimmed video goes by the seconds of its file. */
  begin?: number;
  /** The second on which it rests until it plays, and after its end. */
  rest?: number;
  /** Plays by itself, again and again. */
  isLooping?: boolean;
  isSilent?: boolean;
}

/** Seconds; what is further from its place is put back there. */
const mostApart = 0.1;
/** Seconds; closer than this to its end it is over. */
const nearEnd = 0.1;

/** What has to run: the videos in the order of their layers, then the sounds that none of them has. */
function runningIn({ layers, sounds }: Composition, isSilent: boolean) {
  const videos = layers
    .filter(({ kind }) => kind === "video")
    .map(({ file, from = 0, shownIn }): Running => ({ file, from, runsIn: shownIn, volume: 0 }));
  const others: Running[] = [];
  for (const { file, from = 0, heardIn, volume = 1 } of isSilent ? [] : sounds) {
    const seen = videos.find((one) => one.file === file && one.from === from && one.runsIn === heardIn);
    if (seen) seen.volume = volume;
    else others.push({ file, from, runsIn: heardIn, volume });
  }
  return { videos, others };
}

/** Plays a composition as it will come out: all that moves or sounds in it goes by one clock. */
export class CompositionPlayer {
  readonly state = new Notifier({ isPlaying: false, isAtRest: true });
  /** One for each video among the layers. */
  readonly videos = new Notifier<readonly Player[]>([]);
  /** The same clock, from the beginning of the composition on. */
  readonly sinceBegin: { readonly currentTime: number };
  #played: readonly Played[] = [];
  #length = 0;
  #showing: Required<Showing> = { begin: 0, rest: 0, isLooping: false, isSilent: false };
  /** Where it is while it doesn't play. */
  #second = 0;
  /** When it would have been at second 0, for what has neither video nor sound. */
  #zero = 0;
  #stop = () => {};
  /** Ends waiting for the app to come back. */
  #endWaiting = () => {};

  constructor() {
    const second = () => this.currentTime - this.#showing.begin;
    this.sinceBegin = {
      get currentTime() {
        return second();
      },
    };
  }

  get currentTime(): number {
    if (!this.state.value.isPlaying) return this.#second;
    const leading = this.#leading;
    if (!leading) return (performance.now() - this.#zero) / 1000;
    return leading.player.element.currentTime - leading.from + this.#showing.begin;
  }

  /** The first that runs from beginning to end. The others follow it. */
  get #leading(): Played | undefined {
    return this.#played.find(({ runsIn }) => !runsIn);
  }

  /** Takes what it plays, and each change of that. A video that stays in it goes on. */
  show(composition: Composition, showing: Showing = {}): void {
    const { begin = 0, rest = begin, isLooping = false, isSilent = false } = showing;
    const restsElsewhere = rest !== this.#showing.rest;
    this.#showing = { begin, rest, isLooping, isSilent };
    this.#length = composition.seconds ?? 0;

    const { videos, others } = runningIn(composition, isSilent);
    const left = [...this.#played];
    let isNew = false;
    this.#played = [...videos, ...others].map((one): Played => {
      const known = left.findIndex(({ file }) => file === one.file);
      isNew ||= known < 0;
      const player = known < 0 ? new Player(one.file) : left.splice(known, 1)[0]!.player;
      player.setVolume(one.volume);
      return { ...one, player };
    });
    for (const { player } of left) player.dispose();
    if (isNew || left.length > 0) {
      this.videos.set(this.#played.slice(0, videos.length).map(({ player }) => player));
    }

    const { isPlaying, isAtRest } = this.state.value;
    if (isLooping && !isPlaying) this.play();
    else if (restsElsewhere || (isNew && isAtRest)) this.rewind();
    else if (!isPlaying) this.#show(this.#second);
  }

  /** Goes on from where it stands; from the beginning, where it rests or is over. */
  play(): void {
    const { isPlaying, isAtRest } = this.state.value;
    if (isPlaying) return;
    // What was still opening when the app was left makes no sound.
    if (isAway()) return void this.#leave();
    const { begin } = this.#showing;
    if (isAtRest || this.#second > begin + this.#length - nearEnd) this.#show(begin);
    // What still stands at its end would end at once.
    for (const { player } of this.#played) settle(player.element);
    this.#zero = performance.now() - this.#second * 1000;
    this.state.set({ isPlaying: true, isAtRest: false });
    let frame = requestAnimationFrame(function next(this: void) {
      follow();
      frame = requestAnimationFrame(next);
    });
    const follow = () => this.#follow();
    const endings = [() => cancelAnimationFrame(frame), onPaused(() => this.#leave()), keepAwake()];
    this.#stop = () => {
      for (const end of endings) end();
    };
    const leading = this.#leading;
    void leading?.player.play().then((isRunning) => isRunning || this.pause());
  }

  pause(): void {
    this.#endWaiting();
    if (!this.state.value.isPlaying) return;
    this.#second = this.currentTime;
    this.#stop();
    for (const { player } of this.#played) player.element.pause();
    this.state.set({ isPlaying: false, isAtRest: false });
  }

  /** The app is away. What plays by itself waits for it: there is no button for that. */
  #leave(): void {
    this.pause();
    if (this.#showing.isLooping) this.#endWaiting = onResumed(() => this.play());
  }

  /** Ends it, and shows the second on which it rests. */
  rewind(): void {
    this.pause();
    this.#show(this.#showing.rest);
    this.state.set({ isPlaying: false, isAtRest: true });
  }

  /** Shows another second, also while a finger looks for the right one. */
  seek(second: number): void {
    this.#show(second);
    if (this.state.value.isAtRest) this.state.set({ ...this.state.value, isAtRest: false });
  }

  #show(second: number): void {
    this.#second = second;
    this.#zero = performance.now() - second * 1000;
    for (const one of this.#played) scrub(one.player.element, this.#placeOf(one, second));
  }

  close(): void {
    this.pause();
    for (const { player } of this.#played) player.dispose();
    this.#played = [];
    this.videos.set([]);
  }

  /** The second of its file that belongs to one of the composition. */
  #placeOf({ from, runsIn }: Running, second: number): number {
    return from + second - this.#showing.begin - (runsIn?.[0] ?? 0);
  }

  #follow(): void {
    const now = this.currentTime;
    const leading = this.#leading;
    if (now >= this.#showing.begin + this.#length || leading?.player.element.ended) {
      if (this.#showing.isLooping) this.#beginAnew();
      else this.rewind();
      return;
    }
    for (const one of this.#played) if (one !== leading) this.#keepInStep(one, now);
  }

  #beginAnew(): void {
    this.#show(this.#showing.begin);
    void this.#leading?.player.play();
  }

  #keepInStep(one: Played, now: number): void {
    const { element } = one.player;
    const place = this.#placeOf(one, now);
    const second = now - this.#showing.begin;
    const [first, last] = one.runsIn ?? [0, this.#length];
    if (second < first || second >= last || place >= element.duration) return void element.pause();
    if (!element.seeking && Math.abs(element.currentTime - place) > mostApart) element.currentTime = place;
    if (element.paused) void one.player.play();
  }
}
