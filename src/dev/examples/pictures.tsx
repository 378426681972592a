import { useEffect, useState } from "react";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { ExtendedImage, FileImage } from "~/ui/image/extended-image";
import { ExtendedImageGesture } from "~/ui/image/extended-image-gesture";
import { Example } from "../example";
import { picture } from "../samples";
import styles from "./pictures.module.css";

const chatPhoto = { minScale: 0.9, maxScale: 3, animationMinScale: 0.7, animationMaxScale: 3.5 };
const fits = [undefined, "cover", "contain", "fill"] as const;

export default function Pictures() {
  const [seed, setSeed] = useState(1);
  const [file, setFile] = useState<Blob | null>(null);
  useEffect(() => void fetch(picture(7)).then(async (reply) => setFile(await reply.blob())), []);
  return (
    <>
      <Example title="No fit, cover, contain, fill">
        {fits.map((fit) => (
          <div key={fit ?? "none"} className={styles.frame}>
            <ExtendedImage url={picture(seed, 300, 200)} fit={fit} />
          </div>
        ))}
        <CornerButton onClick={() => setSeed(seed + 1)}>Another picture</CornerButton>
      </Example>
      <Example title="Loading; failed: a tap tries again; failed without a word">
        <ExtendedImage url="/never-answers" width={100} height={100} />
        <ExtendedImage url="/missing.jpg" width={100} height={100} />
        <div className={styles.frame}>
          <ExtendedImage url="/missing.jpg" enableLoadState={false} />
        </div>
      </Example>
      <Example title="Pinch, drag, fling, wheel; a double tap puts it back">
        <div className={styles.viewer} data-testid="viewer">
          <ExtendedImageGesture url={picture(5, 900, 600)} config={chatPhoto} />
        </div>
      </Example>
      <Example title="From the device">
        {file && (
          <div className={styles.frame}>
            <FileImage file={file} />
          </div>
        )}
      </Example>
    </>
  );
}
