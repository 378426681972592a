/*
 * React makes errors while it loads, and to tell where, Chromium reads the whole script once more: a quarter of a
 * second on a slow phone. Until everything has loaded, `Error(…)` gives errors that don't know where they were made.
 */
const RealError = Error;

globalThis.Error = new Proxy(RealError, {
  apply: (_target, _this, [message]) => Object.create(RealError.prototype, { message: { value: message } }),
});

// The page's first script and all that it imports run in one go, and this after them.
queueMicrotask(() => {
  globalThis.Error = RealError;
});
