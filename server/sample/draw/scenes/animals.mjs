/*
 * Paints animal scenes on a canvas: the face of a pet, a cat at a window, a pond with carps and
 * birds on a branch. Each scene floods its background, then works from back to front, because
 * later shapes cover earlier ones. The animals are drawn in small units of their own, with y
 * growing downwards, and `placed` gives them position, size and angle. Fur and plumage share one
 * helper that takes numbers from the caller's `random`, so the order of calls affects the picture.
 * The pond also depends on `phase`; it starts its random sequences anew at each call, so that
 * frames agree.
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
  linear,
  mix,
  once,
  oval,
  placed,
  points,
  radial,
  sheet,
  veil,
  vignette,
  within,
} from "../stage/canvas.mjs";
import { draw } from "../stage/perform.mjs";
import { seeded } from "../stage/random.mjs";

/** Short hairs along the edge of a shape, given by its points. */
function coat(ctx, edge, colour, random, { length = 0.08, count = 260 } = {}) {
  // The edge may be a string of pairs or an array of pairs; callers use both, and the code below
  // needs the corners as an array.
  const outline = points(edge);
  const shape = curve(outline);
  // The light sits at a fixed place in the animal's units, not relative to the shape, so ears and
  // head drawn in the same placement are lit from one side.
  ctx.fillStyle = radial(ctx, [-0.3, -0.5, 2.2], [lighter(colour, 0.22), colour, darker(colour, 0.35)]);
  ctx.fill(shape);
  // This stays set after the return; the stripes and whiskers that the cat strokes later get their
  // round ends from here.
  ctx.lineCap = "round";
  const corners = outline.length;
  // The mean of the corners, not the centre of the area: a side with many corners pulls it closer.
  const middle = outline.reduce(([x, y], [px, py]) => [x + px / corners, y + py / corners], [0, 0]);
  for (let i = 0; i < count; i++) {
    // The whole part picks a side of the outline, the fraction a place along it. With 10 corners,
    // 9.25 lies a quarter of the way from corner 9 to corner 0; the remainder closes the round.
    // Each side is equally likely whatever its length, so short sides grow denser hair.
    const at = random() * corners;
    const [a, b] = [outline[Math.floor(at)], outline[Math.floor(at + 1) % corners]];
    const [x, y] = [a[0] + (b[0] - a[0]) * (at % 1), a[1] + (b[1] - a[1]) * (at % 1)];
    // Roots lie between 55 and 99 percent of the way from the middle to the edge, so the fringe
    // covers the outline while the centre stays smooth.
    const inward = random.between(0.55, 0.99);
    const [px, py] = [middle[0] + (x - middle[0]) * inward, middle[1] + (y - middle[1]) * inward];
    const away = Math.atan2(py - middle[1], px - middle[0]) + random.between(-0.3, 0.3);
    ctx.strokeStyle = random.chance(0.5) ? veil(lighter(colour, 0.45), 0.4) : veil(darker(colour, 0.45), 0.3);
    ctx.lineWidth = 0.018;
    ctx.beginPath();
    ctx.moveTo(px, py);
    // Hairs point away from the middle, and the added 0.4 of their length pulls them down, as if
    // they had weight.
    ctx.lineTo(px + Math.cos(away) * length, py + Math.sin(away) * length + length * 0.4);
    ctx.stroke();
  }
  return shape;
}

/**
 * Layers from back to front: dark rim, iris, pupil, two highlights. The highlights are not
 * mirrored between left and right eyes, so both seem to catch the same light.
 */
function eye(ctx, x, y, size, iris, slit) {
  oval(ctx, x, y, size * 1.12, size * 1.05, "#1d1210");
  disc(
    ctx,
    x,
    y,
    size,
    radial(ctx, [x, y + size * 0.3, size], [lighter(iris, 0.5), iris, darker(iris, 0.45)]),
  );
  // Only the width of the pupil changes with `slit`. At size 0.2 it is 0.084 for a slit and 0.132
  // otherwise, with the same height of 0.156.
  oval(ctx, x, y, size * (slit ? 0.42 : 0.66), size * 0.78, "#0d0807");
  disc(ctx, x - size * 0.32, y - size * 0.36, size * 0.24, "#ffffff");
  disc(ctx, x + size * 0.3, y + size * 0.36, size * 0.11, "rgba(255,255,255,0.75)");
}

/**
 * The keys are the values that `animal` may take in `pet`. Each painter fills in whatever colours
 * the look leaves out, and multiplies x by a `side` of -1 or 1 to mirror paired parts.
 */
