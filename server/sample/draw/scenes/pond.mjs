/*
 * Paints one frame of a pond for a given phase, with everything that moves computed from that
 * phase and everything random drawn from generators seeded afresh per call. The same seed
 * therefore gives the same fish, blots and rings in each frame, and phase 1 lands where phase 0
 * began. Shadows, fish and lilies are painted on sheets of their own, then laid over the water in
 * that order, with the rings between fish and lilies.
 */
import {
  curve,
  darker,
  disc,
  flood,
  grain,
  lay,
  lighter,
  line,
  linear,
  once,
  oval,
  placed,
  radial,
  sheet,
  veil,
  vignette,
  within,
} from "../stage/canvas.mjs";
import { seeded } from "../stage/random.mjs";

/** A carp from above. `beat` is the place of its tail in the swing. */
function carp(ctx, colours, beat, random) {
  // t runs from the nose (x = 1) to the tail (x = -1). The sway grows with t from nothing to 0.16,
  // so the head stays steady while the tail swings.
  const spine = (t) => [1 - 2 * t, Math.sin(t * 3.4 - beat) * 0.16 * t ** 1.2];
  // Half the body's width: about 0.16 at the nose, 0.24 near t = 0.41 and 0.06 at the tail. The
  // cap at 1 keeps the sine from going negative, where the fractional power would give NaN.
  const girth = (t) => 0.24 * Math.sin(Math.min(1, t * 0.8 + 0.17) * Math.PI) ** 0.62;
  const edge = (side) =>
    Array.from({ length: 11 }, (_, i) => [spine(i / 10)[0], spine(i / 10)[1] + side * girth(i / 10)]);
  const fin = veil(colours[0], 0.65);
  ctx.fillStyle = fin;
  for (const side of [-1, 1]) {
    const flap = 0.05 * Math.sin(beat * 2 + side);
    ctx.fill(
      curve([
        [0.42, side * 0.2],
        [0.2, side * (0.56 + flap)],
        [0.02, side * (0.5 + flap)],
        [0.2, side * 0.18],
      ]),
    );
    ctx.fill(
      curve([
        [-0.3, side * 0.14],
        [-0.52, side * 0.32],
        [-0.5, side * 0.1],
      ]),
    );
  }
  // The tail fin hangs on the spine at t = 0.95 but swings slightly behind it in phase and wider,
  // so it seems to trail.
  const [tx, ty] = spine(0.95);
  const swing = Math.sin(3.6 - beat) * 0.35;
  ctx.fill(
    curve([
      [tx + 0.08, ty],
      [tx - 0.3, ty - 0.24 + swing],
      [tx - 0.55, ty - 0.2 + swing],
      [tx - 0.38, ty + swing * 0.8],
      [tx - 0.55, ty + 0.22 + swing],
      [tx - 0.28, ty + 0.2 + swing],
    ]),
  );
  // The second edge is reversed to run from tail back to nose; otherwise the outline would cross
  // itself.
  const body = curve([...edge(-1), ...edge(1).reverse()]);
  ctx.fillStyle = linear(
    ctx,
    [0, -0.28, 0, 0.28],
    [darker(colours[0], 0.22), lighter(colours[0], 0.3), colours[0], darker(colours[0], 0.3)],
  );
  ctx.fill(body);
  within(ctx, body, () => {
    // The first colour is the body's own; each further one adds four blots, centred on the spine
    // so that they bend with the fish.
    for (const colour of colours.slice(1)) {
      for (let i = 0; i < 4; i++) {
        const [x, y] = spine(random.between(0.05, 0.9));
        const r = random.between(0.1, 0.24);
        const blot = Array.from({ length: 7 }, (_, k) => [
          x + Math.cos(k * 0.9) * r * random.between(0.7, 1.6),
          y + random.bell() * 0.08 + Math.sin(k * 0.9) * r * random.between(0.7, 1.1),
        ]);
        ctx.fillStyle = colour;
        ctx.fill(curve(blot));
      }
    }
    ctx.strokeStyle = "rgba(255,255,255,0.5)";
    ctx.lineWidth = 0.03;
    line(
      ctx,
      Array.from({ length: 9 }, (_, i) => spine(0.12 + i * 0.1)),
    );
  });
  for (const side of [-1, 1]) disc(ctx, 0.84, side * 0.1, 0.03, "#1a1010");
}

const CARPS = [
  ["#fdf6ee", "#f0562c"],
  ["#f57a2c", "#ffd9a0"],
  ["#fbf3ea", "#e8402c", "#26222c"],
  ["#f4c244", "#fff0c0"],
  ["#fdf8f2", "#f08a3c"],
];

