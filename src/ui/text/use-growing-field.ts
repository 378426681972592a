import { type RefObject, useLayoutEffect } from "react";

/** Lets a text field of several lines grow with its text where the browser can't do that by `field-sizing` alone. */
export function useGrowingField(field: RefObject<HTMLElement | null>, text: string): void {
  useLayoutEffect(() => {
    const element = field.current;
    if (!(element instanceof HTMLTextAreaElement) || CSS.supports("field-sizing", "content")) return;
    element.style.height = "0";
    const borders = element.offsetHeight - element.clientHeight;
    element.style.height = `${element.scrollHeight + borders}px`;
  }, [field, text]);
}
