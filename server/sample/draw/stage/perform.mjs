import { lay, once, sheet } from "./canvas.mjs";
import { seeded } from "./random.mjs";

/**
 * Draws one picture. `scene` is "file/function" under scenes/ or from the root of the repo. The function gets the
 * stage: a drawing context, its size, seeded random numbers, the place in the loop (`phase`, from 0 up to 1), whether
 * it belongs to a `film`, and the options of the catalogue.
 */
export async function draw({ scene, seed, width, height, phase = 0, film = false, options = {} }) {
  const cut = scene.lastIndexOf("/");
  const [file, name] = [scene.slice(0, cut), scene.slice(cut + 1)];
  const module = await import(file.startsWith("/") ? `${file}.mjs` : `../scenes/${file}.mjs`);
  if (!module[name]) throw new Error(`There is no scene ${scene}.`);
  const ctx = sheet(width, height);
  await module[name]({ ctx, width, height, random: seeded(seed), seed, phase, film, ...options });
  return ctx.canvas;
}

/** Lays the picture of another scene on the stage; in a film that picture is drawn only once. */
export async function backdrop({ ctx, width, height, seed, film }, behind, look = {}) {
  const job = { seed, width, height, film, ...behind };
  lay(ctx, await once(JSON.stringify(job), () => draw(job)), look);
}

/** Draws a picture and returns one file (base64) for each wanted `{side, type, limit, quality}`. */
export async function develop(job, wanted) {
  const canvas = await draw(job);
  return Promise.all(wanted.map((want) => encode(resized(canvas, want.side), want)));
}

function resized(canvas, side) {
  let source = canvas;
  const share = side / Math.max(canvas.width, canvas.height);
  const [width, height] = [Math.round(canvas.width * share), Math.round(canvas.height * share)];
  // By halves at most: a single large step would skip points.
  while (source.width > width) {
    const next = sheet(Math.max(width, source.width / 2), Math.max(height, source.height / 2));
    next.imageSmoothingQuality = "high";
    next.drawImage(source, 0, 0, next.canvas.width, next.canvas.height);
    source = next.canvas;
  }
  return source;
}

/** The best quality that stays within `limit` bytes. */
async function encode(canvas, { type = "image/webp", limit = Number.POSITIVE_INFINITY, quality = 0.8 }) {
  let [low, high] = [0.05, quality];
  let blob = await canvas.convertToBlob({ type, quality });
  while (blob.size > limit) {
    high = (low + high) / 2;
    blob = await canvas.convertToBlob({ type, quality: high });
  }
  return base64(blob);
}

function base64(blob) {
  return new Promise((resolve) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result.slice(reader.result.indexOf(",") + 1));
    reader.readAsDataURL(blob);
  });
}
