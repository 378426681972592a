/*
 * Builds pictures from flat shapes laid over each other, from the farthest to the nearest, each
 * with its own shadow and pale edge. Every sheet goes through `cut`, so the order of calls is the
 * order in depth. `cave` paints a lit ground and a subject, then covers them with sheets whose
 * holes grow toward the viewer; `waves` stacks sky, clouds and water with a boat between two
 * sheets. Motion depends on `phase` through whole turns or a wrap, so a run from 0 to 1 closes
 * without a jump.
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
  once,
  placed,
  points,
  radial,
  veil,
} from "../stage/canvas.mjs";
import { ridgeNoise, seeded } from "../stage/random.mjs";

/** Cut paper in layers: each sheet throws a soft shadow on the one behind it. */
function cut(ctx, path, colour, depth, rule = "nonzero") {
  // Shadows ignore the transform of the context, so their measures come from the canvas. At width
  // 1000 and depth 0.5 the blur is 15 and the offsets are 3 and 7.
  const { width, height } = ctx.canvas;
  ctx.save();
  ctx.shadowColor = "rgba(20,10,40,0.5)";
  ctx.shadowBlur = width * 0.03 * depth;
  ctx.shadowOffsetX = width * 0.006 * depth;
  ctx.shadowOffsetY = width * 0.014 * depth;
  ctx.fillStyle = linear(
    ctx,
    [0, 0, width * 0.3, height],
    [lighter(colour, 0.1), colour, darker(colour, 0.12)],
  );
  ctx.fill(path, rule);
  ctx.restore();
  // The edge is drawn after the restore, otherwise it would throw a second shadow. Its stroke
  // colour and line width stay set on the context for whoever draws next.
  ctx.strokeStyle = veil(lighter(colour, 0.55), 0.6);
  ctx.lineWidth = width * 0.0016;
  ctx.stroke(path);
}

/**
 * Sheets run from the farthest to the nearest. The subjects pick from the same list up to index 5,
 * so a look needs six colours; `inside` must be a key of `INSIDE`.
 */
const CAVES = {
  night: {
    sheets: ["#ff8f6b", "#f2668b", "#b8469c", "#74409e", "#413a8c", "#232a63"],
    back: ["#fff0c4", "#ffb56b"],
    inside: "city",
  },
  sea: {
    sheets: ["#b9ecdf", "#7fd6cf", "#43b5bd", "#1f86a6", "#155a85", "#0f3560"],
    back: ["#fdf6d8", "#c8f0e0"],
    inside: "whale",
  },
  garden: {
    sheets: ["#f7e08a", "#c9d46a", "#86b35a", "#4c8c54", "#2a6650", "#17453f"],
    back: ["#fffbe2", "#ffe3a8"],
    inside: "deer",
  },
  rose: {
    sheets: ["#ffd9c9", "#fbb3ab", "#ee8494", "#cf5a83", "#983f74", "#5f2c5e"],
    back: ["#fff6e8", "#ffe0c8"],
    inside: "birds",
  },
};

function outline(shape, x, y, size) {
  return curve(
    points(shape).map(([px, py]) => [x + px * size, y + py * size]),
    { tension: 0.75 },
  );
}

const WHALE =
  "-1 -.05, -.8 -.42, -.2 -.5, .45 -.25, .85 -.1, 1.0 -.35, 1.3 -.5, 1.18 -.12, 1.28 .22, .95 .08, .5 .22, 0 .36, -.6 .32";
const DEER =
  "-.55 .9, -.5 .15, -.42 -.12, .2 -.16, .36 -.5, .3 -.78, .42 -.92, .74 -.72, .56 -.6, .55 -.2, .46 .15, .42 .9, .34 .9, .3 .25, -.34 .28, -.44 .9";

/**
 * All subjects are called with the same arguments; `city` and `deer` leave out `phase` and stand
 * still.
 */
