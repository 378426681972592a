/*
 * Invents people from a random generator and paints them in layers with vector shapes. `somebody`
 * settles a look, a plain record that the drawing functions read and do not change; `person` turns
 * it into a picture from back to front: hair behind, body, head, then hair or cloth in front.
 * `portrait` and `friends` set up the background and a scale in heads before they call it. The
 * same generator serves the look and the strands of hair, so the order of draws decides the
 * result.
 */
import {
  curve,
  darker,
  disc,
  flood,
  grain,
  lighter,
  line,
  linear,
  mix,
  oval,
  placed,
  points,
  radial,
  veil,
  within,
} from "../stage/canvas.mjs";
import { backdrop } from "../stage/perform.mjs";

/**
 * People from the shoulders up. All measures are in heads: the face is about 1.6 wide and 2.1 high, its middle is at
 * 0, 0, and the picture reaches from -2 to 2.
 */
const SKINS = ["#f6d3b8", "#eebf9c", "#e0a57e", "#c98a60", "#a86b45", "#7d4a2e"];
/**
 * Order matters here: `somebody` takes the first four as the common dark colours and positions 5
 * and 6 as the greys of old people.
 */
const HAIRS = ["#1d1512", "#2f1f18", "#4b2e1d", "#7a4a28", "#b07a3c", "#9a9590", "#d9d5ce", "#8a3320"];
const CLOTHES = [
  "#d9553f",
  "#2b6b73",
  "#e8b23a",
  "#3c4a78",
  "#7a9a4c",
  "#f0e3d0",
  "#8c4a7a",
  "#222a35",
  "#e58ba0",
  "#4aa39a",
];
const WALLS = [
  "#f2c14e",
  "#8fc6c0",
  "#f08f6e",
  "#a5b8e0",
  "#c9dba0",
  "#f4b6c2",
  "#6f8fb5",
  "#e7d7bf",
  "#c3a4d6",
  "#5f9f86",
];
/**
 * A style needs an entry in `HAIR_FRONT`, or a place in the list of covered heads in `person`,
 * which calls the entry without a check.
 */
const WOMEN = ["long", "wavy", "bob", "bun", "curls", "scarf", "shawl", "hijab", "ponytail"];
const MEN = ["crop", "parted", "quiff", "curly", "bald", "wavyTop", "cap"];

/** Somebody at random, as `kind` ("woman" or "man"). */
export function somebody(random, kind) {
  const woman = kind === "woman";
  // Fields draw from one generator in the order written, so a new draw changes everything after it
  // for the same seed.
  const old = random.chance(0.12);
  // The wall comes first because clothes and scarf leave out its colour.
  const wall = random.pick(WALLS);
  // Repeated entries are weights: two of six beards are null, so a third of the men have none, and
  // two of five eye colours are the same brown. Hair that is not old comes from the first four
  // colours in 0.75 + 0.25 * 0.5, or about 88 of 100 cases.
  return {
    woman,
    wall,
    skin: random.pick(SKINS),
    hair: old ? random.pick(HAIRS.slice(5, 7)) : random.pick(random.chance(0.75) ? HAIRS.slice(0, 4) : HAIRS),
    style: random.pick(woman ? WOMEN : MEN),
    clothes: random.pick(CLOTHES.filter((colour) => colour !== wall)),
    scarf: random.pick(CLOTHES.filter((colour) => colour !== wall)),
    collar: random.pick(["round", "shirt", "v", "high"]),
    beard: woman ? null : random.pick([null, null, "stubble", "full", "short", "moustache"]),
    glasses: random.chance(0.28) ? random.pick(["round", "square", "sun"]) : null,
    earrings: woman && random.chance(0.5),
    laugh: random.chance(0.45),
    tilt: random.between(-0.09, 0.09),
    eyes: random.pick(["#3a2416", "#3a2416", "#5a3a1c", "#4d6b4a", "#46708c"]),
    jaw: random.between(0.92, 1.06),
    old,
  };
}

/**
 * `jaw` moves only the two points at 0.78. For a man they lie between 0.48 and 0.55 from the
 * middle, while temples and chin stay put, so hair and beard outlines still fit.
 */
