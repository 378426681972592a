import { readFile } from "node:fs/promises";
import { extname } from "node:path";
import { Hono } from "hono";
import { cors } from "hono/cors";
import { shippedFiles } from "./shipped-files";
import { uploadedFile } from "./uploads";

const types: Record<string, string> = {
  ".jpeg": "image/jpeg",
  ".jpg": "image/jpeg",
  ".png": "image/png",
  ".webp": "image/webp",
  ".gif": "image/gif",
  ".mp4": "video/mp4",
  ".quicktime": "video/quicktime",
  ".webm": "video/webm",
  ".m4a": "audio/mp4",
  ".mp3": "audio/mpeg",
  ".pdf": "application/pdf",
};

/** A file by its path: one that came with the network, or an uploaded one. */
export async function readMedia(path: string): Promise<Uint8Array | null> {
  const shipped = shippedFiles.get(path);
  return uploadedFile(path) ?? (shipped ? readFile(shipped) : null);
}

/** The part of a file that a "Range" header names, from its first to its last byte; null where there is none such. */
function partOf(range: string, size: number): [first: number, last: number] | null {
  const [, start = "", end = ""] = /^bytes=(\d*)-(\d*)$/.exec(range) ?? [];
  if (!start && !end) return null;
  const first = start ? Number(start) : Math.max(0, size - Number(end));
  const last = start && end ? Math.min(Number(end), size - 1) : size - 1;
  return first <= last && first < size ? [first, last] : null;
}

/** Serves pictures, clips and sounds: what came with the sample network, and what was uploaded since. */
export const createMediaServer = (): Hono =>
  new Hono()
    .use(cors({ origin: "*", exposeHeaders: ["Content-Length", "Content-Range"] }))
    .get("/*", async (context) => {
      // The address is: owner, path of the file, and mostly the file's size.
      const path = decodeURIComponent(context.req.path).replace(/^\/[^/]*\/|\/\d+$/g, "");
      const file = await readMedia(path);
      if (!file) return context.text("Not found.", 404);

      const headers = {
        "Content-Type": types[extname(path)] ?? "application/octet-stream",
        "Cross-Origin-Resource-Policy": "cross-origin",
        "Cache-Control": "public, max-age=31536000, immutable",
        "Accept-Ranges": "bytes",
      };
      const range = context.req.header("range");
      if (!range)
        return context.body(new Uint8Array(file), 200, { ...headers, "Content-Length": String(file.length) });
      const part = partOf(range, file.length);
      if (!part) return context.body(null, 416, { ...headers, "Content-Range": `bytes */${file.length}` });
      const [first, last] = part;
      return context.body(new Uint8Array(file.subarray(first, last + 1)), 206, {
        ...headers,
        "Content-Length": String(last + 1 - first),
        "Content-Range": `bytes ${first}-${last}/${file.length}`,
      });
    });
