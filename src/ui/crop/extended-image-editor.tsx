import { useEffect, useRef } from "react";
import { ExtendedImage } from "../image/extended-image";
import { CropEditor } from "./crop-editor";
import { handles, type Rect } from "./crop-geometry";
import styles from "./extended-image-editor.module.css";

interface Props {
  url: string;
  /** Told which part of the picture, in its own pixels, lies in the frame. */
  onCropped: (part: Rect) => void;
  /** Width by height, which the frame then keeps. */
  cropAspectRatio?: number;
}

/** A picture under a frame that shows which part of it stays. */
export function ExtendedImageEditor(props: Props) {
  const box = useRef<HTMLDivElement>(null);
  const frame = useRef<HTMLDivElement>(null);
  const image = useRef<HTMLImageElement>(null);
  const latest = useRef(props);
  latest.current = props;

  useEffect(() => {
    const editor = new CropEditor(
      box.current!,
      frame.current!,
      () => image.current,
      () => latest.current.cropAspectRatio,
      (part) => latest.current.onCropped(part),
    );
    return editor.listen();
  }, []);

  return (
    <div ref={box} className={styles.editor}>
      <ExtendedImage ref={image} url={props.url} fit="fill" />
      <div ref={frame} className={styles.frame}>
        <i className={styles.grid} />
        {handles.map((handle) => (
          <i key={handle} data-handle={handle} />
        ))}
      </div>
    </div>
  );
}
