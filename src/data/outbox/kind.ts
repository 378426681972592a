import type { Outcome } from "~/core/outcome";
import type { ListPage } from "~/core/paged-list";
import type { RequestOptions } from "../http/send";

export type SendOptions = Required<Pick<RequestOptions, "onSendProgress" | "signal">>;

/**
 * Makes ready what is to be sent, such as its files, and tells how far it is: from 0 to 1. Null where it can't be sent
 * at all. Where it fails for want of code that couldn't be loaded, it is begun again with a connection.
 */
export type Prepare<Payload> = (
  payload: Payload,
  onProgress: (share: number) => void,
  signal: AbortSignal,
) => Promise<Payload | null>;

/**
 * How one kind of thing is sent, such as posts or comments, and known again on the server. A payload is anything that a
 * browser can store, files too. What the server makes of it is a `Made`.
 */
export interface Kind<Payload, Made> {
  /** Stored with what is on its way. */
  readonly name: string;
  /** Of those in one lane one is under way at a time, in the order of sending. Other lanes don't wait for it. */
  lane(payload: Payload): string;
  /**
   * What it looks like on the server, for kinds of which two may look the same: of those only one is in doubt at a time.
   * All others are known by something that no other has.
   */
  lookOf?(payload: Payload): string;
  /** What comes of it is kept, and takes the payload's place. */
  readonly prepare?: Prepare<Payload>;
  /** A success also where the answer says that the server had it already. */
  send(payload: Payload, options: SendOptions): Promise<Outcome<Made>>;
  /** Asks what stands on the server where this would join it, the newest first. `more` is the address of a further page. */
  latest(payload: Payload, more?: string): Promise<Outcome<ListPage<Made>>>;
  /** The same as far as the app knows it, which saves asking before the first try; null where it doesn't. */
  known?(payload: Payload): readonly Made[] | null;
  idOf(made: Made): string | null;
  /** When the server has made it. */
  timeOf(made: Made): number | null;
  /**
   * Whether the server has made it of this payload. "perhaps": another phone of the user may have sent the like.
   * `isTimely` tells that it was made while the server may have been working on it.
   */
  isOf(made: Made, payload: Payload, isTimely: boolean): boolean | "perhaps";
  /** How long the server may work on what has reached it before that shows in `latest`. */
  readonly patienceSeconds: number;
  /**
   * It is there: the app takes it in, and what was on its way is forgotten right after. It may be told twice of one.
   * `wasFound` tells that the answer was lost and the server knew of it for a while.
   */
  arrived(made: Made, payload: Payload, wasFound: boolean): void;
  /** Deletes it, as its author can. For what was given up and turns out to be there. */
  remove(made: Made, payload: Payload): Promise<Outcome>;
}

/** A kind whose types nobody needs to know. */
// biome-ignore lint/suspicious/noExplicitAny: what it is given is always its own.
export type AnyKind = Kind<any, any>;
