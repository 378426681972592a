import { person, somebody } from "../../server/sample/draw/scenes/people.mjs";
import {
  curve,
  disc,
  lighter,
  line,
  linear,
  oval,
  placed,
  points,
  posterize,
  shine,
  within,
} from "../../server/sample/draw/stage/canvas.mjs";
import { balloon } from "../../server/sample/draw/stage/figures.mjs";
import { seeded } from "../../server/sample/draw/stage/random.mjs";
import { drawMark, GREEN } from "./mark.mjs";

/** The mark alone, or as the icon of an app: `share` is how much of the width it takes. */
export function icon({ ctx, width, colour = "#ffffff", ground, round = 0, share = 0.62 }) {
  if (ground) {
    ctx.fillStyle = ground;
    ctx.beginPath();
    ctx.roundRect(0, 0, width, width, round * width);
    ctx.fill();
  }
  placed(ctx, { x: width / 2, y: width / 2, scale: width * share }, () => drawMark(ctx, colour));
}

/** Somebody of whom there is no picture. */
export function nobody({ ctx, width }) {
  ctx.fillStyle = "#dcdfe3";
  ctx.fillRect(0, 0, width, width);
  disc(ctx, width / 2, width * 0.4, width * 0.19, "#a3a9b1");
  oval(ctx, width / 2, width * 0.98, width * 0.36, width * 0.34, "#a3a9b1");
}

function portrait(ctx, x, y, radius, look, ring) {
  disc(ctx, x, y, radius * 1.1, "#ffffff");
  const circle = new Path2D();
  circle.arc(x, y, radius, 0, Math.PI * 2);
  within(ctx, circle, () => {
    ctx.fillStyle = linear(
      ctx,
      [x - radius, y - radius, x + radius, y + radius],
      [lighter(look.wall, 0.3), look.wall],
    );
    ctx.fillRect(x - radius, y - radius, radius * 2, radius * 2);
    placed(ctx, { x, y: y + radius * 0.1, scale: radius / 1.75 }, () =>
      person(ctx, look, seeded("portrait")),
    );
  });
  ctx.strokeStyle = ring;
  ctx.lineWidth = radius * 0.07;
  ctx.stroke(circle);
}

export const WOMAN = {
  ...somebody(seeded("first"), "woman"),
  style: "wavy",
  hair: "#3a2218",
  skin: "#eebf9c",
  clothes: "#e8b23a",
  wall: "#f08f6e",
  glasses: null,
  laugh: true,
  collar: "round",
  earrings: true,
  old: false,
  tilt: 0.05,
};
export const MAN = {
  ...somebody(seeded("second"), "man"),
  style: "quiff",
  hair: "#241915",
  skin: "#e0a57e",
  clothes: "#2b6b73",
  wall: "#8fc6c0",
  glasses: "round",
  beard: "short",
  laugh: true,
  collar: "shirt",
  old: false,
  tilt: -0.05,
};

/** Two accounts and the arrows between them; a finger taps twice. */
export function accounts({ ctx, width }) {
  const unit = width / 500;
  ctx.scale(unit, unit);
  portrait(ctx, 148, 172, 108, WOMAN, GREEN);
  portrait(ctx, 352, 300, 108, MAN, "#b9c2b3");
  ctx.lineCap = ctx.lineJoin = "round";
  ctx.lineWidth = 17;
  ctx.strokeStyle = GREEN;
  line(ctx, "292 100, 360 98, 392 160");
  line(ctx, "362 140, 394 166, 420 134", 0);
  // The finger, and the two rings of its taps.
  ctx.strokeStyle = "rgba(59,151,4,0.45)";
  ctx.lineWidth = 8;
  for (const radius of [30, 52]) {
    ctx.beginPath();
    ctx.arc(176, 262, radius, 0, 7);
    ctx.stroke();
  }
  const hand = curve(
    "160 268, 176 254, 192 268, 196 336, 226 342, 256 360, 254 420, 236 462, 172 462, 132 410, 126 380, 142 372, 162 392",
    { tension: 0.7 },
  );
  ctx.fillStyle = linear(ctx, [130, 260, 250, 460], ["#f9d5b8", "#e0a57e"]);
  ctx.fill(hand);
  ctx.strokeStyle = "#8a5236";
  ctx.lineWidth = 6;
  ctx.stroke(hand);
  posterize(ctx, 32);
}

/** A new version has arrived: the app comes by balloon. */
export function update({ ctx, width, height }) {
  const cloud = points(".5 .03, .85 .12, .98 .48, .88 .86, .5 .95, .12 .86, .02 .5, .16 .13");
  const sky = curve(cloud.map(([x, y]) => [x * width, y * height]));
  within(ctx, sky, () => {
    ctx.fillStyle = linear(ctx, [0, 0, 0, height], ["#a9dcef", "#eef8e2"]);
    ctx.fillRect(0, 0, width, height);
    disc(ctx, width * 0.78, height * 0.26, width * 0.07, "#fff3c0");
    for (const [x, y, r] of [
      [0.14, 0.4, 0.06],
      [0.22, 0.36, 0.08],
      [0.3, 0.41, 0.055],
      [0.78, 0.55, 0.05],
      [0.85, 0.51, 0.07],
      [0.93, 0.56, 0.05],
    ])
      disc(ctx, x * width, y * height, r * width, "#ffffff");
    for (const [y, colour] of [
      [0.78, "#a5d67e"],
      [0.86, "#6fb544"],
    ]) {
      ctx.fillStyle = colour;
      ctx.fill(
        curve(
          [
            [-0.1, 1.2],
            [-0.1, y],
            [0.2, y - 0.06],
            [0.5, y + 0.02],
            [0.8, y - 0.05],
            [1.1, y],
            [1.1, 1.2],
          ].map(([px, py]) => [px * width, py * height]),
        ),
      );
    }
  });
  placed(ctx, { x: width * 0.5, y: height * 0.4, scale: width * 0.42 }, () =>
    balloon(ctx, [GREEN, "#ffffff", "#ffd25a"]),
  );
  const [x, y, size] = [width * 0.5, height * 0.865, width * 0.19];
  ctx.fillStyle = linear(
    ctx,
    [x - size / 2, y - size / 2, x + size / 2, y + size / 2],
    [lighter(GREEN, 0.15), GREEN],
  );
  ctx.beginPath();
  ctx.roundRect(x - size / 2, y - size / 2, size, size, size * 0.23);
  ctx.fill();
  placed(ctx, { x, y, scale: size * 0.64 }, () => drawMark(ctx, "#ffffff"));
  const badge = [x + size * 0.5, y - size * 0.48, size * 0.2];
  shine(ctx, ...badge, ["#ff7a5a", "#f0442c"]);
  ctx.strokeStyle = "#ffffff";
  ctx.lineCap = ctx.lineJoin = "round";
  ctx.lineWidth = size * 0.06;
  line(ctx, [
    [badge[0], badge[1] + size * 0.1],
    [badge[0], badge[1] - size * 0.1],
  ]);
  line(
    ctx,
    [
      [badge[0] - size * 0.08, badge[1] - size * 0.02],
      [badge[0], badge[1] - size * 0.1],
      [badge[0] + size * 0.08, badge[1] - size * 0.02],
    ],
    0,
  );
  posterize(ctx, 24);
}
