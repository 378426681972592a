/** Files that the app has fetched once and keeps on the device, such as the clips of colour filters. */
export class KeptFiles {
  readonly #name: string;

  constructor(name: string) {
    this.#name = name;
  }

  /** Null also where the browser has dropped it, or keeps nothing. */
  get = (name: string): Promise<Blob | null> =>
    this.#try(async (files) => (await (await files.match(addressOf(name)))?.blob()) ?? null);

  put = (name: string, file: Blob) => this.#try((files) => files.put(addressOf(name), new Response(file)));

  remove = (name: string) => this.#try((files) => files.delete(addressOf(name)));

  async #try<Value>(use: (files: Cache) => Promise<Value>): Promise<Value | null> {
    try {
      return await use(await caches.open(this.#name));
    } catch (error) {
      console.warn("The browser keeps no files.", error);
      return null;
    }
  }
}

const addressOf = (name: string): string => `/${encodeURIComponent(name)}`;
