import { Notifier } from "~/core/notifier";
import { showCenterToast } from "~/core/toast";
import { isOnline, onReconnected } from "~/platform/device";
import type { SendOptions, UploadFile } from "./api/upload-repository";
import { session } from "./session";
import type { Upload, UploadState } from "./uploads";

/** Makes the files, and tells how far it is: from 0 to 1. */
export type Prepare = (
  onProgress: (share: number) => void,
  signal: AbortSignal,
) => Promise<readonly UploadFile[]>;

export interface Delivery<Made> {
  send(files: readonly UploadFile[], options: SendOptions): Promise<Made | "refused" | null>;
  /** What the account has published last and this upload might have made; null when the server can't be asked. */
  latest(): Promise<readonly Made[] | null>;
  idOf(made: Made): string | null;
}

/** What preparing the files takes of the whole. */
const preparation = 0.7;
const mostMegabytes = 30;
const lookAgainMs = 30_000;

const isUsable = ({ file, width, height }: UploadFile): boolean =>
  width > 0 && height > 0 && Number((file.size / 1e6).toFixed(2)) <= mostMegabytes;

/** Brings one post or story to the server, once, whatever becomes of the connection and of the screen it shows on. */
export class UploadJob<Made> implements Upload {
  readonly id = crypto.randomUUID();
  readonly state = new Notifier<UploadState>({ type: "preparing", progress: 0 });
  /** Resolves with what the server has made, or with null when the user gave up. */
  readonly ended: Promise<Made | null>;
  files: readonly UploadFile[] = [];

  readonly #delivery: Delivery<Made>;
  readonly #closing = new AbortController();
  readonly #signal = AbortSignal.any([session().ended, this.#closing.signal]);
  #end!: (made: Made | null) => void;
  /** The ids of what the account had published before the first try. */
  #before: ReadonlySet<string | null> | null = null;
  #stopWaiting = () => {};

  constructor(prepare: Prepare, delivery: Delivery<Made>) {
    this.#delivery = delivery;
    this.ended = new Promise((resolve) => {
      this.#end = resolve;
    });
    void this.#prepare(prepare);
  }

  retry(): void {
    const { type } = this.state.value;
    if (type !== "offline" && type !== "failed") return;
    this.#stopWaiting();
    void this.#send();
  }

  close(): void {
    this.#stopWaiting();
    this.#closing.abort();
    this.#end(null);
  }

  async #prepare(prepare: Prepare): Promise<void> {
    const show = (share: number) =>
      this.#set({ type: "preparing", progress: preparation * Math.min(1, share) });
    try {
      this.files = await prepare(show, this.#signal);
    } catch (error) {
      reportError(error);
    }
    if (this.#signal.aborted) return;
    if (this.files.length > 0 && this.files.every(isUsable)) await this.#send();
    else this.#set({ type: "failed", reason: "unusable" });
  }

  async #send(): Promise<void> {
    // What ends without an answer is looked for, or sent, once more at once: the phone may have changed networks.
    for (let tries = 0; tries < 2 && isOnline(); tries++) {
      this.#set({ type: "sending", progress: preparation });
      const made = await this.#deliver();
      if (this.#signal.aborted) return;
      if (made === "refused") return this.#set({ type: "failed", reason: "refused" });
      if (made !== null) {
        this.#set({ type: "done" });
        return this.#end(made);
      }
    }
    showCenterToast("Check your Internet Connection");
    this.#set({ type: "offline" });
    this.#wait();
  }

  /** The phone tells when it is connected again, but not when the server can be reached again. */
  #wait(): void {
    const goOn = () => this.retry();
    const stopListening = onReconnected(goOn);
    const looking = setInterval(async () => {
      if (isOnline() && (await this.#delivery.latest())) goOn();
    }, lookAgainMs);
    this.#stopWaiting = () => {
      stopListening();
      clearInterval(looking);
    };
  }

  /** An earlier try may have arrived although its answer was lost: then something is there that wasn't before. */
  async #deliver(): Promise<Made | "refused" | null> {
    const { latest, idOf, send } = this.#delivery;
    const published = await latest();
    if (!published) return null;
    const arrived = this.#before && published.find((made) => !this.#before!.has(idOf(made)));
    if (arrived) return arrived;
    this.#before ??= new Set(published.map(idOf));
    return send(this.files, {
      signal: this.#signal,
      onSendProgress: (sent, total) =>
        this.#set({ type: "sending", progress: preparation + (1 - preparation) * (sent / total) }),
    });
  }

  #set(state: UploadState): void {
    if (!this.#signal.aborted) this.state.set(state);
  }
}
