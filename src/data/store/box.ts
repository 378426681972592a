import { afterThisTask } from "~/core/wait";
import { allFrom, read, write } from "~/platform/database";
import { decrypt, encrypt } from "~/platform/secrets";
import type { Field } from "../record";
import { ByteReader, ByteWriter } from "./bytes";

/** One thing that a box keeps: its key, its kind, and what an absent value reads as. */
export interface Entry<T> {
  key: string;
  kind: Field<T>;
  absent: NonNullable<T> | null;
  /** Kept encrypted, with a key that never leaves the device. */
  secret?: boolean;
}

export function entry<T>(key: string, kind: Field<T>): Entry<T | null>;
export function entry<T>(key: string, kind: Field<T>, absent: NonNullable<T>): Entry<NonNullable<T>>;
export function entry<T>(key: string, kind: Field<T>, absent: NonNullable<T> | null = null): Entry<T> {
  return { key, kind, absent };
}

/** A stored value starts with a mark that tells whether the rest is encrypted. */
const marks = { plain: 0, secret: 1 };

/** What is stored can't be read. Nothing is thrown away for that: the user decides. */
export class DamagedStore extends Error {}

type Bytes = Uint8Array<ArrayBuffer>;
interface Held {
  /** The stored form, read only when somebody asks for the value. */
  bytes?: Bytes;
  value?: unknown;
}
/** Makes the bytes of a value that storage hasn't taken yet; null deletes. */
type Change = (() => Promise<Bytes>) | null;

const open = new Map<string, Promise<Box>>();

/**
 * A named set of values that is read at once from memory; writes reach storage behind it and are safe once `flush`
 * resolves. A value that was read is never changed in place: `put` a new one.
 */
export class Box {
  readonly #held: Map<string, Held>;
  #changes = new Map<string, Change>();
  #writing: Promise<void> = Promise.resolve();
  #scheduled = false;

  private constructor(
    readonly name: string,
    held: Map<string, Held>,
  ) {
    this.#held = held;
  }

  /** Opening a box that is open yields the same one. */
  static open(name: string): Promise<Box> {
    let opening = open.get(name);
    if (!opening) {
      opening = Box.#load(name);
      open.set(name, opening);
      opening.catch(() => open.delete(name));
    }
    return opening;
  }

  static async #load(name: string): Promise<Box> {
    const keys = await read("boxes", (stored) => stored.getAllKeys(allFrom([name])));
    // Many reads at once take Chromium a third of the time that it needs for one of everything.
    const all = await read("boxes", (stored) => Promise.all(keys.map((key) => stored.get(key))));
    const held = new Map<string, Held>();
    await Promise.all(
      keys.map(async (key, index) => {
        const stored: Bytes = all[index];
        const rest = stored.subarray(1);
        const bytes = stored[0] === marks.secret ? await decrypt(rest) : rest;
        held.set((key as [string, string])[1], { bytes });
      }),
    );
    return new Box(name, held);
  }

  get<T>({ key, kind, absent }: Entry<T>): T {
    const held = this.#held.get(key);
    if (!held) return absent as T;
    if (held.bytes) {
      try {
        held.value = kind.rules.load(new ByteReader(held.bytes).value()) ?? null;
      } catch (cause) {
        throw new DamagedStore(`The value under ${key} can't be read.`, { cause });
      }
      held.bytes = undefined;
    }
    return (held.value ?? absent) as T;
  }

  has({ key }: { key: string }): boolean {
    return this.#held.has(key);
  }

  keys(): string[] {
    return [...this.#held.keys()];
  }

  put<T>({ key, kind, secret }: Entry<T>, value: T): void {
    const held = { value };
    this.#change(key, held, async () => {
      const writer = new ByteWriter();
      if (!secret) writer.byte(marks.plain);
      writer.value(kind.rules.store(value));
      const bytes = writer.take();
      return secret ? Uint8Array.of(marks.secret, ...(await encrypt(bytes))) : bytes;
    });
  }

  /** Reads, changes and writes in one step, so that no other change is lost. */
  update<T>(entry: Entry<T>, change: (value: T) => T): void {
    this.put(entry, change(this.get(entry)));
  }

  delete({ key }: { key: string }): void {
    if (this.#held.has(key)) this.#change(key, undefined, null);
  }

  #change(key: string, now: Held | undefined, change: Change): void {
    if (now) this.#held.set(key, now);
    else this.#held.delete(key);
    this.#changes.set(key, change);
    if (this.#scheduled) return;
    this.#scheduled = true;
    // Large values take their time to write: what is drawn for a change goes first.
    this.#writing = this.#writing
      .catch(() => {})
      .then(afterThisTask)
      .then(() => this.#write());
    this.#writing.catch(reportError);
  }

  async #write(): Promise<void> {
    this.#scheduled = false;
    const changes = this.#changes;
    this.#changes = new Map();
    try {
      const written = await Promise.all(
        [...changes].map(async ([key, bytes]) => [key, await bytes?.()] as const),
      );
      await write("boxes", (stored) =>
        written.map(([key, bytes]) =>
          bytes ? stored.put(bytes, [this.name, key]) : stored.delete([this.name, key]),
        ),
      );
    } catch (error) {
      // What the app knows stays true; storage is offered it again with the next change.
      this.#changes = new Map([...changes, ...this.#changes]);
      throw error;
    }
  }

  /** Resolves when every write so far is in storage; rejects when the last ones could not be stored. */
  async flush(): Promise<void> {
    await this.#writing;
  }

  /** The next `open` reads the box from storage again. */
  async close(): Promise<void> {
    await this.flush().finally(() => open.delete(this.name));
  }
}
