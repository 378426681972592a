/*
 * Paints pet portraits, and a cat seen from behind at a window. A portrait sets origin and scale,
 * lays a body under the head where needed, then hands over to one painter per animal, which works
 * in small units around the face's centre with y growing downwards. The window picture first gets
 * another scene as an image, then builds frame, curtains, sill, plant and cat over it. Later
 * strokes cover earlier ones, so the order of calls is the stacking order.
 */
import {
  curve,
  darker,
  flood,
  glow,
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
  vignette,
} from "../stage/canvas.mjs";
import { coat, eye } from "../stage/fur.mjs";
import { draw } from "../stage/perform.mjs";

/**
 * Default coat colours; the keys must match those of PETS, because one animal name looks up both
 * tables.
 */
const FURS = { cat: "#d98a45", dog: "#c98f55", rabbit: "#b9a79a", parrot: "#2f9e57" };

const PETS = {
  cat(ctx, { fur, light = "#fbe9d2", iris = "#7fb24a", stripes = true }, random) {
    // Ears go down before the head, so that the head's fur hides their lower ends.
    for (const side of [-1, 1]) {
      coat(ctx, points(".28 -.72, .86 -1.36, .98 -.3", side), fur, random, { count: 60 });
      ctx.fillStyle = mix("#e79a8c", fur, 0.3);
      ctx.fill(curve(points(".47 -.72, .79 -1.12, .85 -.45", side)));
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
      // Forehead stripes draw together downwards: the one at x 0.26 starts at 0.312 and ends at
      // 0.195, while the middle one stays upright.
      for (const x of [-0.26, 0, 0.26])
        line(ctx, [
          [x * 1.2, -0.84],
          [x, -0.62],
          [x * 0.75, -0.42],
        ]);
      for (const side of [-1, 1])
        for (const y of [0, 0.24])
          line(ctx, [
            [side * 1.02, y - 0.02],
            [side * 0.84, y + 0.05],
            [side * 0.7, y + 0.04],
          ]);
    }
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
      line(ctx, points("0 .33, .08 .47, .24 .42", side));
      ctx.strokeStyle = "rgba(255,255,255,0.85)";
      ctx.lineWidth = 0.016;
      // The whiskers fan out: between the highest and lowest, the gap is 0.096 at the root (0.36
      // to 0.456) but 0.528 at the tip (0.2 to 0.728).
      for (const rise of [-0.1, 0.02, 0.14])
        line(ctx, [
          [side * 0.36, 0.4 + rise * 0.4],
          [side * 0.9, 0.32 + rise],
          [side * 1.42, 0.42 + rise * 2.2],
        ]);
      // Puts back the mouth's colour and width, which the whiskers changed; otherwise the second
      // side's mouth line would come out thin and white.
      ctx.strokeStyle = "#4a2420";
      ctx.lineWidth = 0.03;
    }
  },
  dog(ctx, { fur, light = "#fdf3e4", iris = "#5a3318" }, random) {
    coat(
      ctx,
      "0 -.95, .6 -.82, .86 -.2, .76 .4, .5 .9, 0 1.02, -.5 .9, -.76 .4, -.86 -.2, -.6 -.82",
      fur,
      random,
      { count: 380 },
    );
    oval(ctx, 0, -0.5, 0.17, 0.44, radial(ctx, [0, -0.5, 0.42], [light, veil(light, 0.8), veil(light, 0)]));
    oval(ctx, 0, 0.5, 0.5, 0.42, radial(ctx, [0, 0.5, 0.52], [light, light, veil(light, 0)]));
    // Unlike the cat's, these ears follow the head and muzzle, so they hang over its sides.
    for (const side of [-1, 1]) {
      coat(
        ctx,
        points(".5 -.86, .95 -.78, 1.24 0, 1.12 .62, .86 .5, .74 -.2", side),
        darker(fur, 0.32),
        random,
        { count: 150 },
      );
      eye(ctx, side * 0.36, -0.1, 0.15, iris, false);
    }
    oval(ctx, 0, 0.3, 0.2, 0.14, linear(ctx, [0, 0.16, 0, 0.44], ["#4a4040", "#120c0c"]));
    oval(ctx, -0.05, 0.24, 0.06, 0.028, "rgba(255,255,255,0.6)");
    const tongue = curve("-.13 .68, .13 .68, .14 .92, 0 1.04, -.14 .92");
    ctx.fillStyle = linear(ctx, [0, 0.6, 0, 1], ["#b8404a", "#f08a90"]);
    ctx.fill(tongue);
    ctx.strokeStyle = "#3a1d18";
    ctx.lineWidth = 0.035;
    for (const side of [-1, 1]) line(ctx, points("0 .44, .04 .64, .34 .62", side));
  },
  rabbit(ctx, { fur, light = "#fffaf4", iris = "#4a2a1c" }, random) {
    for (const side of [-1, 1]) {
      coat(ctx, points(".12 -.6, .22 -1.5, .5 -1.72, .68 -1.4, .6 -.5", side), fur, random, { count: 120 });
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
    // fillRect starts at the left edge, so the teeth need two unlike x values to be symmetrical:
    // -0.08 to -0.005 and 0.005 to 0.08, with a gap of 0.01.
    ctx.fillRect(-0.08, 0.5, 0.075, 0.14);
    ctx.fillRect(0.005, 0.5, 0.075, 0.14);
  },
  parrot(ctx, { fur, light = "#f4d23c", iris = "#e0a020" }, random) {
    // This outline runs down to y 1.8 and so includes the chest, which is why pet() draws no
    // separate body for the parrot.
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
    ctx.fillStyle = "#6a2214";
    ctx.fill(curve("-.62 .24, -.34 .18, -.36 .42, -.54 .42"));
  },
};

