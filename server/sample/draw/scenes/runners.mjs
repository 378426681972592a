/*
 * Draws two looping scenes on a 2D canvas, a cat galloping over night roofs and a cyclist passing
 * hills. Each exported function has its wide background strips painted once and kept by `once`.
 * For every frame it then floods the sky, slides the strips sideways with `pass`, and draws the
 * figure over them at a fixed place, so that only the background seems to travel. `phase` runs
 * from 0 to 1 over one loop and is multiplied by whole numbers throughout, which makes the last
 * frame meet the first.
 */
import {
  curve,
  darker,
  disc,
  flood,
  lighter,
  line,
  linear,
  mix,
  once,
  oval,
  placed,
  points,
  radial,
  sheet,
  shine,
  veil,
  vignette,
} from "../stage/canvas.mjs";
import { limb, step } from "../stage/figures.mjs";
import { ridgeNoise, seeded } from "../stage/random.mjs";

/** A strip as wide as `repeat`, laid end to end, that passes by `rounds` times in one loop. */
function pass(ctx, strip, phase, rounds = 1) {
  // Only the fraction of a round matters: phase 0.3 with 4 rounds gives 1.2, so the first copy
  // starts 0.2 strip widths left of the canvas. Further copies follow until the right edge is
  // covered.
  const shift = (phase * rounds) % 1;
  for (let x = -shift * strip.width; x < ctx.canvas.width; x += strip.width)
    ctx.drawImage(strip, Math.round(x), 0);
}

/**
 * Returns the canvas and not the context, because `pass` needs something `drawImage` accepts and a
 * `width` to step by.
 */
function strip(width, height, paint) {
  const ctx = sheet(width, height);
  paint(ctx);
  return ctx.canvas;
}

/**
 * Sets houses side by side from left to right. `level` is the roof line as a share of the height
 * from the top, so a larger value gives lower houses: 0.58 puts roofs between 0.50 and 0.63.
 * Shape, chimneys and windows draw on one seeded sequence, so adding or moving a `random` call
 * changes all that is drawn after it.
 */
function roofs(width, height, colour, level, seed, lamp) {
  return strip(width, height, (ctx) => {
    const random = seeded(`roofs ${seed}`);
    let x = 0;
    while (x < width) {
      // The last house is cut to the space left, so that the strip ends with a house wall and can
      // be laid against its own start.
      const w = Math.min(width - x, width * random.between(0.07, 0.16));
      const top = height * (level + random.between(-0.08, 0.05));
      ctx.fillStyle = linear(ctx, [0, top, 0, height], [colour, darker(colour, 0.35)]);
      // The extra pixel runs under the next house and hides the hairline that fractional edges
      // would leave.
      ctx.fillRect(x, top, w + 1, height);
      if (random.chance(0.35)) oval(ctx, x + w / 2, top, w * 0.36, w * 0.4, colour);
      if (random.chance(0.3)) ctx.fillRect(x + w * 0.2, top - height * 0.035, w * 0.12, height * 0.04);
      // Windows stand 2.4 panes apart. In a strip 1000 wide a pane is 11, so a house 100 wide gets
      // columns 0.7, 1.7 and 2.7, the last ending near 82, inside the wall.
      const pane = width * 0.011;
      for (let row = 1; row < 9; row++) {
        for (let column = 0.7; column < w / pane / 2.4 - 0.6; column++) {
          if (!random.chance(0.33)) continue;
          ctx.fillStyle = veil(random.pick(lamp), random.between(0.5, 1));
          ctx.fillRect(x + column * pane * 2.4, top + row * pane * 3, pane, pane * 1.6);
        }
      }
      x += w;
    }
  });
}

