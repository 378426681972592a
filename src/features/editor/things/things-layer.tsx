import { type ReactNode, useRef } from "react";
import { useHint } from "~/ui/hints/use-hint";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { CanvasLayer } from "../canvas/canvas-layer";
import { Painted } from "../canvas/painted";
import { text } from "../texts";
import { kindOf, paintingOf, type Thing } from "./things";
import styles from "./things.module.css";
import type { ThingsOnItem } from "./things-on-item";

interface ThingsLayerProps {
  things: ThingsOnItem;
  /** Lies under them, in units of their canvas. */
  under?: ReactNode;
  /** A tap beside them. */
  onTap?: () => void;
}

/** A tap makes it look another way, without an editor. */
const hasOtherLooks = (thing: Thing) => {
  const { content } = thing;
  return (kindOf(thing).restyled?.(content) ?? content) !== content;
};

/** The things on an item, which fingers move and taps change. */
export function ThingsLayer({ things, under, onTap }: ThingsLayerProps) {
  const { items, canvas } = things;
  const list = useNotifier(items.list);
  const edited = useNotifier(things.edited);
  const restylable = list.findLast(({ content }) => hasOtherLooks(content));
  const button = useRef<HTMLButtonElement>(null);
  useHint(restylable && "storySticker", () => [
    { target: button.current, title: text("Stickers"), text: text("Tap it to change its look.") },
  ]);
  return (
    <CanvasLayer
      items={items}
      size={canvas}
      hidden={edited?.item ?? undefined}
      under={under}
      nameOf={(thing) => kindOf(thing).nameOf(thing.content)}
      onTap={onTap}
    >
      {(item) => (
        <button
          type="button"
          ref={item.key === restylable?.key ? button : undefined}
          className={styles.thing}
          aria-label={kindOf(item.content).nameOf(item.content.content)}
          onClick={() => things.tap(item)}
        >
          <Painted item={item} items={items} paintingOf={paintingOf} />
        </button>
      )}
    </CanvasLayer>
  );
}

/** The editor of the thing that was tapped, or of a new one. */
export function ThingEditor({ things }: { things: ThingsOnItem }) {
  const edited = useNotifier(things.edited);
  const scale = useNotifier(things.items.scale);
  const Editor = edited && kindOf(edited).Editor;
  if (!Editor || scale === 0) return null;
  return (
    <Editor
      content={edited.item?.content.content ?? null}
      canvas={things.canvas}
      scale={scale}
      onDone={(content) => things.endEdit(content)}
    />
  );
}