function face({ jaw, woman }) {
  const w = woman ? 0.74 : 0.79;
  return curve([
    [0, -1.02],
    [w * 0.72, -0.8],
    [w, -0.2],
    [w * 0.94, 0.3],
    [w * 0.66 * jaw, 0.78],
    [0, 1.06],
    [-w * 0.66 * jaw, 0.78],
    [-w * 0.94, 0.3],
    [-w, -0.2],
    [-w * 0.72, -0.8],
  ]);
}

/** Hair lies in strands: fine lines of light and shadow that follow `flow` through the given shape. */
function strands(ctx, shape, colour, flow, random) {
  ctx.fillStyle = linear(ctx, [-0.8, -1.3, 0.9, 1.4], [lighter(colour, 0.14), colour, darker(colour, 0.3)]);
  ctx.fill(shape);
  // The strands run past the outline on purpose; clipping trims them. `share` goes from 0 to 1
  // across the 46 lines, and `flow` decides what that means.
  within(ctx, shape, () => {
    for (let i = 0; i < 46; i++) {
      ctx.strokeStyle = random.chance(0.5)
        ? veil(lighter(colour, 0.4), 0.2)
        : veil(darker(colour, 0.5), 0.25);
      ctx.lineWidth = random.between(0.012, 0.035);
      ctx.stroke(flow(i / 45, random));
    }
  });
}

/**
 * The first call fixes the spread and the wave, the second is made by `strands` for each line.
 * Strands start close together at the crown and fan out. The random sign is drawn even when `wave`
 * is 0, so straight hair uses up a number too.
 */
const falling =
  (spread, wave = 0) =>
  (share, random) => {
    const x = (share * 2 - 1) * spread;
    const sway = wave * (random() > 0.5 ? 1 : -1);
    return curve(
      [
        [x * 0.15, -1.35],
        [x * 0.8, -0.8],
        [x + sway, 0],
        [x * 1.05 - sway, 0.8],
        [x * 1.1 + sway, 2],
      ],
      { open: true },
    );
  };
/**
 * Strands sweep from the left temple over the crown to the right. `lean` stretches how far their
 * starts are spread, and the generator is not used.
 */
const combed = (lean) => (share) =>
  curve(
    [
      [-1 + share * 0.6 * lean, -0.5 - share * 0.9],
      [share * 0.8 - 0.4, -1.2 + share * 0.1],
      [0.4 + share * 0.7, -0.6 - share * 0.4],
    ],
    {
      open: true,
    },
  );

/** Each of these gives a way to draw the hair of somebody in a certain shape. */
const hanging =
  (shape, flow) =>
  (ctx, { hair }, random) =>
    strands(ctx, curve(shape), hair, flow, random);
/**
 * Works like `hanging`, with another tension and a combed flow unless one is given.
 */
const fringe =
  (shape, flow = combed(1)) =>
  (ctx, { hair }, random) =>
    strands(ctx, curve(shape, { tension: 0.9 }), hair, flow, random);
const curled =
  (spots, size) =>
  (ctx, { hair }, random) => {
    // The discs overlap, so a shuffled order hides the row in which `around` made them.
    for (const [x, y] of random.shuffle(spots)) {
      const r = size * random.between(0.8, 1.2);
      const light = [lighter(hair, 0.2), hair, darker(hair, 0.35)];
      disc(ctx, x, y, r, radial(ctx, [x - r * 0.3, y - r * 0.4, r * 1.4], light));
    }
  };

/**
 * Gives points on an arc with both ends included, so `count` must be at least 2: with 1 the
 * division is 0 / 0 and the point is not a number. The y axis points down, so -1.57 is the top of
 * the head, and an arc from -3.6 to 0.46 passes over it and ends a little below the middle on both
 * sides.
 */
function around(from, to, count, rx, ry, y = 0) {
  return Array.from({ length: count }, (_, i) => {
    const a = from + ((to - from) * i) / (count - 1);
    return [Math.cos(a) * rx, y + Math.sin(a) * ry];
  });
}