/** A cat in full gallop; `phase` is its place in one bound. */
function runningCat(ctx, colour, phase) {
  // Coordinates are in units of the cat's size, with the ground at y = 0 and up negative. The body
  // is longest at phase 0.25, with hip and neck at -0.42 and 0.42, and shortest at 0.75, at -0.30
  // and 0.30. The two ends bob in opposite directions.
  const a = phase * Math.PI * 2;
  const stretch = Math.sin(a);
  const hip = [-0.36 - 0.06 * stretch, -0.5 + 0.04 * Math.cos(a)];
  const neck = [0.36 + 0.06 * stretch, -0.54 - 0.04 * Math.cos(a)];
  ctx.strokeStyle = darker(colour, 0.3);
  // Each entry holds a joint, its delay within the bound and a direction. Hind and front legs are
  // half a bound apart.
  const legs = [
    [hip, 0.05, 1],
    [neck, 0.55, -1],
  ];
  // The added term cancels the stretch of the body: for the hind leg, -0.36 - 0.06 * stretch +
  // 0.06 * stretch stays -0.36. The feet therefore step around a fixed spot while the hip and neck
  // move.
  const foot = ([x], late, back) => step(x + 0.06 * back * stretch, phase + late, 0.34, 0.22);
  // The far legs come before the body, darker and a tenth of a bound later, so that the body
  // covers their tops and the pairs don't coincide.
  for (const [joint, late, back] of legs)
    limb(ctx, [joint[0], joint[1] + 0.06], foot(joint, late + 0.1, back), [0.27, 0.29], back, 0.075);
  ctx.strokeStyle = colour;
  ctx.lineWidth = 0.075;
  // The tail starts at the hip, and each later point lags by another radian, so a wave runs out to
  // the tip.
  line(ctx, [
    [hip[0] - 0.04, hip[1] - 0.04],
    [-0.72, -0.62 - 0.1 * stretch],
    [-0.98, -0.74 + 0.1 * Math.sin(a + 1)],
    [-1.2, -0.92 + 0.12 * Math.sin(a + 2)],
  ]);
  // Lifts back and belly together, the belly less: at phase 0 the back is at -0.76 and the belly
  // at -0.448, at phase 0.5 they are at -0.60 and -0.352.
  const arch = 0.08 * Math.cos(a);
  ctx.fillStyle = linear(ctx, [0, -0.8, 0, -0.3], [lighter(colour, 0.22), colour, darker(colour, 0.25)]);
  ctx.fill(
    curve([
      [hip[0] - 0.14, hip[1] - 0.02],
      [hip[0], hip[1] - 0.18],
      [0, -0.68 - arch],
      [neck[0], neck[1] - 0.17],
      [neck[0] + 0.15, neck[1] + 0.02],
      [neck[0], neck[1] + 0.17],
      [0, -0.4 - arch * 0.6],
      [hip[0], hip[1] + 0.18],
    ]),
  );
  // The near legs go over the body and still use the stroke colour set for the tail.
  for (const [joint, late, back] of legs)
    limb(ctx, [joint[0], joint[1] + 0.04], foot(joint, late, back), [0.27, 0.29], back, 0.085);
  // The head hangs on the neck point and so follows its bobbing. The ears are drawn first, which
  // lets the skull hide their bases.
  placed(ctx, { x: neck[0] + 0.24, y: neck[1] - 0.13, angle: 0.08 * stretch }, () => {
    for (const x of [-0.09, 0.05]) {
      ctx.fillStyle = colour;
      ctx.fill(
        curve(
          [
            [x - 0.07, -0.08],
            [x - 0.02, -0.3],
            [x + 0.09, -0.08],
          ],
          { tension: 0.3 },
        ),
      );
    }
    oval(ctx, 0, 0, 0.19, 0.155, radial(ctx, [-0.04, -0.08, 0.3], [lighter(colour, 0.25), colour]));
    oval(ctx, 0.09, -0.03, 0.035, 0.045, "#e8f27a");
    oval(ctx, 0.1, -0.03, 0.014, 0.04, "#14100c");
    disc(ctx, 0.185, 0.025, 0.02, "#e08a8a");
    ctx.strokeStyle = "rgba(255,255,255,0.6)";
    ctx.lineWidth = 0.009;
    for (const y of [-0.03, 0.03, 0.08])
      line(ctx, [
        [0.13, 0.04],
        [0.3, y],
      ]);
  });
}

