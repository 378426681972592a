import { os } from "./device";

interface DownloadOptions {
  /** From 0 to 1; never called where the size isn't known. */
  onProgress?: (share: number) => void;
  signal?: AbortSignal;
  /** What the browser may answer by itself. */
  cache?: RequestCache;
  /** In bytes: a larger file isn't had. */
  largest?: number;
}

/** The file behind an address, or null when it can't be had or the download was given up. */
export async function download(
  url: string,
  { onProgress, signal, cache, largest = Number.POSITIVE_INFINITY }: DownloadOptions = {},
): Promise<Blob | null> {
  try {
    const ask = (cache?: RequestCache) =>
      fetch(url, { signal, redirect: "error", credentials: "omit", cache });
    let reply = await ask(cache);
    // Firefox answers from what it has played of a video: a part.
    if (reply.status === 206) reply = await ask("reload");
    if (reply.status !== 200 || !reply.body) return null;
    const total = Number(reply.headers.get("content-length"));
    const parts: Uint8Array<ArrayBuffer>[] = [];
    let received = 0;
    // Safari can't go through a body with "for await".
    const reader = reply.body.getReader();
    for (let next = await reader.read(); !next.done; next = await reader.read()) {
      parts.push(next.value);
      received += next.value.length;
      if (Math.max(received, total) > largest) {
        void reader.cancel();
        return null;
      }
      if (total) onProgress?.(received / total);
    }
    return new Blob(parts, { type: reply.headers.get("content-type") ?? "" });
  } catch {
    return null;
  }
}

/** Hands a file to the device, which keeps it where the user's downloads go. */
export function saveFile(file: File): void {
  const link = document.createElement("a");
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

/** On an iPhone only the share sheet leads to the photos. It opens right after a tap. */
export const savesByShareSheet = (file: File): boolean =>
  os === "ios" && navigator.canShare?.({ files: [file] }) === true;

/** False where the user closes the sheet. */
export const shareFile = (file: File): Promise<boolean> =>
  navigator.share({ files: [file] }).then(
    () => true,
    () => false,
  );
