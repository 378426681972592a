import { storageKey } from "~/core/storage-keys";
import { allFrom, read, write } from "~/platform/database";
import { eraseLeftovers } from "../outbox/kept";
import { onTheirWay } from "../outbox/on-their-way";
import { session } from "../session/session";

const store = "uploads";
const slots = { post: "draft", story: "story draft", duet: "duet draft" };

export type DraftKind = keyof typeof slots;

const guest = storageKey("dbName");
/** Whoever uses the phone without an account. Once they sign in, it carries the account's name. */
let someone = { name: guest };
/** Where the server has signed the account out, whoever goes on is a guest. */
const owner = (): { readonly name: string } => (session().hasToken ? session().box : someone);

const ownerKey = (key: readonly string[]): string[] => [...key, "owner"];

/** The keys of what somebody is making, the latest last. */
async function keysOf(name: string, kinds = Object.keys(slots) as DraftKind[]): Promise<string[][]> {
  const hasGone = await eraseLeftovers();
  const all = await read(store, (stored) =>
    Promise.all(kinds.map((kind) => stored.getAllKeys(allFrom([slots[kind]])) as Promise<string[][]>)),
  );
  const keys = all.flat().filter((key) => key.length === 2 && !hasGone(key));
  const owners = await read(store, (stored) => Promise.all(keys.map((key) => stored.get(ownerKey(key)))));
  // Early builds kept one of each kind, under its owner's name. Whoever signed in went on with a guest's.
  const earlyOwner = ([, name]: string[]) => (name === guest ? owner().name : name);
  return keys.filter((key, index) => (owners[index] ?? earlyOwner(key)) === name);
}

async function give(from: string, to: string): Promise<void> {
  const keys = await keysOf(from);
  await write(store, (stored) => keys.map((key) => stored.put(to, ownerKey(key))));
}

/** All that an account is making. */
export const keptDrafts = {
  areThere: async (): Promise<boolean> => (await keysOf(owner().name)).length > 0,

  async clear(account: string): Promise<void> {
    const keys = await keysOf(account);
    await write(store, (stored) => keys.map((key) => stored.delete(allFrom(key))));
  },

  /** Whoever signs in goes on with what they were making as a guest. */
  async takeAlong(account: string): Promise<void> {
    if (session().hasToken) return;
    someone.name = account;
    someone = { name: guest };
    await give(guest, account);
  },

  /** What an early build has kept stays with whoever is the first to use this one. */
  settle: (): Promise<void> => give(owner().name, owner().name),
};

/** Stands for a file in what is stored. */
interface FileName {
  readonly keptFile: string;
}

const isPlain = (value: object): boolean => Object.getPrototypeOf(value) === Object.prototype;

/** The same with something else in the place of some parts. What was one thing in two places still is. */
function withParts(value: unknown, replace: (part: object) => unknown): unknown {
  const known = new Map<object, unknown>();
  const copyOf = (part: object): unknown => {
    if (Array.isArray(part)) return part.map(copy);
    if (!isPlain(part)) return part;
    return Object.fromEntries(Object.entries(part).map(([name, value]) => [name, copy(value)]));
  };
  const copy = (part: unknown): unknown => {
    if (typeof part !== "object" || part === null) return part;
    if (!known.has(part)) known.set(part, replace(part) ?? copyOf(part));
    return known.get(part);
  };
  return copy(value);
}

/**
 * A post or story that is still in the making. A phone may close the app at any time, so each step is kept. It stays with
 * whoever began it.
 */
export class KeptDraft {
  readonly key: string[];
  readonly #owner = owner();
  /** The files that are stored. They are large and never change, so each is written once. */
  readonly #files = new Map<Blob, string>();
  #writing: Promise<unknown> = Promise.resolve();

  constructor(kind: DraftKind, id = `${Date.now()} ${crypto.randomUUID()}`) {
    this.key = [slots[kind], id];
  }

  /**
   * The latest that its author can go on with, or a new one. What is on its way may still be kept as a draft. Where posts
   * begin, a story comes back too that was to take the place of a refused one.
   */
  static async find(kind: DraftKind): Promise<KeptDraft> {
    const isFree = ([, id]: string[]) => !onTheirWay.value.some(({ draft }) => draft?.[1] === id);
    // Where a full phone doesn't open the database, another can be made all the same.
    const keys =
      (await keysOf(owner().name, kind === "post" ? ["story", "post"] : [kind]).catch(reportError)) ?? [];
    const [slot, id] = keys.findLast(isFree) ?? [];
    return new KeptDraft(slot === slots.story ? "story" : kind, id);
  }

  /** Where what is begun instead is kept: a post that takes the place of a story isn't one. */
  anew = (kind: DraftKind): KeptDraft => (this.key[0] === slots[kind] ? this : new KeptDraft(kind));

  async read<Draft>(): Promise<Draft | undefined> {
    const [draft, keys, parts] = await read(store, (stored) =>
      Promise.all([
        stored.get(this.key),
        stored.getAllKeys(allFrom(this.key)) as Promise<string[][]>,
        stored.getAll(allFrom(this.key)),
      ]),
    );
    if (!draft) return;
    for (const [index, part] of parts.entries()) {
      if (part instanceof Blob) this.#files.set(part, keys[index]!.at(-1)!);
    }
    const byName = new Map([...this.#files].map(([file, name]) => [name, file]));
    return withParts(draft, (part) => byName.get((part as FileName).keptFile)) as Draft | undefined;
  }

  /** One after the other, so that no file is written twice. */
  keep(draft: unknown): Promise<void> {
    const writing = this.#writing.then(() => this.#write(draft));
    this.#writing = writing.catch(() => {});
    return writing;
  }

  async #write(draft: unknown): Promise<void> {
    const files = new Map<Blob, string>();
    const named = withParts(draft, (part) => {
      if (!(part instanceof Blob)) return;
      files.set(part, this.#files.get(part) ?? crypto.randomUUID());
      return { keptFile: files.get(part)! } satisfies FileName;
    });
    const added = [...files].filter(([file]) => !this.#files.has(file));
    // Where the device can't keep them, the draft before stays as it was.
    await write(store, (stored) => added.map(([file, name]) => stored.put(file, [...this.key, name])));
    for (const [file, name] of added) this.#files.set(file, name);
    const gone = [...this.#files].filter(([file]) => !files.has(file));
    await write(store, (stored) => [
      stored.put(named, this.key),
      stored.put(this.#owner.name, ownerKey(this.key)),
      ...gone.map(([, name]) => stored.delete([...this.key, name])),
    ]);
    for (const [file] of gone) this.#files.delete(file);
  }

  async remove(): Promise<void> {
    await this.#writing;
    await write(store, (stored) => [stored.delete(allFrom(this.key))]);
    this.#files.clear();
  }
}
