import { type ReactNode, useRef } from "react";
import type { Notifier } from "~/core/notifier";
import type { Size } from "~/media/sizes";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { useSize } from "~/ui/hooks/use-size";
import styles from "./canvas.module.css";
import type { CanvasItem, CanvasItems } from "./canvas-items";
import { MovableItem } from "./movable-item";
import type { Guides } from "./snapping";

interface CanvasLayerProps<Content> {
  items: CanvasItems<Content>;
  /** In the units in which its items lie and are drawn. It is shown as large as the box around it. */
  size: Size;
  /** One of them is edited elsewhere. */
  hidden?: CanvasItem<Content>;
  /** Lies under them, in the same units. */
  under?: ReactNode;
  nameOf: (content: Content) => string;
  /** A tap beside them. */
  onTap?: () => void;
  children: (item: CanvasItem<Content>) => ReactNode;
}

/** A canvas with things that fingers move. */
export function CanvasLayer<Content>(props: CanvasLayerProps<Content>) {
  const { items, size, hidden, under, nameOf, onTap, children } = props;
  const layer = useRef<HTMLDivElement>(null);
  const scale = useNotifier(items.scale);
  useSize(layer, ({ width }) => items.scale.set(width / size.width));
  const list = useNotifier(items.list);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: There is a button for it, too.
    <div
      ref={layer}
      className={styles.layer}
      onClick={({ target, currentTarget }) => target === currentTarget && onTap?.()}
    >
      <div className={styles.units} style={{ ...size, transform: `scale(${scale})` }}>
        {scale > 0 && under}
        {scale > 0 &&
          list.map((item) => (
            <div key={item.key} hidden={item.key === hidden?.key}>
              <MovableItem
                transform={item.transform}
                name={nameOf(item.content)}
                deleteZone={items.deleteZone}
                guides={items.guides}
                onDelete={() => items.remove(item)}
              >
                {children(item)}
              </MovableItem>
            </div>
          ))}
      </div>
      <MiddleLines guides={items.guides} />
    </div>
  );
}

function MiddleLines({ guides }: { guides: Notifier<Guides> }) {
  const { upright, level } = useNotifier(guides);
  return (
    <>
      {upright && <i className={styles.upright} />}
      {level && <i className={styles.level} />}
    </>
  );
}
