import { database } from "~/platform/database";
import { box } from "../account/session";
import type { PostDetails } from "./publish";

/** A post that is on its way. The device keeps it until it has arrived, since the app may be closed meanwhile. */
export interface KeptPost<Items = unknown> {
  readonly id: string;
  readonly details: PostDetails;
  /** What its files are made of. */
  readonly items: Items;
  /** The ids of what the account had published before the first try; null before that. */
  readonly before: readonly (string | null)[] | null;
  /** How often the app has gone on with it after a start. */
  readonly resumed: number;
}

const store = "uploads";
const ownKeys = () => IDBKeyRange.bound([box().name], [box().name, []]);
const keyOf = (id: string) => [box().name, id];

export const keptPosts = {
  areThere: async (): Promise<boolean> => (await (await database()).count(store, ownKeys())) > 0,

  all: async <Items>(): Promise<readonly KeptPost<Items>[]> => (await database()).getAll(store, ownKeys()),

  keep: async (post: KeptPost): Promise<void> =>
    void (await (await database()).put(store, post, keyOf(post.id))),

  remove: async (id: string): Promise<void> => (await database()).delete(store, keyOf(id)),

  clear: async (): Promise<void> => (await database()).delete(store, ownKeys()),
};

/**
 * A post that was still in the making when the app was left: a phone may close it at any time. It stays with whoever began
 * it, also where a guest signs in before it is sent.
 */
export class KeptDraft {
  readonly #key = ["draft", box().name];

  async read<Draft>(): Promise<Draft | undefined> {
    return (await database()).get(store, this.#key);
  }

  async keep(draft: unknown): Promise<void> {
    await (await database()).put(store, draft, this.#key);
  }

  async remove(): Promise<void> {
    await (await database()).delete(store, this.#key);
  }
}
