import type { Rolldown } from "vite";
import { defineConfig } from "vitest/config";
import { delivery } from "./scripts/build/delivery.ts";
import { englishFont } from "./scripts/build/english-font.ts";
import { build, version } from "./scripts/build/release.ts";
import { serviceWorker } from "./scripts/build/service-worker.ts";
import { smallStart } from "./scripts/build/small-start.ts";
import { storageKeys } from "./scripts/build/storage-keys.ts";
import { stylesLast } from "./scripts/build/styles-last.ts";

/** Compressing takes its time, and one package marks its files for servers; neither is news. */
const checks = { pluginTimings: false, moduleLevelDirective: false };

/** For developers alone: every component, and the media engine. */
const developersPages = { gallery: "src/dev/gallery.html", media: "src/dev/media.html" };

const client = {
  outDir: "dist/client",
  target: ["es2023", "safari16.4", "firefox147"],
  assetsDir: "built",
  modulePreload: { polyfill: false },
};

/** A file for each of the hundred icons that several screens share would take longer to fetch than all at once. */
const icons = /@tabler\/icons-react\/dist\/esm\/icons\//;
const fewFiles: Rolldown.OutputOptions = {
  codeSplitting: {
    groups: [
      { name: "start", tags: ["$initial"], priority: 1 },
      { name: "icons", test: icons, minShareCount: 2 },
    ],
  },
};

export default defineConfig(({ isSsrBuild: isServer, mode }) => ({
  resolve: { tsconfigPaths: true },
  define: {
    __APP_VERSION__: JSON.stringify(`${version}+${build}`),
    __STORAGE_KEYS__: JSON.stringify(storageKeys),
  },
  plugins: isServer
    ? []
    : [englishFont, stylesLast, smallStart, serviceWorker, mode !== "development" && delivery],
  publicDir: isServer ? false : "public",
  worker: { format: "es", rolldownOptions: { checks } },
  build: isServer
    ? // Its pages name files of the client.
      { outDir: "dist/server", assetsDir: client.assetsDir }
    : {
        ...client,
        rolldownOptions: {
          checks,
          ...(mode !== "development" && { output: fewFiles }),
          input: { main: "index.html", ...(mode === "development" && developersPages) },
        },
      },
  test: {
    include: ["{src,server}/**/*.test.{ts,tsx}"],
    setupFiles: ["tests/logic-setup.ts"],
    // Only a test that hangs takes longer, even on a busy machine.
    testTimeout: 90_000,
    hookTimeout: 90_000,
  },
}));
