/*
 * Shows pictures in their various states: fitted into a frame, loading, failed, zoomable, and read
 * from a `Blob`. The seed and the blob are the only state here; the other examples have fixed
 * addresses.
 */
import { useEffect, useState } from "react";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { FilePicture } from "~/ui/files/file-picture";
import { ImageView } from "~/ui/image/image-view";
import { ZoomableImage } from "~/ui/image/zoomable-image";
import { Example } from "../example";
import { picture } from "../samples";
import styles from "./pictures.module.css";

const chatPhoto = { min: 0.9, max: 3, pinchMin: 0.7, pinchMax: 3.5 };
/**
 * `undefined` gives the view no fit at all. It can't be a key of its own, so that frame takes
 * "none" as its key.
 */
const fits = [undefined, "cover", "contain", "fill"] as const;

export default function Pictures() {
  // The four frames share this seed, so one press of the button changes them together, from
  // picture 1 to picture 2.
  const [seed, setSeed] = useState(1);
  const [file, setFile] = useState<Blob | null>(null);
  // Runs once per mount. `void` keeps the promise from being returned to React, which expects an
  // effect to return a cleanup function or nothing. Until the blob is there, `FilePicture` gets
  // null.
  useEffect(() => void fetch(picture(7)).then(async (reply) => setFile(await reply.blob())), []);
  return (
    <>
      <Example title="No fit, cover, contain, fill">
        {fits.map((fit) => (
          <div key={fit ?? "none"} className={styles.frame}>
            <ImageView url={picture(seed, 300, 200)} fit={fit} />
          </div>
        ))}
        <CornerButton onClick={() => setSeed(seed + 1)}>Another picture</CornerButton>
      </Example>
      <Example title="Loading; failed: a tap tries again; failed without a word">
        {["/never-answers", "/missing.jpg"].map((url) => (
          <div key={url} className={styles.frame}>
            <ImageView url={url} />
          </div>
        ))}
        <div className={styles.frame}>
          <ImageView url="/missing.jpg" isSilent />
        </div>
      </Example>
      <Example title="Pinch, drag, fling, wheel; a double tap puts it back">
        <div className={styles.viewer} data-testid="viewer">
          <ZoomableImage url={picture(5, 900, 600)} limits={chatPhoto} />
        </div>
      </Example>
      <Example title="From the device">
        <FilePicture file={file} width={100} />
      </Example>
    </>
  );
}
