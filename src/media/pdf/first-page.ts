import { isMissingCode } from "~/core/missing-code";
import { wait } from "~/core/wait";
import { PdfFile, type PdfPicture } from "./pdf-file";

const patienceSeconds = 20;

/**
 * The first page of a PDF as a picture. Null where it can't be drawn, or takes too long. Fails where the viewer's code
 * couldn't be loaded.
 */
export async function firstPage(document: Blob, width: number): Promise<PdfPicture | null> {
  const file = new PdfFile(document, width);
  const drawing = file.pageCount.then(() => file.draw(0));
  try {
    return await Promise.race([drawing, wait(patienceSeconds).then(() => null)]);
  } catch (error) {
    if (isMissingCode(error)) throw error;
    return null;
  } finally {
    file.close();
  }
}
