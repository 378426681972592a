import { storageKey } from "~/core/storage-keys";
import { allFrom, read, write } from "~/platform/database";
import { session } from "../account/session";

const store = "uploads";
const slots = { post: "draft", story: "story draft", duet: "duet draft" };

export type DraftKind = keyof typeof slots;

const guest = storageKey("dbName");
/** Where the server has signed the account out, whoever goes on is a guest. */
const owner = (): string => (session().hasToken ? session().box.name : guest);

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
  readonly #key: string[];
  /** The files that are stored. They are large and never change, so each is written once. */
  readonly #files = new Map<Blob, string>();
  #writing: Promise<unknown> = Promise.resolve();

  constructor(kind: DraftKind, name = owner()) {
    this.#key = [slots[kind], name];
  }

  /** That of the active account, which goes on with what its user has begun as a guest. */
  static async find(kind: DraftKind): Promise<KeptDraft> {
    const [own, before] = [new KeptDraft(kind), new KeptDraft(kind, guest)];
    return !(await own.isThere()) && (await before.isThere()) ? before : own;
  }

  isThere = async (): Promise<boolean> => (await read(store, (stored) => stored.count(this.#key))) > 0;

  async read<Draft>(): Promise<Draft | undefined> {
    const [draft, keys, [, ...files]] = await read(store, (stored) =>
      Promise.all([
        stored.get(this.#key),
        stored.getAllKeys(allFrom(this.#key)) as Promise<string[][]>,
        stored.getAll(allFrom(this.#key)),
      ]),
    );
    if (!draft) return;
    for (const [index, file] of files.entries()) this.#files.set(file, keys[index + 1]!.at(-1)!);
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
    await write(store, (stored) => added.map(([file, name]) => stored.put(file, [...this.#key, name])));
    for (const [file, name] of added) this.#files.set(file, name);
    const gone = [...this.#files].filter(([file]) => !files.has(file));
    await write(store, (stored) => [
      stored.put(named, this.#key),
      ...gone.map(([, name]) => stored.delete([...this.#key, name])),
    ]);
    for (const [file] of gone) this.#files.delete(file);
  }

  async remove(): Promise<void> {
    await this.#writing;
    await write(store, (stored) => [stored.delete(allFrom(this.#key))]);
    this.#files.clear();
  }
}
