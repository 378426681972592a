import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { useState } from "react";
import { Notifier } from "~/core/notifier";
import { DeleteZone } from "~/ui/movable-item/delete-zone";
import { identity, type Matrix, multiplied, rotation, scaling, translation } from "~/ui/movable-item/matrix";
import { MovableItem } from "~/ui/movable-item/movable-item";
import { useNotifier } from "~/ui/use-notifier";
import { picture } from "../samples";
import styles from "./movable-items.module.css";

const turned = [
  scaling(1.4, { x: 195, y: 300 }),
  rotation(0.3, { x: 195, y: 300 }),
  translation({ x: 30, y: 160 }),
];

/** A text and a sticker on a canvas: drag, pinch, turn, or drop them on the bin. */
export default function MovableItems() {
  const [zone] = useState(() => new DeleteZone());
  const [items, setItems] = useState(() => [
    { name: "سلام تهران!", transform: new Notifier<Matrix>(identity) },
    { name: "sticker", transform: new Notifier<Matrix>(turned.reduce((sum, step) => multiplied(step, sum))) },
  ]);
  const isMoving = useNotifier(zone.isMoving);
  const isOver = useNotifier(zone.isOver);
  return (
    <div className={styles.canvas}>
      {items.map((item) => (
        <MovableItem
          key={item.name}
          transform={item.transform}
          deleteZone={zone}
          onDelete={() => setItems(items.filter((other) => other !== item))}
        >
          <button type="button" className={styles.item}>
            {item.name === "sticker" ? <img src={picture(4, 120, 120)} alt="" /> : item.name}
          </button>
        </MovableItem>
      ))}
      {isMoving && (
        <div className={styles.bin} data-over={isOver || undefined}>
          <IconTrash />
        </div>
      )}
    </div>
  );
}
