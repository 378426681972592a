import { useEffect, useState } from "react";

const restMs = 150;

/** Whether a row has been there for a moment. What a list flung past would load keeps the others waiting. */
export function useIsResting(): boolean {
  const [isResting, setResting] = useState(false);
  useEffect(() => {
    const waiting = setTimeout(() => setResting(true), restMs);
    return () => clearTimeout(waiting);
  }, []);
  return isResting;
}
