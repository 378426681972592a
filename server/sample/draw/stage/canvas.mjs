import { seeded } from "./random.mjs";

/** A new transparent sheet of the given size; returns its drawing context. */
export function sheet(width, height) {
  return new OffscreenCanvas(Math.ceil(width), Math.ceil(height)).getContext("2d", {
    willReadFrequently: true,
  });
}

/** A straight gradient; `stops` are colours at even distances or [place, colour] pairs. */
export function linear(ctx, [x0, y0, x1, y1], stops) {
  return withStops(ctx.createLinearGradient(x0, y0, x1, y1), stops);
}

/** A round gradient from the middle outwards. */
export function radial(ctx, [x, y, radius], stops) {
  return withStops(ctx.createRadialGradient(x, y, 0, x, y, radius), stops);
}

function withStops(gradient, stops) {
  stops.forEach((stop, i) => {
    const [place, colour] = Array.isArray(stop) ? stop : [i / (stops.length - 1), stop];
    gradient.addColorStop(place, colour);
  });
  return gradient;
}

/** Draws a soft line through all points; with a tension of 0 its parts are straight. */
export function line(ctx, through, tension = 1) {
  ctx.stroke(curve(through, { open: true, tension }));
}

/** Fills the whole sheet. */
export function flood(ctx, style, blend = ctx.globalCompositeOperation) {
  ctx.save();
  ctx.globalCompositeOperation = blend;
  ctx.resetTransform();
  ctx.fillStyle = style;
  ctx.fillRect(0, 0, ctx.canvas.width, ctx.canvas.height);
  ctx.restore();
}

function channels(colour) {
  return [1, 3, 5].map((i) => Number.parseInt(colour.slice(i, i + 2), 16));
}

/** A colour between two colours written as "#rrggbb". */
export function mix(from, to, share) {
  const [a, b] = [channels(from), channels(to)];
  const hex = a.map((value, i) => Math.round(value + (b[i] - value) * Math.min(1, Math.max(0, share))));
  return `#${hex.map((value) => value.toString(16).padStart(2, "0")).join("")}`;
}

export const lighter = (colour, share) => mix(colour, "#ffffff", share);
export const darker = (colour, share) => mix(colour, "#000000", share);

/** The colour "#rrggbb" with an opacity. */
export function veil(colour, opacity) {
  return `rgba(${channels(colour).join(",")},${opacity})`;
}

export function disc(ctx, x, y, radius, style) {
  oval(ctx, x, y, radius, radius, style);
}

/** A disc whose colours go from its middle to its edge. */
export function shine(ctx, x, y, radius, stops) {
  disc(ctx, x, y, radius, radial(ctx, [x, y, radius], stops));
}

export function oval(ctx, x, y, rx, ry, style, angle = 0) {
  ctx.beginPath();
  ctx.ellipse(x, y, Math.max(0, rx), Math.max(0, ry), angle, 0, Math.PI * 2);
  ctx.fillStyle = style;
  ctx.fill();
}

/** Points may be written as "x y, x y"; this gives them as pairs of numbers, mirrored if `side` is -1. */
export function points(text, side = 1) {
  if (typeof text !== "string") return text;
  return text.split(",").map((pair) => {
    const [x, y] = pair.trim().split(" ").map(Number);
    return [x * side, y];
  });
}

/** A soft path through all points; closed unless told otherwise. */
export function curve(through, { open = false, tension = 1 } = {}) {
  const path = new Path2D();
  const list = points(through);
  const count = list.length;
  const at = (i) => (open ? list[Math.min(count - 1, Math.max(0, i))] : list[(i + count) % count]);
  path.moveTo(...list[0]);
  for (let i = 0; i < (open ? count - 1 : count); i++) {
    const [a, b, c, d] = [at(i - 1), at(i), at(i + 1), at(i + 2)];
    const reach = tension / 6;
    path.bezierCurveTo(
      b[0] + (c[0] - a[0]) * reach,
      b[1] + (c[1] - a[1]) * reach,
      c[0] - (d[0] - b[0]) * reach,
      c[1] - (d[1] - b[1]) * reach,
      c[0],
      c[1],
    );
  }
  if (!open) path.closePath();
  return path;
}

/** Runs `draw` with the origin moved, turned and scaled, and puts everything back afterwards. */
export function placed(ctx, { x = 0, y = 0, angle = 0, scale = 1, flip = false, opacity = 1 }, draw) {
  ctx.save();
  ctx.translate(x, y);
  ctx.rotate(angle);
  ctx.scale(flip ? -scale : scale, scale);
  ctx.globalAlpha *= opacity;
  draw(ctx);
  ctx.restore();
}

