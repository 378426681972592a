/*
 * Paints two kinds of flower picture on a 2D canvas: one large blossom or a whole meadow. Petals
 * come from petal, which draws from the origin towards the right, so callers turn and move the
 * canvas first. BLOOMS holds plain numbers for the large blossom, while STANDING holds small
 * drawing functions that the meadow scales up from radius 1. Both pictures are painted from back
 * to front, with light, glow and grain laid over everything at the end.
 */
import {
  curve,
  darker,
  disc,
  flood,
  glow,
  grain,
  lay,
  lighter,
  line,
  linear,
  mix,
  oval,
  placed,
  points,
  radial,
  sheet,
  shine,
  veil,
  vignette,
} from "../stage/canvas.mjs";

/**
 * About 2.4 radians, or 137.5 degrees. Steps of this angle do not line up into spokes, so petals
 * and seeds spread evenly round the centre.
 */
const GOLDEN = Math.PI * (3 - Math.sqrt(5));

/** A petal from 0, 0 towards the right. */
function petal(ctx, length, width, [base, tip], { notch = 0, veins = 5 } = {}) {
  // The notch pulls the middle of the tip back. With 0.25 it lies at 0.75 of the length, behind
  // the shoulders at 0.9, so the tip looks split; with 0 it is the farthest point.
  const shape = curve([
    [0, 0],
    [length * 0.45, -width * 0.5],
    [length * 0.9, -width * 0.34],
    [length * (1 - notch), 0],
    [length * 0.9, width * 0.34],
    [length * 0.45, width * 0.5],
  ]);
  ctx.fillStyle = linear(ctx, [0, 0, length, 0], [base, mix(base, tip, 0.6), tip]);
  ctx.fill(shape);
  // Veins run the full length and would cross the edge, so they are clipped to the petal. Only
  // restore lifts a clip, so it must follow the last vein.
  ctx.save();
  ctx.clip(shape);
  ctx.lineWidth = Math.max(0.5, width * 0.02);
  for (let i = 0; i < veins; i++) {
    const y = ((i + 0.5) / veins - 0.5) * width;
    ctx.strokeStyle = veil(i % 2 ? lighter(tip, 0.5) : darker(base, 0.2), 0.3);
    line(ctx, [
      [0, 0],
      [length * 0.5, y * 0.9],
      [length, y * 0.6],
    ]);
  }
  ctx.restore();
}

/**
 * long is the petal length as a share of the flower's radius, wide is the width as a share of that
 * length: at 1.25 rose petals are broader than long. colours runs from base to tip, behind from
 * dark to light.
 */
const BLOOMS = {
  dahlia: {
    colours: ["#a3123e", "#ff9a8a"],
    heart: "#f7c64a",
    count: 230,
    long: 0.36,
    wide: 0.42,
    behind: ["#1d3a2c", "#4d7a4f"],
  },
  rose: {
    colours: ["#b8244a", "#ffd0cf"],
    heart: "#e8628a",
    count: 52,
    long: 0.62,
    wide: 1.25,
    behind: ["#22382a", "#7b9a6a"],
  },
  lotus: {
    colours: ["#f3a9c8", "#fff1f6"],
    heart: "#f5c542",
    count: 44,
    long: 0.72,
    wide: 0.5,
    behind: ["#0e3a44", "#3c8a86"],
  },
  chrysanthemum: {
    colours: ["#d97a12", "#ffe27a"],
    heart: "#b84a12",
    count: 320,
    long: 0.42,
    wide: 0.22,
    behind: ["#2a2440", "#6a5a8a"],
  },
};

/**
 * The leaves go on a sheet of their own so that one blur softens them all together when it is laid
 * on the picture.
 */
function blurredLeaves(ctx, [dark, light], random) {
  const { width, height } = ctx.canvas;
  const leaves = sheet(width, height);
  flood(leaves, linear(leaves, [0, 0, width * 0.4, height], [light, dark]));
  for (let i = 0; i < 60; i++) {
    const size = width * random.between(0.08, 0.28);
    oval(
      leaves,
      random() * width,
      random() * height,
      size,
      size * 0.45,
      veil(mix(dark, lighter(light, 0.3), random()), 0.5),
      random() * 3,
    );
  }
  lay(ctx, leaves, { blur: width * 0.035 });
}

