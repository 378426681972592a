import { useEffect, useReducer } from "react";

/** Draws again once a font has come: until then another one stands in, with other widths. */
export function useLateFonts(): void {
  const [, drawAnew] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    document.fonts.addEventListener("loadingdone", drawAnew);
    return () => document.fonts.removeEventListener("loadingdone", drawAnew);
  }, []);
}
