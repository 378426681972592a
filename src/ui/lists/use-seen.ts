import { type RefObject, useEffect, useEffectEvent, useRef } from "react";

/** Gives the ref of an element, and tells each time that it comes into view. */
export function useSeen<Seen extends Element>(onSeen: (() => void) | undefined): RefObject<Seen | null> {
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
  }, [isAsked]);
  return element;
}
