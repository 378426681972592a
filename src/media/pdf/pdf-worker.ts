import { getDocument, type PDFDocumentProxy, VerbosityLevel } from "pdfjs-dist/legacy/build/pdf.mjs";
// Reads the document in this worker, too, rather than in another.
import "pdfjs-dist/legacy/build/pdf.worker.mjs";
import { CanvasFactory, MaskFactory } from "./masks";
import type { PdfPicture, PdfQuestion } from "./pdf-file";

/** What only some documents need: coders of pictures, and tables of East Asian letters. */
const parts = import.meta.glob<string>("/node_modules/pdfjs-dist/{wasm/*.wasm,cmaps/*.bcmap}", {
  query: "?url&no-inline",
  import: "default",
  eager: true,
  exhaustive: true,
});

class PartLoader {
  async fetch({ filename }: { filename: string }): Promise<Uint8Array> {
    const [, url = ""] = Object.entries(parts).find(([path]) => path.endsWith(`/${filename}`)) ?? [];
    const reply = url ? await fetch(url) : null;
    if (!reply?.ok) throw new Error(`There is no ${filename}.`);
    return new Uint8Array(await reply.arrayBuffer());
  }
}

/** In pixels: a page may be as long as a street. */
const [largestArea, longestSide] = [12e6, 8192];
/** A document may claim any number of pages. */
const mostPages = 10_000;

let opened: PDFDocumentProxy;

async function open(document: Blob): Promise<{ pageCount: number }> {
  const reading = getDocument({
    data: new Uint8Array(await document.arrayBuffer()),
    isEvalSupported: false,
    verbosity: VerbosityLevel.ERRORS,
    // Letters are drawn as shapes, which needs no page around them.
    disableFontFace: true,
    useSystemFonts: true,
    CanvasFactory,
    FilterFactory: MaskFactory,
    BinaryDataFactory: PartLoader,
  });
  opened = await reading.promise;
  return { pageCount: Math.min(opened.numPages, mostPages) };
}

async function draw(index: number, width: number): Promise<PdfPicture> {
  const page = await opened.getPage(index + 1);
  const size = page.getViewport({ scale: 1 });
  const scale = Math.min(
    width / size.width,
    longestSide / size.height,
    Math.sqrt(largestArea / (size.width * size.height)),
  );
  const viewport = page.getViewport({ scale });
  const side = (length: number) => Math.max(1, Math.round(length));
  const { canvas, context } = new CanvasFactory().create(side(viewport.width), side(viewport.height));
  // The package draws on whatever behaves like a canvas of a page.
  const target = { canvas, canvasContext: context } as unknown as { canvas: HTMLCanvasElement };
  await page.render({ ...target, viewport }).promise;
  page.cleanup();
  const file = await canvas.convertToBlob({ type: "image/jpeg", quality: 0.9 });
  return { file, shape: canvas.width / canvas.height };
}

self.addEventListener("message", async ({ data, ports: [asker] }: MessageEvent<PdfQuestion>) => {
  try {
    asker!.postMessage("document" in data ? await open(data.document) : await draw(data.page, data.width));
  } catch (error) {
    asker!.postMessage({ error: String(error) });
  }
});
