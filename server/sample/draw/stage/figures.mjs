import {
  curve,
  darker,
  disc,
  lighter,
  line,
  linear,
  oval,
  points,
  radial,
  shine,
  veil,
  within,
} from "./canvas.mjs";

/** Small figures for wide pictures. Each stands with its feet at 0, 0, is one measure tall and looks to the right. */

/** An arm or leg in two parts from `from` to `to`; it bends towards `way` (1 or -1). */
export function limb(ctx, from, to, [upper, lower], way, thick) {
  const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
  const reach = Math.min(Math.hypot(dx, dy), upper + lower - 0.001);
  const turn = Math.acos(
    Math.max(-1, Math.min(1, (upper ** 2 + reach ** 2 - lower ** 2) / (2 * upper * reach))),
  );
  const angle = Math.atan2(dy, dx) + way * turn;
  const knee = [from[0] + Math.cos(angle) * upper, from[1] + Math.sin(angle) * upper];
  ctx.lineCap = ctx.lineJoin = "round";
  ctx.lineWidth = thick;
  ctx.beginPath();
  ctx.moveTo(...from);
  ctx.lineTo(...knee);
  ctx.lineTo(...to);
  ctx.stroke();
}

/** Where a foot is in a step: on the ground half of the time, then through the air. */
export function step(x, phase, stride, lift) {
  const a = phase * Math.PI * 2;
  return [x + Math.cos(a) * stride, Math.min(0, -Math.sin(a) * lift)];
}

export function walker(ctx, colour, phase) {
  ctx.strokeStyle = ctx.fillStyle = colour;
  for (const late of [0, 0.5])
    limb(ctx, [0, -0.5], step(0, phase + late, 0.13, 0.05), [0.26, 0.26], -1, 0.085);
  ctx.fill(curve("-.08 -.84, .08 -.84, .11 -.6, .09 -.42, -.09 -.42, -.1 -.6"));
  limb(ctx, [0, -0.8], [0.08, -0.5], [0.18, 0.18], 1, 0.055);
  disc(ctx, 0.01, -0.94, 0.066, colour);
}

/** Somebody who sits on the ground and looks at the view. */
export function sitter(ctx, colour) {
  ctx.strokeStyle = ctx.fillStyle = colour;
  ctx.fill(curve("-.1 -.5, .08 -.5, .14 -.2, .14 0, -.16 0, -.15 -.25"));
  limb(ctx, [0.03, -0.06], [0.36, 0], [0.22, 0.22], -1, 0.08);
  limb(ctx, [0, -0.42], [0.2, -0.2], [0.16, 0.16], 1, 0.05);
  disc(ctx, 0, -0.6, 0.075, colour);
}

export function camel(ctx, colour, phase, cloth) {
  ctx.strokeStyle = ctx.fillStyle = colour;
  for (const [x, late] of points("-.3 0, .26 .25, -.36 .5, .32 .75")) {
    limb(ctx, [x, -0.48], step(x, phase + late, 0.1, 0.05), [0.26, 0.26], x < 0 ? 1 : -1, 0.055);
  }
  ctx.fill(curve("-.5 -.6, -.28 -.74, -.04 -.98, .18 -.74, .42 -.64, .42 -.48, 0 -.4, -.42 -.44"));
  ctx.lineWidth = 0.11;
  line(ctx, ".36 -.56, .6 -.48, .72 -.7, .76 -.96");
  oval(ctx, 0.84, -1, 0.12, 0.055, colour, 0.15);
  ctx.lineWidth = 0.025;
  line(ctx, "-.5 -.6, -.58 -.4");
  if (cloth) {
    ctx.fillStyle = cloth;
    ctx.fill(curve("-.24 -.78, -.04 -1.02, .16 -.78, .14 -.52, -.22 -.52"));
  }
}

export function sailboat(ctx, hull, sail) {
  ctx.fillStyle = linear(ctx, [-0.3, 0, 0.4, 0], [lighter(sail, 0.1), sail, darker(sail, 0.3)]);
  ctx.fill(curve(".02 -1, .42 -.2, .02 -.16", { tension: 0.3 }));
  ctx.fill(curve("-.03 -.88, -.32 -.2, -.03 -.17", { tension: 0.3 }));
  ctx.fillStyle = hull;
  ctx.fillRect(-0.012, -1, 0.022, 0.9);
  ctx.fill(curve("-.42 -.12, .5 -.14, .34 .03, -.32 .03", { tension: 0.2 }));
}

export function gull(ctx, colour, beat = 0) {
  ctx.fillStyle = colour;
  const tip = -0.25 - beat * 0.3;
  ctx.fill(
    curve([
      [0, 0.04],
      [0.3, -0.16 - beat * 0.08],
      [0.75, tip],
      [0.34, -0.04],
      [0, 0.12],
      [-0.34, -0.04],
      [-0.75, tip],
      [-0.3, -0.16 - beat * 0.08],
    ]),
  );
}

/** A hot-air balloon, hanging from the middle of its envelope; `lit` is the side of the sun. */
export function balloon(ctx, colours, lit = -1) {
  const skin = curve("0 -.6, .42 -.5, .6 -.12, .46 .3, .15 .66, -.15 .66, -.46 .3, -.6 -.12, -.42 -.5");
  within(ctx, skin, () => {
    for (let i = 8; i >= 0; i--) {
      const wide = 0.62 * Math.sin(((i + 0.5) / 9) * (Math.PI / 2));
      oval(ctx, 0, 0, wide, 0.9, colours[i % colours.length]);
    }
    ctx.fillStyle = colours[colours.length - 1];
    ctx.fillRect(-1, 0.12, 2, 0.1);
    ctx.fillStyle = radial(
      ctx,
      [lit * 0.26, -0.24, 1],
      ["rgba(255,250,225,0.6)", "rgba(255,240,210,0.06)", "rgba(40,15,60,0.55)"],
    );
    ctx.fillRect(-1, -1, 2, 2);
  });
  ctx.strokeStyle = "rgba(40,25,25,0.8)";
  ctx.lineWidth = 0.01;
  for (const x of [-1, 1])
    line(ctx, [
      [x * 0.13, 0.66],
      [x * 0.08, 0.86],
    ]);
  ctx.fillStyle = linear(ctx, [-0.1, 0, 0.1, 0], ["#a8743c", "#5a3418"]);
  ctx.fillRect(-0.095, 0.85, 0.19, 0.14);
  shine(ctx, 0, 0.72, 0.12, ["#fff0b0", veil("#ff9a30", 0.6), veil("#ff9a30", 0)]);
}