/**
 * These shapes are painted before the body, so neck and shoulders cover them. A style without an
 * entry gets `short`, except `bald`.
 */
const HAIR_BEHIND = {
  long: hanging("0 -1.4, .95 -1, 1.12 0, 1.1 1.3, .9 1.9, -.9 1.9, -1.1 1.3, -1.12 0, -.95 -1", falling(1.1)),
  wavy: hanging(
    "0 -1.45, 1 -1.05, 1.2 -.3, 1.1 .3, 1.32 .9, 1.05 1.5, -1.05 1.5, -1.32 .9, -1.1 .3, -1.2 -.3, -1 -1.05",
    falling(1.2, 0.16),
  ),
  bob: hanging(
    "0 -1.42, .95 -1.05, 1.14 -.1, 1.08 .72, .6 .9, -.6 .9, -1.08 .72, -1.14 -.1, -.95 -1.05",
    falling(1.1),
  ),
  // The knot goes first and the hair on the head covers its lower end.
  bun: (ctx, { hair }, random) => {
    strands(ctx, curve("0 -1.72, .4 -1.56, .38 -1.2, -.38 -1.2, -.4 -1.56"), hair, combed(1), random);
    strands(ctx, curve("0 -1.38, .85 -.95, .95 0, 0 .4, -.95 0, -.85 -.95"), hair, falling(0.9), random);
  },
  ponytail: hanging(
    ".1 -1.42, .9 -1, 1.15 -.5, 1.5 .2, 1.45 1.2, 1.15 1.5, .95 .7, 0 .3, -.92 0, -.85 -.95",
    falling(1.3, 0.05),
  ),
  curls: curled(
    [...around(-3.6, 0.46, 24, 1.0, 1.02, -0.1), ...around(-3.9, 0.75, 30, 1.2, 1.18, 0.05)],
    0.21,
  ),
};

/** Short hair, seen around the edge of the head. */
const short = fringe("0 -1.3, .7 -1.08, .92 -.4, .84 .02, .5 .1, -.5 .1, -.84 .02, -.92 -.4, -.7 -1.08");

/**
 * The outline runs along the outside of the hair and back along the hairline, so the face stays
 * free: the inner edge rises to -.98 at the parting and falls to .1 beside the cheeks.
 */
const PARTING =
  "-.05 -1.38, .62 -1.2, .95 -.6, .86 .1, .74 -.35, .3 -.82, -.05 -.98, -.42 -.78, -.74 -.3, -.86 .1, -.95 -.6, -.66 -1.2";

/**
 * These lie over the finished face. Their inner edges are the hairline, so a point moved down
 * there covers brow or eyes.
 */
