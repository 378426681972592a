import { type ReactNode, useEffect, useEffectEvent, useRef } from "react";
import type { Part } from "~/media/composition";
import { ImageView } from "../image/image-view";
import { text } from "../texts";
import { CropEditor } from "./crop-editor";
import { handles } from "./crop-geometry";
import styles from "./crop-view.module.css";

interface CropViewProps {
  url: string;
  /** Told which part of the picture lies in the frame. */
  onCropped: (part: Part) => void;
  /** Width by height, which the frame then keeps. */
  aspectRatio?: number;
  /** What lies in the frame at first. Without it, as much as the ratio allows. */
  start?: Part;
  /** Lies over the picture, and moves with it. */
  children?: ReactNode;
}

/** A picture under a frame that shows which part of it stays. */
export function CropView({ url, onCropped, aspectRatio, start, children }: CropViewProps) {
  const box = useRef<HTMLDivElement>(null);
  const frame = useRef<HTMLDivElement>(null);
  const image = useRef<HTMLImageElement>(null);
  const over = useRef<HTMLDivElement>(null);
  const ratioNow = useEffectEvent(() => aspectRatio);
  const startNow = useEffectEvent(() => start);
  const tell = useEffectEvent(onCropped);

  useEffect(() => {
    const editor = new CropEditor(
      box.current!,
      frame.current!,
      () => image.current,
      over.current!,
      () => ratioNow(),
      () => startNow(),
      (part) => tell(part),
    );
    return editor.listen();
  }, []);

  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: its keys do what fingers do.
    <section ref={box} className={styles.editor} aria-label={text("Part that stays")} tabIndex={0}>
      <ImageView ref={image} url={url} fit="fill" />
      <div ref={over} className={styles.over}>
        {children}
      </div>
      <div ref={frame} className={styles.frame}>
        <i className={styles.grid} />
        {handles.map((handle) => (
          <i
            key={handle}
            data-handle={handle}
            {...(handle === "bottomRight" && {
              role: "button",
              "aria-label": text("Size of the part that stays"),
              tabIndex: 0,
            })}
          />
        ))}
      </div>
    </section>
  );
}
