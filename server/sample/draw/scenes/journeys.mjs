/*
 * Sets balloons, figures or steam in front of a view. Each exported function waits for `backdrop`
 * before it paints, so that its own shapes end up on top. Places are worked out from `phase` and
 * seeded draws, not from the frame before, so frames can be drawn in any order. Balloons and
 * figures are finished with glow, vignette and grain; steam is not.
 */
import {
  curve,
  disc,
  glow,
  grain,
  lay,
  line,
  oval,
  placed,
  points,
  radial,
  sheet,
  shine,
  veil,
  vignette,
} from "../stage/canvas.mjs";
import { balloon, camel, gull, sailboat, sitter, walker } from "../stage/figures.mjs";
import { backdrop } from "../stage/perform.mjs";
import { seeded } from "../stage/random.mjs";

function finish({ ctx, film }) {
  glow(ctx, 0.22, 0.02);
  vignette(ctx, 0.3);
  if (!film) grain(ctx, 0.05);
}

const FLEET = [
  ["#e8402c", "#fff4dc", "#f5b83c"],
  ["#2a6fb0", "#f5d04a", "#f7f2e4"],
  ["#f08a2c", "#8a2a5c", "#ffe0a0"],
  ["#2c9a84", "#fdf4e0", "#e8583c"],
  ["#7a3f9c", "#f0a0c0", "#fff0d0"],
];

/** Hot-air balloons over a landscape; they rise and sink a little. */
export async function balloons(stage) {
  const { ctx, width, height, phase, behind, places, haze = "#e8b49a", lit = 1 } = stage;
  await backdrop(stage, behind);
  const usual = [
    [0.3, 0.24, 0.36],
    [0.74, 0.36, 0.21],
    [0.52, 0.5, 0.1],
    [0.14, 0.52, 0.08],
    [0.88, 0.14, 0.12],
    [0.62, 0.12, 0.07],
  ];
  (places ?? usual).forEach(([x, y, size], i) => {
    const rise = Math.sin((phase + i * 0.21) * Math.PI * 2) * 0.012;
    const drift = Math.cos((phase + i * 0.37) * Math.PI * 2) * 0.008;
    // A sheet for each balloon lets "source-atop" tint its painted pixels alone; on `ctx` the haze
    // would cover the whole view.
    const layer = sheet(width, height);
    placed(layer, { x: (x + drift) * width, y: (y + rise) * height, scale: size * width }, () =>
      balloon(layer, FLEET[i % FLEET.length], lit),
    );
    layer.globalCompositeOperation = "source-atop";
    // Smaller balloons look further away: size 0.07 gets a haze of 0.466, while 0.36 falls below
    // zero and is held at 0.08.
    layer.fillStyle = veil(haze, Math.max(0.08, 0.62 - size * 2.2));
    layer.fillRect(0, 0, width, height);
    lay(ctx, layer);
  });
  finish(stage);
}

/** Figures in front of a wide view. `cast` lists [figure, x, y, size, more]. */
export async function wide(stage) {
  const { ctx, width, height, phase, behind, cast, ink = "#1a1018", seed } = stage;
  await backdrop(stage, behind);
  const random = seeded(`cast ${seed}`);
  for (const [figure, x, y, size, more = {}] of cast) {
    // The draw offsets the figure's phase, so figures do not move in step. It follows cast order:
    // a figure put in front shifts the timing of those behind it.
    placed(ctx, { x: x * width, y: y * height, scale: size * width, flip: more.flip }, () =>
      FIGURES[figure](ctx, ink, phase + random(), more),
    );
  }
  finish(stage);
}

/**
 * Drawn in units of the figure's size, which `wide` scales, so a line width of 0.12 is not in
 * pixels.
 */
