import { type RefObject, useEffect, useEffectEvent } from "react";
import { listenToKeys } from "../motion/listen-to-keys";

/** Lets a view that is on the screen answer keys; `press` returns true for a key that it has used. */
export function useKeys(view: RefObject<Element | null>, press: (key: string) => boolean): void {
  const answer = useEffectEvent(press);
  useEffect(() => listenToKeys(view.current!, (key) => answer(key)), [view]);
}