/** A cat runs over the roofs at night. */
export function roofCat({ ctx, width, height, phase, seed }) {
  const layers = once(`roofs ${seed} ${width}`, () => [
    roofs(width * 2, height, "#2c3566", 0.58, 1, ["#ffd78a", "#f5b85a"]),
    roofs(width * 2, height, "#1c2148", 0.68, 2, ["#ffdc94", "#ffb45a", "#9ad0ff"]),
    strip(width * 2, height, (layer) => {
      layer.fillStyle = linear(layer, [0, height * 0.8, 0, height], ["#7a3a34", "#2c1420"]);
      layer.fillRect(0, height * 0.8, width * 2, height);
      const tile = (width * 2) / 24;
      for (let row = 0; row < 7; row++) {
        // Odd rows are moved left by half a tile. The 25th tile fills the gap this leaves on the
        // right, and its cut half continues in the first tile when the strip repeats.
        for (let i = 0; i < 25; i++) {
          const [x, y] = [(i - (row % 2) / 2) * tile, height * (0.8 + row * 0.032)];
          layer.fillStyle = mix("#a04e3c", "#4a2030", row / 7 + 0.1 * Math.sin(i * 5));
          layer.beginPath();
          layer.roundRect(x + 1, y, tile - 2, height * 0.042, [0, 0, tile / 2, tile / 2]);
          layer.fill();
        }
      }
    }),
  ]);
  flood(ctx, linear(ctx, [0, 0, 0, height * 0.8], ["#0d1238", "#2f2f78", "#b0568a", "#f59a72"]));
  // The generator is made anew with the same key in every frame, so each star keeps its place,
  // size and flicker offset. Only `phase` changes its opacity, twice round per loop.
  const random = seeded("stars");
  for (let i = 0; i < 70; i++)
    disc(
      ctx,
      random() * width,
      random() * height * 0.42,
      width * 0.003 * random(),
      `rgba(255,255,255,${0.5 + 0.5 * Math.sin((phase * 2 + random()) * Math.PI * 2)})`,
    );
  shine(ctx, width * 0.66, height * 0.25, width * 0.46, [veil("#fff0c8", 0.4), veil("#fff0c8", 0)]);
  disc(
    ctx,
    width * 0.66,
    height * 0.25,
    width * 0.2,
    radial(ctx, [width * 0.6, height * 0.22, width * 0.3], ["#fffbe8", "#ffe9b0"]),
  );
  // Nearer strips pass more often, which gives depth. The rounds must stay whole, or the roofs
  // would jump where the loop restarts.
  pass(ctx, layers[0], phase, 1);
  pass(ctx, layers[1], phase, 2);
  pass(ctx, layers[2], phase, 4);
  const bound = (phase * 12) % 1;
  oval(ctx, width * 0.45, height * 0.812, width * 0.28, height * 0.007, "rgba(10,4,20,0.5)");
  // The cat leaves the roof in the first half of a bound, highest at 0.25 when it is also
  // stretched furthest, and `Math.max` keeps it down for the second half. The shadow above stays
  // on the roof throughout.
  placed(
    ctx,
    {
      x: width * 0.46,
      y: height * 0.805 - Math.max(0, Math.sin(bound * Math.PI * 2)) * height * 0.02,
      scale: width * 0.34,
    },
    () => runningCat(ctx, "#f0903c", bound),
  );
  vignette(ctx, 0.35);
}

/**
 * The wheels touch y = 0: centre -0.28 plus radius 0.26 plus half the line width. Cranks and
 * spokes share `turn`, so one phase is one turn of both.
 */
function cyclist(ctx, phase, ink) {
  const wheels = points("-.42 -.28, .42 -.28");
  const crank = [-0.04, -0.26];
  const turn = phase * Math.PI * 2;
  ctx.lineCap = "round";
  for (const [x, y] of wheels) {
    ctx.strokeStyle = ink;
    ctx.lineWidth = 0.035;
    ctx.beginPath();
    // An end angle of 7 is more than a full turn, which the canvas draws as a closed circle.
    ctx.arc(x, y, 0.26, 0, 7);
    ctx.stroke();
    ctx.lineWidth = 0.006;
    for (let i = 0; i < 9; i++)
      line(ctx, [
        [x, y],
        [x + Math.cos(turn + i * 0.698) * 0.26, y + Math.sin(turn + i * 0.698) * 0.26],
      ]);
  }
  // The feet are half a turn apart. The far leg is drawn before the frame and the near one after
  // it, so the frame lies between them.
  const pedal = (late) => [crank[0] + Math.cos(turn + late) * 0.1, crank[1] + Math.sin(turn + late) * 0.1];
  const hip = [-0.16, -0.8];
  ctx.strokeStyle = "#22304a";
  limb(ctx, hip, pedal(Math.PI), [0.3, 0.32], -1, 0.09);
  ctx.strokeStyle = "#e8402c";
  ctx.lineWidth = 0.034;
  for (const tube of [
    [wheels[0], crank, [0.3, -0.68], [-0.16, -0.66], crank],
    [wheels[0], [-0.16, -0.66], [-0.18, -0.76]],
    [wheels[1], [0.28, -0.78], [0.38, -0.82]],
  ])
    line(ctx, tube, 0);
  ctx.strokeStyle = "#2f4468";
  limb(ctx, hip, pedal(0), [0.3, 0.32], -1, 0.1);
  ctx.fillStyle = linear(ctx, [-0.2, -1.3, 0.2, -0.8], ["#ffd25a", "#e89a24"]);
  ctx.fill(curve("-.26 -.82, -.14 -1.1, .02 -1.26, .14 -1.2, .08 -1, -.06 -.76"));
  ctx.strokeStyle = "#eab06a";
  limb(ctx, [0.07, -1.18], [0.36, -0.83], [0.24, 0.24], 1, 0.055);
  disc(ctx, 0.16, -1.36, 0.1, "#e8b48a");
  ctx.fillStyle = "#2a6f9a";
  ctx.fill(curve(".04 -1.38, .08 -1.5, .22 -1.51, .3 -1.41, .17 -1.42"));
  ctx.fillStyle = "#e8402c";
  // The middle and the end of the scarf move in opposite directions, while the points at the neck
  // stay still.
  const flutter = Math.sin(turn * 2) * 0.04;
  ctx.fill(
    curve([
      [0.08, -1.26],
      [-0.14, -1.3 + flutter],
      [-0.42, -1.22 - flutter],
      [-0.38, -1.16 - flutter],
      [-0.1, -1.2 + flutter],
      [0.1, -1.2],
    ]),
  );
}

