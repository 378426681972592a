/*
 * Shows a text and a sticker that can be moved about on a canvas. One `CanvasItems` holds both:
 * `CanvasLayer` draws them from it, and `DeleteTarget` gets its `deleteZone`.
 */
import { useState } from "react";
import { CanvasItems } from "~/features/editor/canvas/canvas-items";
import { CanvasLayer } from "~/features/editor/canvas/canvas-layer";
import { DeleteTarget } from "~/features/editor/canvas/delete-target";
import { multiplied, rotation, scaling, translation } from "~/features/editor/canvas/matrix";
import { picture } from "../samples";
import styles from "./movable-items.module.css";

const canvas = { width: 390, height: 600 };
/**
 * Scaling and rotation are about 195, 300, the middle of the 390 by 600 canvas. `reduce` puts each
 * later step on the left of the product, so moving the translation within the list changes where
 * the sticker lies.
 */
const turned = [
  scaling(1.4, { x: 195, y: 300 }),
  rotation(0.3, { x: 195, y: 300 }),
  translation({ x: 30, y: 160 }),
].reduce((sum, step) => multiplied(step, sum));

/** A text and a sticker on a canvas: drag, pinch, turn, or drop them on the bin. */
export default function MovableItems() {
  const [items] = useState(() => {
    const items = new CanvasItems<string>();
    items.add("سلام تهران!");
    items.add("sticker", { transform: turned });
    return items;
  });
  return (
    <div className={styles.canvas}>
      <CanvasLayer items={items} size={canvas} nameOf={(name) => name}>
        {({ content }) => (
          <button type="button" className={styles.item}>
            {content === "sticker" ? <img src={picture(4, 120, 120)} alt="" /> : content}
          </button>
        )}
      </CanvasLayer>
      <DeleteTarget zone={items.deleteZone} />
    </div>
  );
}