const PETS = {
  cat(ctx, { fur = "#d98a45", light = "#fbe9d2", iris = "#7fb24a", stripes = true }, random) {
    // The ears come before the head, whose coat then hides their lower ends.
    for (const side of [-1, 1]) {
      coat(
        ctx,
        [
          [side * 0.28, -0.72],
          [side * 0.86, -1.36],
          [side * 0.98, -0.3],
        ],
        fur,
        random,
        { count: 60 },
      );
      ctx.fillStyle = mix("#e79a8c", fur, 0.3);
      ctx.fill(
        curve([
          [side * 0.47, -0.72],
          [side * 0.79, -1.12],
          [side * 0.85, -0.45],
        ]),
      );
    }
    coat(
      ctx,
      "0 -.9, .62 -.78, 1.02 -.2, 1.12 .34, .62 .78, 0 .9, -.62 .78, -1.12 .34, -1.02 -.2, -.62 -.78",
      fur,
      random,
      { count: 420 },
    );
    if (stripes) {
      ctx.strokeStyle = veil(darker(fur, 0.5), 0.75);
      ctx.lineWidth = 0.09;
      // The marks on the forehead draw together towards the nose: the outer ones start at x 0.312
      // and end at 0.195.
      for (const x of [-0.26, 0, 0.26])
        ctx.stroke(
          curve(
            [
              [x * 1.2, -0.84],
              [x, -0.62],
              [x * 0.75, -0.42],
            ],
            { open: true },
          ),
        );
      for (const side of [-1, 1])
        for (const y of [0, 0.24])
          ctx.stroke(
            curve(
              [
                [side * 1.02, y - 0.02],
                [side * 0.84, y + 0.05],
                [side * 0.7, y + 0.04],
              ],
              { open: true },
            ),
          );
    }
    // The cheeks fade to a transparent form of their own colour, so they blend into the fur
    // without an edge.
    for (const side of [-1, 1])
      oval(
        ctx,
        side * 0.2,
        0.42,
        0.32,
        0.25,
        radial(ctx, [side * 0.2, 0.42, 0.34], [light, light, veil(light, 0)]),
      );
    oval(ctx, 0, 0.62, 0.26, 0.16, light);
    for (const side of [-1, 1]) eye(ctx, side * 0.44, -0.06, 0.2, iris, true);
    ctx.fillStyle = "#c9655f";
    ctx.fill(curve("-.11 .22, .11 .22, 0 .34", { tension: 0.6 }));
    ctx.strokeStyle = "#4a2420";
    ctx.lineWidth = 0.03;
    for (const side of [-1, 1]) {
      ctx.stroke(
        curve(
          [
            [0, 0.33],
            [side * 0.08, 0.47],
            [side * 0.24, 0.42],
          ],
          { open: true },
        ),
      );
      ctx.strokeStyle = "rgba(255,255,255,0.85)";
      ctx.lineWidth = 0.016;
      // `rise` fans the whiskers out: they start close together, between y 0.36 and 0.456, and end
      // between 0.2 and 0.728.
      for (const rise of [-0.1, 0.02, 0.14])
        ctx.stroke(
          curve(
            [
              [side * 0.36, 0.4 + rise * 0.4],
              [side * 0.9, 0.32 + rise],
              [side * 1.42, 0.42 + rise * 2.2],
            ],
            { open: true },
          ),
        );
      // Puts the mouth's colour and width back, because the loop comes round for the other side;
      // without this, the second half of the mouth would be as white and thin as a whisker.
      ctx.strokeStyle = "#4a2420";
      ctx.lineWidth = 0.03;
    }
  },
  // Unlike the cat's, the ears follow the head and the light patches, since they hang down over
  // its sides.
  dog(ctx, { fur = "#c98f55", light = "#fdf3e4", iris = "#5a3318" }, random) {
    coat(
      ctx,
      "0 -.95, .6 -.82, .86 -.2, .76 .4, .5 .9, 0 1.02, -.5 .9, -.76 .4, -.86 -.2, -.6 -.82",
      fur,
      random,
      { count: 380 },
    );
    oval(ctx, 0, -0.5, 0.17, 0.44, radial(ctx, [0, -0.5, 0.42], [light, veil(light, 0.8), veil(light, 0)]));
    oval(ctx, 0, 0.5, 0.5, 0.42, radial(ctx, [0, 0.5, 0.52], [light, light, veil(light, 0)]));
    for (const side of [-1, 1]) {
      coat(
        ctx,
        [
          [side * 0.5, -0.86],
          [side * 0.95, -0.78],
          [side * 1.24, 0],
          [side * 1.12, 0.62],
          [side * 0.86, 0.5],
          [side * 0.74, -0.2],
        ],
        darker(fur, 0.32),
        random,
        { count: 150 },
      );
      eye(ctx, side * 0.36, -0.1, 0.15, iris, false);
    }
    oval(ctx, 0, 0.3, 0.2, 0.14, linear(ctx, [0, 0.16, 0, 0.44], ["#4a4040", "#120c0c"]));
    oval(ctx, -0.05, 0.24, 0.06, 0.028, "rgba(255,255,255,0.6)");
    // The tongue is painted before the lines of the mouth, so those stay visible where the two
    // meet.
    const tongue = curve("-.13 .68, .13 .68, .14 .92, 0 1.04, -.14 .92");
    ctx.fillStyle = linear(ctx, [0, 0.6, 0, 1], ["#b8404a", "#f08a90"]);
    ctx.fill(tongue);
    ctx.strokeStyle = "#3a1d18";
    ctx.lineWidth = 0.035;
    for (const side of [-1, 1])
      ctx.stroke(
        curve(
          [
            [0, 0.44],
            [side * 0.04, 0.64],
            [side * 0.34, 0.62],
          ],
          { open: true },
        ),
      );
  },
  // The ears reach up to y -1.72, much higher than on the other pets, which is why `pet` places
  // this one lower.
  rabbit(ctx, { fur = "#b9a79a", light = "#fffaf4", iris = "#4a2a1c" }, random) {
    for (const side of [-1, 1]) {
      coat(
        ctx,
        [
          [side * 0.12, -0.6],
          [side * 0.22, -1.5],
          [side * 0.5, -1.72],
          [side * 0.68, -1.4],
          [side * 0.6, -0.5],
        ],
        fur,
        random,
        { count: 120 },
      );
      oval(ctx, side * 0.42, -1.12, 0.1, 0.42, "#e8b4ac", side * 0.12);
    }
    coat(ctx, "0 -.8, .6 -.62, .86 0, .8 .52, 0 .86, -.8 .52, -.86 0, -.6 -.62", fur, random, { count: 360 });
    for (const side of [-1, 1]) {
      oval(ctx, side * 0.16, 0.42, 0.26, 0.2, light);
      eye(ctx, side * 0.5, -0.08, 0.16, iris, false);
    }
    ctx.fillStyle = "#d98c88";
    ctx.fill(curve("-.09 .22, .09 .22, 0 .32", { tension: 0.6 }));
    ctx.fillStyle = "#ffffff";
    // Two teeth with a gap: one ends at x -0.005, the other begins at 0.005.
    ctx.fillRect(-0.08, 0.5, 0.075, 0.14);
    ctx.fillRect(0.005, 0.5, 0.075, 0.14);
  },
  // Seen half from the side, so there is one eye and a beak to the left. The outline goes down to
  // y 1.8 and includes the body, which is why `pet` paints no chest for it.
  parrot(ctx, { fur = "#2f9e57", light = "#f4d23c", iris = "#e0a020" }, random) {
    coat(ctx, "-.1 -1, .5 -.85, .8 -.2, .95 .8, 1.1 1.8, -1 1.8, -.85 .7, -.72 -.2, -.55 -.8", fur, random, {
      count: 420,
      length: 0.14,
    });
    oval(ctx, -0.12, -0.05, 0.42, 0.4, radial(ctx, [-0.12, -0.05, 0.42], [light, light, veil(light, 0)]));
    oval(
      ctx,
      0.1,
      -0.82,
      0.5,
      0.2,
      radial(ctx, [0.1, -0.82, 0.5], [veil("#3b7ad0", 0.95), veil("#3b7ad0", 0)]),
    );
    eye(ctx, 0.02, -0.28, 0.14, iris, false);
    ctx.fillStyle = linear(ctx, [-0.9, -0.2, -0.2, 0.5], ["#ffb48a", "#e0562c", "#7a2412"]);
    ctx.fill(curve("-.36 -.32, -.78 -.2, -.95 .2, -.82 .5, -.68 .2, -.34 .16"));
    // The lower beak overlaps the upper one and has to come after it.
    ctx.fillStyle = "#6a2214";
    ctx.fill(curve("-.62 .24, -.34 .18, -.36 .42, -.54 .42"));
  },
};

