import { isMissingCode, whyMissing } from "~/core/missing-code";
import { Notifier } from "~/core/notifier";
import { mapped, noAnswer, type Outcome, succeeded } from "~/core/outcome";
import { Turns } from "~/core/turns";
import { wait } from "~/core/wait";
import { isOnline, onReconnected } from "~/platform/device";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { serverClock } from "../http/server-clock";
import { session } from "../session/session";
import { type Failure, type Kept, kept } from "./kept";
import type { Kind, Prepare } from "./kind";
import { givenUp, join, onTheirWay } from "./on-their-way";

export type SendingState =
  /** Others of its lane go first. */
  | { readonly type: "waiting" }
  /** `progress` goes from 0 to 1 over both. */
  | { readonly type: "preparing" | "sending"; readonly progress: number }
  /** Goes on by itself when the connection is back. */
  | { readonly type: "offline" }
  /** Waits for its author: `retry` or `close`. */
  | ({ readonly type: "failed" } & Failure)
  | { readonly type: "done" };

/** What preparing takes of the whole. */
const preparation = 0.7;
const lookAgainMs = 30_000;
/** The phone doesn't know the server's time any better. */
const slightMs = 60_000;
/** Whatever ends the app so often isn't begun again unasked. */
const mostCrashes = 3;

const lanes = new Turns();

interface Arrived<Made> {
  made: Made;
  /** The answer had been lost. */
  wasFound: boolean;
}
type Delivered<Made> = Outcome<Arrived<Made>>;

/** Without an answer, or with one that can't be read, nobody knows what the server has made of it. */
const isInDoubt = (outcome: Outcome<unknown>): boolean =>
  !outcome.ok && (outcome.why === "offline" || outcome.status! < 300);

/**
 * Something on its way to the server. It gets there once, whatever becomes of the connection, of the screen that it was
 * written on and of the app.
 */
