import { createContext, type RefObject } from "react";

/** What scrolls around a list. */
export const ScrollerContext = createContext<RefObject<HTMLDivElement | null>>({ current: null });
