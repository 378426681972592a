/**
 * Tavlo's mark: a picture that hangs on its nail, with a hill and the sun in it. The measures are those of a square
 * of 100.
 */
export const GREEN = "#3b9704";

const STROKES = [
  { d: "M24 42 L50 13 L76 42", width: 6.5 },
  {
    d: "M26 40 H74 A11 11 0 0 1 85 51 V79 A11 11 0 0 1 74 90 H26 A11 11 0 0 1 15 79 V51 A11 11 0 0 1 26 40 Z",
    width: 8.5,
  },
];
const SHAPES = [
  "M50 4 A8 8 0 1 1 49.99 4 Z",
  "M66 52 A6.5 6.5 0 1 1 65.99 52 Z",
  "M18 84 C24 68 34 58 42 62 C50 66 53 77 62 76 C70 75 75 72 82 76 V88 H18 Z",
];

/** The mark as a file; `ground` adds a rounded square behind it. */
export function svg(colour, ground) {
  const lines = STROKES.map(
    ({ d, width }) =>
      `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linejoin="round" stroke-linecap="round"/>`,
  );
  const shapes = SHAPES.map((d) => `<path d="${d}" fill="${colour}"/>`);
  const mark = [...lines, ...shapes].join("\n  ");
  const inner = ground
    ? `<rect width="100" height="100" rx="22" fill="${ground}"/>\n  <g transform="translate(19 18) scale(.62)">\n  ${mark}\n  </g>`
    : mark;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" role="img" aria-label="Tavlo">\n  ${inner}\n</svg>\n`;
}

/** Draws the mark with its middle at 0, 0 and one measure wide. */
export function drawMark(ctx, colour) {
  ctx.save();
  ctx.scale(0.01, 0.01);
  ctx.translate(-50, -48);
  ctx.strokeStyle = ctx.fillStyle = colour;
  ctx.lineJoin = ctx.lineCap = "round";
  for (const { d, width } of STROKES) {
    ctx.lineWidth = width;
    ctx.stroke(new Path2D(d));
  }
  for (const d of SHAPES) ctx.fill(new Path2D(d));
  ctx.restore();
}
