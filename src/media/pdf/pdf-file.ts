import { Turns } from "~/core/turns";
import { askWorker } from "../ask-worker";

/** For one page. What holds itself again and again would be drawn for ever, and fill the phone's memory. */
const patienceMs = 20_000;

export interface PdfPicture {
  readonly file: Blob;
  /** Its width by its height. */
  readonly shape: number;
}

/** What a worker is asked: first for the document, then for pages of it, from 0 on. */
export type PdfQuestion = { readonly document: Blob } | { readonly page: number; readonly width: number };

/** A PDF, read and drawn away from the page: whatever somebody has put into it, the app goes on. */
export class PdfFile {
  /** Fails for what is no PDF, is damaged or wants a password. */
  readonly pageCount: Promise<number>;
  /** That of the page drawn last: most are alike. */
  shape = Math.SQRT1_2;
  readonly #worker = new Worker(new URL("./pdf-worker.ts", import.meta.url), { type: "module" });
  readonly #drawn = new Map<number, Promise<PdfPicture>>();
  readonly #turns = new Turns();

  /** Its pages come as pictures that are so many pixels wide. */
  constructor(
    document: Blob,
    readonly width: number,
  ) {
    this.pageCount = this.#ask<{ pageCount: number }>({ document }).then(({ pageCount }) => pageCount);
  }

  /** Draws a page, from 0 on; each once. After one that takes too long no other is drawn. */
  async draw(page: number): Promise<PdfPicture> {
    const drawing = this.#drawn.get(page) ?? this.#turns.take("", () => this.#draw(page));
    this.#drawn.set(page, drawing);
    const picture = await drawing;
    this.shape = picture.shape;
    return picture;
  }

  /** Ends it, also where it is still at work. */
  close(): void {
    this.#worker.terminate();
  }

  async #draw(page: number): Promise<PdfPicture> {
    const givingUp = setTimeout(() => this.close(), patienceMs);
    try {
      return await this.#ask({ page, width: this.width });
    } finally {
      clearTimeout(givingUp);
    }
  }

  #ask = <Answer extends object>(question: PdfQuestion): Promise<Answer> => askWorker(this.#worker, question);
}
