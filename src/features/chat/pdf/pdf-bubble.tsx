import IconFileTypePdf from "@tabler/icons-react/icons/IconFileTypePdf";
import { useEffect } from "react";
import { loadOnce } from "~/core/loading";
import { noAnswer, type Outcome, succeeded } from "~/core/outcome";
import { showToast } from "~/core/toast";
import { localDigits } from "~/core/translations";
import { Turns } from "~/core/turns";
import { isPdf } from "~/media/file-signature";
import { firstPage } from "~/media/pdf/first-page";
import { onReconnected } from "~/platform/device";
import { download } from "~/platform/download";
import { fetchFile } from "~/ui/files/fetch-file";
import { FilePicture } from "~/ui/files/file-picture";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { useIsResting } from "~/ui/lists/use-is-resting";
import { openScreen } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import type { BubbleProps } from "../bubbles/bubbles";
import { FileFrame } from "../bubbles/file-frame";
import { useSource } from "../bubbles/use-source";
import { plainName } from "../file-name";
import { text } from "../texts";
import styles from "./pdf.module.css";
import { PdfView } from "./pdf-view";

/** In bytes. Larger documents come only when they are opened. */
export const largestDocument = 10 * 2 ** 20;

interface Look {
  readonly size: number;
  readonly picture: Blob | null;
}

const turns = new Turns();

const lookOf = loadOnce(async (source: string | File): Promise<Outcome<Look>> => {
  const document = typeof source === "string" ? await download(source, { largest: largestDocument }) : source;
  if (!document) return noAnswer;
  try {
    const page = await turns.take("", () => firstPage(document, 480));
    return succeeded({ size: document.size, picture: page?.file ?? null });
  } catch {
    // What draws it couldn't be loaded.
    return noAnswer;
  }
});

function sizeText(bytes: number): string {
  const isLarge = bytes >= 2 ** 20;
  const count = localDigits(Math.round(bytes / (isLarge ? 2 ** 20 : 2 ** 10)));
  return isLarge ? text("{count} MB", { count }) : text("{count} KB", { count });
}

async function openDocument(address: string): Promise<void> {
  const document = await fetchFile(address);
  if (!document) return;
  if (!(await isPdf(document))) return showToast(text("This file can’t be read."));
  openScreen(
    <Screen title={text("Document")}>
      <PdfView document={document} isReceived />
    </Screen>,
    { overTabs: true },
  );
}

/** A document, by its first page and its name. */
export function PdfBubble({ message, chat }: BubbleProps) {
  const { source, address } = useSource({ message, chat });
  const isResting = useIsResting();
  const name = plainName(message.details?.metadata?.name) || text("Document");
  return (
    <FileFrame
      message={message}
      name={text("Document")}
      Icon={IconFileTypePdf}
      onOpen={address ? () => void openDocument(address) : null}
    >
      {source && isResting ? <FirstPage source={source} name={name} /> : <Name name={name} />}
    </FileFrame>
  );
}

function FirstPage({ source, name }: { source: string | File; name: string }) {
  const loading = lookOf(source);
  const { value, failure } = useNotifier(loading.state);
  useEffect(() => (failure ? onReconnected(() => loading.start()) : undefined), [failure, loading]);
  return (
    <>
      <FilePicture file={value?.picture ?? null} className={styles.first} />
      <Name name={name} size={value && sizeText(value.size)} />
    </>
  );
}

const Name = ({ name, size }: { name: string; size?: string | null }) => (
  <span className={styles.name}>
    <IconFileTypePdf size={20} />
    <span>
      <bdi>{name}</bdi>
      {size && <small>{size}</small>}
    </span>
  </span>
);
