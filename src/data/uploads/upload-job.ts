import { Notifier } from "~/core/notifier";
import { noAnswer, type Outcome, succeeded } from "~/core/outcome";
import { wait } from "~/core/wait";
import { isOnline, onReconnected } from "~/platform/device";
import { session } from "../account/session";
import type { RequestOptions } from "../http/send";
import type { Upload, UploadFile, UploadState } from "./uploads";

/** Makes the files, and tells how far it is: from 0 to 1. */
export type Prepare = (
  onProgress: (share: number) => void,
  signal: AbortSignal,
) => Promise<readonly UploadFile[]>;

export type SendOptions = Required<Pick<RequestOptions, "onSendProgress" | "signal">>;

export interface Delivery<Made> {
  send(files: readonly UploadFile[], options: SendOptions): Promise<Outcome<Made>>;
  /** What the account has published last and this upload might have made. */
  latest(): Promise<Outcome<readonly Made[]>>;
  idOf(made: Made): string | null;
  /** The ids of what the account had published before the first try, where that was before the app was closed. */
  before?: readonly (string | null)[] | null;
  /** Called before the first try, with what `before` is to be should the app be closed. */
  keepBefore?(before: readonly (string | null)[]): Promise<void>;
}

/** What preparing the files takes of the whole. */
const preparation = 0.7;
const mostMegabytes = 30;
const lookAgainMs = 30_000;
/** How long the server may still work on what was on its way when the app was closed. */
const patienceAfterStartMs = 10_000;

const isUsable = ({ file, width, height }: UploadFile): boolean =>
  width > 0 && height > 0 && Number((file.size / 1e6).toFixed(2)) <= mostMegabytes;

/** Without an answer, or with one that can't be read, nobody knows what the server has made of it. */
const isInDoubt = (outcome: Outcome<unknown>): boolean =>
  !outcome.ok && (outcome.why === "offline" || outcome.status! < 300);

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
  /** How long the server may work on what has arrived. Each try that is in doubt makes it longer. */
  #patienceMs = 60_000;
  #mayWorkUntil = 0;
  #stopWaiting = () => {};

  constructor(prepare: Prepare, delivery: Delivery<Made>) {
    this.#delivery = delivery;
    if (delivery.before) {
      this.#before = new Set(delivery.before);
      this.#mayWorkUntil = performance.now() + patienceAfterStartMs;
    }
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
      if (!this.#signal.aborted) reportError(error);
    }
    if (this.#signal.aborted) return;
    if (this.files.length > 0 && this.files.every(isUsable)) await this.#send();
    else this.#set({ type: "failed", reason: "unusable" });
  }

  async #send(): Promise<void> {
    let outcome: Outcome<Made> = noAnswer;
    // What ends in doubt is looked for, or sent, once more at once: the phone may have changed networks.
    for (let tries = 0; tries < 2 && isOnline() && isInDoubt(outcome); tries++) {
      if (this.state.value.type !== "sending") this.#set({ type: "sending", progress: preparation });
      outcome = await this.#deliver();
      if (this.#signal.aborted) return;
    }
    if (outcome.ok) {
      this.#set({ type: "done" });
      return this.#end(outcome.value);
    }
    if (outcome.why === "refused") return this.#set({ type: "failed", reason: "refused" });
    this.#set({ type: "offline" });
    this.#wait();
  }

  /** The phone tells when it is connected again, but not when the server can be reached again. */
  #wait(): void {
    const goOn = () => this.retry();
    const stopListening = onReconnected(goOn);
    const looking = setInterval(async () => {
      if (isOnline() && (await this.#delivery.latest()).ok) goOn();
    }, lookAgainMs);
    this.#stopWaiting = () => {
      stopListening();
      clearInterval(looking);
    };
  }

  async #deliver(): Promise<Outcome<Made>> {
    const arrived = await this.#find();
    if (!arrived.ok || arrived.value) return arrived as Outcome<Made>;
    const sent = await this.#delivery.send(this.files, {
      signal: this.#signal,
      onSendProgress: (sent, total) =>
        this.#set({ type: "sending", progress: preparation + (1 - preparation) * (sent / total) }),
    });
    if (isInDoubt(sent)) {
      this.#mayWorkUntil = performance.now() + this.#patienceMs;
      this.#patienceMs *= 2;
    }
    return sent;
  }

  /**
   * What an earlier try has made after all: something is there that wasn't before. The server may still be working on
   * it, so it is looked for again, after longer and longer pauses, before anything is sent a second time.
   */
  async #find(): Promise<Outcome<Made | null>> {
    const { latest, idOf } = this.#delivery;
    for (let pause = 1; ; pause *= 2) {
      const published = await latest();
      if (!published.ok) return published;
      const made = this.#before && published.value.find((one) => !this.#before!.has(idOf(one)));
      if (!this.#before) {
        this.#before = new Set(published.value.map(idOf));
        await this.#delivery.keepBefore?.([...this.#before]);
      }
      if (made || performance.now() >= this.#mayWorkUntil) return succeeded(made ?? null);
      await wait(pause, this.#signal);
      if (this.#signal.aborted) return noAnswer;
    }
  }

  #set(state: UploadState): void {
    if (!this.#signal.aborted) this.state.set(state);
  }
}
