import { Notifier } from "~/core/notifier";
import type { Sending } from "./sending";

/** All that the active account has on its way to the server or waiting for its author, in the order of sending. */
export const onTheirWay = new Notifier<readonly Sending[]>([]);
