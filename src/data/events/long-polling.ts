import { session } from "../session/session";
import { chatEvents } from "./chat-events";
import { follow } from "./event-feed";
import { serverEvents } from "./server-events";

let polls = new AbortController();

/** Ends the requests that wait for events: while the app is away nobody needs them. */
export function stopLongPolling(): void {
  polls.abort();
}

/** Waits for events of the active account; what waited before ends. A guest has none. */
export function startLongPolling(): void {
  stopLongPolling();
  if (!session().hasToken) return;
  polls = new AbortController();
  const signal = AbortSignal.any([polls.signal, session().ended]);
  void follow(serverEvents, signal);
  void follow(chatEvents, signal);
}
