import { build, type Plugin, type ResolvedConfig } from "vite";
import { startOf } from "./small-start.ts";

let app: ResolvedConfig;

/** Makes one file without imports of it: the only kind of service worker that every browser knows. */
export const serviceWorker: Plugin = {
  name: "service-worker",
  apply: "build",
  configResolved(config) {
    app = config;
  },
  async generateBundle(_, bundle) {
    const output = { format: "iife", entryFileNames: "sw.js" } as const;
    const built = await build({
      configFile: false,
      publicDir: false,
      logLevel: "warn",
      resolve: { tsconfigPaths: true },
      define: { ...app.define, __START_SCRIPT__: JSON.stringify(`/${startOf(bundle)[0]!.fileName}`) },
      build: { write: false, target: app.build.target, rolldownOptions: { input: "src/sw.ts", output } },
    });
    const files = [built].flat().flatMap((one) => ("output" in one ? one.output : []));
    for (const file of files)
      if (file.type === "chunk") this.emitFile({ type: "asset", fileName: "sw.js", source: file.code });
  },
};