const HAIR_FRONT = {
  long: fringe(PARTING, falling(0.9)),
  wavy: fringe(
    ".25 -1.42, .9 -1, 1.02 -.3, .84 .2, .78 -.4, .35 -.86, -.4 -.6, -.8 -.05, -.92 .3, -1.02 -.4, -.7 -1.2",
    combed(1.2),
  ),
  bob: fringe(
    "0 -1.4, .8 -1.1, .95 -.3, .8 .1, .74 -.42, .3 -.48, -.3 -.5, -.74 -.42, -.8 .1, -.95 -.3, -.8 -1.1",
    falling(0.8),
  ),
  bun: fringe("0 -1.36, .68 -1.1, .86 -.3, .72 -.5, .3 -.92, -.3 -.92, -.72 -.5, -.86 -.3, -.68 -1.1"),
  ponytail: fringe(".1 -1.38, .7 -1.1, .86 -.2, .74 -.5, .1 -.9, -.5 -.62, -.78 -.1, -.88 -.5, -.6 -1.18"),
  curls: curled(
    [...around(-2.85, -0.3, 14, 0.8, 0.86, -0.28), ...around(-2.75, -0.4, 12, 0.66, 1.02, -0.25)],
    0.19,
  ),
  crop: fringe(
    "0 -1.3, .66 -1.08, .88 -.5, .82 -.1, .72 -.5, .5 -.78, -.5 -.78, -.72 -.5, -.82 -.1, -.88 -.5, -.66 -1.08",
  ),
  parted: fringe(
    ".2 -1.42, .78 -1.1, .9 -.5, .82 -.08, .72 -.55, .4 -.72, -.2 -.72, -.52 -.98, -.72 -.5, -.82 -.08, -.9 -.6, -.6 -1.2",
    combed(1.3),
  ),
  quiff: fringe(
    ".15 -1.62, .68 -1.42, .9 -.7, .82 -.05, .74 -.55, .45 -.88, -.45 -.84, -.74 -.5, -.82 -.05, -.9 -.7, -.55 -1.3",
    combed(0.8),
  ),
  wavyTop: fringe(
    "0 -1.46, .7 -1.25, 1 -.6, .92 .1, .78 -.35, .52 -.62, .22 -.55, -.12 -.8, -.45 -.56, -.78 -.35, -.92 .1, -1 -.6, -.7 -1.25",
    falling(0.9, 0.12),
  ),
  curly: curled(
    [...around(-3.05, -0.09, 18, 0.82, 0.86, -0.28), ...around(-2.8, -0.35, 14, 0.64, 0.78, -0.38)],
    0.18,
  ),
  // The empty function is needed, since `person` calls the entry of every uncovered style.
  bald: () => {},
  // The cap borrows the scarf colour. Its brim is filled second to lie over the crown.
  cap(ctx, { scarf }) {
    ctx.fillStyle = linear(ctx, [-1, -1.4, 1, 0], [lighter(scarf, 0.2), scarf, darker(scarf, 0.3)]);
    ctx.fill(curve("0 -1.48, .7 -1.28, .92 -.72, .5 -.64, -.5 -.64, -.92 -.72, -.7 -1.28"));
    ctx.fillStyle = darker(scarf, 0.25);
    ctx.fill(curve("-.95 -.68, 0 -.84, .95 -.68, 1.05 -.5, 0 -.6, -1.05 -.5"));
  },
};

const underScarf = fringe("0 -1.2, .6 -1, .78 -.4, .66 -.5, .1 -.84, -.4 -.66, -.76 -.1, -.8 -.5, -.6 -1");

/** Cloth around the head; hair shows at the front unless it is a closed hijab. */
function headscarf(ctx, look, random, front) {
  // This runs twice per person: with `front` false before the body, for the cloth down the back,
  // and with true after the face, for the hood. Without the first pass nothing would show behind
  // the neck.
  const { scarf, style } = look;
  // The shape is returned so that the folds can be clipped to it. Inside this function `points` is
  // the argument and hides the imported function, which the code further down uses.
  const cloth = (points) => {
    const shape = curve(points);
    ctx.fillStyle = linear(ctx, [-1, -1.4, 1, 1.6], [lighter(scarf, 0.25), scarf, darker(scarf, 0.32)]);
    ctx.fill(shape);
    return shape;
  };
  if (!front) {
    const shape = cloth(
      "0 -1.5, .85 -1.2, 1.16 -.3, 1.1 .8, 1.3 1.7, -1.3 1.7, -1.1 .8, -1.16 -.3, -.85 -1.2",
    );
    within(ctx, shape, () => {
      // Nine folds gather toward the crown: from -1.3 to 1.1 at the hem they narrow to between
      // -0.24 and 0.24 at the top.
      for (let i = 0; i < 9; i++) {
        ctx.strokeStyle = i % 2 ? veil(darker(scarf, 0.5), 0.25) : veil(lighter(scarf, 0.6), 0.2);
        ctx.lineWidth = 0.07;
        line(ctx, [
          [-1.3 + i * 0.3, 1.8],
          [(i - 4) * 0.26, 0.9],
          [(i - 4) * 0.24, -0.4],
          [(i - 4) * 0.06, -1.5],
        ]);
      }
    });
    return;
  }
  // The hair has to be there before the hood, which covers its outer edge.
  if (style !== "hijab") underScarf(ctx, look, random);
  const open = style === "hijab" ? 0.72 : 0.78;
  // Two outlines in one path, filled by the even-odd rule, leave the face open. In a hijab the
  // opening is narrower and starts at -0.82 instead of -1.08, below the hairline.
  const hood = new Path2D();
  hood.addPath(
    curve("0 -1.5, .82 -1.22, 1.1 -.35, 1.02 .6, .75 1.3, 0 1.62, -.75 1.3, -1.02 .6, -1.1 -.35, -.82 -1.22"),
  );
  const top = style === "hijab" ? -0.82 : -1.08;
  hood.addPath(
    curve([
      [0, top],
      [-open * 0.75, top * 0.78],
      [-open, -0.1],
      [-open * 0.86, 0.5],
      [-0.4, 0.98],
      [0, 1.12],
      [0.4, 0.98],
      [open * 0.86, 0.5],
      [open, -0.1],
      [open * 0.75, top * 0.78],
    ]),
  );
  ctx.fillStyle = linear(ctx, [-1, -1.4, 1, 1.6], [lighter(scarf, 0.3), scarf, darker(scarf, 0.28)]);
  ctx.shadowColor = "rgba(40,15,10,0.45)";
  // Blur is counted in canvas pixels, so this shadow on the face does not grow with the scale of
  // the person.
  ctx.shadowBlur = 5;
  ctx.fill(hood, "evenodd");
  // Without blur and offset no shadow is drawn, so the folds stay clear of it although the colour
  // is still set.
  ctx.shadowBlur = 0;
  ctx.lineWidth = 0.045;
  for (const side of [-1, 1]) {
    ctx.strokeStyle = veil(darker(scarf, 0.55), 0.3);
    line(ctx, points(".2 -1.36, .92 -.5, .86 .5, .3 1.35", side));
  }
  // The wrap under the chin comes last because it covers the lower end of the hood.
  cloth("-.8 1.02, -.1 1.2, .8 .98, 1.1 1.5, .5 1.85, -.6 1.75, -1.1 1.5");
  ctx.strokeStyle = veil(darker(scarf, 0.55), 0.35);
  line(ctx, "-.85 1.3, 0 1.5, .9 1.2");
}

