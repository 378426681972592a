/*
 * What older browsers that we serve lack: most of it Safari before 17.4, the end of scrolling Safari before 26.2.
 * Loaded before everything else.
 */
function standIn<Owner extends object, Name extends keyof Owner>(
  owner: Owner,
  name: Name,
  value: Owner[Name],
) {
  if (!(name in owner)) Object.defineProperty(owner, name, { value, configurable: true, writable: true });
}

standIn(Promise, "withResolvers", <T>() => {
  const made = {} as PromiseWithResolvers<T>;
  made.promise = new Promise((resolve, reject) => Object.assign(made, { resolve, reject }));
  return made;
});

standIn(AbortSignal, "any", (signals) => {
  const any = new AbortController();
  for (const signal of signals) {
    const abort = () => any.abort(signal.reason);
    if (signal.aborted) abort();
    else signal.addEventListener("abort", abort, { signal: any.signal });
  }
  return any.signal;
});

standIn(URL, "parse", (address, base) => {
  try {
    return new URL(address, base);
  } catch {
    return null;
  }
});
standIn(URL, "canParse", (address, base) => URL.parse(address, base) !== null);

// Workers share the stand-ins, but have no page.
if (globalThis.document) {
  standIn(Element.prototype, "checkVisibility", function (this: Element) {
    return this.getClientRects().length > 0 && getComputedStyle(this).visibility === "visible";
  });

  if (!("onscrollend" in window)) {
    const timers = new WeakMap<EventTarget, number>();
    const end = ({ target, isTrusted }: Event) => {
      // Views that scroll by themselves tell their end themselves.
      if (!isTrusted || !target) return;
      clearTimeout(timers.get(target));
      timers.set(
        target,
        window.setTimeout(() => target.dispatchEvent(new Event("scrollend")), 150),
      );
    };
    document.addEventListener("scroll", end, { capture: true, passive: true });
  }
}
