/*
 * Paints a rounded body with loose hairs, and glossy eyes, straight onto the given context, so
 * calls must run from back to front: `coat` first, then the `eye` that lies on it. `coat` hands
 * back its shape so that a caller can go on using it.
 */
import { curve, darker, disc, lighter, oval, points, radial, veil } from "./canvas.mjs";

/** Short hairs along the edge of a shape, given by its points. */
export function coat(ctx, edge, colour, random, { length = 0.08, count = 260 } = {}) {
  const outline = points(edge);
  const shape = curve(outline);
  ctx.fillStyle = radial(ctx, [-0.3, -0.5, 2.2], [lighter(colour, 0.22), colour, darker(colour, 0.35)]);
  ctx.fill(shape);
  ctx.lineCap = "round";
  const corners = outline.length;
  const middle = outline.reduce(([x, y], [px, py]) => [x + px / corners, y + py / corners], [0, 0]);
  for (let i = 0; i < count; i++) {
    // The whole part picks a side and the fraction a place along it: with 6 corners, 5.25 lies a
    // quarter of the way from corner 5 back to corner 0.
    const at = random() * corners;
    const [a, b] = [outline[Math.floor(at)], outline[Math.floor(at + 1) % corners]];
    const [x, y] = [a[0] + (b[0] - a[0]) * (at % 1), a[1] + (b[1] - a[1]) * (at % 1)];
    const inward = random.between(0.55, 0.99);
    const [px, py] = [middle[0] + (x - middle[0]) * inward, middle[1] + (y - middle[1]) * inward];
    const away = Math.atan2(py - middle[1], px - middle[0]) + random.between(-0.3, 0.3);
    ctx.strokeStyle = random.chance(0.5) ? veil(lighter(colour, 0.45), 0.4) : veil(darker(colour, 0.45), 0.3);
    ctx.lineWidth = 0.018;
    ctx.beginPath();
    ctx.moveTo(px, py);
    // Canvas y grows downwards, so the extra `length * 0.4` lets each hair droop.
    ctx.lineTo(px + Math.cos(away) * length, py + Math.sin(away) * length + length * 0.4);
    ctx.stroke();
  }
  return shape;
}

/** A shining eye. */
export function eye(ctx, x, y, size, iris, slit) {
  oval(ctx, x, y, size * 1.12, size * 1.05, "#1d1210");
  disc(
    ctx,
    x,
    y,
    size,
    radial(ctx, [x, y + size * 0.3, size], [lighter(iris, 0.5), iris, darker(iris, 0.45)]),
  );
  oval(ctx, x, y, size * (slit ? 0.42 : 0.66), size * 0.78, "#0d0807");
  disc(ctx, x - size * 0.32, y - size * 0.36, size * 0.24, "#ffffff");
  disc(ctx, x + size * 0.3, y + size * 0.36, size * 0.11, "rgba(255,255,255,0.75)");
}