/** One flower that fills the picture; its petals lie in the spiral of real blossoms. */
export function bloom({ ctx, width, height, random, flower = "dahlia" }) {
  const kind = BLOOMS[flower];
  blurredLeaves(ctx, kind.behind, random);
  const radius = Math.min(width, height * 0.8) * 0.56;
  placed(ctx, { x: width * 0.52, y: height * 0.5, angle: 0.3 }, () => {
    ctx.shadowColor = "rgba(40,0,15,0.4)";
    ctx.shadowBlur = radius * 0.04;
    // Counts down so that the outer petals are painted first and the inner ones overlap them.
    for (let i = kind.count; i > 0; i--) {
      // The root gives each petal the same share of area: a quarter of the way through the count,
      // out is already 0.5.
      const out = Math.sqrt(i / kind.count);
      const length = radius * kind.long * (0.3 + 0.75 * out) * random.between(0.92, 1.08);
      placed(ctx, { angle: i * GOLDEN }, () => {
        // Moves along the turned axis. The outermost dahlia petal starts at (1 - 0.27) * 0.95,
        // about 0.69 of the radius; those with out below 0.27 start at the centre.
        ctx.translate(radius * Math.max(0, out - kind.long * 0.75) * 0.95, 0);
        ctx.rotate(random.between(-0.07, 0.07));
        const [base, tip] = kind.colours;
        const tone = [mix(base, kind.heart, (1 - out) * 0.5), mix(tip, kind.heart, (1 - out) * 0.45)];
        petal(ctx, length, length * kind.wide, tone, { notch: flower === "rose" ? 0.05 : 0 });
      });
    }
    // Without blur or offset a canvas draws no shadow, so the lotus stamens below stay crisp.
    ctx.shadowBlur = 0;
    if (flower === "lotus") {
      for (let i = 0; i < 150; i++) {
        const r = radius * 0.2 * Math.sqrt(i / 150);
        disc(
          ctx,
          Math.cos(i * GOLDEN) * r,
          Math.sin(i * GOLDEN) * r,
          radius * 0.013,
          i % 3 ? "#f5c542" : "#fff0a8",
        );
      }
    }
  });
  flood(
    ctx,
    radial(
      ctx,
      [width * 0.3, height * 0.25, height * 0.9],
      ["rgba(255,250,220,0.85)", "rgba(255,220,180,0.1)", "rgba(20,0,40,0.7)"],
    ),
    "soft-light",
  );
  glow(ctx, 0.2, 0.02);
  grain(ctx, 0.05);
}

/** Flowers as they stand in a meadow, seen from the side; drawn around their middle with radius 1. */
const STANDING = {
  poppy(ctx, random) {
    // Pairs of angle and length. Negative angles point up, and the two lower petals come last, so
    // they lie in front.
    for (const [angle, size] of points("-2.5 1, -.6 1, -1.55 1.15, .9 .8, 2.2 .8")) {
      placed(ctx, { angle: angle + random.between(-0.2, 0.2) }, () =>
        petal(ctx, size, 1.35, ["#8f0f12", random.pick(["#f0442c", "#e62e22", "#ff6a42"])], { notch: 0.08 }),
      );
    }
    disc(ctx, 0, 0.02, 0.2, "#1c1018");
    for (let i = 0; i < 16; i++) disc(ctx, Math.cos(i) * 0.3, Math.sin(i) * 0.26, 0.035, "#2c1a24");
    disc(ctx, 0, 0, 0.11, "#93a85a");
  },
  daisy(ctx, random) {
    // 17 steps of 0.37 make 6.29, just about one full turn.
    for (let i = 0; i < 17; i++)
      placed(ctx, { angle: i * 0.37 + random() * 0.1 }, () =>
        petal(ctx, 1, 0.3, ["#d9dfe8", "#ffffff"], { veins: 2 }),
      );
    disc(ctx, 0, 0, 0.3, radial(ctx, [-0.08, -0.08, 0.4], ["#ffe26a", "#f0a818", "#b86a10"]));
  },
  tulip(ctx, random) {
    const tones = random.pick([
      ["#c4213c", "#ff7a6a"],
      ["#e08a12", "#ffd75a"],
      ["#8a2a86", "#e08ad8"],
      ["#d9568a", "#ffd0e0"],
    ]);
    // The petals rise from a foot at y 0.9; the upright one is drawn last, in front, and its tip
    // reaches about -1.
    for (const [angle, width] of points("-2 .9, -1.14 .9, -1.57 1.1"))
      placed(ctx, { y: 0.9, angle }, () => petal(ctx, 1.9, width, tones));
  },
  cornflower(ctx, random) {
    for (let i = 0; i < 13; i++)
      placed(ctx, { angle: i * 0.49 + random() * 0.2 }, () =>
        petal(ctx, 1, 0.42, ["#26348f", "#6f8cff"], { notch: 0.25, veins: 2 }),
      );
    disc(ctx, 0, 0, 0.24, "#3a1f6a");
  },
  lavender(ctx, random) {
    for (let i = 0; i < 26; i++)
      oval(
        ctx,
        (i % 2 ? 1 : -1) * 0.2 * (1 - i / 34),
        1.6 - i * 0.14,
        0.2,
        0.13,
        random.pick(["#6a4cb0", "#8d6ad0", "#b09ae8", "#5a3a98"]),
        0.4,
      );
  },
  sunflower(ctx, random) {
    for (let ring = 0; ring < 2; ring++) {
      for (let i = 0; i < 20; i++)
        placed(ctx, { angle: i * 0.314 + ring * 0.16 + random() * 0.08 }, () =>
          petal(ctx, 1 - ring * 0.1, 0.3, ["#d97a08", "#ffd02c"], { veins: 3 }),
        );
    }
    shine(ctx, 0, 0, 0.46, ["#6a4a1c", "#3a2010", "#1f1008"]);
    for (let i = 0; i < 120; i++) {
      const r = 0.44 * Math.sqrt(i / 120);
      disc(ctx, Math.cos(i * GOLDEN) * r, Math.sin(i * GOLDEN) * r, 0.018, i > 70 ? "#b8802c" : "#7a5a2a");
    }
  },
};

