import { site } from "~/core/server-address";
import { wait } from "~/core/wait";
import { onReconnected, tellReconnected } from "~/platform/device";
import { isAway } from "~/platform/life-cycle";

const pauseSeconds = 5;
/** After so many doublings the pauses of an address that has no answer stay the same. */
const mostDoublings = 6;

/** How often each address had no answer while the server was there. */
const inVain = new Map<string, number>();
let isLooking = false;

function isThere(until: AbortSignal): Promise<boolean> {
  const signal = AbortSignal.any([until, AbortSignal.timeout(10_000)]);
  return fetch(site`versions.json`, { method: "HEAD", cache: "no-store", signal }).then(
    ({ status }) => status < 500,
    () => false,
  );
}

/**
 * After a request that was lost: tells whoever waits for a connection when the server can be reached again. The phone
 * knows of its own network only, and not that a tunnel is over.
 */
export async function lookForServer(lost: string): Promise<void> {
  const times = inVain.get(lost) ?? 0;
  inVain.set(lost, times + 1);
  const back = new AbortController();
  const stopListening = onReconnected(() => back.abort());
  // A server that is there and doesn't answer this one has enough to do, whatever else it answers.
  await wait(pauseSeconds * 2 ** Math.min(times, mostDoublings), back.signal);
  if (!isLooking) {
    isLooking = true;
    while (!back.signal.aborted) {
      // Nobody waits for it while the app is away.
      if (!isAway() && (await isThere(back.signal))) tellReconnected();
      else {
        inVain.clear();
        await wait(pauseSeconds, back.signal);
      }
    }
    isLooking = false;
  }
  stopListening();
}

export function noteAnswer(address: string): void {
  inVain.delete(address);
}
