/** What another app has handed over. */
interface Shared {
  text: string;
  files: File[];
}

const cacheName = "shared";

/**
 * The service worker takes the form of the share target, and keeps what it holds until the page asks for it. Nothing is
 * kept where the phone has no room for all of it.
 */
export async function keepShared(form: FormData): Promise<void> {
  await caches.delete(cacheName);
  await keepAll(form).catch(() => caches.delete(cacheName));
}

async function keepAll(form: FormData): Promise<void> {
  const text = ["text", "url"].map((name) => form.get(name)).filter(Boolean);
  const files = form.getAll("media").filter((part) => part instanceof File);
  const cache = await caches.open(cacheName);
  await cache.put("/shared/text", new Response(text.join("\n")));
  for (const [index, file] of files.entries()) {
    const headers = { "Content-Type": file.type, "x-name": encodeURIComponent(file.name) };
    await cache.put(`/shared/${index}`, new Response(file, { headers }));
  }
}

const readFile = async (kept: Response): Promise<File> =>
  new File([await kept.blob()], decodeURIComponent(kept.headers.get("x-name")!), {
    type: kept.headers.get("Content-Type")!,
  });

/** Gives what is kept, in the order in which it was handed over, and forgets it. */
export async function takeShared(): Promise<Shared> {
  const [text, ...files] = await (await caches.open(cacheName)).matchAll();
  const shared = { text: (await text?.text()) ?? "", files: await Promise.all(files.map(readFile)) };
  await caches.delete(cacheName);
  return shared;
}