function body(ctx, { clothes, collar, skin, woman }) {
  const wide = woman ? 1.45 : 1.72;
  // The neck reaches down to 2, and the torso filled after it leaves bare only what the collar
  // leaves open.
  ctx.fillStyle = linear(ctx, [0, 0.7, 0, 1.7], [darker(skin, 0.3), darker(skin, 0.1)]);
  ctx.fill(curve("-.36 .6, -.38 1.2, -.6 1.5, 0 2, .6 1.5, .38 1.2, .36 .6"));
  const torso = new Path2D();
  torso.moveTo(-0.46, 1.24);
  // The shoulders run to 2.6, beyond the lower edge at 2, so the end of the body stays out of the
  // picture.
  torso.bezierCurveTo(-0.9, 1.42, -wide, 1.45, -wide - 0.1, 2.6);
  torso.lineTo(wide + 0.1, 2.6);
  torso.bezierCurveTo(wide, 1.45, 0.9, 1.42, 0.46, 1.24);
  // The path is left open at the point of the V, and filling closes it to the start. In the other
  // case the height of the control points sets the depth: 1.66 lets the curve sag to 1.555 in the
  // middle, 1.24 keeps it straight.
  if (collar === "v") torso.lineTo(0, 1.95);
  else
    torso.bezierCurveTo(
      0.3,
      collar === "high" ? 1.24 : 1.66,
      -0.3,
      collar === "high" ? 1.24 : 1.66,
      -0.46,
      1.24,
    );
  ctx.fillStyle = linear(ctx, [-1.5, 1, 1.5, 2.2], [lighter(clothes, 0.16), clothes, darker(clothes, 0.3)]);
  ctx.fill(torso);
  if (collar === "shirt") {
    ctx.fillStyle = lighter(clothes, 0.35);
    for (const side of [-1, 1])
      ctx.fill(curve(points(".44 1.16, .06 1.62, .42 1.86, .66 1.36", side), { tension: 0.2 }));
  }
}

