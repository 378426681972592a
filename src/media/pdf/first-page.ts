import { isMissingCode } from "~/core/missing-code";
import { wait } from "~/core/wait";
import { PdfFile, type PdfPicture } from "./pdf-file";

/** The viewer's code may come over a slow line. A page that is long in drawing may be one that fills the memory. */
const [patienceSeconds, drawingSeconds] = [20, 4];

/**
 * The first page of a PDF as a picture. Null where it can't be drawn, or takes too long. Fails where the viewer's code
 * couldn't be loaded.
 */
export async function firstPage(document: Blob, width: number): Promise<PdfPicture | null> {
  const file = new PdfFile(document, width);
  const after = (seconds: number) => wait(seconds).then(() => null);
  const drawing = file.pageCount.then(() => Promise.race([file.draw(0), after(drawingSeconds)]));
  try {
    return await Promise.race([drawing, after(patienceSeconds)]);
  } catch (error) {
    if (isMissingCode(error)) throw error;
    return null;
  } finally {
    file.close();
  }
}