/** Somebody cycles past fields and hills in the morning. */
export function ride({ ctx, width, height, phase, seed }) {
  const layers = once(`hills ${seed} ${width}`, () =>
    ["#b8cfd0", "#8fb8a0", "#6a9a5a", "#4a7a3c"].map((colour, i) =>
      strip(width * 2, height, (layer) => {
        const edge = ridgeNoise(`hill ${i}`, 3, 4);
        // 41 points include both ends, so the last lies exactly on the strip's right edge. The
        // hills join without a step only if `edge(4)` equals `edge(0)`.
        const outline = Array.from({ length: 41 }, (_, k) => [
          (k / 40) * width * 2,
          height * (0.42 + i * 0.115 - 0.16 * edge((k / 40) * 4)),
        ]);
        // Trees stand on points of the outline, and the hillside is filled after them to cover
        // their feet.
        const random = seeded(`hill trees ${i}`);
        for (let k = 0; k < 9 + i * 4; k++) {
          const [x, y] = outline[random.whole(1, 39)];
          const size = height * (0.018 + i * 0.013) * random.between(0.7, 1.3);
          layer.fillStyle = linear(
            layer,
            [x - size, y - size * 4, x + size, y],
            [lighter(colour, 0.18), darker(colour, 0.3)],
          );
          if (random.chance(0.5))
            layer.fill(
              curve([
                [x, y - size * 4.6],
                [x + size * 0.7, y - size * 1.6],
                [x, y + size * 0.2],
                [x - size * 0.7, y - size * 1.6],
              ]),
            );
          else
            for (const [dx, dy] of points("-.6 -.5, .6 -.6, 0 -1.3"))
              disc(
                layer,
                x + dx * size,
                y + dy * size,
                size,
                mix(colour, dy < -1 ? "#ffffff" : "#102010", 0.14),
              );
        }
        layer.fillStyle = linear(
          layer,
          [0, height * 0.4, 0, height],
          [lighter(colour, 0.15), darker(colour, 0.15)],
        );
        const path = new Path2D();
        path.moveTo(0, height);
        for (const [x, y] of outline) path.lineTo(x, y);
        path.lineTo(width * 2, height);
        layer.fill(path);
      }),
    ),
  );
  flood(ctx, linear(ctx, [0, 0, 0, height * 0.5], ["#7fc0dc", "#d8ecdf", "#ffe9bd"]));
  // Plain colours take even places, here 0 and 1, and pairs name their own. The sharp fall from
  // 0.24 to 0.27 makes the rim of the sun, the rest its halo.
  const sun = ["#fffdf0", [0.24, "#fffbe4"], [0.27, veil("#fff0c0", 0.5)], veil("#fff0c0", 0)];
  shine(ctx, width * 0.3, height * 0.24, width * 0.5, sun);
  for (const [i, layer] of layers.entries()) pass(ctx, layer, phase, i + 1);
  ctx.fillStyle = linear(ctx, [0, height * 0.82, 0, height], ["#8a8078", "#5a524e"]);
  ctx.fillRect(0, height * 0.82, width, height * 0.18);
  ctx.fillStyle = "#f4ecd8";
  // The dashes move 32 quarter widths per loop, or 8 widths. That equals the nearest hills, 4
  // rounds of a strip two widths long, so road and foreground keep the same speed; change them
  // together.
  const dash = width / 4;
  for (let i = -1; i < 6; i++)
    ctx.fillRect((i - ((phase * 32) % 1)) * dash, height * 0.905, dash * 0.5, height * 0.008);
  ctx.fillRect(0, height * 0.826, width, height * 0.004);
  oval(ctx, width * 0.5, height * 0.868, width * 0.36, height * 0.008, "rgba(20,20,30,0.35)");
  placed(ctx, { x: width * 0.5, y: height * 0.868, scale: width * 0.46 }, () =>
    cyclist(ctx, (phase * 6) % 1, "#26242c"),
  );
  vignette(ctx, 0.25);
}
