import {
  type CSSProperties,
  memo,
  type ReactNode,
  useDeferredValue,
  useEffect,
  useRef,
  useState,
} from "react";
import { slideShow } from "~/data/settings/slide-show";
import { text } from "../first-texts";
import { useKeyboardHeight } from "../hooks/use-keyboard-height";
import { listenToSheetDrag } from "../sheets/sheet-drag";
import { ErrorBoundary } from "./error-boundary";
import styles from "./layers.module.css";
import { back, closingMs, type Layer, LayerContext } from "./navigation";

/** What a place always shows, and what lies open over it. */
export function Stack({ layers, children }: { layers: readonly Layer[]; children: ReactNode }) {
  const isCovered = useDelayed(layers.some(({ kind, closing }) => kind === "screen" && !closing));
  const isUnder = layers.some(({ closing }) => !closing);
  // What opens stands first: for this a browser looks at every element under it.
  const isInert = useDeferredValue(isUnder) && isUnder;
  return (
    <>
      <div
        tabIndex={-1}
        className={`${styles.base} ${isCovered ? styles.covered : ""}`}
        data-base
        inert={isInert}
      >
        <ErrorBoundary>{children}</ErrorBoundary>
      </div>
      <Layers layers={layers} />
    </>
  );
}

/** Draws what lies open in one place, each over the one before. */
function Layers({ layers }: { layers: readonly Layer[] }) {
  const topScreen = layers.findLastIndex(({ kind, closing }) => kind === "screen" && !closing);
  const top = layers.findLastIndex(({ closing }) => !closing);
  return layers.map((layer, index) => (
    <LayerFrame key={layer.key} layer={layer} covered={index < topScreen} reachable={index >= top} />
  ));
}

/** What lies on top, and can be used. */
const topmost = () =>
  [...document.querySelectorAll<HTMLElement>("[data-base], [data-layer]")].findLast(
    (place) => !place.closest("[inert]"),
  );

const dark = '[data-theme="dark"]';

/** What had the focus when each of the open layers opened. */
const focusedBefore = new Set<{ element: HTMLElement | null }>();

const LayerFrame = memo(function LayerFrame(props: { layer: Layer; covered: boolean; reachable: boolean }) {
  const { layer, covered, reachable } = props;
  const frame = useRef<HTMLDivElement>(null);
  const isModal = layer.kind !== "screen";
  const hasBarrier = isModal && layer.kind !== "overlay";
  const keyboardHeight = useKeyboardHeight();

  // Focus moves into what opens, and back to where it was.
  const [before] = useState(() => {
    const element = document.activeElement as HTMLElement | null;
    return { element, focusVisible: element?.matches(":focus-visible") };
  });
  useEffect(() => {
    const own = frame.current!;
    focusedBefore.add(before);
    if (isModal && !own.ariaLabel) own.ariaLabel = own.querySelector("h2, p")?.textContent ?? null;
    const stay = () =>
      own.inert || own.contains(document.activeElement) || own.focus({ preventScroll: true });
    stay();
    // What had the focus may be gone: whoever hears the app or uses its keys goes on from here.
    const leave = ({ relatedTarget }: FocusEvent) => {
      if (!relatedTarget) setTimeout(() => document.activeElement === document.body && stay());
    };
    own.addEventListener("focusout", leave);
    return () => {
      own.removeEventListener("focusout", leave);
      focusedBefore.delete(before);
      // What was opened from here and outlives it will lead back to where this was opened.
      for (const other of focusedBefore) if (own.contains(other.element)) other.element = before.element;
      // The user may be typing elsewhere by now, and what led here may be gone.
      for (const place of [before.element, topmost()])
        if (document.activeElement === document.body)
          // Who has tapped a button and then typed in what it opened finds no frame around it.
          place?.focus({ preventScroll: true, focusVisible: before.focusVisible });
    };
  }, [before, isModal]);

  // What opens over a dark screen, such as the camera, is dark in every theme.
  const [isDark] = useState(() => {
    const under = [...document.querySelectorAll("[data-layer]:not([data-closing])")].at(-1);
    return isModal && !!under && (under.matches(dark) || under.querySelector(dark) !== null);
  });

  // A new language draws everything anew; what has long been open doesn't come in again.
  const [isNew] = useState(() => performance.now() - layer.openedAt < closingMs);

  // Posts don't advance behind a sheet.
  const holds = isModal && !covered;
  useEffect(() => (holds ? slideShow.hold() : undefined), [holds]);

  const view = <ErrorBoundary>{layer.view}</ErrorBoundary>;
  const { close } = layer;
  const isDraggable = layer.kind === "sheet" && layer.dismissible;
  useEffect(() => (isDraggable ? listenToSheetDrag(frame.current!, close) : undefined), [isDraggable, close]);

  return (
    <LayerContext value={layer}>
      <div
        ref={frame}
        tabIndex={-1}
        {...(isModal && { role: "dialog", "aria-modal": true, "aria-label": layer.label })}
        className={`${styles.layer} ${styles[layer.kind]} ${useDelayed(covered) ? styles.covered : ""}`}
        style={{ "--keyboard": `max(0px, ${keyboardHeight}px - var(--below, 0px))` } as CSSProperties}
        data-layer
        data-theme={isDark ? "dark" : undefined}
        data-closing={layer.closing || undefined}
        data-quick={layer.isQuick || undefined}
        data-still={!(isNew || layer.closing) || undefined}
        inert={!reachable}
      >
        {hasBarrier && (
          <button
            type="button"
            className={styles.barrier}
            data-dims={layer.dims || undefined}
            aria-label={text("Dismiss")}
            tabIndex={-1}
            disabled={!layer.dismissible}
            onClick={back}
          />
        )}
        {hasBarrier ? <div className={styles.content}>{view}</div> : view}
      </div>
    </LayerContext>
  );
});

/** What a new screen covers stays drawn until that screen has slid over it. */
function useDelayed(covered: boolean): boolean {
  const [hidden, setHidden] = useState(covered);
  useEffect(() => {
    if (!covered) return setHidden(false);
    const timer = setTimeout(() => setHidden(true), closingMs);
    return () => clearTimeout(timer);
  }, [covered]);
  return hidden && covered;
}
