import IconFileAlert from "@tabler/icons-react/icons/IconFileAlert";
import { useEffect, useRef, useState } from "react";
import { PdfFile, type PdfPicture } from "~/media/pdf/pdf-file";
import { FilePicture } from "~/ui/files/file-picture";
import { keepInGallery } from "~/ui/files/keep-in-gallery";
import { useOwn } from "~/ui/hooks/use-notifier";
import { ScrollerContext } from "~/ui/lists/scroller-context";
import { useIsResting } from "~/ui/lists/use-is-resting";
import { useScrollKeys } from "~/ui/lists/use-scroll-keys";
import { VirtualRows } from "~/ui/lists/virtual-rows";
import { Notice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { text } from "../texts";
import styles from "./pdf.module.css";

/** Of a page, in pixels: small print can be read when two fingers enlarge it. */
const width = 1600;

/** The pages of a PDF, below each other. `isReceived`: what can't be shown may be saved. */
export function PdfView({ document, isReceived = false }: { document: Blob; isReceived?: boolean }) {
  const file = useOwn(() => new PdfFile(document, width));
  const [pageCount, setPageCount] = useState<number | null>(null);
  useEffect(() => void file.pageCount.then(setPageCount, () => setPageCount(0)), [file]);
  if (pageCount === null) return <Spinner />;
  if (pageCount > 0) return <Pages file={file} count={pageCount} />;
  const save = () => void keepInGallery(new Blob([document], { type: "application/pdf" }), "pdf");
  return (
    <Notice
      Icon={IconFileAlert}
      message={text("This document can’t be shown here.")}
      action={text("Save")}
      onAction={isReceived ? save : undefined}
    />
  );
}

function Pages({ file, count }: { file: PdfFile; count: number }) {
  const scroller = useRef<HTMLDivElement>(null);
  useScrollKeys(scroller);
  const [pages] = useState(() => Array.from({ length: count }, (_, page) => page));
  return (
    <div ref={scroller} className={styles.pages}>
      <ScrollerContext value={scroller}>
        <div>
          <VirtualRows rows={pages} keyOf={String}>
            {(page) => <Page file={file} page={page} />}
          </VirtualRows>
        </div>
      </ScrollerContext>
    </div>
  );
}

function Page({ file, page }: { file: PdfFile; page: number }) {
  const [picture, setPicture] = useState<PdfPicture | null>(null);
  const isResting = useIsResting();
  useEffect(() => {
    // One that can't be drawn stays white.
    if (isResting) file.draw(page).then(setPicture, () => {});
  }, [file, page, isResting]);
  return (
    <div className={styles.page} style={{ aspectRatio: picture?.shape ?? file.shape }}>
      {picture && <FilePicture file={picture.file} alt={text("Page {number}", { number: page + 1 })} />}
    </div>
  );
}
