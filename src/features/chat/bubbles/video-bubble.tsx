import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import IconVideo from "@tabler/icons-react/icons/IconVideo";
import { useFileUrl } from "~/ui/files/use-file-url";
import { RemoteImage } from "~/ui/image/remote-image";
import { useIsResting } from "~/ui/lists/use-is-resting";
import { lengthText } from "../message-length";
import { text } from "../texts";
import type { BubbleProps } from "./bubbles";
import styles from "./bubbles.module.css";
import { FileFrame } from "./file-frame";
import { openVideo } from "./open-media";
import { largestPhoto } from "./photo-bubble";
import { useSource } from "./use-source";

export function VideoBubble({ message, chat }: BubbleProps) {
  const { file, address } = useSource({ message, chat });
  const fileUrl = useFileUrl(file);
  const url = file ? fileUrl : address;
  const { thumbnail, time } = message.details?.metadata ?? {};
  const picture = thumbnail && !message.sending ? chat.addressOf({ content: thumbnail }) : null;
  return (
    <FileFrame message={message} name={text("Video")} onOpen={address ? () => openVideo(address) : null}>
      {picture ? (
        <RemoteImage url={picture} fit="cover" mostPixels={largestPhoto} />
      ) : (
        url && <FirstFrame url={url} />
      )}
      {address && <IconPlayerPlayFilled size={44} className={styles.play} />}
      <span className={styles.length}>
        <IconVideo size={16} />
        {lengthText(time)}
      </span>
    </FileFrame>
  );
}

/** What a video begins with. Peers send no picture of it. */
function FirstFrame({ url }: { url: string }) {
  const isResting = useIsResting();
  // Safari shows nothing of a video that is to begin at 0.
  return isResting && <video src={`${url}#t=0.001`} preload="metadata" muted playsInline tabIndex={-1} />;
}