function features(ctx, look) {
  const { skin, hair, eyes, woman, laugh, old, beard } = look;
  const shade = darker(mix(skin, "#a03a20", 0.25), 0.3);
  for (const side of [-1, 1]) {
    oval(
      ctx,
      side * 0.45,
      0.32,
      0.24,
      0.17,
      radial(ctx, [side * 0.45, 0.32, 0.24], [veil("#e8604c", 0.3), veil("#e8604c", 0)]),
    );
    // The origin moves to each eye. The eye itself is the same on both sides, so both glints lie
    // to the left as from one lamp; lashes, brows and outer wrinkles take `side` to be mirrored.
    placed(ctx, { x: side * 0.33, y: -0.08 }, () => {
      const eye = curve("-.16 .02, -.06 -.085, .07 -.085, .16 .02, .05 .08, -.06 .08");
      ctx.fillStyle = "#fdf8f2";
      ctx.fill(eye);
      // The iris, 0.088 in radius, is a little taller than the opening, so the clip lets the lids
      // cut it.
      within(ctx, eye, () => {
        disc(ctx, 0, -0.005, 0.088, eyes);
        disc(ctx, 0, -0.005, 0.048, "#120a08");
        disc(ctx, -0.03, -0.035, 0.022, "#fff");
      });
      ctx.strokeStyle = "#22130f";
      ctx.lineCap = "round";
      ctx.lineWidth = woman ? 0.05 : 0.034;
      line(ctx, "-.17 .02, -.06 -.09, .07 -.09, .17 .01");
      if (woman) line(ctx, points(".16 .01, .22 -.06", side));
      // Old people keep the grey of their hair in the brows; others get them darker than the hair.
      ctx.strokeStyle = old ? hair : darker(hair, 0.2);
      ctx.lineWidth = woman ? 0.05 : 0.085;
      line(ctx, points("-.16 -.24, .02 -.31, .19 -.23", side));
      if (old) {
        ctx.strokeStyle = veil(shade, 0.5);
        ctx.lineWidth = 0.02;
        line(ctx, points(".22 .06, .32 .1", side));
        line(ctx, "-.12 .15, 0 .18, .12 .15");
      }
    });
  }
  ctx.strokeStyle = veil(shade, 0.75);
  ctx.lineWidth = 0.035;
  line(ctx, ".05 -.02, .1 .2, .11 .29, 0 .34, -.08 .31");
  oval(ctx, -0.02, 0.2, 0.035, 0.1, veil("#ffffff", 0.18));

  const lips = woman ? mix("#c2453f", skin, 0.15) : mix("#a8584a", skin, 0.35);
  if (laugh) {
    const mouth = curve("-.29 .54, 0 .585, .29 .54, .17 .72, 0 .77, -.17 .72");
    ctx.fillStyle = "#6b1f22";
    ctx.fill(mouth);
    // Teeth are clipped to the mouth, and the lip line drawn afterwards covers their cut edge.
    within(ctx, mouth, () => oval(ctx, 0, 0.56, 0.25, 0.075, "#fffaf4"));
    ctx.strokeStyle = lips;
    ctx.lineWidth = 0.045;
    ctx.stroke(mouth);
  } else {
    ctx.fillStyle = lips;
    // Full lips are filled only for women; the line of the closed mouth follows for both.
    if (woman) ctx.fill(curve("-.24 .59, -.07 .55, 0 .57, .07 .55, .24 .59, .1 .69, -.1 .69"));
    ctx.strokeStyle = darker(lips, 0.35);
    ctx.lineWidth = 0.035;
    line(ctx, "-.29 .54, -.12 .625, .12 .625, .29 .54");
  }
  // The moustache is drawn here, over the lips, so `beardOn` leaves it out.
  if (beard === "moustache") {
    ctx.fillStyle = hair;
    ctx.fill(curve("0 .41, .18 .42, .33 .56, .12 .52, 0 .5, -.12 .52, -.33 .56, -.18 .42"));
  }
}