/** The face of a pet, as big as the picture. */
export function pet({ ctx, width, height, random, animal = "cat", look = {}, wall = "#8fc6c0" }) {
  flood(
    ctx,
    radial(ctx, [width * 0.35, height * 0.25, height], [lighter(wall, 0.4), wall, darker(wall, 0.3)]),
  );
  // The shorter side of the picture holds 3.1 units: 620 pixels give 200 per unit.
  const scale = Math.min(width, height) / 3.1;
  // In a square of 620 pixels the rabbit's centre lies at 384, and its ears, 344 higher, end 40
  // below the top. At 0.56 they would nearly touch it.
  placed(ctx, { x: width / 2, y: height * (animal === "rabbit" ? 0.62 : 0.56), scale }, () => {
    if (animal !== "parrot") {
      const body = "-.7 .5, .7 .5, 1.15 1.5, 1.3 3, -1.3 3, -1.15 1.5";
      // The chest is drawn before the painter has filled in its defaults, so the default furs are
      // repeated here. Keep them equal to those in `PETS`, or chest and head will no longer match.
      coat(
        ctx,
        body,
        darker(look.fur ?? { cat: "#d98a45", dog: "#c98f55", rabbit: "#b9a79a" }[animal], 0.12),
        random,
        { count: 300, length: 0.12 },
      );
    }
    PETS[animal](ctx, look, random);
  });
  grain(ctx, 0.05);
}

