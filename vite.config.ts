import { brotliCompressSync, constants, gzipSync } from "node:zlib";
import react from "@vitejs/plugin-react";
import { createElement } from "react";
import { renderToStaticMarkup } from "react-dom/server";
import { build as buildAlone, createServer, type Plugin, type Rollup } from "vite";
import { defineConfig } from "vitest/config";
import packageJson from "./package.json" with { type: "json" };
import release from "./release.json" with { type: "json" };
import { tabIcons } from "./src/features/home/tab-icons.ts";

/** A build number that grows with time. */
const build = Math.floor(Date.now() / 1000);

const alias = { "~": new URL("./src", import.meta.url).pathname };

/** The introduction's first page, with its styles, as it stands in the HTML. */
async function introduction(styles: string): Promise<string> {
  const reader = await createServer({
    ...{ configFile: false, appType: "custom", resolve: { alias }, logLevel: "error" },
    server: { middlewareMode: true, ws: false, watch: null },
    optimizeDeps: { noDiscovery: true },
  });
  const { firstPage } = await reader.ssrLoadModule("/src/features/introduction/first-page.tsx");
  await reader.close();
  return `<style>${styles}</style>${firstPage}`;
}

type Files = Record<string, Rollup.OutputAsset | Rollup.OutputChunk>;

/** The scripts that a chunk needs, itself first, and their style sheets. */
function neededBy(name: string, bundle: Files) {
  const start = Object.values(bundle).find((file) => file.type === "chunk" && file.name === name);
  const scripts = new Set(start ? [start.fileName] : []);
  const styles = new Set<string>();
  for (const script of scripts) {
    const chunk = bundle[script] as Rollup.OutputChunk;
    for (const needed of chunk.imports) scripts.add(needed);
    for (const style of chunk.viteMetadata?.importedCss ?? []) styles.add(style);
  }
  return { scripts: [...scripts], styles: [...styles] };
}

/**
 * Lets the frame that the page itself draws show at once, and has the page ask for the code of the screens together with
 * the start's own, which needs it next.
 */
const firstPaint: Plugin = {
  name: "first-paint",
  transformIndexHtml: {
    order: "post",
    async handler(html, { bundle }) {
      if (!bundle) return;
      const screens = neededBy("show-app", bundle);
      const isNew = (name: string) => !html.includes(name);
      const styles = neededBy("introduction", bundle)
        .styles.filter((name) => isNew(name) && !screens.styles.includes(name))
        .map((name) => (bundle[name] as Rollup.OutputAsset).source);
      const scripts = screens.scripts
        .filter(isNew)
        .map((name) => `<link rel="modulepreload" crossorigin href="/${name}">`);
      // They would hold the frame back from where the build puts them.
      const first = html.match(/<link rel="stylesheet".*?>/g) ?? [];
      const more = screens.styles
        .filter(isNew)
        .map((name) => `<link rel="stylesheet" crossorigin href="/${name}">`);
      const icons = Object.values(tabIcons).map((icon) => createElement(icon, { key: icon.name, size: 26 }));
      return first
        .reduce((rest, link) => rest.replace(link, ""), html)
        .replace("</head>", `${scripts.join("")}</head>`)
        .replace("<!--introduction-->", await introduction(styles.join("")))
        .replace("<!--tab-icons-->", renderToStaticMarkup(icons))
        .replace("</body>", `${[...first, ...more].join("")}</body>`);
    },
  },
};

/** Everywhere the same: what the code names, and for which browsers it is written. */
const common = {
  resolve: { alias },
  define: { __APP_VERSION__: JSON.stringify(`${packageJson.version}+${build}`) },
};
const target = ["es2023", "safari16.4", "firefox147"];

/** One file without imports: the only kind of service worker that every browser knows. */
const serviceWorker: Plugin = {
  name: "service-worker",
  apply: "build",
  async generateBundle() {
    const output = { format: "iife", entryFileNames: "sw.js" } as const;
    const built = await buildAlone({
      ...common,
      configFile: false,
      publicDir: false,
      logLevel: "warn",
      build: { write: false, target, rolldownOptions: { input: "src/sw.ts", output } },
    });
    const files = [built].flat().flatMap((one) => ("output" in one ? one.output : []));
    for (const file of files)
      if (file.type === "chunk") this.emitFile({ type: "asset", fileName: "sw.js", source: file.code });
  },
};

/** Writes compressed twins of what is sent often, the files that the service worker keeps, and what was built. */
const forDelivery: Plugin = {
  name: "for-delivery",
  apply: "build",
  generateBundle: {
    order: "post",
    handler(_, bundle) {
      const files = Object.values(bundle).filter(({ fileName }) => !fileName.endsWith(".map"));
      // Of the fonts only the app's own: most users never see the others. Nor do most browsers need the coders.
      const kept = files
        .map(({ fileName }) => `/${fileName}`)
        .filter((name) => !/sw\.js$|index\.html$|\.wasm$|\.woff$|ffmpeg|aac-encoder|heic/.test(name))
        .filter((name) => !/\.woff2$/.test(name) || name.includes("vazirmatn"));
      const published = { android_local_server: { version: packageJson.version, build, ...release } };
      const writeJson = (fileName: string, content: object) =>
        this.emitFile({ type: "asset", fileName, source: JSON.stringify(content) });
      writeJson("kept-files.json", kept);
      writeJson("versions.json", published);
      for (const file of files) {
        if (!/\.(js|css|json|svg|wasm)$/.test(file.fileName)) continue;
        const content = Buffer.from(file.type === "chunk" ? file.code : file.source);
        // A better one takes too long for the 32 MB of FFmpeg, and gains little.
        const quality = file.fileName.endsWith(".wasm") ? 5 : 9;
        this.emitFile({
          type: "asset",
          fileName: `${file.fileName}.br`,
          source: brotliCompressSync(content, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } }),
        });
        this.emitFile({ type: "asset", fileName: `${file.fileName}.gz`, source: gzipSync(content) });
      }
    },
  },
};

/** Compressing takes its time; that is no news. */
const checks = { pluginTimings: false };

export default defineConfig(({ isSsrBuild, mode }) => ({
  ...common,
  plugins: isSsrBuild ? [] : [react(), firstPaint, serviceWorker, forDelivery],
  publicDir: isSsrBuild ? false : "public",
  worker: { format: "es", rolldownOptions: { checks } },
  test: {
    include: ["{src,server}/**/*.test.{ts,tsx}"],
    setupFiles: ["tests/logic-setup.ts"],
    // Only a test that hangs takes longer, even on a busy machine.
    testTimeout: 30_000,
    hookTimeout: 30_000,
  },
  build: isSsrBuild
    ? { outDir: "dist/server" }
    : {
        outDir: "dist/client",
        target,
        assetsDir: "built",
        modulePreload: { polyfill: false },
        rolldownOptions: {
          checks,
          input: {
            main: "index.html",
            // For developers alone: every component, and the media engine.
            ...(mode === "development" && {
              gallery: "src/dev/gallery.html",
              media: "src/dev/media.html",
            }),
          },
        },
      },
}));
