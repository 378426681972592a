import IconCircleMinusFilled from "@tabler/icons-react/icons/IconCircleMinusFilled";
import IconCirclePlusFilled from "@tabler/icons-react/icons/IconCirclePlusFilled";
import { type ReactNode, useEffect, useEffectEvent, useId, useRef, useState } from "react";
import { useNotifier } from "../hooks/use-notifier";
import { SwipeActionController } from "./swipe-action-controller";
import { SwipeRow } from "./swipe-row";
import styles from "./swipeable-row.module.css";

interface SwipeAction {
  /** What a screen reader says. */
  name: string;
  icon: ReactNode;
  /** `complete` closes the row; with true it folds the row up. */
  onClick: (complete: (remove?: boolean) => Promise<void>) => void;
}

interface SwipeableRowProps {
  /** From the right edge inwards. */
  actions: readonly SwipeAction[];
  /** Shared by the rows of a list that closes or selects them together. */
  controller?: SwipeActionController;
  /** The row's place in its list, by which the controller knows it when it is selected. */
  index?: number;
  children: ReactNode;
}

const noController = new SwipeActionController();

/** A row of a list that uncovers its actions when it is swiped to the left. */
export function SwipeableRow({ actions, controller = noController, index = 0, children }: SwipeableRowProps) {
  const cell = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const buttons = useRef<HTMLDivElement>(null);
  const row = useRef<SwipeRow>(null);
  const isEditing = useNotifier(controller.isEditing);
  const selected = useNotifier(controller.selected).has(index);
  const contentId = useId();
  const stop = useRef<() => void>(undefined);
  // In a long list most rows are never touched: drawing what they hide, and listening, would hold up the scrolling.
  const [isTouched, setTouched] = useState(false);
  const wake = () => {
    if (row.current) return;
    row.current = new SwipeRow(cell.current!, content.current!, buttons.current!.children);
    stop.current = row.current.listen();
    setTouched(true);
  };
  useEffect(() => () => stop.current?.(), []);

  const edit = useEffectEvent(() => {
    if (isEditing) wake();
    void row.current?.setEditing(isEditing);
  });
  useEffect(edit, [isEditing]);

  const complete = async (remove = false) => {
    await (remove ? row.current?.remove() : row.current?.close());
  };
  return (
    <div
      ref={cell}
      className={styles.cell}
      data-selected={selected || undefined}
      onPointerDownCapture={wake}
      onFocusCapture={wake}
    >
      {isEditing && (
        <button
          type="button"
          className={styles.mark}
          aria-pressed={selected}
          aria-labelledby={contentId}
          onClick={() => controller.toggle(index)}
        >
          {selected ? <IconCirclePlusFilled color="#2196f3" /> : <IconCircleMinusFilled color="#f44336" />}
        </button>
      )}
      <div ref={content} id={contentId} inert={isEditing}>
        {children}
      </div>
      <div ref={buttons} className={styles.actions} hidden={isEditing}>
        {actions.map((action) => (
          <button
            key={action.name}
            type="button"
            aria-label={action.name}
            onClick={() => row.current?.isClosing || action.onClick(complete)}
          >
            {isTouched && action.icon}
          </button>
        ))}
      </div>
    </div>
  );
}
