/*
 * Paints a game from above in layers: the court, slightly turned and enlarged, then faint streaks,
 * shadows, players, ball and a warm tint. Places are kept as shares of the width and height and
 * turned into pixels only when drawn, so shadows and players read the same list. The value of
 * `play` picks the court and also decides the number of players, their size and where they look.
 */
import {
  curve,
  disc,
  flood,
  grain,
  lay,
  lighter,
  linear,
  oval,
  placed,
  sheet,
  veil,
  vignette,
} from "../stage/canvas.mjs";

/** A player from straight above; `angle` is where the player looks. */
function player(ctx, shirt, random, angle) {
  placed(ctx, { angle }, () => {
    // One swing moves both sides in opposite directions: at 0.5 one leg sits at 0.175 and the
    // other at -0.175. The body comes after the limbs and covers their inner ends.
    const swing = random.between(-0.5, 0.5);
    for (const side of [-1, 1]) {
      oval(ctx, 0.35 * side * swing, side * 0.24, 0.34, 0.13, "#e0a880", 0.2 * side);
      oval(ctx, 0.3 * side * swing - 0.12, side * 0.5, 0.3, 0.11, "#d89c74", side * 0.7);
    }
    oval(ctx, -0.05, 0, 0.27, 0.5, linear(ctx, [0, -0.5, 0, 0.5], [lighter(shirt, 0.25), shirt]));
    disc(ctx, 0.06, 0, 0.22, random.pick(["#2a1a14", "#1a1210", "#5a3a20", "#8a6a3c"]));
  });
}

/**
 * Each shape has two readings. With a radius r, w and h are the start and end angles; without one,
 * or with 0, they are the width and height of a box. An end angle of 7 is more than a full turn
 * and so closes the circle, and a box of height 0 gives a straight line.
 */
function marks(ctx, colour, wide, shapes) {
  ctx.strokeStyle = colour;
  ctx.lineWidth = wide;
  for (const [x, y, w, h, r] of shapes) {
    ctx.beginPath();
    if (r) ctx.ellipse(x, y, r, r, 0, w, h);
    else ctx.rect(x, y, w, h);
    ctx.stroke();
  }
}

/**
 * Each painter works in unturned sheet pixels and leaves the tilt to `court`. The keys are the
 * values allowed for `play`; another value fails at the call.
 */
const COURTS = {
  football(ctx, width, height) {
    for (let i = 0; i < 12; i++) {
      ctx.fillStyle = i % 2 ? "#4f9a3c" : "#418a34";
      // The stripes run a full width past either side, so the tilt does not bare their ends, and
      // the extra pixel hides seams between them.
      ctx.fillRect(-width, (i * height) / 12, width * 3, height / 12 + 1);
    }
    marks(ctx, "rgba(255,255,255,0.9)", width * 0.006, [
      [width * 0.06, height * 0.05, width * 0.88, height * 0.9],
      [0, height * 0.5, width * 0.94, 0],
      [width * 0.5, height * 0.5, 0, 7, width * 0.16],
      [width * 0.25, height * 0.05, width * 0.5, height * 0.15],
      [width * 0.25, height * 0.8, width * 0.5, height * 0.15],
      [width * 0.37, height * 0.05, width * 0.26, height * 0.05],
      [width * 0.5, height * 0.2, 0.3, 2.84, width * 0.1],
    ]);
  },
  basketball(ctx, width, height) {
    flood(ctx, "#d9733c");
    ctx.fillStyle = "#2a5f9a";
    ctx.fillRect(width * 0.3, -9, width * 0.4, height * 0.42);
    disc(ctx, width * 0.5, height * 0.95, width * 0.2, "#2a5f9a");
    marks(ctx, "rgba(255,250,240,0.95)", width * 0.009, [
      [width * 0.3, -9, width * 0.4, height * 0.42],
      [width * 0.5, height * 0.41, 0, Math.PI, width * 0.2],
      [width * 0.5, height * 0.08, 0, Math.PI, width * 0.42],
      [-9, height * 0.95, width * 1.1, 0],
      [width * 0.5, height * 0.95, 0, 7, width * 0.2],
    ]);
    marks(ctx, "#ff5a2c", width * 0.01, [[width * 0.5, height * 0.075, 0, 7, width * 0.035]]);
    ctx.fillStyle = "#f5f2ea";
    ctx.fillRect(width * 0.4, height * 0.035, width * 0.2, height * 0.008);
  },
  track(ctx, width, height) {
    flood(ctx, "#4f8f3f");
    // The largest disc goes first and each smaller one covers its middle, leaving a ring as a
    // lane. Counting upwards would bury all but the last. Disc 0 is the green infield.
    for (let i = 8; i >= 0; i--) {
      const r = width * (0.42 + i * 0.115);
      disc(ctx, width * -0.05, height * 1.02, r, i ? (i % 2 ? "#c4523a" : "#b94a34") : "#5a9a45");
      marks(ctx, "rgba(255,250,240,0.9)", width * 0.006, [[width * -0.05, height * 1.02, 0, 7, r]]);
    }
  },
};