/** The face of a pet, as big as the picture. */
export function pet({ ctx, width, height, random, animal = "cat", look, wall = "#8fc6c0" }) {
  flood(
    ctx,
    radial(ctx, [width * 0.35, height * 0.25, height], [lighter(wall, 0.4), wall, darker(wall, 0.3)]),
  );
  // The caller's look is spread last, so a fur given there replaces the default; with no look at
  // all, the spread adds nothing.
  const coated = { fur: FURS[animal], ...look };
  // The shorter side of the picture spans 3.1 units, or 1.55 each way from the middle, enough for
  // the cat's whiskers, which reach 1.42.
  const scale = Math.min(width, height) / 3.1;
  // The rabbit sits lower because its ears rise to -1.72. In a square picture 0.62 leaves 1.92
  // units above the origin, where 0.56 would leave only 1.74.
  placed(ctx, { x: width / 2, y: height * (animal === "rabbit" ? 0.62 : 0.56), scale }, () => {
    if (animal !== "parrot") {
      const body = "-.7 .5, .7 .5, 1.15 1.5, 1.3 3, -1.3 3, -1.15 1.5";
      coat(ctx, body, darker(coated.fur, 0.12), random, { count: 300, length: 0.12 });
    }
    PETS[animal](ctx, coated, random);
  });
  grain(ctx, 0.05);
}

/** A cat on the window sill, looking out at another scene. */
export async function windowCat({ ctx, width, height, random, seed, outside, fur = "#3a3236" }) {
  // Seed and size follow the spread, so they override whatever outside holds. The view is awaited
  // before the first stroke; if it fails, nothing has been painted here yet.
  const view = await draw({
    ...outside,
    seed,
    width: Math.round(width * 0.86),
    height: Math.round(height * 0.74),
  });
  flood(ctx, linear(ctx, [0, 0, width, height], ["#3b2a26", "#1d1416"]));
  ctx.drawImage(view, width * 0.07, height * 0.05);
  ctx.fillStyle = "#2a1c1a";
  ctx.fillRect(width * 0.485, 0, width * 0.03, height * 0.8);
  ctx.fillRect(0, height * 0.27, width, height * 0.018);
  // Each pair is a picture edge and the direction inwards from it, so one set of points serves
  // both curtains.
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
  // The sill starts at 0.79, exactly where the view ends (0.05 + 0.74), and covers the lower ends
  // of the window bar and curtains.
  ctx.fillStyle = linear(ctx, [0, height * 0.79, 0, height], ["#a87a58", "#6a4432", "#3a2420"]);
  ctx.fillRect(0, height * 0.79, width, height * 0.21);
  ctx.fillStyle = "rgba(255,220,170,0.35)";
  ctx.fillRect(0, height * 0.79, width, height * 0.006);
  pot(ctx, width * 0.8, height * 0.8, width * 0.085, random);
  const size = width * 0.2;
  oval(ctx, width * 0.38, height * 0.835, size * 1.3, size * 0.16, "rgba(10,5,10,0.45)");
  // The origin is the cat's seat on the sill, with one unit a fifth of the picture's width. The
  // tail comes first, so the body covers its root.
  placed(ctx, { x: width * 0.37, y: height * 0.83, scale: size }, () => {
    ctx.strokeStyle = darker(fur, 0.2);
    ctx.lineCap = "round";
    ctx.lineWidth = 0.26;
    line(ctx, ".6 -.12, 1.2 0, 1.5 .4, 1.35 .75");
    coat(
      ctx,
      "0 -1.7, .5 -1.45, .85 -.7, .9 -.1, .55 .06, -.55 .06, -.9 -.1, -.85 -.7, -.5 -1.45",
      fur,
      random,
      { count: 500, length: 0.07 },
    );
    // The head has its own tilted origin inside the body's units. It reaches down to about -1.36,
    // overlapping the body's top at -1.7, so no gap shows at the neck.
    placed(ctx, { y: -1.86, angle: 0.08 }, () => {
      for (const side of [-1, 1])
        coat(ctx, points(".1 -.35, .47 -.78, .56 -.1", side), fur, random, { count: 40, length: 0.05 });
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
  // Lean runs from -1.2 to 1.2. The middle leaf (i = 6) stands 3.4 sizes high, the outermost only
  // 2.32. Leaves precede the pot, whose rim then hides their roots.
  for (let i = 0; i < 13; i++) {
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