const INSIDE = {
  city(ctx, x, y, size, colours) {
    // The seed is fixed, so `cave` gets the same towers whatever its own seed is. One number is
    // drawn per tower; another count of towers would change the later rows too.
    const random = seeded("paper city");
    for (let layer = 0; layer < 3; layer++) {
      const path = new Path2D();
      for (let i = -6; i < 7; i++) {
        // Each nearer row is 0.12 lower, so the row behind shows above it; the lowest tower still
        // has 0.3 - 0.24 = 0.06 of the size.
        const [w, h] = [size * 0.26, size * (random.between(0.3, 0.75) - layer * 0.12)];
        const left = x + i * w * 0.9;
        // The added `size` puts the foot of every tower at the same level, 1.6 sizes below `y`.
        path.rect(left, y + size * 0.6 - h, w * 0.82, h + size);
        // Some towers get a pointed dome. A negative remainder never equals 1 or 2, and -4 % 4
        // counts as 0, so row 0 has domes at -4, 0 and 4, row 1 at 1 and 5, row 2 at 2 and 6.
        if (i % 4 === layer) {
          path.moveTo(left, y + size * 0.6 - h);
          path.bezierCurveTo(
            left - w * 0.1,
            y + size * 0.35 - h,
            left + w * 0.3,
            y + size * 0.42 - h,
            left + w * 0.41,
            y + size * 0.2 - h,
          );
          path.bezierCurveTo(
            left + w * 0.5,
            y + size * 0.42 - h,
            left + w * 0.92,
            y + size * 0.35 - h,
            left + w * 0.82,
            y + size * 0.6 - h,
          );
        }
      }
      cut(ctx, path, mix(colours[0], colours[3], layer / 2.4), 0.5);
    }
  },
  // Height follows a sine and tilt a cosine of the same turn, so the body is level with its mean
  // tilt at the top and bottom of its path.
  whale(ctx, x, y, size, colours, phase) {
    placed(
      ctx,
      {
        x,
        y: y + Math.sin(phase * Math.PI * 2) * size * 0.06,
        angle: -0.14 + 0.05 * Math.cos(phase * Math.PI * 2),
      },
      () => {
        cut(ctx, outline(WHALE, 0, 0, size * 0.72), colours[4], 0.9);
        cut(ctx, outline("-.98 0, -.4 .1, .3 .18, 0 .34, -.6 .31", 0, 0, size * 0.72), colours[0], 0.1);
        disc(ctx, -size * 0.5, -size * 0.06, size * 0.03, colours[0]);
      },
    );
  },
  deer(ctx, x, y, size, colours) {
    const hill = curve([
      [x - size * 2, y + size * 2],
      [x - size * 2, y + size * 0.7],
      [x, y + size * 0.5],
      [x + size * 2, y + size * 0.75],
      [x + size * 2, y + size * 2],
    ]);
    cut(ctx, outline(DEER, x, y + size * 0.1, size * 0.55), colours[5], 0.6);
    // `cut` has just left its pale edge colour and thin line behind, so the pen is set again for
    // the antlers.
    ctx.strokeStyle = colours[5];
    ctx.lineCap = "round";
    ctx.lineWidth = size * 0.026;
    for (const side of [-1, 1]) {
      // The antlers start at the top of the head: -0.92 * 0.55 + 0.1 is about -0.4 sizes.
      const [ax, ay] = [x + size * 0.2, y - size * 0.4];
      line(ctx, [
        [ax, ay],
        [ax + side * size * 0.14, ay - size * 0.16],
        [ax + side * size * 0.12, ay - size * 0.42],
      ]);
      line(ctx, [
        [ax + side * size * 0.12, ay - size * 0.14],
        [ax + side * size * 0.26, ay - size * 0.32],
      ]);
    }
    // The hill comes last because the feet reach 0.9 * 0.55 + 0.1 = 0.595 sizes down, below its
    // crest at 0.5, and have to disappear behind it.
    cut(ctx, hill, colours[2], 0.6);
  },
  birds(ctx, x, y, size, colours, phase) {
    for (let i = 0; i < 7; i++) {
      // Four whole beats fit in one loop; `i * 0.3` keeps the birds out of step. The wing tips use
      // twice the beat of the joints, so they swing farther.
      const beat = Math.sin((phase * 4 + i * 0.3) * Math.PI * 2) * 0.25;
      const wing = [
        [0, 0.08],
        [0.35, -0.2 - beat],
        [0.85, -0.32 - beat * 2],
        [0.45, 0.02 - beat * 0.5],
        [0, 0.2],
        [-0.45, 0.02 - beat * 0.5],
        [-0.85, -0.32 - beat * 2],
        [-0.35, -0.2 - beat],
      ];
      // The birds lie on a spiral, 2.4 radians apart and farther out with each step, while their
      // size falls from 0.3 to 0.15.
      cut(
        ctx,
        outline(
          wing,
          x + Math.cos(i * 2.4) * size * 0.11 * i,
          y + Math.sin(i * 2.4) * size * 0.09 * i,
          size * (0.3 - i * 0.025),
        ),
        colours[3 + (i % 3)],
        0.6,
      );
    }
  },
};

/** One looks through holes in many sheets at something far inside. */
export function cave({ ctx, width, height, seed, phase, film, look = "night" }) {
  const { sheets, back, inside } = CAVES[look];
  const [x, y] = [width * 0.5, height * 0.5];
  const reach = Math.min(width * 0.62, height * 0.52);
  flood(ctx, linear(ctx, [0, height * 0.2, 0, height * 0.8], back));
  disc(
    ctx,
    x + reach * 0.18,
    y - reach * 0.16,
    reach * 0.2,
    radial(ctx, [x, y - reach * 0.16, reach * 0.5], ["#ffffff", "#fff2cf"]),
  );
  INSIDE[inside](ctx, x, y, reach * 0.62, sheets, phase);
  sheets.forEach((colour, i) => {
    // With six sheets the share goes from 1.4 / 6.4 = 0.22 to 1, so the first sheet has the
    // smallest hole and each later one leaves a rim of those behind it in view.
    const share = (i + 1.4) / (sheets.length + 0.4);
    const edge = ridgeNoise(`${seed} ${i}`, 3, 12);
    const hole = Array.from({ length: 48 }, (_, k) => {
      const a = (k / 48) * Math.PI * 2;
      // `a * 2` is a whole number of waves around the hole; a fraction would leave a step where
      // the last point meets the first.
      const breath = 0.03 * Math.sin(phase * Math.PI * 2 + i * 0.9 + a * 2);
      const r = reach * (0.42 + 0.95 * share) * (0.76 + 0.46 * edge((k / 48) * 12) + breath);
      return [x + Math.cos(a) * r * 0.86, y + Math.sin(a) * r * 1.06];
    });
    const frame = new Path2D();
    // The sheet reaches a full picture beyond each side, which keeps its outer edge line out of
    // sight. The even-odd rule makes the inner outline a hole whichever way it runs.
    frame.rect(-width, -height, width * 3, height * 3);
    frame.addPath(curve(hole));
    cut(ctx, frame, colour, 0.5 + share, "evenodd");
  });
  if (!film) grain(ctx, 0.12, "paper");
}