/** A game seen from the air, with the long shadows of the afternoon. */
export function court({ ctx, width, height, random, play = "football", teams = ["#e8402c", "#f5f2ea"] }) {
  placed(ctx, { x: width / 2, y: height / 2, angle: 0.12, scale: 1.12 }, () => {
    // Moves the origin back to the corner, so that the turn and the scale happen around the middle
    // of the sheet.
    ctx.translate(-width / 2, -height / 2);
    COURTS[play](ctx, width, height);
  });
  for (let i = 0; i < 900; i++) {
    ctx.fillStyle = veil(random.chance(0.5) ? "#ffffff" : "#000000", 0.03);
    ctx.fillRect(random() * width, random() * height, width * random.between(0.01, 0.05), height * 0.004);
  }
  const size = width * (play === "football" ? 0.026 : 0.052);
  const spots = Array.from({ length: play === "football" ? 16 : 7 }, (_, i) => {
    if (play !== "track") return [random.between(0.1, 0.9), random.between(0.1, 0.92)];
    // Runner i gets a lane of its own: runner 0 has radius 0.475, between the discs of 0.42 and
    // 0.535. The radius is a share of the width, so the y below is multiplied by width / height to
    // keep the curve round.
    const [a, r] = [-1.32 + i * 0.17, 0.475 + i * 0.115];
    return [-0.05 + Math.cos(a) * r, 1.02 + (Math.sin(a) * r * width) / height];
  });
  // Needs at least four spots; the lists above have 16 or 7.
  const ball = [spots[3][0] + 0.06, spots[3][1] + 0.03];
  const shadows = sheet(width, height);
  for (const [x, y] of [...spots, ball]) {
    placed(shadows, { x: x * width, y: y * height, angle: 0.62, scale: size }, () => {
      const small = x === ball[0] ? 0.4 : 1;
      shadows.fillStyle = linear(shadows, [0, 0, 4.4, 0], ["rgba(10,15,40,0.62)", "rgba(10,15,40,0.3)"]);
      shadows.fill(
        curve([
          [0, -0.3 * small],
          [2.6 * small, -0.42 * small],
          [3.9 * small, 0],
          [2.6 * small, 0.42 * small],
          [0, 0.3 * small],
        ]),
      );
    });
  }
  // All shadows go down together before the first player, so none falls across a player.
  lay(ctx, shadows, { blur: width * 0.0016 });
  spots.forEach(([x, y], i) => {
    // A quarter turn added to a runner's place on the circle makes the runner look along the lane;
    // in the other games everyone faces the ball.
    const angle = play === "track" ? -1.32 + i * 0.17 + Math.PI / 2 : Math.atan2(ball[1] - y, ball[0] - x);
    placed(ctx, { x: x * width, y: y * height, scale: size }, () =>
      player(ctx, teams[i % teams.length], random, angle),
    );
  });
  if (play !== "track")
    disc(ctx, ball[0] * width, ball[1] * height, size * 0.3, play === "football" ? "#ffffff" : "#f08a2c");
  flood(
    ctx,
    linear(
      ctx,
      [0, 0, width, height],
      ["rgba(255,225,150,0.8)", "rgba(255,200,120,0.1)", "rgba(30,20,90,0.6)"],
    ),
    "soft-light",
  );
  vignette(ctx, 0.3);
  grain(ctx, 0.07);
}
