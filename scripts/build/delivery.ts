import { promisify } from "node:util";
import { brotliCompress, constants, gzip } from "node:zlib";
import type { Plugin } from "vite";
import release from "../../release.json" with { type: "json" };
import { build, version } from "./release.ts";
import { startOf } from "./small-start.ts";

/**
 * Most users need neither the coders and effects nor, of the fonts, any but the app's own. The coder of sounds is for the
 * browsers without one: the service worker knows.
 */
const seldom = /\.(wasm|woff|bcmap)$|ffmpeg|heic|pdf-worker|face_mesh|selfie/;

/** Writes compressed twins of what is sent often, the files that the service worker keeps, and what was built. */
export const delivery: Plugin = {
  name: "delivery",
  apply: "build",
  generateBundle: {
    order: "post",
    async handler(_, bundle) {
      const files = Object.values(bundle).filter(({ fileName }) => !fileName.endsWith(".map"));
      const kept = files
        .map(({ fileName }) => `/${fileName}`)
        .filter((name) => !/sw\.js$|index\.html$/.test(name) && !seldom.test(name))
        .filter((name) => !/\.woff2$/.test(name) || name.includes("vazirmatn"));
      const writeJson = (fileName: string, content: object) =>
        this.emitFile({ type: "asset", fileName, source: JSON.stringify(content) });
      writeJson("kept-files.json", kept);
      writeJson("versions.json", { android_local_server: { version, build, ...release } });
      const start = startOf(bundle).flatMap(({ fileName, viteMetadata }) => [
        fileName,
        ...(viteMetadata?.importedCss ?? []),
      ]);
      const compress = async (file: (typeof files)[number]) => {
        if (!/\.(js|css|json|svg|wasm)$/.test(file.fileName)) return;
        const content = Buffer.from(file.type === "chunk" ? file.code : file.source);
        // The best takes long, and too long for the 32 MB of FFmpeg.
        const quality = start.includes(file.fileName) ? 11 : file.fileName.endsWith(".wasm") ? 5 : 9;
        const [br, gz] = await Promise.all([
          promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } }),
          promisify(gzip)(content),
        ]);
        this.emitFile({ type: "asset", fileName: `${file.fileName}.br`, source: br });
        this.emitFile({ type: "asset", fileName: `${file.fileName}.gz`, source: gz });
      };
      await Promise.all(files.map(compress));
    },
  },
};