/** A cat on the window sill, looking out at another scene. */
export async function windowCat({ ctx, width, height, random, seed, outside, fur = "#3a3236" }) {
  // Size and seed come after the spread and so win over those in `outside`. The view leaves 0.07
  // of the width free on both sides and, drawn from 0.05, ends at 0.79 of the height, exactly
  // where the sill begins.
  const view = await draw({
    ...outside,
    seed,
    width: Math.round(width * 0.86),
    height: Math.round(height * 0.74),
  });
  flood(ctx, linear(ctx, [0, 0, width, height], ["#3b2a26", "#1d1416"]));
  ctx.drawImage(view, width * 0.07, height * 0.05);
  ctx.fillStyle = "#2a1c1a";
  // The bar runs a little past the upper edge of the sill, which is painted later and covers its
  // end.
  ctx.fillRect(width * 0.485, 0, width * 0.03, height * 0.8);
  ctx.fillRect(0, height * 0.27, width, height * 0.018);
  // `edge` is the direction into the picture, so one set of numbers shapes both curtains. They
  // begin 50 pixels above the canvas to keep their upper edge out of sight.
  for (const [x, edge] of [
    [0, 1],
    [width, -1],
  ]) {
    const curtain = curve([
      [x, -50],
      [x + edge * width * 0.2, -50],
      [x + edge * width * 0.17, height * 0.4],
      [x + edge * width * 0.1, height * 0.8],
      [x, height * 0.85],
    ]);
    ctx.fillStyle = linear(
      ctx,
      [x, 0, x + edge * width * 0.2, 0],
      ["#5a2a2a", "#a8584a", "#6a302e", "#b86a56", "#7a3a34"],
    );
    ctx.fill(curtain);
  }
  ctx.fillStyle = linear(ctx, [0, height * 0.79, 0, height], ["#a87a58", "#6a4432", "#3a2420"]);
  ctx.fillRect(0, height * 0.79, width, height * 0.21);
  ctx.fillStyle = "rgba(255,220,170,0.35)";
  ctx.fillRect(0, height * 0.79, width, height * 0.006);
  pot(ctx, width * 0.8, height * 0.8, width * 0.085, random);
  const size = width * 0.2;
  // The shadow lies on the sill, so it goes between the sill and the cat.
  oval(ctx, width * 0.38, height * 0.835, size * 1.3, size * 0.16, "rgba(10,5,10,0.45)");
  placed(ctx, { x: width * 0.37, y: height * 0.83, scale: size }, () => {
    ctx.strokeStyle = darker(fur, 0.2);
    ctx.lineCap = "round";
    ctx.lineWidth = 0.26;
    // The tail comes before the body, which hides its root; its end drops to y 0.75, below the
    // seat at 0, and hangs over the sill.
    ctx.stroke(curve(".6 -.12, 1.2 0, 1.5 .4, 1.35 .75", { open: true }));
    coat(
      ctx,
      "0 -1.7, .5 -1.45, .85 -.7, .9 -.1, .55 .06, -.55 .06, -.9 -.1, -.85 -.7, -.5 -1.45",
      fur,
      random,
      { count: 500, length: 0.07 },
    );
    // Nested in the body's placement: the offset counts in body units, and the small angle tilts
    // ears and head together. No face is drawn, as the cat looks out.
    placed(ctx, { y: -1.86, angle: 0.08 }, () => {
      for (const side of [-1, 1])
        coat(
          ctx,
          [
            [side * 0.1, -0.35],
            [side * 0.47, -0.78],
            [side * 0.56, -0.1],
          ],
          fur,
          random,
          { count: 40, length: 0.05 },
        );
      coat(ctx, "0 -.5, .45 -.38, .62 .05, .4 .42, 0 .5, -.4 .42, -.62 .05, -.45 -.38", fur, random, {
        count: 260,
        length: 0.06,
      });
    });
  });
  glow(ctx, 0.3, 0.02);
  vignette(ctx, 0.4);
  grain(ctx, 0.06);
}

