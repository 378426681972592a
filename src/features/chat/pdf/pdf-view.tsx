import IconFileAlert from "@tabler/icons-react/icons/IconFileAlert";
import { useEffect, useRef, useState } from "react";
import { isMissingCode, whyMissing } from "~/core/missing-code";
import type { Failure } from "~/core/outcome";
import { PdfFile, type PdfPicture } from "~/media/pdf/pdf-file";
import { FilePicture } from "~/ui/files/file-picture";
import { keepInGallery } from "~/ui/files/keep-in-gallery";
import { useOwn } from "~/ui/hooks/use-notifier";
import { ScrollerContext } from "~/ui/lists/scroller-context";
import { useIsResting } from "~/ui/lists/use-is-resting";
import { useScrollKeys } from "~/ui/lists/use-scroll-keys";
import { VirtualRows } from "~/ui/lists/virtual-rows";
import { FailureNotice, Notice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { text } from "../texts";
import styles from "./pdf.module.css";

/** Of a page, in pixels: small print can be read when two fingers enlarge it. */
const width = 1600;

interface PdfViewProps {
  document: Blob;
  /** What can't be shown may be saved. */
  isReceived?: boolean;
}

/** The pages of a PDF, below each other. */
export function PdfView(props: PdfViewProps) {
  const [tries, setTries] = useState(1);
  return <Opening key={tries} {...props} onRetry={() => setTries(tries + 1)} />;
}

function Opening({ document, isReceived, onRetry }: PdfViewProps & { onRetry: () => void }) {
  const file = useOwn(() => new PdfFile(document, width));
  const [pageCount, setPageCount] = useState<number | null>(null);
  const [failure, setFailure] = useState<Failure | null>(null);
  useEffect(() => {
    file.pageCount.then(setPageCount, async (error) => {
      if (isMissingCode(error)) setFailure(await whyMissing());
      else setPageCount(0);
    });
  }, [file]);
  if (failure) return <FailureNotice failure={failure} onRetry={onRetry} />;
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
