// Decodes one file after another, beside the thread that answers requests.
import { readFile } from "node:fs/promises";
import { createRequire } from "node:module";
import { parentPort } from "node:worker_threads";

// FFmpeg was packed for the workers of browsers.
Object.assign(globalThis, { self: globalThis, location: { href: "" } });
const { default: createCore } = await import("@ffmpeg/core");
const wasmBinary = await readFile(createRequire(import.meta.url).resolve("@ffmpeg/core/wasm"));
const core = await createCore({ wasmBinary });
core.setLogger(() => {});

const patienceMs = 10_000;

parentPort.on("message", ({ file, args }) => {
  core.reset();
  core.setTimeout(patienceMs);
  core.FS.writeFile("file", file);
  core.FS.writeFile("raw", "");
  core.exec("-i", "file", ...args, "raw");
  parentPort.postMessage(core.FS.readFile("raw"));
});
