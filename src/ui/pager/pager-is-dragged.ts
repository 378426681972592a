import { Notifier } from "~/core/notifier";

/** Whether a pager of single posts is being dragged; an open caption closes then. */
export const pagerIsDragged = new Notifier(false);
