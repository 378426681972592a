import type { ReactNode } from "react";
import { showToast } from "~/core/toast";
import { chatStore } from "~/data/chat/chat-store";
import type { LiveChat } from "~/data/chat/live-chat";
import { isPdf, readSignature } from "~/media/file-signature";
import type { SourceMedia } from "~/media/source-media";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { checkFirst } from "~/ui/files/check-photo";
import { FilePicture } from "~/ui/files/file-picture";
import { readMedia } from "~/ui/files/read-media";
import { useFileUrl } from "~/ui/files/use-file-url";
import { SingleVideo } from "~/ui/media/single-video";
import { largestDocument } from "../pdf/pdf-bubble";
import { PdfView } from "../pdf/pdf-view";
import { sendMedia } from "../send-media";
import { text } from "../texts";
import styles from "./composer.module.css";

/** What peers take of videos. Those of more than 25 MB are made smaller on their way. */
const largestVideo = 105_503_335;
const longestVideo = 600;

/** Who writes, to whom, and what is to happen once something is on its way. */
export interface Offer {
  readonly chat: LiveChat;
  readonly onSent: () => void;
}

/** Lets the user look at a file, and who is to get it, before it is sent. */
function ask({ chat: { peer } }: Offer, view: ReactNode): Promise<boolean> {
  const picture = chatStore().peer(peer).links.profilePicture;
  const heading = (
    <div className={styles.peer}>
      <PageAvatar name={peer} picture={picture} radius={18} />
      <span>{peer}</span>
    </div>
  );
  return checkFirst(view, { accept: text("Send"), decline: text("Cancel"), heading });
}

const Video = ({ file }: { file: File }) => <SingleVideo url={useFileUrl(file)} />;

/** Null where it can't be sent; the user knows why. */
async function read(file: File): Promise<SourceMedia | null> {
  const signature = await readSignature(file);
  if (signature === "gif") {
    showToast(text("GIFs can’t be sent."));
    return null;
  }
  const limits = text("Videos must be shorter than 10 minutes and smaller than 100 MB.");
  if (signature !== "video" || file.size < largestVideo) return readMedia(file, longestVideo, limits);
  showToast(limits, { seconds: 4 });
  return null;
}

/** Sends a photo or video once the user has looked at it. False where it can't be sent. */
export async function offerMedia(offer: Offer, file: File): Promise<boolean> {
  const media = await read(file);
  if (!media) return false;
  const view = media.kind === "video" ? <Video file={media.file} /> : <FilePicture file={media.shown} />;
  if (await ask(offer, view)) {
    void sendMedia(offer.chat.peer, media);
    offer.onSent();
  }
  return true;
}

/** Sends a PDF once the user has looked at it. */
export async function offerDocument(offer: Offer, picked: File): Promise<void> {
  if (!(await isPdf(picked))) return showToast(text("Only PDFs can be sent as documents."));
  if (picked.size >= largestDocument) return showToast(text("Documents must be smaller than 10 MB."));
  if (!(await ask(offer, <PdfView document={picked} />))) return;
  const file = new File([picked], "document.pdf", { type: "application/pdf" });
  void offer.chat.sendFile(file, { contentType: "pdf", contentMeta: { name: picked.name } });
  offer.onSent();
}
