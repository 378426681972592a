import type { KeyboardEvent } from "react";

const hasMouse = () => matchMedia("(hover: hover) and (pointer: fine)").matches;

/** Whether a key sends what is written: Enter does. With `hasLines` a phone's begins a new line. */
export const isSendKey = ({ key, shiftKey, nativeEvent }: KeyboardEvent, hasLines: boolean): boolean =>
  key === "Enter" && !shiftKey && !nativeEvent.isComposing && (!hasLines || hasMouse());
