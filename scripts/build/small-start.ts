import { brotliCompressSync } from "node:zlib";
import type { Plugin, Rolldown } from "vite";

/** Of script, compressed. */
const mostBytes = 125 * 1024;

/** What may load before the first post shows. All other features and parts of the data load on first use. */
const early = {
  features: ["feed", "home", "introduction", "post", "sign-in"],
  data: [
    ...["account", "chat", "client", "events", "http", "notifications", "people", "posts"],
    ...["outbox", "reports", "session", "settings", "store", "stories"],
  ],
};

function isEarly(id: string): boolean {
  const [, layer, part] = /\/src\/(features|data)\/([^/]+)\//.exec(id) ?? [];
  return !part || early[layer as keyof typeof early].includes(part);
}

/** The scripts that the browser needs before the first post shows. */
export function startOf(bundle: Rolldown.OutputBundle): readonly Rolldown.OutputChunk[] {
  const chunks = Object.values(bundle).filter((file) => file.type === "chunk");
  const start = new Set(chunks.filter(({ isEntry, name }) => isEntry && name === "main"));
  for (const { imports } of start)
    for (const chunk of chunks) if (imports.includes(chunk.fileName)) start.add(chunk);
  return [...start];
}

/** Ends the build where something joined the start by an import too many, and names who imports it. */
export const smallStart: Plugin = {
  name: "small-start",
  apply: "build",
  generateBundle(_, bundle) {
    const start = startOf(bundle);
    const modules = start.flatMap(({ moduleIds }) => moduleIds);
    const known = new Set(modules.filter(isEarly));
    for (const id of modules) {
      const importer = !known.has(id) && this.getModuleInfo(id)?.importers.find((other) => known.has(other));
      if (importer)
        this.error(`${id} joined the start, imported by ${importer}. Load it on first use: await import(…).`);
    }
    const bytes = start.reduce((sum, { code }) => sum + brotliCompressSync(code).length, 0);
    if (bytes > mostBytes)
      this.error(`The start takes ${Math.ceil(bytes / 1024)} KiB of script, at most ${mostBytes / 1024}.`);
  },
};
