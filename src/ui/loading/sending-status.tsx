import type { Sending } from "~/data/outbox/sending";
import { useNotifier } from "../hooks/use-notifier";
import { text } from "../texts";

/** How something that the user has written gets to the server, and what they can do where it is stuck. */
export function SendingStatus<Payload>({ sending }: { sending: Sending<Payload> }) {
  const { type } = useNotifier(sending.state);
  const isStuck = type === "failed" || type === "offline";
  return (
    <>
      <span role="status">
        {text(
          type === "failed" ? "Not sent" : type === "offline" ? "Waiting for the connection…" : "Sending…",
        )}
      </span>
      {isStuck && (
        <>
          <button type="button" onClick={() => sending.retry()}>
            {text("Try again")}
          </button>
          <button type="button" onClick={() => sending.close()}>
            {text("Delete")}
          </button>
        </>
      )}
    </>
  );
}
