import { type RefObject, useEffect, useEffectEvent } from "react";

/** Reports the size of an element, and every change of it. */
export function useSize(
  element: RefObject<Element | null>,
  onChange: (size: { width: number; height: number }) => void,
): void {
  const report = useEffectEvent(onChange);
  useEffect(() => {
    const observer = new ResizeObserver(([entry]) => {
      const [box] = entry!.borderBoxSize;
      report({ width: box!.inlineSize, height: box!.blockSize });
    });
    observer.observe(element.current!);
    return () => observer.disconnect();
  }, [element]);
}
