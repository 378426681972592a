import { isMissingCode, whyMissing } from "~/core/missing-code";
import { Notifier } from "~/core/notifier";
import { isBusy, noAnswer, type Outcome, succeeded } from "~/core/outcome";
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
const lookAgainSeconds = 30;
const longer = (pause: number): number => Math.min(2 * pause, lookAgainSeconds);
/** The phone doesn't know the server's time any better. */
const slightMs = 5_000;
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
/** A server that is busy or broken is as good as none. */
const unlessBusy = <Value>(outcome: Outcome<Value>): Outcome<Value> => (isBusy(outcome) ? noAnswer : outcome);

/**
 * Something on its way to the server. It gets there once, whatever becomes of the connection, of the screen that it was
 * written on and of the app.
 *
 * Where an answer was lost, it is looked for among what the server has made since. None is taken for another: of those
 * that look the same only one is in doubt at a time. What was given up, too, is known before the like leaves.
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
  /** Until then the server may still work on what has left, by `performance.now()`. */
  #mayWorkUntil = 0;
  /** False for what was kept, until the server has answered. */
  #knowsTime = false;
  /** What is there may be this one, or come from another phone of the user. */
  #seesAlike = false;
  /** What has become of one that was given up. */
  #found: Promise<Outcome<Made | null>> | null = null;
  /** Comes after `ended`: when nothing more is done about what was given up. */
  readonly #forgetting = new AbortController();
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
    const { failure, isGivenUp } = entry;
    this.#bePatient();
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

  /** Goes on at once, also after a failure. What may be there already is sent again all the same. */
  retry(): void {
    this.#goOn();
    if (this.state.value.type !== "failed") return;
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
    if (this.#mayBeThere) this.#takeBack().catch(reportError);
    else this.#forget();
  }

  #forget(): void {
    this.#forgetting.abort();
    givenUp.delete(this as Sending);
    kept.remove(this.#kept).catch(reportError);
  }

  get #mayBeThere(): boolean {
    return Boolean(this.#kept.before && this.#kept.leftAt);
  }

  /** All of it may have left until now, but no more. */
  #leave(): void {
    void this.#keep({ leftAt: serverClock.now() });
    this.#bePatient();
  }

  /** The server may still work on what had left. The clock may have been set back meanwhile. */
  #bePatient(): void {
    const sinceMs = Math.max(0, serverClock.now() - (this.#kept.leftAt ?? 0));
    this.#mayWorkUntil = performance.now() + this.kind.patienceSeconds * 1000 - sinceMs;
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
      this.#seesAlike = false;
      // What ends in doubt is looked for, or sent, once more at once: the phone may have changed networks.
      for (let tries = 0; isReady && tries < 2 && isOnline() && isInDoubt(outcome); tries++) {
        if (this.state.value.type !== "sending") this.#showSent(0);
        outcome = await this.#deliver();
        if (this.ended.aborted) return;
        // Only its author can tell. Another look would take all that is there for something else.
        if (this.#seesAlike) return void this.#fail("doubtful");
      }
      if (outcome.ok) return this.#arrive(outcome.value);
      if (outcome.why === "refused") return void this.#fail("refused", outcome.status);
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

  /** Whoever waits is told when the server can be reached again, but not when it is less busy. */
  async #connection(): Promise<void> {
    this.#set({ type: "offline" });
    while (await this.#pause(lookAgainSeconds, this.ended)) {
      if (isOnline() && !isInDoubt(await this.#latest())) return;
    }
  }

  /** False where there is a reason to go on before that time is over. */
  async #pause(seconds: number, ended: AbortSignal): Promise<boolean> {
    const goingOn = new AbortController();
    this.#goOn = () => goingOn.abort();
    const stopListening = onReconnected(this.#goOn);
    const signal = AbortSignal.any([ended, goingOn.signal]);
    await wait(seconds, signal);
    stopListening();
    return !signal.aborted;
  }

  async #deliver(): Promise<Delivered<Made>> {
    const { ended } = this;
    for (const other of this.#givenUpBefore()) if (isInDoubt(await other.#findOut())) return noAnswer;
    const earlier = await (this.#mayBeThere ? this.#find(ended) : this.#note());
    if (!earlier.ok) return earlier;
    if (earlier.value) return succeeded({ made: earlier.value, wasFound: true });
    if (this.#seesAlike || ended.aborted) return noAnswer;
    let hasLeft = true;
    this.#knowsTime = true;
    this.#mayWorkUntil = Number.POSITIVE_INFINITY;
    await this.#keep({ leftAt: serverClock.now() });
    const begun = performance.now();
    let takesLong = false;
    const sent = await this.kind.send(this.#payload, {
      signal: ended,
      onSendProgress: (sent, total) => {
        hasLeft = sent >= total;
        // What is out within a second may be so before the phone has written it down.
        const tookLong = takesLong;
        takesLong = sent > 0 && ((total - sent) / sent) * (performance.now() - begun) > 1000;
        if (hasLeft || takesLong !== tookLong)
          void this.#keep({ leftAt: takesLong ? null : serverClock.now() });
        this.#showSent(sent / total);
      },
    });
    if (ended.aborted) return noAnswer;
    if (sent.ok) return succeeded({ made: sent.value, wasFound: false });
    const isRefused = sent.status! >= 400 && sent.status! < 500;
    if (isRefused || takesLong) await this.#keep({ leftAt: null });
    else this.#leave();
    // The server can't work on what it has only a part of. Phones don't tell of the last bytes for certain.
    if (!hasLeft) this.#mayWorkUntil = performance.now();
    if (isRefused || sent.why === "offline") return sent;
    // One that breaks down may have made it all the same. It has done so by now.
    this.#mayWorkUntil = performance.now();
    const made = await this.#find(ended);
    if (!made.ok) return made;
    return made.value ? succeeded({ made: made.value, wasFound: true }) : sent;
  }

  /** Writes down what is there before a first try. */
  async #note(): Promise<Outcome<null>> {
    const { kind } = this;
    // What the phone knows lacks what was given up.
    const isFirst = !this.#kept.before && this.#givenUpBefore().length === 0;
    const known = isFirst && kind.known?.(this.#payload);
    const there = known ? succeeded(known) : await this.#latest();
    if (!there.ok) return there;
    this.#remember(there.value);
    return succeeded(null);
  }

  /** None of these comes of a later try. */
  #remember(there: readonly Made[]): void {
    const { kind } = this;
    const newest = Math.max(0, ...there.map((one) => kind.timeOf(one) ?? 0));
    void this.#keep({ before: { ids: there.map((one) => kind.idOf(one)), newest, at: serverClock.now() } });
  }

  /**
   * What an earlier try has made after all. The server may still be working on it, so it is looked for again, after
   * longer and longer pauses, before anything is sent a second time.
   */
  async #find(ended: AbortSignal): Promise<Outcome<Made | null>> {
    for (let pause = 1; ; pause = longer(pause)) {
      const there = await this.#latest(this.#kept.before!.newest);
      this.#seesAlike = false;
      if (!there.ok) return there;
      // Only an answer tells how far off the phone's clock is.
      if (!this.#knowsTime) this.#bePatient();
      this.#knowsTime = true;
      const [made, alike] = this.#among(there.value);
      this.#seesAlike = !made && alike.length > 0;
      if (made) return succeeded(made);
      if (performance.now() >= this.#mayWorkUntil) {
        this.#remember(there.value);
        return succeeded(null);
      }
      const left = (this.#mayWorkUntil - performance.now()) / 1000;
      await this.#pause(Math.min(pause, left), ended);
      if (ended.aborted) return noAnswer;
    }
  }

  /** What an earlier try has made of it for certain, and what may be of it. */
  #among(there: readonly Made[]): [made: Made | undefined, alike: readonly Made[]] {
    const { kind } = this;
    const { ids, newest, at = this.number + serverClock.ahead } = this.#kept.before!;
    const earliest = at - slightMs;
    const latest = this.#mayWorkUntil - performance.now() + serverClock.now() + slightMs;
    const isOf = (one: Made) => {
      const time = kind.timeOf(one) ?? newest;
      // A deletion lets older ones move up.
      const isNew = !ids.includes(kind.idOf(one)) && time >= newest;
      return (
        isNew && !this.#isOther(one) && kind.isOf(one, this.#payload, time >= earliest && time <= latest)
      );
    };
    return [there.find((one) => isOf(one) === true), there.filter(isOf)];
  }

  #ruleOut(id: string | null): void {
    const { before } = this.#kept;
    if (before) void this.#keep({ before: { ...before, ids: [...before.ids, id] } });
  }

  /** Whether the server has made it of another one for certain. */
  #isOther(one: Made): boolean {
    const { name, lookOf } = this.kind;
    const isOf = ({ kind, payload }: Sending) => kind.name === name && kind.isOf(one, payload, true) === true;
    return !lookOf && [...givenUp, ...onTheirWay.value].some((other) => other !== this && isOf(other));
  }

  /** What stands on the server, back to a time where one is given. */
  async #latest(since = Number.POSITIVE_INFINITY): Promise<Outcome<readonly Made[]>> {
    const all: Made[] = [];
    for (let more: string | undefined; ; ) {
      const page = unlessBusy(await this.kind.latest(this.#payload, more));
      if (!page.ok) return page;
      all.push(...page.value.items);
      const oldest = page.value.items.at(-1);
      const isLast = !page.value.more || page.value.more === more || !oldest;
      if (isLast || (this.kind.timeOf(oldest) ?? 0) < since) return succeeded(all);
      more = page.value.more!;
    }
  }

  #givenUpBefore(): readonly Sending[] {
    const { lookOf } = this.kind;
    if (!lookOf) return [];
    const look = lookOf(this.#payload);
    return [...givenUp].filter(
      (other) => other.#lane === this.#lane && other.kind.lookOf!(other.#payload) === look,
    );
  }

  /** What is there of one that was given up. */
  async #findOut(): Promise<Outcome<Made | null>> {
    this.#found ??= this.#find(this.#signedOut);
    const found = await this.#found;
    if (!found.ok) this.#found = null;
    return found;
  }

  async #takeBack(): Promise<void> {
    const signedOut = this.#signedOut;
    givenUp.add(this as Sending);
    void this.#keep({ isGivenUp: true });
    if (this.#mayWorkUntil === Number.POSITIVE_INFINITY) this.#leave();
    for (let pause = 1; !signedOut.aborted; pause = longer(pause)) {
      const found = await this.#findOut();
      const made = found.ok && found.value;
      const gone = made ? unlessBusy(await this.kind.remove(made, this.#payload)) : found;
      // Whoever must sign in again can delete it then.
      if (!signedOut.aborted && !isInDoubt(gone) && (gone.ok || gone.status !== 401)) {
        this.#forget();
        if (this.#seesAlike) this.#askToLook();
        return;
      }
      await this.#pause(pause, signedOut);
    }
    givenUp.delete(this as Sending);
  }

  /** What is merely alike may come from another phone of the user: only its author can tell, and delete it. */
  #askToLook(): void {
    const failure = { reason: "unwanted", status: null } as const;
    const entry = { ...this.#kept, id: crypto.randomUUID(), leftAt: null, isGivenUp: false, failure };
    kept.put(entry, this.#payload).catch(reportError);
    join(new Sending(this.kind, entry, this.#payload));
  }

  /** Whether this may have become of it, as far as is known. */
  mayHaveMade(one: Made): boolean {
    return this.#mayBeThere && this.#among([one])[1].length > 0;
  }

  /** Resolves when it is known what has become of it. */
  settled(): Promise<void> {
    return new Promise((resolve) => {
      const stopListening = this.state.listen(({ type }) => type === "failed" && end());
      const end = () => {
        stopListening();
        resolve();
      };
      this.#forgetting.signal.addEventListener("abort", end);
    });
  }

  #arrive({ made, wasFound }: Arrived<Made>): void {
    for (const other of [...givenUp, ...onTheirWay.value]) {
      if (other !== this && other.kind.name === this.kind.name) other.#ruleOut(this.kind.idOf(made));
    }
    this.#set({ type: "done" });
    this.kind.arrived(made, this.#payload, wasFound);
    this.#closing.abort();
    this.#forget();
  }

  #fail(reason: Failure["reason"], status: number | null = null): false {
    const failure = { reason, status };
    // Neither a refused token nor an old build says anything of what was sent: it goes on after the next start.
    if (status !== 401 && reason !== "outdated") void this.#keep({ failure, leftAt: null });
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
    if (this.#forgetting.signal.aborted) return;
    try {
      await kept.put(this.#kept, payload);
    } catch (error) {
      reportError(error);
      if (payload) this.#kept = { ...this.#kept, isPrepared: false };
    }
  }
}
