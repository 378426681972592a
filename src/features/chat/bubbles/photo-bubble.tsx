import IconPhoto from "@tabler/icons-react/icons/IconPhoto";
import { FilePicture } from "~/ui/files/file-picture";
import { RemoteImage } from "~/ui/image/remote-image";
import { text } from "../texts";
import type { BubbleProps } from "./bubbles";
import { FileFrame } from "./file-frame";
import { openPhoto } from "./open-media";
import { useSource } from "./use-source";

/** In pixels. Those of peers are at most 1080 wide; a far larger one shows when it is opened. */
export const largestPhoto = 25e6;

export function PhotoBubble({ message, chat }: BubbleProps) {
  const { file, address } = useSource({ message, chat });
  const open = address ? () => openPhoto(address, message.type) : null;
  return (
    <FileFrame message={message} name={text("Photo")} Icon={IconPhoto} onOpen={open}>
      {file ? (
        <FilePicture file={file} />
      ) : (
        address && <RemoteImage url={address} fit="cover" mostPixels={largestPhoto} />
      )}
    </FileFrame>
  );
}
