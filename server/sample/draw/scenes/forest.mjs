/*
 * Paints a wood for one moment of a loop, coloured by season. The rows of trees and the banks of
 * mist are made in a callback handed to `once`, and each frame then stacks them over the sky from
 * far to near, with beams and mist laid in between. That stacking order decides what veils what,
 * while `phase` reaches only the mist and whatever falls. Shapes come from seeded generators
 * passed down through the calls, so one random draw added or removed changes all that is drawn
 * after it.
 */
import {
  curve,
  darker,
  disc,
  drift,
  flood,
  glow,
  grain,
  lay,
  lighter,
  linear,
  mist,
  mix,
  once,
  placed,
  radial,
  sheet,
  shine,
  veil,
  vignette,
} from "../stage/canvas.mjs";
import { ridgeNoise, seeded } from "../stage/random.mjs";

/**
 * A row's trees are tinted between `far` and `near`. `trees` is a pick list, so a repeated "fir"
 * raises its share, and the first entry also sets the spacing in `row`. A season that lists
 * "leafy" needs `leaves`, because `leafy` picks its tints from there.
 */
const SEASONS = {
  fog: {
    sky: ["#8fb0b8", "#dbe4d8", "#f2e4c4"],
    near: "#12261f",
    far: "#a9c0bd",
    light: "#fff0c8",
    ground: "#1a2f24",
    trees: ["fir", "fir", "bare"],
  },
  snow: {
    sky: ["#5b7aa8", "#b9cbe2", "#f4d9d2"],
    near: "#22384f",
    far: "#b4c6dc",
    light: "#ffe6d6",
    ground: "#e9f1fa",
    trees: ["fir"],
    snow: true,
  },
  autumn: {
    sky: ["#e8c48a", "#f7e0b0", "#fbeccc"],
    near: "#3a1c12",
    far: "#e3b57c",
    light: "#fff1c0",
    ground: "#8a4420",
    trees: ["leafy"],
    leaves: ["#d8541e", "#f09a24", "#b3321c", "#f4c23c"],
  },
  spring: {
    sky: ["#8fc0e6", "#d6ecf2", "#f6f4e2"],
    near: "#2a2a20",
    far: "#b9d6c0",
    light: "#fffbe0",
    ground: "#6a9a48",
    trees: ["leafy"],
    leaves: ["#f7b9cc", "#fbdbe4", "#f094b4", "#ffffff"],
  },
  night: {
    sky: ["#0a1530", "#1d3560", "#47689a"],
    near: "#050b14",
    far: "#35507e",
    light: "#cfe0ff",
    ground: "#0a1420",
    trees: ["fir", "fir", "bare"],
  },
};

/**
 * The foot stands at the origin and the tree rises to negative y, because canvas y grows downward.
 */
function fir(ctx, height, colour, random, snow) {
  const wide = height * random.between(0.17, 0.23);
  const levels = Math.round(13 + height / 26);
  ctx.fillStyle = darker(colour, 0.3);
  ctx.fillRect(-height * 0.011, -height * 0.98, height * 0.022, height);
  // Goes from the lowest, widest level to the top, so that upper boughs overlap lower ones. At i =
  // levels, `share` is 1 and y is -0.1 * height.
  for (let i = levels; i > 0; i--) {
    const share = i / levels;
    const y = -height * (1 - share * 0.9);
    for (const side of [-1, 1]) {
      const reach = (wide * share ** 0.85 + height * 0.008) * random.between(0.75, 1.12);
      const [drop, hang] = [reach * random.between(0.35, 0.6), height * 0.03 + reach * 0.12];
      // The upper edge of a bough: u is 0 at the trunk and 1 at the tip, and the square makes it
      // droop more towards the tip.
      const top = (u) => [side * reach * u, y + drop * u * u];
      ctx.beginPath();
      ctx.moveTo(0, y - height / levels);
      ctx.lineTo(...top(0.5));
      ctx.lineTo(...top(1));
      // Comes back along the underside from tip to trunk, a long point and then a short notch at
      // each step, which gives the fringe of needles.
      for (let k = 8; k >= 0; k--) {
        const [x, edge] = top(k / 9);
        ctx.lineTo(x + side * reach * 0.05, edge + hang * random.between(0.6, 1.5) * (1.2 - k / 9));
        ctx.lineTo(x, edge + hang * 0.35 * (1.2 - k / 9));
      }
      ctx.fillStyle = mix(colour, side < 0 ? "#ffffff" : "#000000", 0.07 * random());
      ctx.fill();
      // `snow` is both switch and opacity; when it is falsy, no chance is drawn either.
      if (snow && random.chance(0.85)) {
        const white = [
          [0, y - height / levels],
          top(0.5),
          top(random.between(0.85, 1)),
          [top(0.5)[0], top(0.5)[1] + hang * 0.5],
          [0, y + hang * 0.2],
        ];
        ctx.fillStyle = veil("#f5f9ff", snow);
        ctx.fill(curve(white, { tension: 0.5 }));
      }
    }
  }
}

