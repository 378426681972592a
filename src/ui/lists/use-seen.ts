import { type RefObject, useEffect, useEffectEvent, useRef } from "react";

/**
 * Gives the ref of an element, and tells each time that it comes into view. One that stays while it shows something else
 * names that by `shown`.
 */
export function useSeen<Seen extends Element>(
  onSeen: (() => void) | undefined,
  shown = "",
): RefObject<Seen | null> {
  const element = useRef<Seen>(null);
  const tell = useEffectEvent(() => onSeen?.());
  const isAsked = onSeen !== undefined;
  useEffect(() => {
    if (!isAsked) return;
    const observer = new IntersectionObserver((entries) => {
      if (entries.at(-1)!.isIntersecting) tell();
    });
    observer.observe(element.current!);
    return () => observer.disconnect();
  }, [isAsked, shown]);
  return element;
}
