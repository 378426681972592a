// Builds the page that shows every shared component, as fast as users get the app, and serves it on the given port.
import { build, preview } from "vite";

const outDir = "dist/gallery";

export async function serveGallery(port) {
  await build({ mode: "development", logLevel: "error", build: { outDir, emptyOutDir: true } });
  return preview({ build: { outDir }, preview: { port, strictPort: true } });
}

if (process.argv[1] === import.meta.filename) await serveGallery(Number(process.argv[2]));