const FIGURES = {
  camel(ctx, ink, phase, { cloth }) {
    oval(ctx, -0.9, 0.03, 1.3, 0.05, veil(ink, 0.45));
    camel(ctx, ink, phase, cloth);
  },
  walker,
  sitter,
  sailboat(ctx, ink, phase) {
    const sail = "#fff0d8";
    placed(ctx, { angle: 0.04 * Math.sin(phase * Math.PI * 2) }, () => sailboat(ctx, ink, sail));
    placed(ctx, { opacity: 0.3 }, () => {
      // The negative scale mirrors the boat below y = 0 as a flattened reflection.
      ctx.scale(1, -0.55);
      sailboat(ctx, ink, sail);
    });
  },
  gull: (ctx, ink, phase) => gull(ctx, ink, Math.sin(phase * Math.PI * 8)),
  tent(ctx) {
    shine(ctx, 0, -0.25, 1.1, [veil("#ffb45a", 0.5), veil("#ffb45a", 0)]);
    ctx.fillStyle = radial(ctx, [0, -0.12, 0.75], ["#fff0a8", "#ff9a3c", "#b8401c"]);
    ctx.fill(curve("0 -.55, .62 0, -.62 0", { tension: 0.22 }));
    ctx.fillStyle = "#4a1810";
    ctx.fill(curve("0 -.5, .1 0, -.06 0", { tension: 0.1 }));
  },
  fire(ctx, _ink, phase) {
    // 5 and 11 whole waves per loop, so the flicker closes at phase 1.
    const flicker = 1 + 0.08 * Math.sin(phase * Math.PI * 10) + 0.05 * Math.sin(phase * Math.PI * 22);
    oval(
      ctx,
      0,
      0.05,
      3.4 * flicker,
      0.8,
      radial(ctx, [0, 0.05, 3.4], [veil("#ff9a3c", 0.42), veil("#ff7a2c", 0.14), veil("#ff7a2c", 0)]),
    );
    disc(
      ctx,
      0,
      -0.5,
      2.6 * flicker,
      radial(ctx, [0, -0.5, 2.6], [veil("#ffa040", 0.38), veil("#ff7a2c", 0)]),
    );
    ctx.globalCompositeOperation = "screen";
    for (let i = 0; i < 30; i++) {
      const random = seeded(`flame ${i}`);
      // Six lives per loop. A flame starts wide at the base and has shrunk to nothing when it
      // starts again.
      const life = (phase * 6 + random()) % 1;
      const x = random.between(-0.3, 0.3) * (1 - life) + Math.sin(life * 6 + i) * 0.05;
      const r = 0.26 * (1 - life) ** 0.8;
      oval(
        ctx,
        x,
        -life * 1.15,
        r * 0.7,
        r * 1.5,
        radial(
          ctx,
          [x, -life * 1.15, r * 1.5],
          [veil("#fff2b0", 0.7 * (1 - life)), veil("#ff8a1c", 0.5 * (1 - life)), veil("#e03a10", 0)],
        ),
      );
    }
    for (let i = 0; i < 16; i++) {
      const random = seeded(`spark ${i}`);
      const life = (phase * 2 + random()) % 1;
      disc(
        ctx,
        random.between(-0.5, 0.5) * (0.4 + life) + 0.1 * Math.sin(life * 9 + i),
        -0.5 - life * 2.4,
        0.022,
        veil("#ffc45a", 1 - life),
      );
    }
    // Under "screen" the dark logs would hardly show, so normal blending returns first.
    ctx.globalCompositeOperation = "source-over";
    ctx.strokeStyle = "#1c100c";
    ctx.lineCap = "round";
    ctx.lineWidth = 0.12;
    for (const side of [-1, 1]) line(ctx, points(".42 .06, -.3 -.12", side));
  },
};

/** Steam that rises from a still picture. */
export async function steam(stage) {
  const { ctx, width, height, phase, behind, spouts } = stage;
  await backdrop(stage, behind);
  const vapour = sheet(width, height);
  for (const [x, y, size] of spouts) {
    for (let i = 0; i < 46; i++) {
      // The seed leaves out the spout, so all spouts send up the same puffs, scaled by `size`.
      const random = seeded(`steam ${i}`);
      const life = (phase + random()) % 1;
      const sway = Math.sin(life * 5 + i * 0.35) * 0.16 * life + random.between(-0.18, 0.18) * (0.5 + life);
      const r = size * width * (0.12 + 0.34 * life);
      const [px, py] = [(x + sway * size * 1.6) * width, (y - life * size * 2.1) * height];
      // The sine is 0 at both ends of a life and peaks at 0.15 halfway, which hides the jump back
      // to the spout.
      const light = [`rgba(255,250,240,${0.15 * Math.sin(life * Math.PI)})`, "rgba(255,250,240,0)"];
      shine(vapour, px, py, r, light);
    }
  }
  lay(ctx, vapour, { blur: width * 0.004, blend: "screen" });
}
