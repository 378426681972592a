/*
 * Puts the drawing editor over a sample picture of the same 300 by 400 as its canvas.
 */
import { useState } from "react";
import { Drawing } from "~/features/editor/drawing/drawing";
import { DrawingEditor } from "~/features/editor/drawing/drawing-editor";
import { picture } from "../samples";
import styles from "./painting.module.css";

/** Draw with one finger, zoom with two. */
export default function Drawings() {
  // The initializer runs on mounting, so later renders keep the same `Drawing` and what it holds.
  const [drawing] = useState(() => new Drawing());
  return (
    <div className={styles.room}>
      <DrawingEditor drawing={drawing} canvas={{ width: 300, height: 400 }}>
        <img src={picture(2, 300, 400)} alt="" />
      </DrawingEditor>
    </div>
  );
}
