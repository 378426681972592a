import type { DraftItem } from "~/media/draft-item";
import { PostFiles } from "~/media/post-files";

/** Makes the post's files while the author still writes. Going back to change something ends that. */
export class FilesInTheMaking {
  readonly #items: readonly DraftItem[];
  #files: PostFiles | null = null;

  constructor(items: readonly DraftItem[]) {
    this.#items = items;
  }

  start(): void {
    this.#files = new PostFiles(this.#items);
  }

  /** From now on they belong to whoever sends them. */
  take(): PostFiles {
    const files = this.#files!;
    this.#files = null;
    return files;
  }

  close(): void {
    this.#files?.cancel();
  }
}