/** A meadow in the evening sun; what is far away or very near is out of focus. */
export function meadow({
  ctx,
  width,
  height,
  random,
  plants = ["poppy"],
  sky = ["#7fb4d8", "#f7dcae"],
  green = "#5a8a3a",
}) {
  const horizon = height * 0.36;
  flood(ctx, linear(ctx, [0, 0, 0, horizon * 1.1], sky));
  const sun = [width * 0.74, horizon * 0.62, height * 0.5];
  flood(ctx, radial(ctx, sun, ["#fffbe0", [0.1, veil("#fff0c0", 0.75)], veil("#ffd890", 0)]));
  ctx.save();
  // The filter softens the far bushes and the ground until restore. The rectangle below reaches
  // past the picture's sides and bottom, so its own blurred edges stay out of sight there.
  ctx.filter = `blur(${width * 0.012}px)`;
  for (let i = 0; i < 26; i++) {
    const size = width * random.between(0.05, 0.12);
    oval(ctx, random() * width, horizon, size, size * 0.7, mix(green, sky[1], 0.55 + 0.2 * random()));
  }
  ctx.fillStyle = linear(
    ctx,
    [0, horizon, 0, height],
    [mix(green, sky[1], 0.55), green, darker(green, 0.55)],
  );
  ctx.fillRect(-40, horizon, width + 80, height);
  ctx.restore();

  const rows = 15;
  for (let row = 0; row < rows; row++) {
    // Runs from 0 at the horizon to 1 in front. The power crowds rows into the distance: the
    // middle row, 7 of 14, gets only 0.31.
    const depth = (row / (rows - 1)) ** 1.7;
    const layer = sheet(width, height);
    const size = width * (0.008 + 0.085 * depth) * (plants[0] === "sunflower" ? 1.25 : 1);
    const ground = horizon + (height * 1.06 - horizon) * depth;
    const count = Math.round((80 - 70 * depth ** 0.5) * (plants[0] === "sunflower" ? 0.55 : 1));
    for (let i = 0; i < count * 4; i++) {
      const [x, y] = [random() * width, ground + random.between(0, size * 2)];
      layer.strokeStyle = mix(
        mix(green, random.pick(["#c8d86a", "#20401c", "#7aa84a"]), 0.4),
        sky[1],
        0.45 * (1 - depth),
      );
      layer.lineWidth = Math.max(0.8, size * 0.07);
      line(layer, [
        [x, y + size * 3],
        [x + size * 0.2, y],
        [x + size * random.between(-1, 1.4), y - size * random.between(0.6, 2.4)],
      ]);
    }
    for (let i = 0; i < count; i++) {
      // Each plant has its own slot and a random place in it, which avoids large gaps. The slots
      // span from 5% left of the picture to 5% right of it.
      const x = ((i + random()) / count) * width * 1.1 - width * 0.05;
      const y = ground - size * random.between(1, 3.4);
      layer.strokeStyle = mix("#3c5a24", sky[1], 0.35 * (1 - depth));
      layer.lineWidth = Math.max(0.8, size * 0.1);
      line(layer, [
        [x, y],
        [x + size * 0.2, y + size * 2],
        [x, y + size * 6],
      ]);
      placed(
        layer,
        { x, y, scale: size * random.between(0.75, 1.15), angle: random.between(-0.3, 0.3) },
        () => {
          layer.scale(1, random.between(0.7, 1));
          STANDING[random.pick(plants)](layer, random);
        },
      );
    }
    // Rows with depth from 0.45 to 0.62 stay sharp. At a width of 1000 the farthest row gets a
    // blur of 2.7 and the nearest about 11.7.
    const blur = width * (depth < 0.45 ? 0.006 * (0.45 - depth) : Math.max(0, depth - 0.62) ** 1.5 * 0.05);
    lay(ctx, layer, { blur });
  }
  flood(
    ctx,
    radial(ctx, [sun[0], sun[1], height], [veil("#ffd890", 0.5), veil("#ff9a50", 0.12), "rgba(0,0,0,0)"]),
    "screen",
  );
  glow(ctx, 0.25, 0.02);
  vignette(ctx, 0.35);
  grain(ctx, 0.05);
}
