import { type RefObject, useEffect, useState } from "react";
import styles from "./lists.module.css";

/** The next page is asked for when the end of this one is so near. */
const nearness = 800;

/** Whether an end of a list will soon be in view. */
export function useIsNear(element: RefObject<Element | null>): boolean {
  const [isNear, setIsNear] = useState(false);
  useEffect(() => {
    const target = element.current!;
    const observer = new IntersectionObserver((entries) => setIsNear(entries.at(-1)!.isIntersecting), {
      root: target.closest(`.${styles.scroller}`),
      rootMargin: `${nearness}px`,
    });
    observer.observe(target);
    return () => observer.disconnect();
  }, [element]);
  return isNear;
}
