import { Notifier } from "~/core/notifier";

/** A linked screen lies over explore, or is about to: until it closes, nobody would see what explore loads. */
export const exploreIsCovered = new Notifier(false);