function beardOn(ctx, { beard, hair, jaw }, random) {
  if (!beard || beard === "moustache") return;
  // This is how far down the middle of the beard reaches; the chin is at 1.06, so all three go
  // past it.
  const long = { full: 1.38, short: 1.15, stubble: 1.08 }[beard];
  const shape = new Path2D();
  shape.addPath(
    curve([
      [-0.8, -0.08],
      [-0.74, 0.5],
      [-0.56 * jaw, 0.95],
      [0, long],
      [0.56 * jaw, 0.95],
      [0.74, 0.5],
      [0.8, -0.08],
      [0.62, 0.3],
      [0.34, 0.42],
      [0, 0.39],
      [-0.34, 0.42],
      [-0.62, 0.3],
    ]),
  );
  // A second outline around the mouth becomes a hole through the even-odd clip.
  shape.addPath(curve("0 .5, .26 .54, .2 .72, 0 .78, -.2 .72, -.26 .54"));
  // A clip can only be taken back by a restore, which also resets the alpha used for stubble.
  ctx.save();
  ctx.clip(shape, "evenodd");
  ctx.globalAlpha = beard === "stubble" ? 0.28 : 1;
  ctx.fillStyle = linear(ctx, [0, 0, 0, 1.3], [lighter(hair, 0.08), darker(hair, 0.25)]);
  ctx.fillRect(-1, -0.2, 2, 2);
  ctx.lineWidth = 0.02;
  // Hairs are scattered over the whole box and the clip drops those outside the beard.
  for (let i = 0; i < 90; i++) {
    const [x, y] = [random.between(-0.8, 0.8), random.between(0, 1.3)];
    ctx.strokeStyle = random.chance(0.5) ? veil(lighter(hair, 0.4), 0.3) : veil(darker(hair, 0.6), 0.3);
    line(ctx, [
      [x, y],
      [x * 1.03, y + 0.12],
    ]);
  }
  ctx.restore();
}

function spectacles(ctx, { glasses }) {
  if (!glasses) return;
  ctx.strokeStyle = glasses === "round" ? "#8a5a2a" : "#1c1a20";
  ctx.lineWidth = 0.05;
  for (const side of [-1, 1]) {
    const rim = new Path2D();
    // The square rim starts 0.25 left of its middle; the others are ellipses whose end angle of 7
    // is more than a full turn and so closes them. Either way the outer edge is near 0.6, where
    // the side arms begin.
    if (glasses === "square") rim.roundRect(side * 0.35 - 0.25, -0.25, 0.5, 0.38, 0.09);
    else rim.ellipse(side * 0.35, -0.06, 0.26, glasses === "sun" ? 0.22 : 0.25, 0, 0, 7);
    ctx.fillStyle =
      glasses === "sun" ? linear(ctx, [0, -0.3, 0, 0.2], ["#15131c", "#5a3a3a"]) : "rgba(255,255,255,0.14)";
    ctx.fill(rim);
    ctx.stroke(rim);
    line(ctx, points(".6 -.1, .8 -.14", side));
  }
  line(ctx, "-.1 -.08, 0 -.12, .1 -.08");
}

/** Draws one person; the context's measure must be one head. */
export function person(ctx, look, random) {
  // For these styles the cloth replaces both hair layers, and ears and earrings are left out.
  const covered = ["scarf", "shawl", "hijab"].includes(look.style);
  // The hair behind turns by only 0.4 of the tilt, so it hangs straighter than the head leans. The
  // body does not turn at all.
  placed(ctx, { angle: look.tilt * 0.4 }, () => {
    if (covered) headscarf(ctx, look, random, false);
    else if (HAIR_BEHIND[look.style]) HAIR_BEHIND[look.style](ctx, look, random);
    else if (look.style !== "bald") short(ctx, look, random);
  });
  body(ctx, look);
  placed(ctx, { angle: look.tilt }, () => {
    const { skin } = look;
    if (!covered) {
      for (const side of [-1, 1]) {
        oval(ctx, side * 0.8, 0.02, 0.13, 0.2, darker(skin, 0.12));
        if (look.earrings) disc(ctx, side * 0.84, 0.27, 0.055, "#f0c25a");
      }
    }
    const head = face(look);
    ctx.fillStyle = radial(
      ctx,
      [-0.25, -0.35, 1.7],
      [lighter(skin, 0.16), skin, darker(mix(skin, "#b04a30", 0.2), 0.2)],
    );
    ctx.fill(head);
    // Inside the head the beard is cut at the edge of the face. A full one is drawn again without
    // that clip, so that it hangs below the chin; the second pass draws new random hairs.
    within(ctx, head, () => beardOn(ctx, look, random));
    if (look.beard === "full") beardOn(ctx, look, random);
    features(ctx, look);
    spectacles(ctx, look);
    // Last of all, so that fringe, cap or hood lie over brows and glasses.
    if (covered) headscarf(ctx, look, random, true);
    else HAIR_FRONT[look.style](ctx, look, random);
  });
}

