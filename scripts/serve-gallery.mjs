// Builds the developers' pages, as fast as users get the app, and serves them on the given port. What they ask the API
// goes to the app's own server on another.
import { build, preview } from "vite";
import { apiProxy } from "./api-proxy.mjs";

const outDir = "dist/gallery";

export async function serveGallery(port, apiPort) {
  await build({ mode: "development", logLevel: "error", build: { outDir, emptyOutDir: true } });
  const proxy = apiPort ? apiProxy(apiPort) : undefined;
  return preview({ build: { outDir }, preview: { port, strictPort: true, proxy } });
}

if (process.argv[1] === import.meta.filename) {
  const [port, apiPort] = process.argv.slice(2).map(Number);
  await serveGallery(port, apiPort);
}
