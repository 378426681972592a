import { type RefObject, useEffectEvent, useLayoutEffect } from "react";

/** Reports the size of an element, and every change of it. */
export function useSize(
  element: RefObject<Element | null>,
  onChange: (size: { width: number; height: number }) => void,
): void {
  const report = useEffectEvent(onChange);
  // Other effects end only after the next frame, when what reports of sizes look at may be gone.
  useLayoutEffect(() => {
    const observer = new ResizeObserver(([entry]) => {
      const [box] = entry!.borderBoxSize;
      report({ width: box!.inlineSize, height: box!.blockSize });
    });
    observer.observe(element.current!);
    return () => observer.disconnect();
  }, [element]);
}
