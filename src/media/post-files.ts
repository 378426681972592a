import type { UploadFile } from "~/data/uploads/uploads";
import type { DraftItem } from "./draft-item";
import { makeFiles } from "./make-files";

/**
 * The files of a post. They are made one after the other from the moment on at which this begins, while the author still
 * writes the caption, and whatever becomes of the screens.
 */
export class PostFiles {
  readonly #cancelling = new AbortController();
  readonly #items: readonly DraftItem[];
  /** Of each item that is done. */
  readonly #made: (readonly UploadFile[])[] = [];
  readonly #begun: Promise<readonly UploadFile[]>;
  #share = 0;
  #onProgress = (_: number) => {};

  constructor(items: readonly DraftItem[]) {
    this.#items = items;
    this.#begun = this.#make();
    // Whoever takes them hears of a failure.
    this.#begun.catch(() => {});
  }

  async #make(): Promise<readonly UploadFile[]> {
    const { signal } = this.#cancelling;
    for (const item of this.#items.slice(this.#made.length)) {
      const onProgress = (share: number) => {
        this.#share = (this.#made.length + share) / this.#items.length;
        this.#onProgress(this.#share);
      };
      const files = await makeFiles(item, { signal, onProgress });
      onProgress(1);
      this.#made.push(files);
    }
    return this.#made.flat();
  }

  /**
   * What `outbox` wants: it is told how far they are, and decides whether they are still wanted. What has failed may work
   * now: some of the app's code may have been out of reach.
   */
  readonly take = (
    onProgress: (share: number) => void,
    signal: AbortSignal,
  ): Promise<readonly UploadFile[]> => {
    this.#onProgress = onProgress;
    onProgress(this.#share);
    signal.addEventListener("abort", () => this.cancel());
    if (signal.aborted) this.cancel();
    return this.#begun.catch(() => this.#make());
  };

  /** Ends the work at once. Nothing of it stays. */
  cancel(): void {
    this.#cancelling.abort();
  }
}
