import { storageKey } from "~/core/storage-keys";
import { database } from "~/platform/database";
import { session } from "../account/session";

const store = "uploads";

/** Where the server has signed the account out, whoever goes on is a guest. */
const owner = (): string => (session().hasToken ? session().box.name : storageKey("dbName"));

/**
 * A post that was still in the making when the app was left: a phone may close it at any time. It stays with whoever began
 * it, also where a guest signs in before it is sent.
 */
export class KeptDraft {
  readonly #key = ["draft", owner()];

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
