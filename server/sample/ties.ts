import { randomUUID } from "node:crypto";
import { ensure } from "./ensure";

/** One like, save, follow or the like: who did it to what. */
export class Tie {
  #uuid: string | undefined;

  constructor(
    readonly actor: string,
    readonly object: string,
    readonly at: number,
  ) {}

  /** The id by which it is undone. Few of the tens of thousands in a new network are ever asked for theirs. */
  get uuid(): string {
    this.#uuid ??= randomUUID();
    return this.#uuid;
  }
}

/** All ties of one kind, found from either end. */
export class Ties {
  readonly #from = new Map<string, Map<string, Tie>>();
  readonly #to = new Map<string, Map<string, Tie>>();

  /** Ties them; where they are tied already, the old tie stays. */
  add(actor: string, object: string, at = Date.now()): Tie {
    const known = this.find(actor, object);
    if (known) return known;
    const tie = new Tie(actor, object, at);
    ensure(this.#from, actor, () => new Map<string, Tie>()).set(object, tie);
    ensure(this.#to, object, () => new Map<string, Tie>()).set(actor, tie);
    return tie;
  }

  /** Unties them; false where they aren't tied, or by another tie than the one that is meant. */
  remove(actor: string, object: string, uuid?: string): boolean {
    const tie = this.find(actor, object);
    if (!tie || (uuid !== undefined && tie.uuid !== uuid)) return false;
    this.#to.get(object)!.delete(actor);
    return this.#from.get(actor)!.delete(object);
  }

  /** Forgets everything about an object that is gone. */
  forget(object: string): void {
    for (const { actor } of this.to(object)) this.remove(actor, object);
  }

  find(actor: string | undefined, object: string): Tie | undefined {
    return actor === undefined ? undefined : this.#from.get(actor)?.get(object);
  }

  has(actor: string | undefined, object: string): boolean {
    return this.find(actor, object) !== undefined;
  }

  /** What an actor has tied itself to, newest first. */
  from(actor: string): Tie[] {
    return newestFirst(this.#from.get(actor));
  }

  /** Who has tied themselves to an object, newest first. */
  to(object: string): Tie[] {
    return newestFirst(this.#to.get(object));
  }

  countTo(object: string): number {
    return this.#to.get(object)?.size ?? 0;
  }

  countFrom(actor: string): number {
    return this.#from.get(actor)?.size ?? 0;
  }
}

const newestFirst = (ties?: Map<string, Tie>): Tie[] =>
  [...(ties?.values() ?? [])].reverse().sort((a, b) => b.at - a.at);
