const name = "tavlo";

/**
 * Resolves with the function that releases the lock. A tab that doesn't let go in time is frozen, or was just opened and
 * hasn't heard of this one: it loses the lock, and `lost` is called there.
 */
function takeLock(lost: () => void): Promise<() => void> {
  return new Promise((taken) => {
    let granted = false;
    const hold = () => {
      granted = true;
      return new Promise<void>(taken);
    };
    navigator.locks.request(name, { signal: AbortSignal.timeout(1500) }, hold).catch(() => {
      if (granted) lost();
      else navigator.locks.request(name, { steal: true }, hold).catch(lost);
    });
  });
}

/**
 * Makes this tab the live one, since two would overwrite each other's data. An older tab is told to finish what it
 * writes; `leave` does that here when a newer tab asks.
 */
export async function becomeOnlyTab(leave: () => Promise<void>): Promise<void> {
  if (!navigator.locks) return;
  const channel = new BroadcastChannel(name);
  channel.postMessage("leave");
  const release = await takeLock(() => void leave());
  channel.onmessage = () => void leave().finally(release);
}
