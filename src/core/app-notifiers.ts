import type { ScrollListType } from "./enumerations";
import { Notifier } from "./notifier";

/** Whether a pager of single posts is being dragged; an open caption closes then. */
export const singleViewScroll = new Notifier(false);

/** The grid that was scrolled last. A list holds its changes back while its own grid moves. */
const gridScroll = new Notifier<{ isScroll: boolean; list: ScrollListType | null }>({
  isScroll: false,
  list: null,
});

export const scrollList = {
  isMoving: (list: ScrollListType): boolean => gridScroll.value.isScroll && gridScroll.value.list === list,
  /** Listeners hear only of the end of a scroll. */
  set(isScroll: boolean, list: ScrollListType): void {
    gridScroll.value = { isScroll, list };
    if (!isScroll) gridScroll.notify();
  },
  /** Calls back when the given list has come to rest. */
  onRest: (list: ScrollListType, listener: () => void): (() => void) =>
    gridScroll.listen((last) => last.list === list && listener()),
};

/** The chat sound that was playing when another one started; its player goes back to the beginning. */
export const interruptedAudio = new Notifier("");

/** The story that the server has just marked as seen. */
export const seenStory = new Notifier("");

/** Told after the user chose another media quality: lists show their pictures anew. */
export const mediaQualityChanged = new Notifier<void>(undefined);

/** How the text tool of the editor writes. */
export const textStyle = new Notifier({
  isTextRtl: false,
  isTextCenter: true,
  isTextBold: false,
  isTextItalic: false,
  currentTextColor: "#ffffff",
  textShadowColor: "transparent",
  textHighlightColor: "transparent",
  selectedTextStartPosition: 0,
  selectedTextEndPosition: 100,
});

/** The topic that a link asks for; explore shows it and empties this. */
export const urlTopic = new Notifier("");
