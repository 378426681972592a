/**
 * Draws the app's own artwork into public/assets/. `npm run draw` runs this after the sample network's pictures;
 * `node scripts/artwork/index.mjs trend icon` draws only what has these words in its name.
 */
import { mkdir, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { checkTools, develop, inLanes } from "../../server/sample/draw/studio.mjs";
import { GREEN, svg } from "./mark.mjs";

const ASSETS = fileURLToPath(new URL("../../public/assets", import.meta.url));

const intro = (name, scene) => ({
  path: `images/intro/${name}.jpg`,
  scene: `intro/${scene}`,
  width: 1080,
  height: 1920,
  limit: 118_000,
});
const icon = (name, side, options) => ({
  path: `icons/${name}.png`,
  scene: "small/icon",
  width: side,
  height: side,
  options,
});

const PICTURES = [
  intro("trend", "trend"),
  intro("music", "music"),
  intro("similar", "similar"),
  intro("search_post", "search"),
  intro("template", "template"),
  intro("top_useres", "topUsers"),
  { path: "images/update_image.png", scene: "small/update", width: 480, height: 480 },
  { path: "images/switch.png", scene: "small/accounts", width: 500, height: 500 },
  { path: "images/splashIcon.png", scene: "small/icon", width: 256, height: 256, options: { share: 0.92 } },
  { path: "images/user.png", scene: "small/nobody", width: 128, height: 128 },
  icon("icon-192", 192, { ground: GREEN, round: 0.22 }),
  icon("icon-512", 512, { ground: GREEN, round: 0.22 }),
  icon("icon-maskable-512", 512, { ground: GREEN, share: 0.5 }),
  icon("apple-touch-icon", 180, { ground: GREEN }),
  icon("badge-96", 96, { share: 0.92 }),
];

async function save(path, content) {
  await mkdir(dirname(join(ASSETS, path)), { recursive: true });
  await writeFile(join(ASSETS, path), content);
}

checkTools();
const asked = process.argv.slice(2);
await save("logo.svg", svg(GREEN));
await save("icons/favicon.svg", svg("#ffffff", GREEN));
const wanted = PICTURES.filter(({ path }) => asked.length === 0 || asked.some((name) => path.includes(name)));
await inLanes(wanted, async (page, { path, scene, width, height, limit, options }) => {
  const want = path.endsWith(".jpg") ? { type: "image/jpeg", quality: 0.85, limit } : { type: "image/png" };
  const job = { scene: `/scripts/artwork/${scene}`, seed: 1, width, height, options };
  const [file] = await develop(page, job, [{ side: Math.max(width, height), ...want }]);
  await save(path, file);
  console.log(path);
});
