/** The newest pictures keep their copy on the device; the older ones lose it, at most once an hour. */
const keptCount = 1000;
const trimmingPauseMs = 3_600_000;
let lastTrimming = 0;
const cacheName = "pictures";

/** The copy of a picture, else the network's answer, of which a copy is kept. `later` keeps the worker awake for it. */
export async function pictureFromCache(
  request: Request,
  later: (work: Promise<unknown>) => void,
): Promise<Response> {
  // On a full phone the browser reads no copies.
  const cache = await caches.open(cacheName).catch(() => null);
  const copy = await cache?.match(request.url, { ignoreVary: true }).catch(() => null);
  if (copy) return copy;
  const answer = await fetch(request);
  // A host that doesn't let us read its pictures would make each copy cost megabytes.
  if (cache && answer.ok && answer.type !== "opaque")
    later(keep(cache, request.url, answer.clone()).catch(() => {}));
  return answer;
}

async function keep(cache: Cache, url: string, picture: Response): Promise<void> {
  await cache.put(url, picture);
  if (Date.now() - lastTrimming < trimmingPauseMs) return;
  lastTrimming = Date.now();
  const kept = await cache.keys();
  for (const old of kept.slice(0, Math.max(0, kept.length - keptCount))) await cache.delete(old);
}

export const deletePictures = (): Promise<boolean> => caches.delete(cacheName);