export class Sending<Payload = unknown, Made = unknown> {
  readonly state: Notifier<SendingState>;
  readonly #signedOut = session().signedOut;
  readonly #closing = new AbortController();
  /** Comes when it has arrived or was given up, and when its account is signed out: then it waits on the device. */
  readonly ended = AbortSignal.any([this.#signedOut, this.#closing.signal]);

  #kept: Kept;
  #payload: Payload;
  readonly #prepare: Prepare<Payload> | undefined;
  #isReady: boolean;
  /** How long the server may still work on what may have reached it. Each try that is in doubt makes it longer. */
  #patienceMs: number;
  #mayWorkUntil = 0;
  /** What may be this one, or come from another phone of the user. */
  #alike: readonly Made[] = [];
  readonly #forgetting = new AbortController();
  /** Comes after `ended`: when nothing more is done about what was given up. */
  readonly forgotten = this.#forgetting.signal;
  #goOn = () => {};

  constructor(
    readonly kind: Kind<Payload, Made>,
    entry: Kept,
    payload: Payload,
    prepare = kind.prepare,
  ) {
    this.#kept = entry;
    this.#payload = payload;
    this.#prepare = prepare;
    this.#isReady = entry.isPrepared || !prepare;
    this.#patienceMs = kind.patienceSeconds * 1000;
    const { before, failure, isGivenUp } = entry;
    if (before && !failure) this.#bePatient();
    this.state = new Notifier<SendingState>(failure ? { type: "failed", ...failure } : { type: "waiting" });
    if (isGivenUp) this.close();
    else if (!failure) this.#start();
  }

  get id(): string {
    return this.#kept.id;
  }

  get number(): number {
    return this.#kept.number;
  }

  get draft(): Kept["draft"] {
    return this.#kept.draft;
  }

  get payload(): Payload {
    return this.#payload;
  }

  /** Goes on after a lost connection or a failure. What may be there already is sent again all the same. */
  retry(): void {
    const { type } = this.state.value;
    if (type === "offline") this.#goOn();
    if (type !== "failed") return;
    void this.#keep({ failure: null, crashes: 0 });
    this.#set({ type: "waiting" });
    this.#start();
  }

  /**
   * Gives up, and deletes what an earlier try has made. Where its author was asked, and has seen that it is there, it
   * stays.
   */
  close(): void {
    if (this.#closing.signal.aborted) return;
    this.#closing.abort();
    const { before, leftAt, failure } = this.#kept;
    // A server that breaks down may have made it all the same.
    const isOpen = !failure || failure.status! >= 500;
    if (before && leftAt && isOpen) this.#takeBack().catch(reportError);
    else this.#forget();
  }

  #forget(): void {
    this.#forgetting.abort();
    givenUp.delete(this as Sending);
    kept.remove(this.#kept).catch(reportError);
  }

  /** The server may still work on what had left. The clock may have been set back meanwhile. */
  #bePatient(): void {
    const sinceMs = Math.max(0, Date.now() - (this.#kept.leftAt ?? 0));
    this.#mayWorkUntil = performance.now() + this.#patienceMs - sinceMs;
  }

  /** Whether this one waits for the connection, or for one before it that does. */
  get isOffline(): boolean {
    return onTheirWay.value.some((one) => one.#lane === this.#lane && one.state.value.type === "offline");
  }

  get #lane(): string {
    return `${this.kind.name} ${this.kind.lane(this.#payload)}`;
  }

  #start(): void {
    const { ended } = this;
    // Who has left holds up nobody, whatever still runs for it.
    const left = new Promise<void>((resolve) => ended.addEventListener("abort", () => resolve()));
    lanes
      .take(this.#lane, async () => (ended.aborted ? undefined : Promise.race([this.#bring(), left])))
      .catch(reportError);
  }

  async #bring(): Promise<void> {
    while (!this.ended.aborted) {
      const isReady = await this.#makeReady();
      if (isReady === false) return;
      let outcome: Delivered<Made> = noAnswer;
      // What ends in doubt is looked for, or sent, once more at once: the phone may have changed networks.
      for (let tries = 0; isReady && tries < 2 && isOnline() && isInDoubt(outcome); tries++) {
        if (this.state.value.type !== "sending") this.#showSent(0);
        outcome = await this.#deliver();
        if (this.ended.aborted) return;
      }
      if (outcome.ok) return this.#arrive(outcome.value);
      if (outcome.why === "refused") return void this.#fail("refused", outcome.status);
      if (this.#alike.length > 0) return this.#ask();
      await this.#connection();
    }
  }

  /** False where it can't be sent, null where that needs a connection. */
  async #makeReady(): Promise<boolean | null> {
    const { crashes } = this.#kept;
    if (this.#isReady) return true;
    if (crashes >= mostCrashes) return this.#fail("crashed");
    const show = (share: number) =>
      this.#set({ type: "preparing", progress: preparation * Math.min(1, share) });
    // Phones close an app that is away. Where it ends with the user watching, it has crashed.
    const isWatched = (isIt: boolean) => void this.#keep({ crashes: crashes + (isIt ? 1 : 0) });
    const stops = [onPaused(() => isWatched(false)), onResumed(() => isWatched(true))];
    isWatched(true);
    show(0);
    let ready: Payload | null = null;
    let lacksCode = false;
    try {
      ready = await this.#prepare!(this.#payload, show, this.ended);
    } catch (error) {
      lacksCode = isMissingCode(error);
      if (!this.ended.aborted && !lacksCode) reportError(error);
    }
    for (const stop of stops) stop();
    isWatched(false);
    if (this.ended.aborted) return false;
    if (lacksCode) return (await whyMissing()).why === "outdated" ? this.#fail("outdated") : null;
    if (ready === null) return this.#fail("unusable");
    this.#payload = ready;
    this.#isReady = true;
    await this.#keep({ isPrepared: true }, ready);
    return !this.ended.aborted;
  }

  /** The phone tells when it is connected again, but not when the server can be reached again. */
  #connection(): Promise<void> {
    this.#set({ type: "offline" });
    return new Promise((resolve) => {
      const goOn = () => {
        stopListening();
        clearInterval(looking);
        resolve();
      };
      const stopListening = onReconnected(goOn);
      const looking = setInterval(async () => {
        if (isOnline() && (await this.kind.latest(this.#payload)).ok) goOn();
      }, lookAgainMs);
      this.#goOn = goOn;
      this.ended.addEventListener("abort", goOn);
    });
  }

  async #deliver(): Promise<Delivered<Made>> {
    const arrived = await (this.#kept.before ? this.#find() : this.#note());
    if (!arrived.ok) return arrived;
    if (arrived.value) return succeeded({ made: arrived.value, wasFound: true });
    if (this.#alike.length > 0) return noAnswer;
    let hasLeft = true;
    await this.#keep({ leftAt: Date.now() });
    const begun = performance.now();
    let takesLong = false;
    const sent = await this.kind.send(this.#payload, {
      signal: this.ended,
      onSendProgress: (sent, total) => {
        hasLeft = sent >= total;
        // What is out within a second may be so before the phone has written it down.
        const tookLong = takesLong;
        takesLong = sent > 0 && ((total - sent) / sent) * (performance.now() - begun) > 1000;
        if (hasLeft || takesLong !== tookLong) void this.#keep({ leftAt: takesLong ? null : Date.now() });
        this.#showSent(sent / total);
      },
    });
    // The server can't work on what it has only a part of.
    if (isInDoubt(sent) && hasLeft) {
      this.#mayWorkUntil = performance.now() + this.#patienceMs;
      this.#patienceMs *= 2;
    }
    return mapped(sent, (made) => ({ made, wasFound: false }));
  }

  /** Writes down what is there before the first try. */
  async #note(): Promise<Outcome<null>> {
    const { kind } = this;
    // What the phone knows lacks what was given up.
    const known = this.#givenUpBefore().length > 0 ? null : kind.known?.(this.#payload);
    const there = known ? succeeded(known) : await this.#latest();
    if (!there.ok) return there;
    const newest = Math.max(0, ...there.value.map((one) => kind.timeOf(one) ?? 0));
    void this.#keep({ before: { ids: there.value.map((one) => kind.idOf(one)), newest } });
    return succeeded(null);
  }

  /**
   * What an earlier try has made after all. The server may still be working on it, so it is looked for again, after
   * longer and longer pauses, before anything is sent a second time.
   */
  async #find(): Promise<Outcome<Made | null>> {
    this.#alike = [];
    for (let pause = 1; ; pause *= 2) {
      const there = await this.#latest();
      if (!there.ok) return there;
      const [made, alike] = this.#among(there.value);
      this.#alike = made ? [] : alike;
      if (made || performance.now() >= this.#mayWorkUntil) return succeeded(made ?? null);
      await wait(pause, this.ended);
      if (this.ended.aborted) return noAnswer;
    }
  }

  /** What an earlier try has made of it for certain, and what may be of it. */
  #among(there: readonly Made[]): [made: Made | undefined, alike: readonly Made[]] {
    const { kind } = this;
    const { ids, newest } = this.#kept.before!;
    // A deletion lets older ones move up.
    const isNew = (one: Made) => !ids.includes(kind.idOf(one)) && (kind.timeOf(one) ?? newest) >= newest;
    const alike = there.filter((one) => isNew(one) && kind.isOf(one, this.#payload));
    return [alike.find((one) => kind.isOf(one, this.#payload) === true), alike];
  }

  /** What stands on the server. What was given up is taken out of it first, so that it isn't taken for another one. */
  async #latest(): Promise<Outcome<readonly Made[]>> {
    const isGivenUp = this.ended.aborted;
    const there = await this.kind.latest(this.#payload);
    // Once this one is given up others go on, and what they send may be among these.
    if (this.ended.aborted && !isGivenUp) return noAnswer;
    if (there.ok) for (const other of this.#givenUpBefore()) await other.#removeFrom(there.value);
    return there;
  }

  #givenUpBefore(): readonly Sending[] {
    return [...givenUp].filter((other) => other.#lane === this.#lane);
  }

  /** Looks until no earlier try can show any more. Others of its lane go on in between. */
  async #takeBack(): Promise<void> {
    const signedOut = this.#signedOut;
    givenUp.add(this as Sending);
    void this.#keep({ isGivenUp: true });
    this.#bePatient();
    for (let pause = 1; !this.forgotten.aborted && !signedOut.aborted; pause *= 2) {
      await lanes.take(this.#lane, async () => signedOut.aborted || this.#latest());
      const connected = new AbortController();
      const stopListening = onReconnected(() => connected.abort());
      await wait(pause, AbortSignal.any([signedOut, connected.signal]));
      stopListening();
    }
    givenUp.delete(this as Sending);
  }

  async #removeFrom(there: readonly Made[]): Promise<void> {
    const { kind } = this;
    // Whatever came later is from another phone.
    const latest = this.#kept.leftAt! + serverClock.ahead + kind.patienceSeconds * 1000 + slightMs;
    const [made, alike] = this.#among(there.filter((one) => (kind.timeOf(one) ?? 0) <= latest));
    if (made) {
      this.#claim(made);
      const removed = await kind.remove(made, this.#payload);
      // A server that is busy or broken is asked again.
      if (removed.ok || (removed.status ?? 500) < 429) this.#forget();
    } else if (performance.now() >= this.#mayWorkUntil) {
      this.#forget();
      if (alike.length > 0) this.#askToLook();
    }
  }

  /** What is merely alike may come from another phone of the user: only its author can tell, and delete it. */
  #askToLook(): void {
    const failure = { reason: "unwanted", status: null } as const;
    const entry = { ...this.#kept, id: crypto.randomUUID(), isGivenUp: false, failure };
    kept.put(entry, this.#payload).catch(reportError);
    join(new Sending(this.kind, entry, this.#payload));
  }

  /** Whether this may have become of what its author has given up. */
  mayHaveMade(one: Made): boolean {
    return this.#among([one])[1].length > 0;
  }

  #arrive({ made, wasFound }: Arrived<Made>): void {
    this.#claim(made);
    this.#set({ type: "done" });
    this.kind.arrived(made, this.#payload, wasFound);
    this.#closing.abort();
    this.#forget();
  }

  /** It is of this one, and of none of the others. */
  #claim(made: Made): void {
    for (const other of [...onTheirWay.value, ...givenUp]) {
      if (other !== this && other.kind.name === this.kind.name) other.#ruleOut([this.kind.idOf(made)]);
    }
  }

  /** What may be this one is known from then on: another try means that it isn't. */
  #ask(): void {
    this.#ruleOut(this.#alike.map((one) => this.kind.idOf(one)));
    this.#alike = [];
    this.#fail("doubtful");
  }

  /** An earlier try has made none of these. */
  #ruleOut(ids: readonly (string | null)[]): void {
    const { before } = this.#kept;
    if (before) void this.#keep({ before: { ...before, ids: [...before.ids, ...ids] } });
  }

  #fail(reason: Failure["reason"], status: number | null = null): false {
    const failure = { reason, status };
    // Neither a refused token nor an old build says anything of what was sent: it goes on after the next start.
    if (status !== 401 && reason !== "outdated") void this.#keep({ failure });
    this.#set({ type: "failed", ...failure });
    return false;
  }

  #showSent(share: number): void {
    const start = this.#prepare ? preparation : 0;
    this.#set({ type: "sending", progress: start + (1 - start) * share });
  }

  #set(state: SendingState): void {
    if (!this.ended.aborted) this.state.set(state);
  }

  /** A phone without room for it sends it all the same. What it was made of stays then, for a later start. */
  async #keep(change: Partial<Kept>, payload?: Payload): Promise<void> {
    this.#kept = { ...this.#kept, ...change };
    if (this.forgotten.aborted) return;
    try {
      await kept.put(this.#kept, payload);
    } catch (error) {
      reportError(error);
      if (payload) this.#kept = { ...this.#kept, isPrepared: false };
    }
  }
}