function pot(ctx, x, y, size, random) {
  for (let i = 0; i < 13; i++) {
    // Runs from -1.2 through 0 at the seventh leaf to 1.2. The middle tip stands 3.4 sizes above
    // `y`; the outer ones reach 2.32 up and 1.8 to the side.
    const lean = (i / 12 - 0.5) * 2.4;
    const tip = [x + lean * size * 1.5, y - size * (3.4 - Math.abs(lean) * 0.9)];
    const leaf = curve([
      [x - 2, y - size],
      [x + lean * size * 0.5 - size * 0.16, y - size * 2.2],
      tip,
      [x + lean * size * 0.6 + size * 0.16, y - size * 2],
    ]);
    ctx.fillStyle = linear(
      ctx,
      [x, y - size, ...tip],
      ["#1f3a26", random.pick(["#4f8a4a", "#6aa458", "#3a7040"])],
    );
    ctx.fill(leaf);
  }
  // The pot follows the leaves, since they start at one size above `y` and its rim, at 1.15, has
  // to hide their roots.
  ctx.fillStyle = linear(ctx, [x - size, 0, x + size, 0], ["#d98a5c", "#b05a36", "#6a2e1c"]);
  ctx.fill(
    curve(
      [
        [x - size, y - size * 1.15],
        [x + size, y - size * 1.15],
        [x + size * 0.72, y + size * 0.25],
        [x - size * 0.72, y + size * 0.25],
      ],
      { tension: 0.12 },
    ),
  );
}

/** A carp from above. `beat` is the place of its tail in the swing. */
function carp(ctx, colours, beat, random) {
  // `t` goes from the nose (0, at x 1) to the tail (1, at x -1). The sway is nothing at the nose
  // and grows to 0.16 at the tail; as `beat` rises, the wave travels backwards.
  const spine = (t) => [1 - 2 * t, Math.sin(t * 3.4 - beat) * 0.16 * t ** 1.2];
  // Half the width at `t`: about 0.16 at the nose, 0.24 near `t` 0.41 and 0.06 at the tail. The
  // limit of 1 keeps the sine from going negative past the tail, where the broken power would give
  // NaN.
  const girth = (t) => 0.24 * Math.sin(Math.min(1, t * 0.8 + 0.17) * Math.PI) ** 0.62;
  const edge = (side) =>
    Array.from({ length: 11 }, (_, i) => [spine(i / 10)[0], spine(i / 10)[1] + side * girth(i / 10)]);
  const fin = veil(colours[0], 0.65);
  ctx.fillStyle = fin;
  for (const side of [-1, 1]) {
    // Twice the beat is still a whole number of swings when the beat makes a full turn, so the
    // fins join up in a loop too.
    const flap = 0.05 * Math.sin(beat * 2 + side);
    ctx.fill(
      curve([
        [0.42, side * 0.2],
        [0.2, side * (0.56 + flap)],
        [0.02, side * (0.5 + flap)],
        [0.2, side * 0.18],
      ]),
    );
    ctx.fill(
      curve([
        [-0.3, side * 0.14],
        [-0.52, side * 0.32],
        [-0.5, side * 0.1],
      ]),
    );
  }
  const [tx, ty] = spine(0.95);
  // Continues the wave of the spine a little beyond its end, so the tail fin trails the body.
  const swing = Math.sin(3.6 - beat) * 0.35;
  ctx.fill(
    curve([
      [tx + 0.08, ty],
      [tx - 0.3, ty - 0.24 + swing],
      [tx - 0.55, ty - 0.2 + swing],
      [tx - 0.38, ty + swing * 0.8],
      [tx - 0.55, ty + 0.22 + swing],
      [tx - 0.28, ty + 0.2 + swing],
    ]),
  );
  // One side runs from nose to tail and the other is reversed to come back; without that the
  // outline would cross itself.
  const body = curve([...edge(-1), ...edge(1).reverse()]);
  ctx.fillStyle = linear(
    ctx,
    [0, -0.28, 0, 0.28],
    [darker(colours[0], 0.22), lighter(colours[0], 0.3), colours[0], darker(colours[0], 0.3)],
  );
  ctx.fill(body);
  within(ctx, body, () => {
    for (const colour of colours.slice(1)) {
      for (let i = 0; i < 4; i++) {
        // The blots hang on the bent spine, so they move with the body. This needs the same random
        // sequence in each frame, which `pond` provides for each fish.
        const [x, y] = spine(random.between(0.05, 0.9));
        const r = random.between(0.1, 0.24);
        // A corner may lie up to 0.384 from the blot's centre, more than the body's greatest half
        // width of 0.24, hence the painting within its shape.
        const blot = Array.from({ length: 7 }, (_, k) => [
          x + Math.cos(k * 0.9) * r * random.between(0.7, 1.6),
          y + random.bell() * 0.08 + Math.sin(k * 0.9) * r * random.between(0.7, 1.1),
        ]);
        ctx.fillStyle = colour;
        ctx.fill(curve(blot));
      }
    }
    ctx.strokeStyle = "rgba(255,255,255,0.5)";
    ctx.lineWidth = 0.03;
    ctx.stroke(
      curve(
        Array.from({ length: 9 }, (_, i) => spine(0.12 + i * 0.1)),
        { open: true },
      ),
    );
  });
  // The eyes need no spine: this near the nose the sway is below 0.01.
  for (const side of [-1, 1]) disc(ctx, 0.84, side * 0.1, 0.03, "#1a1010");
}

