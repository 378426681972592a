import { brotliCompressSync, constants, gzipSync } from "node:zlib";
import react from "@vitejs/plugin-react";
import type { Plugin } from "vite";
import { defineConfig } from "vitest/config";
import packageJson from "./package.json" with { type: "json" };

/** A build number that grows with time. */
const build = Math.floor(Date.now() / 1000);

/** Writes compressed twins of what is sent often, and the list of files that the service worker keeps. */
const forDelivery: Plugin = {
  name: "for-delivery",
  apply: "build",
  generateBundle: {
    order: "post",
    handler(_, bundle) {
      const files = Object.values(bundle).filter(({ fileName }) => !fileName.endsWith(".map"));
      const kept = files
        .map(({ fileName }) => `/${fileName}`)
        .filter((name) => !/sw\.js$|index\.html$|\.wasm$/.test(name));
      this.emitFile({ type: "asset", fileName: "kept-files.json", source: JSON.stringify(kept) });
      for (const file of files) {
        if (!/\.(js|css|json|svg)$/.test(file.fileName)) continue;
        const content = Buffer.from(file.type === "chunk" ? file.code : file.source);
        const quality = { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } };
        this.emitFile({
          type: "asset",
          fileName: `${file.fileName}.br`,
          source: brotliCompressSync(content, quality),
        });
        this.emitFile({ type: "asset", fileName: `${file.fileName}.gz`, source: gzipSync(content) });
      }
    },
  },
};

export default defineConfig(({ isSsrBuild, mode }) => ({
  resolve: { alias: { "~": new URL("./src", import.meta.url).pathname } },
  define: { __APP_VERSION__: JSON.stringify(`${packageJson.version}+${build}`) },
  plugins: isSsrBuild ? [] : [react(), forDelivery],
  publicDir: isSsrBuild ? false : "public",
  test: {
    include: ["{src,server}/**/*.test.{ts,tsx}"],
    setupFiles: ["tests/logic-setup.ts"],
  },
  build: isSsrBuild
    ? { outDir: "dist/server" }
    : {
        outDir: "dist/client",
        target: "es2023",
        assetsDir: "built",
        modulePreload: { polyfill: false },
        rolldownOptions: {
          input: {
            main: "index.html",
            sw: "src/sw.ts",
            // The page that shows every component is for developers alone.
            ...(mode === "development" && { gallery: "src/dev/gallery.html" }),
          },
          output: {
            entryFileNames: ({ name }) => (name === "sw" ? "sw.js" : "built/[name]-[hash].js"),
          },
        },
      },
}));
