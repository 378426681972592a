import type { UploadFile } from "~/data/uploads/uploads";
import { compose } from "./compose";
import type { DraftItem } from "./draft-item";
import { overlayLayers } from "./item-layers";
import { coverSecond, keptSpan } from "./kept-seconds";
import type { JobOptions } from "./run-in-worker";
import { stillOf } from "./stills";
import { toComposition } from "./to-composition";

/**
 * The still of a video that was made of an item: what it shows at the chosen second, or the user's own picture, with
 * what was put on it.
 */
async function coverOf(item: DraftItem, video: File, size: { width: number; height: number }): Promise<File> {
  const { cover } = item.edits;
  const second = coverSecond(item);
  const file = second === null ? (cover as Blob) : await stillOf(video, second - keptSpan(item)[0]);
  const onIt = overlayLayers(item, true);
  if (second !== null && onIt.length === 0) return new File([file], "cover.jpg", { type: file.type });
  return compose({ ...size, seconds: null, layers: [{ file, kind: "picture" }, ...onIt], sounds: [] });
}

async function prepareItem(item: DraftItem, options: JobOptions): Promise<readonly UploadFile[]> {
  const composition = await toComposition(item);
  const size = { width: composition.width, height: composition.height };
  const file = await compose(composition, options);
  if (composition.seconds === null) return [{ file, ...size }];
  return [
    { file: await coverOf(item, file, size), ...size },
    { file, ...size },
  ];
}

/**
 * Makes the files of a post, one item after the other. It begins at once, while the author still writes the caption, and
 * needs no screen.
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
    const files: UploadFile[] = [];
    for (const [index, item] of items.entries()) {
      const onProgress = (share: number) => {
        this.#share = (index + share) / items.length;
        this.#onProgress(this.#share);
      };
      files.push(...(await prepareItem(item, { signal: this.#cancelling.signal, onProgress })));
      onProgress(1);
    }
    return files;
  }

  /** For `uploadPost`, which then decides whether they are still wanted. */
  readonly take = (
    onProgress: (share: number) => void,
    signal: AbortSignal,
  ): Promise<readonly UploadFile[]> => {
    this.#onProgress = onProgress;
    onProgress(this.#share);
    if (signal.aborted) this.cancel();
    signal.addEventListener("abort", () => this.cancel());
    return this.#made;
  };

  /** Ends the work at once. Nothing of it stays. */
  cancel(): void {
    this.#cancelling.abort();
  }
}