/**
 * The first colour is for body and fins, the others for blots; a later colour is painted over an
 * earlier one.
 */
const CARPS = [
  ["#fdf6ee", "#f0562c"],
  ["#f57a2c", "#ffd9a0"],
  ["#fbf3ea", "#e8402c", "#26222c"],
  ["#f4c244", "#fff0c0"],
  ["#fdf8f2", "#f08a3c"],
];

/** A pond with carps and water lilies from above; the fish swim in closed rounds. */
export function pond({ ctx, width, height, seed, phase, film, water = ["#2f8a84", "#0d3f4c"] }) {
  // The lilies do not depend on `phase`, so they are drawn apart from the fish and laid over them
  // below.
  const scenery = once(`pond ${seed} ${width}`, () => lilies(width, height, seeded(`lilies ${seed}`)));
  flood(ctx, radial(ctx, [width * 0.35, height * 0.3, height * 0.9], water));
  // Started anew from the seed at each call, so a frame at another phase finds the same eight
  // fish. A sequence running on between frames would make them jump.
  const random = seeded(`pond ${seed}`);
  const fish = Array.from({ length: 8 }, (_, i) => ({
    colours: CARPS[i % CARPS.length],
    x: width * random.between(0.25, 0.75),
    y: height * (0.12 + 0.76 * ((i + 0.5) / 8)),
    rx: width * random.between(0.2, 0.42),
    ry: height * random.between(0.06, 0.15),
    start: random(),
    way: i % 2 ? 1 : -1,
    size: width * random.between(0.11, 0.17),
  }));
  // Shadows get a sheet of their own, to be blurred together and to lie under all the fish; on one
  // sheet, a later shadow would darken an earlier fish.
  const shadows = sheet(width, height);
  const bodies = sheet(width, height);
  for (const [i, one] of fish.entries()) {
    // A phase from 0 to 1 is one full round of the ellipse, so the last frame meets the first.
    // `way` sets the direction.
    const a = (one.start + one.way * phase) * Math.PI * 2;
    const [x, y] = [one.x + Math.cos(a) * one.rx, one.y + Math.sin(a) * one.ry];
    // The heading is the derivative of the position. At `a` = 0 with `way` 1, the fish is at the
    // right end of its ellipse, and the angle is a quarter turn: it swims down the picture.
    const angle = Math.atan2(Math.cos(a) * one.ry * one.way, -Math.sin(a) * one.rx * one.way);
    // Five swings of the tail in each round. The number has to stay whole, or the tail would jump
    // where the loop closes.
    const beat = (phase * 5 + one.start) * Math.PI * 2;
    // The offset is added before the turn, so shadows fall to the lower right whatever way the
    // fish is heading.
    placed(shadows, { x: x + one.size * 0.35, y: y + one.size * 0.55, angle, scale: one.size }, () =>
      oval(shadows, -0.1, 0, 1, 0.24, "rgba(0,20,30,0.55)"),
    );
    placed(bodies, { x, y, angle, scale: one.size }, () =>
      carp(bodies, one.colours, beat, seeded(`${seed} carp ${i}`)),
    );
  }
  lay(ctx, shadows, { blur: width * 0.012 });
  lay(ctx, bodies);
  // Rings go over the fish but under the leaves.
  rings(ctx, phase, seeded(`rings ${seed}`));
  lay(ctx, scenery);
  if (!film) grain(ctx, 0.05);
  vignette(ctx, 0.35, "#02161c");
}

