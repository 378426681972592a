/*
 * Paints birds among blossom from back to front: sky, blurred discs, bough, twigs, birds, flowers,
 * then the finish. The bough is a function of t rather than a stored line, so the twigs and birds
 * find their places on it by calling the same function. Each bird is drawn in its own units and
 * scaled to the sheet by the caller. One random stream runs through the scene, so an added or
 * removed draw changes what follows it.
 */
import {
  curve,
  darker,
  disc,
  flood,
  grain,
  lay,
  line,
  linear,
  mix,
  oval,
  placed,
  radial,
  sheet,
  veil,
  vignette,
} from "../stage/canvas.mjs";
import { coat, eye } from "../stage/fur.mjs";

/**
 * The keys are the names a caller may put in `birds`; any other name leaves songbird with
 * undefined to take apart, which throws.
 */
const PLUMAGE = {
  robin: { back: "#7a6248", breast: "#e8622c", belly: "#f4ead8", wing: "#5a4632" },
  tit: { back: "#5f86b8", breast: "#f5d24a", belly: "#fbf0b8", wing: "#3c62a0", cap: "#3468b8" },
  bulbul: { back: "#8a7f78", breast: "#efe6da", belly: "#f3c93c", wing: "#5a524e", cap: "#221c1e" },
};

/** A songbird that looks to the right, one measure from breast to back. */
function songbird(ctx, { back, breast, belly, wing, cap }, random) {
  ctx.fillStyle = darker(wing, 0.2);
  ctx.fill(curve("-.6 .1, -1.75 .72, -1.62 .92, -.5 .45", { tension: 0.5 }));
  ctx.strokeStyle = "#4a3026";
  ctx.lineWidth = 0.05;
  for (const x of [-0.08, 0.14])
    line(ctx, [
      [x, 0.62],
      [x + 0.04, 1],
    ]);
  coat(
    ctx,
    ".28 -.98, .66 -.78, .74 -.42, .72 .1, .4 .58, -.1 .7, -.7 .42, -.72 .1, -.3 -.3, 0 -.8",
    back,
    random,
    { count: 300, length: 0.1 },
  );
  for (const [x, y, rx, ry, colour] of [
    [0.26, 0.3, 0.5, 0.42, belly],
    [0.46, -0.2, 0.36, 0.46, breast],
  ])
    oval(ctx, x, y, rx, ry, radial(ctx, [x, y, rx * 1.1], [colour, colour, veil(colour, 0)]));
  if (cap) oval(ctx, 0.3, -0.84, 0.32, 0.2, radial(ctx, [0.3, -0.84, 0.33], [cap, cap, veil(cap, 0)]));
  // Seven feathers overlap downwards and back: the first starts at 0.1, -0.2 and the last at
  // -0.26, 0.22. Lighter and darker ones alternate so that their edges stay visible.
  for (let i = 0; i < 7; i++) {
    ctx.fillStyle = mix(wing, i % 2 ? "#ffffff" : "#000000", 0.13);
    ctx.fill(
      curve([
        [0.1 - i * 0.06, -0.2 + i * 0.07],
        [-0.35 - i * 0.05, 0.02 + i * 0.06],
        [-1.02 - i * 0.03, 0.34 + i * 0.05],
        [-0.3, 0.3 + i * 0.03],
      ]),
    );
  }
  eye(ctx, 0.42, -0.66, 0.09, "#2a1812", false);
  ctx.fillStyle = "#3a2c24";
  ctx.fill(curve(".68 -.68, .98 -.56, .68 -.5", { tension: 0.2 }));
}

const PETALS = ["#fff4f6", "#f7b6c8"];

/** Birds on a flowering branch. */
export function branch({ ctx, width, height, random, birds = ["robin"], sky = ["#a9cfe4", "#f6e6dc"] }) {
  flood(ctx, linear(ctx, [0, 0, width, height], sky));
  const far = sheet(width, height);
  for (let i = 0; i < 70; i++)
    disc(
      far,
      random() * width,
      random() * height,
      width * random.between(0.02, 0.09),
      veil(random.pick([...PETALS, sky[0], "#c4d8a0"]), 0.5),
    );
  lay(ctx, far, { blur: width * 0.022 });
  // Takes t from 0 to 1 and gives x from -0.08 to 1.07 of the width, so both ends of the bough lie
  // outside the sheet.
  const bough = (t) => [width * (t * 1.15 - 0.08), height * (0.74 - 0.16 * t + 0.03 * Math.sin(t * 9))];
  ctx.lineCap = "round";
  for (const [thick, colour] of [
    [0.034, "#3c2620"],
    [0.02, "#6a4838"],
    [0.007, "#a07a60"],
  ]) {
    ctx.strokeStyle = colour;
    ctx.lineWidth = width * thick;
    line(
      ctx,
      Array.from({ length: 12 }, (_, i) => bough(i / 11)),
    );
  }
  const twigs = Array.from({ length: 11 }, (_, i) => {
    const from = bough((i + 0.3) / 11);
    // Odd twigs rise by 8 to 20 percent of the height; even ones get a negative `up` and hang
    // down.
    const [lean, up] = [
      random.between(-0.1, 0.16),
      i % 2 ? random.between(0.08, 0.2) : random.between(-0.12, -0.07),
    ];
    const to = [from[0] + lean * width, from[1] - up * height];
    ctx.strokeStyle = "#4f342a";
    ctx.lineWidth = width * 0.008;
    line(ctx, [from, [(from[0] + to[0]) / 2 + 12, (from[1] + to[1]) / 2], to]);
    return [from, to];
  });
  birds.forEach((bird, i) => {
    // A single bird sits at 0.5, which also avoids 0 / 0. Two birds get 0.28 and 0.7.
    const t = birds.length === 1 ? 0.5 : 0.28 + (0.42 * i) / (birds.length - 1);
    const [x, y] = bough(t);
    const scale = width * (birds.length === 1 ? 0.2 : 0.145);
    // The legs end at y = 1 in bird units, so lifting by 0.97 sets the feet 0.03 of a bird below
    // the middle line of the bough.
    placed(ctx, { x, y: y - scale * 0.97, scale, flip: i % 2 === 1 }, () =>
      songbird(ctx, PLUMAGE[bird], random),
    );
  });
  for (const [from, to] of twigs) {
    for (let i = 0; i < 6; i++) {
      // Values above 1 put a few flowers just past the tip of the twig.
      const t = random.between(0.25, 1.05);
      const [x, y] = [
        from[0] + (to[0] - from[0]) * t + random.bell() * width * 0.02,
        from[1] + (to[1] - from[1]) * t + random.bell() * width * 0.02,
      ];
      placed(ctx, { x, y, scale: width * random.between(0.02, 0.034), angle: random() * 6 }, () => {
        // Five steps of 1.257 make one full turn of about 6.28.
        for (let k = 0; k < 5; k++) {
          placed(ctx, { angle: k * 1.257 }, () => {
            ctx.fillStyle = linear(ctx, [0, 0, 1, 0], PETALS.toReversed());
            ctx.fill(curve("0 0, .6 -.4, 1.02 -.12, .94 0, 1.02 .12, .6 .4"));
          });
        }
        disc(ctx, 0, 0, 0.17, "#c4485c");
        for (let k = 0; k < 7; k++) disc(ctx, Math.cos(k) * 0.34, Math.sin(k) * 0.34, 0.05, "#f6d060");
      });
    }
  }
  vignette(ctx, 0.25);
  grain(ctx, 0.05);
}
