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

/** From one video to the next the screen stays awake: asking the browser anew would hold up the swipe. */
const pauseMs = 2000;

/** Keeps the screen awake until the returned function is called; any number may ask at once. */
export function keepAwake(): () => void {
  const holder = Symbol();
  holders.add(holder);
  void follow();
  return () => {
    setTimeout(() => {
      holders.delete(holder);
      void follow();
    }, pauseMs);
  };
}

// The browser takes the lock away whenever the app leaves the screen.
if (globalThis.document) {
  onResumed(() => {
    lock = null;
    void follow();
  });
}