function rings(ctx, phase, random) {
  const { width, height } = ctx.canvas;
  for (let i = 0; i < 6; i++) {
    // Each ring takes three random numbers, whatever its age, so its place stays the same from
    // frame to frame.
    const age = (phase + random()) % 1;
    const [x, y] = [random() * width, random() * height];
    for (const late of [0, 0.12, 0.24]) {
      const life = age - late;
      // A ring that has not begun yet is left out; its radius would be negative, which `arc`
      // refuses with an error.
      if (life < 0) continue;
      // Fades in over the first eighth of its life and then out with the square of what is left:
      // about 0.14 at 0.05, 0.1 at 0.5 and nothing at 1, so the restart is hardly seen.
      ctx.strokeStyle = `rgba(220,255,250,${0.4 * (1 - life) ** 2 * Math.min(1, life * 8)})`;
      ctx.lineWidth = width * 0.003;
      ctx.beginPath();
      // An end of 7 is more than a full turn, which closes the circle.
      ctx.arc(x, y, life * width * 0.2, 0, 7);
      ctx.stroke();
    }
  }
}

function lilies(width, height, random) {
  const ctx = sheet(width, height);
  // Set once for the whole sheet. Canvas shadows ignore the current transformation, so they fall
  // downwards however a leaf is turned.
  ctx.shadowColor = "rgba(0,20,25,0.5)";
  ctx.shadowBlur = width * 0.02;
  ctx.shadowOffsetY = width * 0.02;
  for (const [x, y, r] of [
    [0.06, 0.1, 0.17],
    [0.27, 0.03, 0.11],
    [0.95, 0.42, 0.13],
    [0.9, 0.9, 0.2],
    [0.62, 0.98, 0.13],
    [0.03, 0.72, 0.1],
  ]) {
    const turn = random() * 6;
    placed(ctx, { x: x * width, y: y * height, angle: turn, scale: r * width }, () => {
      ctx.beginPath();
      ctx.moveTo(0, 0);
      // Starting from the centre and leaving out 0.18 on both sides of the x axis cuts the notch
      // of the leaf, about 21 degrees wide.
      ctx.arc(0, 0, 1, 0.18, Math.PI * 2 - 0.18);
      ctx.fillStyle = radial(ctx, [0, 0, 1], ["#a4cc6a", "#4f9a4c", "#2a6a3c"]);
      ctx.fill();
      ctx.lineWidth = 0.018;
      ctx.strokeStyle = "rgba(220,240,170,0.4)";
      // The eleven veins run from 0.52 to 5.72 radians; a twelfth, at 6.24, would lie in the
      // notch.
      for (let i = 1; i < 12; i++)
        ctx.stroke(
          curve(
            [
              [0, 0],
              [Math.cos(i * 0.52) * 0.92, Math.sin(i * 0.52) * 0.92],
            ],
            { open: true },
          ),
        );
      // Only the leaves of 0.17 and 0.2 bear a flower; the return ends this leaf, not the loop.
      if (r < 0.15) return;
      // Steps of 2.4 radians, close to the golden angle, keep petals from lining up. They shrink
      // from 0.62 to 0.28, so the later, inner ones leave the outer ones visible.
      for (let i = 0; i < 18; i++) {
        placed(ctx, { x: -0.15, angle: i * 2.4 }, () => {
          ctx.fillStyle = linear(ctx, [0, 0, 0.6, 0], [i > 10 ? "#ffe9a0" : "#ffd0e0", "#fff6fa"]);
          ctx.fill(
            curve([
              [0, 0],
              [0.3, -0.13],
              [0.62 - i * 0.02, 0],
              [0.3, 0.13],
            ]),
          );
        });
      }
      disc(ctx, -0.15, 0, 0.11, "#f5b93c");
    });
  }
  return ctx.canvas;
}

/**
 * The keys are the names that `branch` takes in `birds`. `cap` is optional: the robin has none,
 * and its head keeps the colour of its back.
 */
const PLUMAGE = {
  robin: { back: "#7a6248", breast: "#e8622c", belly: "#f4ead8", wing: "#5a4632" },
  tit: { back: "#5f86b8", breast: "#f5d24a", belly: "#fbf0b8", wing: "#3c62a0", cap: "#3468b8" },
  bulbul: { back: "#8a7f78", breast: "#efe6da", belly: "#f3c93c", wing: "#5a524e", cap: "#221c1e" },
};