/** A pond with carps and water lilies from above; the fish swim in closed rounds. */
export function pond({ ctx, width, height, seed, phase, film }) {
  const scenery = once(`pond ${seed} ${width}`, () => lilies(width, height, seeded(`lilies ${seed}`)));
  flood(ctx, radial(ctx, [width * 0.35, height * 0.3, height * 0.9], ["#2f8a84", "#0d3f4c"]));
  const random = seeded(`pond ${seed}`);
  // The random calls run in the order of these properties, so moving or adding one changes the
  // fish for a given seed.
  const fish = Array.from({ length: 8 }, (_, i) => ({
    colours: CARPS[i % CARPS.length],
    x: width * random.between(0.25, 0.75),
    y: height * (0.12 + 0.76 * ((i + 0.5) / 8)),
    rx: width * random.between(0.2, 0.42),
    ry: height * random.between(0.06, 0.15),
    start: random(),
    way: i % 2 ? 1 : -1,
    size: width * random.between(0.11, 0.17),
  }));
  const shadows = sheet(width, height);
  const bodies = sheet(width, height);
  for (const [i, one] of fish.entries()) {
    const a = (one.start + one.way * phase) * Math.PI * 2;
    const [x, y] = [one.x + Math.cos(a) * one.rx, one.y + Math.sin(a) * one.ry];
    // The direction of travel, from the derivative of the ellipse: at a = 0 with way 1 it is a
    // quarter turn, straight down the picture. It works because the carp's nose points along
    // positive x.
    const angle = Math.atan2(Math.cos(a) * one.ry * one.way, -Math.sin(a) * one.rx * one.way);
    // Five swings per round; a whole number is needed for the tail to close its loop along with
    // the path.
    const beat = (phase * 5 + one.start) * Math.PI * 2;
    placed(shadows, { x: x + one.size * 0.35, y: y + one.size * 0.55, angle, scale: one.size }, () =>
      oval(shadows, -0.1, 0, 1, 0.24, "rgba(0,20,30,0.55)"),
    );
    placed(bodies, { x, y, angle, scale: one.size }, () =>
      carp(bodies, one.colours, beat, seeded(`${seed} carp ${i}`)),
    );
  }
  lay(ctx, shadows, { blur: width * 0.012 });
  lay(ctx, bodies);
  rings(ctx, phase, seeded(`rings ${seed}`));
  lay(ctx, scenery);
  if (!film) grain(ctx, 0.05);
  vignette(ctx, 0.35, "#02161c");
}

function rings(ctx, phase, random) {
  const { width, height } = ctx.canvas;
  for (let i = 0; i < 6; i++) {
    const age = (phase + random()) % 1;
    const [x, y] = [random() * width, random() * height];
    for (const late of [0, 0.12, 0.24]) {
      const life = age - late;
      // This circle has not started yet, and arc would throw on a negative radius. At age 0.5 the
      // three lives are 0.5, 0.38 and 0.26, the widest being the faintest.
      if (life < 0) continue;
      ctx.strokeStyle = `rgba(220,255,250,${0.4 * (1 - life) ** 2 * Math.min(1, life * 8)})`;
      ctx.lineWidth = width * 0.003;
      ctx.beginPath();
      ctx.arc(x, y, life * width * 0.2, 0, 7);
      ctx.stroke();
    }
  }
}

function lilies(width, height, random) {
  const ctx = sheet(width, height);
  // Canvas shadows ignore the current transform, so all leaves cast theirs the same way however
  // they are turned.
  ctx.shadowColor = "rgba(0,20,25,0.5)";
  ctx.shadowBlur = width * 0.02;
  ctx.shadowOffsetY = width * 0.02;
  for (const [x, y, r] of [
    [0.06, 0.1, 0.17],
    [0.27, 0.03, 0.11],
    [0.95, 0.42, 0.13],
    [0.9, 0.9, 0.2],
    [0.62, 0.98, 0.13],
    [0.03, 0.72, 0.1],
  ]) {
    const turn = random() * 6;
    placed(ctx, { x: x * width, y: y * height, angle: turn, scale: r * width }, () => {
      ctx.beginPath();
      ctx.moveTo(0, 0);
      // Starting at the centre and leaving out 0.18 radians on either side of angle zero cuts the
      // leaf's notch; the veins below stop at 5.72 to stay clear of it.
      ctx.arc(0, 0, 1, 0.18, Math.PI * 2 - 0.18);
      ctx.fillStyle = radial(ctx, [0, 0, 1], ["#a4cc6a", "#4f9a4c", "#2a6a3c"]);
      ctx.fill();
      ctx.lineWidth = 0.018;
      ctx.strokeStyle = "rgba(220,240,170,0.4)";
      for (let i = 1; i < 12; i++)
        line(ctx, [
          [0, 0],
          [Math.cos(i * 0.52) * 0.92, Math.sin(i * 0.52) * 0.92],
        ]);
      if (r < 0.15) return;
      // Petals shorten from 0.62 to 0.28 as they stack up, each turned 2.4 radians from the last,
      // so that they spread without lining up.
      for (let i = 0; i < 18; i++) {
        placed(ctx, { x: -0.15, angle: i * 2.4 }, () => {
          ctx.fillStyle = linear(ctx, [0, 0, 0.6, 0], [i > 10 ? "#ffe9a0" : "#ffd0e0", "#fff6fa"]);
          ctx.fill(
            curve([
              [0, 0],
              [0.3, -0.13],
              [0.62 - i * 0.02, 0],
              [0.3, 0.13],
            ]),
          );
        });
      }
      disc(ctx, -0.15, 0, 0.11, "#f5b93c");
    });
  }
  return ctx.canvas;
}