/** What is behind a portrait: a plain wall in the light, or lamps far away. */
function wall(ctx, colour, random) {
  // Measures are canvas pixels here, so this has to run before the context is scaled to heads.
  const { width, height } = ctx.canvas;
  flood(
    ctx,
    radial(ctx, [width * 0.35, height * 0.25, height], [lighter(colour, 0.35), colour, darker(colour, 0.25)]),
  );
  if (random.chance(0.45)) {
    for (let i = 0; i < 12; i++) {
      const radius = random.between(0.04, 0.14) * width;
      disc(
        ctx,
        random() * width,
        random() * height * 0.8,
        radius,
        veil(random.pick(["#ffffff", "#fff0c0", lighter(colour, 0.5)]), random.between(0.08, 0.26)),
      );
    }
  }
}

/** One person in the middle of the picture. */
export function portrait({ ctx, width, height, random, kind = "woman" }) {
  const who = somebody(random, kind);
  wall(ctx, who.wall, random);
  // The shorter side holds 3.5 heads: at 700 pixels one head measures 200.
  placed(ctx, { x: width / 2, y: height * 0.5, scale: Math.min(width, height) / 3.5 }, () =>
    person(ctx, who, random),
  );
  grain(ctx, 0.05);
}

/** Friends who hold the camera themselves, with another scene behind them. */
export async function friends(stage) {
  const { ctx, width, height, random, behind, kinds } = stage;
  // Both backdrops are awaited before anyone is drawn, since the people have to lie on top.
  await backdrop(stage, behind);
  await backdrop(stage, behind, { blur: width * 0.006 });
  // The more people, the smaller: the factor is 1.1 for one, about 0.92 for two and 0.65 for
  // three.
  const scale =
    (Math.min(width, height * 0.8) / 3.5) * (kinds.length === 1 ? 1.1 : 2.2 / (kinds.length + 0.4));
  // Those farthest from the middle are drawn first, so the middle ones overlap them: three people
  // come in the order 0, 2, 1. `i` keeps the place in the row through the sort.
  const order = kinds
    .map((kind, i) => ({ kind, i }))
    .sort((a, b) => Math.abs(b.i - (kinds.length - 1) / 2) - Math.abs(a.i - (kinds.length - 1) / 2));
  for (const { kind, i } of order) {
    // Shares run from -0.5 on the left to 0.5 on the right; one person gets 0, as the division
    // would be 0 / 0.
    const share = kinds.length === 1 ? 0 : i / (kinds.length - 1) - 0.5;
    // The values after the spread replace the random ones. The leftmost gets a tilt of 0.15 and
    // the rightmost -0.15, so the heads lean together.
    const who = { ...somebody(random, kind), laugh: true, tilt: -share * 0.3 };
    const x = width * (0.5 + share * 0.58);
    // With three people the outer two are 1.62 heads above the lower edge and the middle one 1.62
    // + 0.32 - 0.12 = 1.82. The rise toward the middle is left out for one or two.
    const y =
      height -
      scale * (1.62 + 0.32 * (1 - Math.abs(share) * 2) * (kinds.length > 2 ? 1 : 0) - 0.12 * (i % 2));
    placed(ctx, { x, y, scale }, () => person(ctx, who, random));
  }
  const light = [veil("#ffc890", 0.9), veil("#ffc890", 0.1), "rgba(50,20,70,0.55)"];
  // The light goes over people and backdrop alike, so it must follow the loop.
  flood(ctx, linear(ctx, [width, 0, 0, height], light), "soft-light");
  grain(ctx, 0.06);
}