/** A branch and all that grows from it; `leaf` is called at every tip. */
function grow(ctx, x, y, angle, length, thick, random, leaf) {
  const bend = angle + random.between(-0.2, 0.2);
  const [toX, toY] = [x + Math.cos(bend) * length, y + Math.sin(bend) * length];
  ctx.lineWidth = thick;
  ctx.beginPath();
  ctx.moveTo(x, y);
  // The control point lies along `angle` while the end follows `bend`, so a branch sets out in its
  // given direction and then curves.
  ctx.quadraticCurveTo(x + Math.cos(angle) * length * 0.5, y + Math.sin(angle) * length * 0.5, toX, toY);
  ctx.stroke();
  // Thickness ends the recursion. A bare tree of height 200 starts at 7 and goes 4.62, 3.05, 2.01,
  // 1.33, 0.88, so its tips are the sixth generation; taller trees branch further.
  if (thick < 1.1) return leaf?.(toX, toY, length);
  const arms = random.chance(0.35) ? 3 : 2;
  for (let i = 0; i < arms; i++) {
    // Centres the fan: two arms get -0.5 and 0.5, three get -1, 0 and 1. The cosine term below
    // then turns limbs on either side slightly upward.
    const spread = (i - (arms - 1) / 2) * random.between(0.55, 0.95) + random.between(-0.15, 0.15);
    grow(
      ctx,
      toX,
      toY,
      bend + spread - 0.06 * Math.cos(bend),
      length * random.between(0.7, 0.88),
      thick * 0.66,
      random,
      leaf,
    );
  }
}

function bare(ctx, height, colour, random) {
  ctx.strokeStyle = colour;
  ctx.lineCap = "round";
  grow(ctx, 0, 0, -Math.PI / 2, height * 0.26, height * 0.035, random);
}

/**
 * Tips are collected first and leaves painted afterwards, so no branch is drawn over them. `_snow`
 * only keeps the argument order that `row` uses for all kinds of tree.
 */
function leafy(ctx, height, colour, random, _snow, leaves) {
  const spots = [];
  ctx.strokeStyle = colour;
  ctx.lineCap = "round";
  grow(ctx, 0, 0, -Math.PI / 2, height * 0.25, height * 0.045, random, (x, y) => spots.push([x, y]));
  for (const [x, y] of random.shuffle(spots)) {
    for (let i = 0; i < 7; i++) {
      const [dx, dy] = [random.bell() * height * 0.045, random.bell() * height * 0.04];
      // Leaves below their tip are mixed with the branch colour, those above it with white, which
      // shades the clump.
      const tint = mix(random.pick(leaves), dy > 0 ? colour : "#ffffff", dy > 0 ? 0.25 : 0.15);
      placed(ctx, { x: x + dx, y: y + dy, angle: random() * 3 }, () => {
        ctx.fillStyle = tint;
        ctx.beginPath();
        ctx.ellipse(0, 0, height * random.between(0.006, 0.013), height * 0.006, 0, 0, 7);
        ctx.fill();
      });
    }
  }
}

const TREES = { fir, bare, leafy };

/** One row of trees with the ground they stand on. `depth` is 0 far away and 1 close by. */
function row(width, height, look, depth, random) {
  const ctx = sheet(width, height);
  const colour = mix(look.far, look.near, depth ** 1.2);
  const outline = ridgeNoise(random(), 4);
  // Near rows stand lower: the ground line is at about 0.59 of the height for depth 0.02 and at
  // 0.92 for depth 1, so far rows show above near ones.
  const base = height * (0.58 + 0.34 * depth);
  // Both the trees and the edge of the ground use this line, so trunks meet the soil wherever it
  // rises or dips.
  const floor = (x) => base + (outline((x / width) * 3) - 0.5) * height * 0.12;
  const leaves = look.leaves?.map((leaf) => mix(look.far, leaf, 0.25 + 0.75 * depth));
  const size = height * (0.2 + 0.62 * depth ** 1.4);
  const gap = size * (look.trees[0] === "fir" ? 0.2 : 0.42);
  for (let x = -gap; x < width + gap; x += gap * random.between(0.6, 1.5)) {
    // The middle stays open, so that one looks into the wood.
    const middle = Math.abs(x / width - 0.52);
    // Applies to the two nearest rows. At depth 1 it skips trees from 0.20 to 0.84 of the width.
    if (depth > 0.45 && middle < 0.12 + depth * 0.2) continue;
    placed(ctx, { x, y: floor(x) + 4 }, () =>
      TREES[random.pick(look.trees)](
        ctx,
        size * random.between(0.7, 1.15),
        colour,
        random,
        look.snow && 0.3 + 0.6 * depth,
        leaves,
      ),
    );
  }
  const ground = mix(look.far, look.ground, 0.2 + 0.8 * depth);
  ctx.fillStyle = linear(
    ctx,
    [0, base, 0, height],
    [lighter(ground, 0.12), darker(ground, look.snow ? 0.08 : 0.35)],
  );
  const edge = Array.from({ length: 25 }, (_, i) => [(i / 24) * width, floor((i / 24) * width)]);
  // The outline closes 40 pixels outside the sheet, which keeps its sides and lower corners out of
  // the picture.
  ctx.fill(
    curve(
      [[-40, height + 40], [-40, edge[0][1]], ...edge, [width + 40, edge[24][1]], [width + 40, height + 40]],
      { tension: 0.8 },
    ),
  );
  return ctx.canvas;
}

