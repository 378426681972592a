/*
 * Shows a crop view over a sample picture and prints the part it reports, with a checkbox that
 * switches between an aspect ratio of 1 and none.
 */
import { useState } from "react";
import { CropView } from "~/ui/crop/crop-view";
import { picture } from "../samples";
import styles from "./crop.module.css";

/** Drag the corners and edges of the frame, or the picture under it. */
export default function Crop() {
  const [part, setPart] = useState("");
  const [isSquare, setSquare] = useState(false);
  // The part comes as shares, printed in whole percent: 0.254 becomes 25 %.
  return (
    <div className={styles.editor}>
      <CropView
        url={picture(9, 1200, 800)}
        aspectRatio={isSquare ? 1 : undefined}
        onCropped={({ x, y, width, height }) =>
          setPart([x, y, width, height].map((share) => `${Math.round(100 * share)} %`).join("  "))
        }
      />
      <label>
        <output>{part}</output>
        <input type="checkbox" checked={isSquare} onChange={() => setSquare(!isSquare)} />
        Square
      </label>
    </div>
  );
}
