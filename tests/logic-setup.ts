import { createHash } from "node:crypto";
import "fake-indexeddb/auto";
import { vi } from "vitest";

const events = new EventTarget();
const listening = {
  addEventListener: events.addEventListener.bind(events),
  removeEventListener: events.removeEventListener.bind(events),
  dispatchEvent: events.dispatchEvent.bind(events),
};

// What the browser has and Node lacks, or has otherwise, as far as the logic asks for it.
const browser = {
  navigator: { onLine: true, language: "en-US", userAgent: "Android" },
  localStorage: { getItem: () => null, setItem: () => {}, removeItem: () => {} },
  document: {
    documentElement: { dataset: {} },
    getElementById: () => null,
    visibilityState: "visible",
    ...listening,
  },
  ...listening,
  requestAnimationFrame: (step: FrameRequestCallback) => setTimeout(() => step(performance.now()), 16),
  cancelAnimationFrame: (frame: number) => clearTimeout(frame),
  reportError: (error: unknown) => console.error(error),
};
for (const [name, value] of Object.entries(browser)) vi.stubGlobal(name, value);

// Node works out digests beside the clock, which tests may have stopped.
crypto.subtle.digest = async (algorithm, data) => {
  const hash = createHash(String(algorithm).replace("-", "").toLowerCase());
  return new Uint8Array(hash.update(data as Uint8Array).digest()).buffer;
};
