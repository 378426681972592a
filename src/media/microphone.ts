import { wait } from "~/core/wait";
import { openMicrophone } from "~/platform/microphone";

/** A microphone that is recorded. It may be taken away by a call and come back meanwhile. */
export class Microphone {
  readonly #options: Parameters<typeof openMicrophone>[0];
  readonly #onLost: () => void;
  #track: Promise<MediaStreamTrack | null> | null = null;
  #recorded: MediaStreamAudioDestinationNode | null = null;
  #heard: MediaStreamAudioSourceNode | null = null;

  constructor(options: Parameters<typeof openMicrophone>[0], onLost: () => void) {
    this.#options = options;
    this.#onLost = onLost;
  }

  /** False where it can't be heard: the user or the browser keeps it from the app, or a call has it. */
  async open(): Promise<boolean> {
    if (this.#track) {
      const track = await this.#track;
      if (track) this.#connect(track);
      return track !== null;
    }
    const opening = openMicrophone(this.#options).then(heard);
    this.#track = opening;
    const track = await opening;
    if (this.#track !== opening) {
      track?.stop();
      return false;
    }
    if (!track) this.#track = null;
    else {
      this.#connect(track);
      const lose = () => {
        this.close();
        this.#onLost();
      };
      track.onmute = lose;
      track.onended = lose;
    }
    return track !== null;
  }

  /** The phone's sign that it is on goes out. It can be opened again. */
  close(): void {
    void this.#track?.then((track) => {
      if (!track) return;
      // Browsers keep the track, and with it whoever listens to it.
      track.onmute = null;
      track.onended = null;
      track.stop();
    });
    this.#track = null;
  }

  get isRecorded(): boolean {
    return this.#recorded !== null;
  }

  /** What it hears, for a recorder. That goes on when it is opened anew. */
  async record(): Promise<{ track: MediaStreamTrack; stop: () => void }> {
    const context = new AudioContext();
    const recorded = context.createMediaStreamDestination();
    await Promise.race([context.resume(), wait(1)]);
    this.#recorded = recorded;
    await this.open();
    const stop = () => {
      this.#recorded = null;
      this.#heard = null;
      void context.close();
    };
    return { track: recorded.stream.getAudioTracks()[0]!, stop };
  }

  /**
   * Each time anew: whatever comes in while the recorded side isn't ready for it, or the phone is too busy, waits in
   * between, and all that follows stays late.
   */
  #connect(track: MediaStreamTrack): void {
    if (!this.#recorded) return;
    const context = this.#recorded.context as AudioContext;
    this.#heard?.disconnect();
    this.#heard = context.createMediaStreamSource(new MediaStream([track]));
    this.#heard.connect(this.#recorded);
    void context.resume();
  }
}

/** Null where nothing is heard on it: during a call browsers give one that stays silent. */
async function heard(track: MediaStreamTrack | null): Promise<MediaStreamTrack | null> {
  if (!track?.muted) return track;
  const unmuted = new AbortController();
  track.addEventListener("unmute", () => unmuted.abort(), { once: true });
  await wait(1, unmuted.signal);
  if (!track.muted) return track;
  track.stop();
  return null;
}