/** A songbird that looks to the right, one measure from breast to back. */
function songbird(ctx, { back, breast, belly, wing, cap }, random) {
  // Tail and legs come first, so that the coat of the body covers where they begin. The feet end
  // at y 1, which `branch` relies on.
  ctx.fillStyle = darker(wing, 0.2);
  ctx.fill(curve("-.6 .1, -1.75 .72, -1.62 .92, -.5 .45", { tension: 0.5 }));
  ctx.strokeStyle = "#4a3026";
  ctx.lineWidth = 0.05;
  for (const x of [-0.08, 0.14])
    ctx.stroke(
      curve(
        [
          [x, 0.62],
          [x + 0.04, 1],
        ],
        { open: true },
      ),
    );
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
  for (let i = 0; i < 7; i++) {
    // Neighbouring feathers turn lighter and darker by turns; in the plain wing colour they would
    // merge into one patch.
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

/** Birds on a flowering branch. */
export function branch({
  ctx,
  width,
  height,
  random,
  birds = ["robin"],
  sky = ["#a9cfe4", "#f6e6dc"],
  petals = ["#fff4f6", "#f7b6c8"],
}) {
  flood(ctx, linear(ctx, [0, 0, width, height], sky));
  // Blurred as one sheet, so the soft spots stay behind the sharp branch.
  const far = sheet(width, height);
  for (let i = 0; i < 70; i++)
    disc(
      far,
      random() * width,
      random() * height,
      width * random.between(0.02, 0.09),
      veil(random.pick([...petals, sky[0], "#c4d8a0"]), 0.5),
    );
  lay(ctx, far, { blur: width * 0.022 });
  // The centre of the branch for `t` from 0 to 1. It runs from -0.08 to 1.07 of the width, so both
  // ends lie outside the picture; twigs and birds find their places by it too.
  const line = (t) => [width * (t * 1.15 - 0.08), height * (0.74 - 0.16 * t + 0.03 * Math.sin(t * 9))];
  ctx.lineCap = "round";
  // The same line three times, thinner and lighter each time, which makes the branch look round.
  for (const [thick, colour] of [
    [0.034, "#3c2620"],
    [0.02, "#6a4838"],
    [0.007, "#a07a60"],
  ]) {
    ctx.strokeStyle = colour;
    ctx.lineWidth = width * thick;
    ctx.stroke(
      curve(
        Array.from({ length: 12 }, (_, i) => line(i / 11)),
        { open: true },
      ),
    );
  }
  // Draws the twigs at once but keeps their ends, because the blossoms wait until the birds are
  // painted. Odd twigs rise; even ones have a negative `up` and hang down.
  const twigs = Array.from({ length: 11 }, (_, i) => {
    const from = line((i + 0.3) / 11);
    const [lean, up] = [
      random.between(-0.1, 0.16),
      i % 2 ? random.between(0.08, 0.2) : random.between(-0.12, -0.07),
    ];
    const to = [from[0] + lean * width, from[1] - up * height];
    ctx.strokeStyle = "#4f342a";
    ctx.lineWidth = width * 0.008;
    ctx.stroke(curve([from, [(from[0] + to[0]) / 2 + 12, (from[1] + to[1]) / 2], to], { open: true }));
    return [from, to];
  });
  birds.forEach((bird, i) => {
    // A single bird sits in the middle, and this case also avoids dividing by zero. Two sit at
    // 0.28 and 0.7; three at 0.28, 0.49 and 0.7.
    const t = birds.length === 1 ? 0.5 : 0.28 + (0.42 * i) / (birds.length - 1);
    const [x, y] = line(t);
    const scale = width * (birds.length === 1 ? 0.2 : 0.145);
    // With feet one unit below the bird's centre, a lift of 0.97 sinks them 0.03 units into the
    // branch, so no gap shows. Every second bird is flipped to look left.
    placed(ctx, { x, y: y - scale * 0.97, scale, flip: i % 2 === 1 }, () =>
      songbird(ctx, PLUMAGE[bird], random),
    );
  });
  for (const [from, to] of twigs) {
    for (let i = 0; i < 6; i++) {
      // Leaves the first quarter of the twig bare and may go slightly past its tip.
      const t = random.between(0.25, 1.05);
      const [x, y] = [
        from[0] + (to[0] - from[0]) * t + random.bell() * width * 0.02,
        from[1] + (to[1] - from[1]) * t + random.bell() * width * 0.02,
      ];
      placed(ctx, { x, y, scale: width * random.between(0.02, 0.034), angle: random() * 6 }, () => {
        for (let k = 0; k < 5; k++) {
          // A fifth of a full turn for each of the five petals; the outline draws back to 0.94
          // between two points at 1.02, which gives the notch at the tip.
          placed(ctx, { angle: k * 1.257 }, () => {
            ctx.fillStyle = linear(ctx, [0, 0, 1, 0], [petals[1], petals[0]]);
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
