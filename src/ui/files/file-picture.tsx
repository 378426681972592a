import type { ImgHTMLAttributes } from "react";
import { useFileUrl } from "./use-file-url";

interface FilePictureProps extends Omit<ImgHTMLAttributes<HTMLImageElement>, "src"> {
  file: Blob | null;
}

/** A picture that lies on the device, as the styles around it place it. */
export function FilePicture({ file, alt = "", ...rest }: FilePictureProps) {
  const url = useFileUrl(file);
  return url && <img src={url} alt={alt} decoding="async" draggable={false} {...rest} />;
}
