/** Files that the app has fetched once and keeps on the device, such as the clips of colour filters. */
export class KeptFiles {
  readonly #name: string;

  constructor(name: string) {
    this.#name = name;
  }

  /** The oldest first. */
  async names(): Promise<readonly string[]> {
    const addresses = await (await this.#open()).keys();
    return addresses.map(({ url }) => decodeURIComponent(new URL(url).pathname.slice(1)));
  }

  async get(name: string): Promise<Blob | null> {
    return (await (await (await this.#open()).match(this.#addressOf(name)))?.blob()) ?? null;
  }

  async put(name: string, file: Blob): Promise<void> {
    await (await this.#open()).put(this.#addressOf(name), new Response(file));
  }

  async remove(name: string): Promise<void> {
    await (await this.#open()).delete(this.#addressOf(name));
  }

  #open = (): Promise<Cache> => caches.open(this.#name);
  #addressOf = (name: string): string => `/${encodeURIComponent(name)}`;
}
