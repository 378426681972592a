/** Lets pieces of work that are about the same thing wait for each other: `turns.take(postId, work)`. */
export class Turns {
  readonly #last = new Map<string, Promise<unknown>>();

  async take<Result>(about: string, work: () => Promise<Result>): Promise<Result> {
    const before = this.#last.get(about) ?? Promise.resolve();
    const own = before.then(work, work);
    this.#last.set(about, own);
    try {
      return await own;
    } finally {
      if (this.#last.get(about) === own) this.#last.delete(about);
    }
  }
}