/** Paper waves that roll past a small boat. */
export function waves({ ctx, width, height, phase, film }) {
  const [sky, cloud] = ["#f9d9a8", "#f3a683"];
  const water = ["#5fb7b5", "#2d8aa0", "#1d5f86", "#163e66"];
  flood(ctx, linear(ctx, [0, 0, 0, height], [lighter(sky, 0.2), sky, cloud]));
  cut(ctx, circle(width * 0.68, height * 0.24, width * 0.15), "#fff3d6", 0.7);
  // Places and sizes are kept as shares of the picture and become pixels only in the loop below.
  const clouds = once(`paper clouds ${width}`, () => {
    const random = seeded("clouds");
    return Array.from({ length: 5 }, () => ({
      x: random(),
      y: random.between(0.08, 0.4),
      size: random.between(0.1, 0.2),
    }));
  });
  for (const { x, y, size } of clouds) {
    // A cloud travels from -0.4 to 1.4 widths. Its circles reach at most 0.31 widths to the right
    // and 0.1 to the left, so it is out of the picture at both ends when it wraps.
    const left = ((x + phase) % 1) * width * 1.8 - width * 0.4;
    const path = new Path2D();
    for (const [dx, dy, r] of [
      [0, 0, 0.5],
      [0.5, -0.25, 0.6],
      [1.05, -0.05, 0.5],
      [0.5, 0.1, 0.5],
    ])
      path.addPath(circle(left + dx * size * width, y * height + dy * size * width, r * size * width));
    // The four circles share one path and so throw one shadow, with none between them.
    cut(ctx, path, lighter(cloud, 0.62), 0.5);
  }
  water.forEach((colour, i) => {
    const level = height * (0.5 + i * 0.12);
    const way = i % 2 ? 1 : -1;
    // Sheets carry two or three waves in turn and move in opposite directions, by exactly one wave
    // in a loop. The second term lifts the whole sheet a little.
    const swell = (x) =>
      Math.sin(((x / width) * (2 + (i % 2)) + way * phase + i * 0.3) * Math.PI * 2) * height * 0.022 +
      Math.sin(phase * Math.PI * 2 + i) * height * 0.008;
    // The boat is drawn after the first water sheet and before the second, whose swell carries it
    // and whose paper can cover the foot of the hull.
    if (i === 1)
      boat(
        ctx,
        width * 0.42,
        level + swell(width * 0.42) - height * 0.035,
        width * 0.13,
        Math.cos((0.84 * 1.5 + phase) * Math.PI * 2) * 0.1,
      );
    const top = Array.from({ length: 49 }, (_, k) => [
      (k / 48) * width * 1.1 - width * 0.05,
      level + swell((k / 48) * width * 1.1 - width * 0.05),
    ]);
    // The corners lie a tenth outside the picture, so the sides and the lower edge of the sheet
    // stay hidden.
    const path = curve([[-width * 0.1, height * 1.1], ...top, [width * 1.1, height * 1.1]], { tension: 0.9 });
    cut(ctx, path, colour, 0.9);
  });
  if (!film) grain(ctx, 0.12, "paper");
}

function circle(x, y, radius) {
  const path = new Path2D();
  path.arc(x, y, radius, 0, Math.PI * 2);
  return path;
}

function boat(ctx, x, y, size, angle) {
  placed(ctx, { x, y, angle }, () => {
    cut(
      ctx,
      curve(
        [
          [0, -size * 1.5],
          [size * 0.72, -size * 0.25],
          [0.02 * size, -size * 0.2],
        ],
        { tension: 0.15 },
      ),
      "#fff8ea",
      0.4,
    );
    cut(
      ctx,
      curve(
        [
          [-size * 0.08, -size * 1.3],
          [-size * 0.56, -size * 0.25],
          [-size * 0.08, -size * 0.2],
        ],
        { tension: 0.15 },
      ),
      "#f0643c",
      0.4,
    );
    // The hull follows the sails so that it lies over their lower ends.
    cut(
      ctx,
      curve(
        [
          [-size * 0.85, -size * 0.1],
          [size * 0.9, -size * 0.1],
          [size * 0.55, size * 0.35],
          [-size * 0.55, size * 0.35],
        ],
        { tension: 0.2 },
      ),
      "#7a3b2a",
      0.5,
    );
  });
}
