import { onResumed } from "./life-cycle";

const holders = new Set<symbol>();
let lock: Promise<WakeLockSentinel | null> | null = null;

async function follow(): Promise<void> {
  if (holders.size > 0) {
    lock ??= navigator.wakeLock?.request("screen").catch(() => null) ?? null;
  } else if (lock) {
    const held = lock;
    lock = null;
    await (await held)?.release();
  }
}

/** Keeps the screen awake until the returned function is called; any number may ask at once. */
export function keepAwake(): () => void {
  const holder = Symbol();
  holders.add(holder);
  void follow();
  return () => {
    holders.delete(holder);
    void follow();
  };
}

// The browser takes the lock away whenever the app leaves the screen.
if (globalThis.document) {
  onResumed(() => {
    lock = null;
    void follow();
  });
}
