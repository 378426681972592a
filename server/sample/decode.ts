import { once } from "node:events";
import { Worker } from "node:worker_threads";

let worker: Worker | null = null;
let last: Promise<unknown> = Promise.resolve();

async function run(file: Uint8Array, args: string[]): Promise<Buffer> {
  if (!worker) {
    worker = new Worker("./server/sample/ffmpeg.mjs");
    worker.unref();
  }
  worker.postMessage({ file, args });
  try {
    const [raw] = await once(worker, "message");
    return Buffer.from(raw);
  } catch {
    worker = null;
    return Buffer.alloc(0);
  }
}

/** What FFmpeg makes of a file with such options; nothing where it can't read it. One file at a time. */
export function decode(file: Uint8Array, ...args: string[]): Promise<Buffer> {
  const decoded = last.then(() => run(file, args));
  last = decoded;
  return decoded;
}
