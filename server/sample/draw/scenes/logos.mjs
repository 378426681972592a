/*
 * Paints a one-colour sign on a graded ground, picked by the `sign` key. A table entry holds the
 * two ground colours, the ink and a paint function. `logo` floods the picture, moves the origin to
 * the middle, sets ink and pen, and only then calls the paint function, which therefore works in
 * units of the circle and may change the colours as it goes.
 */
import { curve, disc, flood, line, linear, oval, placed } from "../stage/canvas.mjs";

/** Signs of small businesses and clubs, in one colour on a coloured ground; they fill a circle with radius 1. */
const SIGNS = {
  cup: [
    ["#5a3a2a", "#2e1c16"],
    "#f7e6cc",
    (ctx) => {
      ctx.fill(curve("-.5 -.12, .42 -.12, .34 .44, -.04 .56, -.42 .44", { tension: 0.5 }));
      ctx.beginPath();
      ctx.arc(0.44, 0.12, 0.17, -1.4, 1.5);
      ctx.stroke();
      for (const x of [-0.24, 0, 0.24])
        line(ctx, [
          [x, -0.28],
          [x + 0.07, -0.42],
          [x - 0.05, -0.54],
          [x + 0.04, -0.7],
        ]);
    },
  ],
  wave: [
    ["#2a9fc0", "#14466e"],
    "#ffffff",
    (ctx) => {
      // Thirteen points 0.103 apart run from -0.62 to 0.616; 1.05 radians a step is about a sixth
      // of a turn, so each line holds two full waves.
      for (const y of [-0.3, 0, 0.3])
        line(
          ctx,
          Array.from({ length: 13 }, (_, i) => [-0.62 + i * 0.103, y + Math.sin(i * 1.05) * 0.11]),
        );
    },
  ],
  leaf: [
    ["#8ac06a", "#2f6a44"],
    "#fbf7e4",
    (ctx) => {
      ctx.fill(curve("-.5 .5, -.42 -.2, .1 -.52, .56 -.56, .52 -.06, .2 .42"));
      // The vein crosses the filled leaf, so in the ink it would vanish there.
      ctx.strokeStyle = "#3f7a4c";
      line(ctx, "-.62 .64, -.2 .16, .34 -.34");
    },
  ],
  note: [
    ["#f0643c", "#a8234a"],
    "#fff4e0",
    (ctx) => {
      for (const x of [-0.34, 0.36]) {
        oval(ctx, x, 0.42 - x * 0.12, 0.2, 0.15, ctx.fillStyle, -0.4);
        line(ctx, [
          [x + 0.16, 0.38 - x * 0.12],
          [x + 0.16, -0.48 - x * 0.12],
        ]);
      }
      ctx.fill(curve("-.22 -.5, .56 -.6, .56 -.36, -.22 -.26", { tension: 0 }));
    },
  ],
  camera: [
    ["#f7c64a", "#e08a2c"],
    "#2a2430",
    (ctx) => {
      ctx.beginPath();
      ctx.roundRect(-0.62, -0.34, 1.24, 0.84, 0.16);
      ctx.roundRect(-0.24, -0.5, 0.48, 0.3, 0.08);
      ctx.fill();
      disc(ctx, 0, 0.08, 0.29, "#f7c64a");
      disc(ctx, 0, 0.08, 0.19, "#2a2430");
      disc(ctx, 0.44, -0.16, 0.06, "#f7c64a");
    },
  ],
  ball: [
    ["#3f6fd0", "#1d2f7a"],
    "#ffffff",
    (ctx) => {
      disc(ctx, 0, 0, 0.62, ctx.fillStyle);
      // The ball must be filled with the ink before both colours change for the patches and seams.
      ctx.fillStyle = ctx.strokeStyle = "#1d2f7a";
      // Angle 0 points up and grows clockwise; 1.257 is a fifth of a turn.
      const tip = (angle, r) => [Math.sin(angle) * r, -Math.cos(angle) * r];
      ctx.fill(
        curve(
          [0, 1, 2, 3, 4].map((i) => tip(i * 1.257, 0.23)),
          { tension: 0 },
        ),
      );
      for (let i = 0; i < 5; i++) {
        line(ctx, [tip(i * 1.257, 0.23), tip(i * 1.257, 0.46)]);
        ctx.fill(
          curve(
            [
              tip(i * 1.257 - 0.3, 0.6),
              tip(i * 1.257, 0.44),
              tip(i * 1.257 + 0.3, 0.6),
              tip(i * 1.257, 0.63),
            ],
            { tension: 0.1 },
          ),
        );
      }
    },
  ],
};

export function logo({ ctx, width, height, sign }) {
  const [ground, ink, paint] = SIGNS[sign];
  flood(ctx, linear(ctx, [0, 0, width * 0.4, height], ground));
  // Width alone sets the scale: at 200 pixels one unit is 92.
  placed(ctx, { x: width / 2, y: height / 2, scale: width * 0.46 }, () => {
    ctx.fillStyle = ctx.strokeStyle = ink;
    ctx.lineCap = ctx.lineJoin = "round";
    ctx.lineWidth = 0.09;
    paint(ctx);
  });
}