/** Runs `draw` so that it only reaches the inside of a path. */
export function within(ctx, path, draw) {
  ctx.save();
  ctx.clip(path);
  draw(ctx);
  ctx.restore();
}

/** Puts one sheet on another, blurred or blended. */
export function lay(ctx, source, { blur = 0, blend = "source-over", opacity = 1, y = 0 } = {}) {
  ctx.save();
  ctx.resetTransform();
  if (blur) ctx.filter = `blur(${blur}px)`;
  ctx.globalCompositeOperation = blend;
  ctx.globalAlpha = opacity;
  ctx.drawImage(source.canvas ?? source, 0, y);
  ctx.restore();
}

/** Lets the bright parts of what is drawn shine into their surroundings. */
export function glow(ctx, strength = 0.4, reach = 0.02) {
  const { width, height } = ctx.canvas;
  const bright = sheet(width / 4, height / 4);
  bright.filter = `brightness(0.75) contrast(1.9) blur(${(reach * height) / 4}px)`;
  bright.drawImage(ctx.canvas, 0, 0, width / 4, height / 4);
  ctx.save();
  ctx.resetTransform();
  ctx.globalCompositeOperation = "screen";
  ctx.globalAlpha = strength;
  ctx.imageSmoothingQuality = "high";
  ctx.drawImage(bright.canvas, 0, 0, width, height);
  ctx.restore();
}

/** Darkens the corners as a lens does. */
export function vignette(ctx, strength = 0.35, colour = "#0a0614") {
  const { width, height } = ctx.canvas;
  const radius = Math.hypot(width, height) / 2;
  flood(
    ctx,
    radial(
      ctx,
      [width / 2, height / 2, radius],
      [
        [0.5, veil(colour, 0)],
        [1, veil(colour, strength)],
      ],
    ),
  );
}

/** The fine unevenness of film or paper. */
export function grain(ctx, strength = 0.06, seed = 1) {
  const size = 256;
  const tile = sheet(size, size);
  const image = tile.createImageData(size, size);
  const random = seeded(`grain ${seed}`);
  for (let i = 0; i < image.data.length; i += 4) {
    image.data.fill(128 + random.bell() * 90, i, i + 3);
    image.data[i + 3] = 255;
  }
  tile.putImageData(image, 0, 0);
  ctx.save();
  ctx.globalCompositeOperation = "overlay";
  ctx.globalAlpha = strength;
  flood(ctx, ctx.createPattern(tile.canvas, "repeat"));
  ctx.restore();
}

/** Leaves only some levels of each colour: a PNG without fine shades is much smaller. */
export function posterize(ctx, levels) {
  const image = ctx.getImageData(0, 0, ctx.canvas.width, ctx.canvas.height);
  const step = 255 / (levels - 1);
  for (let i = 0; i < image.data.length; i++)
    image.data[i] = Math.round(Math.round(image.data[i] / step) * step);
  ctx.putImageData(image, 0, 0);
}

const kept = new Map();

/** What `make` returned the first time for this key: the unmoving parts of a film are drawn only once. */
export function once(key, make) {
  if (!kept.has(key)) kept.set(key, make());
  return kept.get(key);
}

/** A bank of mist that fits to itself at its sides, so that it can drift round and round. */
export function mist(width, height, colour, random) {
  const ctx = sheet(width, height);
  for (let i = 0; i < 46; i++) {
    const [x, y] = [random() * width, height * (0.5 + 0.22 * random.bell())];
    const [rx, ry] = [width * random.between(0.12, 0.3), height * random.between(0.08, 0.24)];
    for (const shift of [-width, 0, width]) {
      placed(ctx, { x: x + shift, y }, () => {
        ctx.scale(1, ry / rx);
        shine(ctx, 0, 0, rx, [veil(colour, 0.22), veil(colour, 0.1), veil(colour, 0)]);
      });
    }
  }
  return ctx.canvas;
}

/** Lays a drifting bank at `y`; after one loop it has moved on by `rounds` times its width. */
export function drift(ctx, bank, y, phase, rounds = 1) {
  const shift = (((phase * rounds) % 1) + 1) % 1;
  for (const place of [shift - 1, shift]) ctx.drawImage(bank, place * bank.width, y);
}
