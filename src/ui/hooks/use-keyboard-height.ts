import { useSyncExternalStore } from "react";
import { keyboardHeight, onKeyboardChange } from "~/platform/keyboard";

/** How many pixels the on-screen keyboard covers at the lower edge; 0 while it is closed. */
export const useKeyboardHeight = (): number => useSyncExternalStore(onKeyboardChange, keyboardHeight);
