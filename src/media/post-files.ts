import type { UploadFile } from "~/data/uploads/uploads";
import type { DraftItem } from "./draft-item";
import { makeFiles } from "./make-files";

/**
 * The files of a post. They are made one after the other from the moment on at which this begins, while the author still
 * writes the caption, and whatever becomes of the screens.
 */
export class PostFiles {
  readonly #cancelling = new AbortController();
  readonly #made: Promise<readonly UploadFile[]>;
  #share = 0;
  #onProgress = (_: number) => {};

  constructor(items: readonly DraftItem[]) {
    this.#made = this.#make(items);
    // Whoever takes them hears of a failure.
    this.#made.catch(() => {});
  }

  async #make(items: readonly DraftItem[]): Promise<readonly UploadFile[]> {
    const { signal } = this.#cancelling;
    const files: UploadFile[] = [];
    for (const [index, item] of items.entries()) {
      const onProgress = (share: number) => {
        this.#share = (index + share) / items.length;
        this.#onProgress(this.#share);
      };
      files.push(...(await makeFiles(item, { signal, onProgress })));
      onProgress(1);
    }
    return files;
  }

  /** What `uploadPost` wants: it is told how far they are, and decides whether they are still wanted. */
  readonly take = (
    onProgress: (share: number) => void,
    signal: AbortSignal,
  ): Promise<readonly UploadFile[]> => {
    this.#onProgress = onProgress;
    onProgress(this.#share);
    signal.addEventListener("abort", () => this.cancel());
    if (signal.aborted) this.cancel();
    return this.#made;
  };

  /** Ends the work at once. Nothing of it stays. */
  cancel(): void {
    this.#cancelling.abort();
  }
}