function beams(ctx, [x, y], colour, random) {
  const { width, height } = ctx.canvas;
  const light = sheet(width, height);
  for (let i = 0; i < 16; i++) {
    // Between 0.1 and 3.05 the sine is positive, so the beams point downward from the sun.
    const angle = random.between(0.1, 3.05);
    const [reach, open] = [height * 1.2, random.between(0.012, 0.05)];
    light.beginPath();
    light.moveTo(x, y);
    light.lineTo(x + Math.cos(angle - open) * reach, y + Math.sin(angle - open) * reach);
    light.lineTo(x + Math.cos(angle + open) * reach, y + Math.sin(angle + open) * reach);
    // The colour fades out at 0.8 of the reach, before the far side of the triangle could show as
    // an edge.
    light.fillStyle = radial(light, [x, y, reach * 0.8], [veil(colour, 0.5), veil(colour, 0)]);
    light.fill();
  }
  lay(ctx, light, { blur: width * 0.012, blend: "screen", opacity: 0.5 });
}

/** Snow, leaves or petals: each one falls a whole number of times in one loop. */
function falling(ctx, colours, phase, seed, { count = 150, size = 0.006, flat = 1 }) {
  const { width, height } = ctx.canvas;
  // Seeded again for each frame, so an item keeps its size, colour and path while `phase` moves
  // it.
  const random = seeded(`falling ${seed}`);
  for (let i = 0; i < count; i++) {
    const near = random() ** 3;
    const rounds = near > 0.4 ? 2 : 1;
    // Whole rounds make phase 1 match phase 0. A draw of 0.3 with two rounds at phase 0.6 gives
    // 1.5, so the item is halfway down.
    const fall = (random() + phase * rounds) % 1;
    const sway = Math.sin((fall * 2 + random()) * Math.PI * 2) * 0.025;
    const radius = width * size * (0.4 + near * 1.8);
    // The added 1 keeps the remainder positive when sway leads past the left side. Vertically the
    // path runs from 4 radii above the picture to 4 below, so the jump back to the top is out of
    // view.
    const [x, y] = [((random() + sway + 1) % 1) * width, fall * (height + 8 * radius) - 4 * radius];
    placed(
      ctx,
      { x, y, angle: (random() + phase * rounds) * Math.PI * 2, opacity: 0.9 - near * 0.35 },
      () => {
        ctx.scale(1, flat);
        const colour = random.pick(colours);
        if (near > 0.5) shine(ctx, 0, 0, radius, [colour, veil(colour, 0.7), veil(colour, 0)]);
        else disc(ctx, 0, 0, radius, colour);
      },
    );
  }
}

/** `season` is one of SEASONS; `moving` lets leaves and petals fall. */
export function forest({ ctx, width, height, seed, phase, film, season = "fog", moving = false }) {
  const look = SEASONS[season];
  const sun = [width * 0.55, height * 0.3];
  const still = once(`forest ${season} ${seed} ${width}`, () => {
    const random = seeded(seed);
    return {
      rows: [0.02, 0.16, 0.34, 0.58, 1].map((depth) => row(width, height, look, depth, random)),
      banks: [0, 1, 2].map(() => mist(width * 1.6, height * 0.42, lighter(look.far, 0.35), random)),
    };
  });
  flood(ctx, linear(ctx, [0, 0, 0, height * 0.75], look.sky));
  shine(ctx, ...sun, height * 0.5, [
    veil(look.light, 0.95),
    [0.07, veil(look.light, 0.8)],
    [0.3, veil(look.light, 0.25)],
    veil(look.light, 0),
  ]);
  still.rows.forEach((canvas, i) => {
    lay(ctx, canvas, { blur: i === 4 ? width * 0.0022 : 0 });
    // The beams follow the fourth row, which leaves the nearest trees unlit in front of them.
    if (i === 3) beams(ctx, sun, look.light, seeded(`beams ${seed}`));
    // The nearest row gets no mist. Row 3 uses bank 0 again, but with its own offset, height and
    // direction.
    if (i < 4) drift(ctx, still.banks[i % 3], height * (0.34 + i * 0.08), phase + i * 0.37, i % 2 ? 1 : -1);
  });
  // Snow falls whether or not `moving` is set; leaves need it.
  if (look.snow || (moving && look.leaves))
    falling(
      ctx,
      look.leaves ?? ["#ffffff"],
      phase,
      seed,
      look.leaves ? { count: 70, size: 0.009, flat: 0.5 } : { count: 260 },
    );
  glow(ctx, 0.3, 0.03);
  vignette(ctx, 0.4, darker(look.near, 0.4));
  if (!film) grain(ctx, 0.05);
}
