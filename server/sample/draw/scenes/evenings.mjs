/*
 * Draws three scenes that can run as films: a bazaar with swaying lamps, a concert crowd and a
 * turning record. `phase` is what moves things, and its motions are built from whole cycles, so
 * phase 1 matches phase 0. Chance comes from generators that are seeded afresh in each call;
 * places and colours therefore stay put from frame to frame, as long as the number and order of
 * draws do not depend on `phase`. Each scene paints from back to front and leaves out its grain
 * when `film` is set.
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
  within,
} from "../stage/canvas.mjs";
import { seeded } from "../stage/random.mjs";

const GLASS = ["#e8402c", "#f5b02c", "#2f8fd0", "#3fae6a", "#b04ac0", "#f07a3c", "#35b5b5"];

/** A lamp of coloured glass on a chain; its middle is at 0, 0 and its radius 1. */
function lantern(ctx, colour, random) {
  // The chain comes first, so that the metal cap, whose tip is at -1.35, covers its lower end.
  ctx.strokeStyle = "#8a6430";
  ctx.lineWidth = 0.05;
  ctx.beginPath();
  ctx.moveTo(0, -1.2);
  ctx.lineTo(0, -30);
  ctx.stroke();
  const body = curve("0 -1.05, .66 -.72, .95 0, .62 .7, 0 1.02, -.62 .7, -.95 0, -.66 -.72");
  ctx.fillStyle = radial(
    ctx,
    [0, 0.05, 1.1],
    ["#fffbe0", lighter(colour, 0.45), colour, darker(colour, 0.45)],
  );
  ctx.fill(body);
  within(ctx, body, () => {
    for (let row = -4; row <= 4; row++) {
      const y = row * 0.23;
      // Half the width of the round body at this height: about 0.95 in the middle row and 0.37 in
      // the outermost, where y is 0.92. The `Math.max` keeps the root real if rows are ever added
      // beyond 1.
      const wide = Math.sqrt(Math.max(0, 1 - y * y)) * 0.95;
      for (let k = 0; k < 9; k++) {
        // Spreads nine panes over the half turn that faces the viewer, with odd rows moved by half
        // a pane. `row & 1` also gives 1 for negative odd rows, where `row % 2` would give -1.
        const a = ((k + (row & 1) * 0.5) / 9 - 0.5) * Math.PI;
        const tint = (row + k) % 3 === 0 ? random.pick(GLASS) : colour;
        placed(ctx, { x: Math.sin(a) * wide, y, angle: Math.PI / 4 }, () => {
          // Panes shrink towards the rim as if the glass curved away: 0.1 in the middle, 0.03 at
          // the edge.
          const size = 0.1 * (0.3 + 0.7 * Math.cos(a));
          ctx.fillStyle = veil(lighter(tint, 0.3), 0.85);
          ctx.fillRect(-size, -0.075, size * 2, 0.15);
        });
      }
    }
    ctx.fillStyle = radial(ctx, [0, 0, 0.8], ["rgba(255,250,215,0.75)", "rgba(255,240,190,0)"]);
    ctx.fillRect(-1, -1.1, 2, 2.2);
  });
  ctx.fillStyle = linear(ctx, [-0.4, 0, 0.4, 0], ["#f0c870", "#a87430", "#5a3a14"]);
  ctx.fill(curve("-.34 -.9, 0 -1.35, .34 -.9", { tension: 0.5 }));
  ctx.fill(curve("-.2 .96, .2 .96, 0 1.32", { tension: 0.4 }));
}

/**
 * Builds an arch whose foot is at y and whose tip is at y - high: straight sides up to 0.52 of the
 * height, then two mirrored curves. The foot stays open, so a stroke draws no line across the
 * floor.
 */
function vault(x, y, wide, high) {
  const path = new Path2D();
  path.moveTo(x - wide, y);
  path.lineTo(x - wide, y - high * 0.52);
  path.bezierCurveTo(x - wide, y - high * 0.84, x - wide * 0.36, y - high * 0.95, x, y - high);
  path.bezierCurveTo(x + wide * 0.36, y - high * 0.95, x + wide, y - high * 0.84, x + wide, y - high * 0.52);
  path.lineTo(x + wide, y);
  return path;
}

function bazaarHall(width, height, random) {
  const ctx = sheet(width, height);
  const [x, y] = [width * 0.5, height * 0.6];
  flood(ctx, radial(ctx, [x, y - height * 0.06, height * 0.7], ["#fff0c4", "#f0b060", "#a05a2c", "#3a1c18"]));
  // Arches go from far to near. The power bunches the far ones together: the first is about 0.08
  // of the width to each side, the last 0.62, which puts its walls outside the sheet.
  for (let i = 0; i < 8; i++) {
    const share = (i + 1) / 8;
    const wide = width * (0.07 + 0.55 * share ** 1.8);
    const [high, floor] = [height * (0.14 + 0.84 * share ** 1.8), y + height * 0.42 * share ** 1.8];
    const brick = mix("#d99a5c", "#4a2620", share ** 0.8);
    // A rectangle with the arch inside it: the even-odd fill paints the wall and leaves the
    // opening clear, so the deeper arches stay visible. The margin of 10 keeps the outer edge off
    // the sheet.
    const frame = new Path2D();
    frame.rect(-10, -10, width + 20, height + 20);
    frame.addPath(vault(x, floor, wide, high));
    // The shadow must end with the wall; without the restore it would also fall from the stroke
    // and the goods.
    ctx.save();
    ctx.shadowColor = "rgba(30,8,4,0.6)";
    ctx.shadowBlur = width * 0.03;
    ctx.fillStyle = radial(
      ctx,
      [x, floor - high * 0.3, high],
      [lighter(brick, 0.25), brick, darker(brick, 0.45)],
    );
    ctx.fill(frame, "evenodd");
    ctx.restore();
    ctx.strokeStyle = veil("#ffd9a0", 0.35);
    ctx.lineWidth = wide * 0.03;
    ctx.stroke(vault(x, floor, wide * 1.03, high * 1.015));
    // Both sides are full of spices and cloth.
    for (const side of [-1, 1]) {
      for (let k = 0; k < 5; k++) {
        const size = wide * 0.13;
        // Sacks step outwards from the foot of the arch, every second one half a size lower.
        const [px, py] = [
          x + side * (wide * 0.98 + k * size * 1.7),
          floor - size * 0.3 + (k % 2) * size * 0.5,
        ];
        const spice = random.pick([
          "#e8a020",
          "#c4381c",
          "#8a9a34",
          "#d96a1c",
          "#f0d060",
          "#7a2f4a",
          "#b8783c",
        ]);
        ctx.fillStyle = linear(
          ctx,
          [px - size, py - size * 1.6, px + size, py],
          [lighter(spice, 0.3), spice, darker(spice, 0.5)],
        );
        ctx.fill(
          curve(
            [
              [px, py - size * 1.9],
              [px + size * 0.85, py - size * 0.55],
              [px - size * 0.85, py - size * 0.55],
            ],
            { tension: 0.35 },
          ),
        );
        ctx.fillStyle = linear(ctx, [px - size, 0, px + size, 0], ["#c49a6a", "#7a5234", "#3f2418"]);
        ctx.fill(
          curve(
            [
              [px - size, py - size * 0.6],
              [px + size, py - size * 0.6],
              [px + size * 0.85, py + size * 0.7],
              [px - size * 0.85, py + size * 0.7],
            ],
            { tension: 0.3 },
          ),
        );
        const cloth = random.pick(GLASS);
        // Cloth hangs from 0.52 of the height, where the straight side of `vault` ends; the two
        // numbers belong together.
        const [top, drop] = [floor - high * 0.52, high * random.between(0.14, 0.24)];
        ctx.fillStyle = linear(
          ctx,
          [px - size, 0, px + size, 0],
          [darker(cloth, 0.45), mix(cloth, brick, 0.25), darker(cloth, 0.3), cloth, darker(cloth, 0.5)],
        );
        ctx.fillRect(px - size * 0.8, top, size * 1.6, drop);
      }
    }
  }
  const path = sheet(width, height);
  path.fillStyle = linear(path, [0, y, 0, height], ["#ffe0a0", "#b86a38", "#4a2418"]);
  path.fill(
    curve(
      [
        [x - width * 0.05, y],
        [x + width * 0.05, y],
        [x + width * 0.52, height * 1.1],
        [x - width * 0.52, height * 1.1],
      ],
      { tension: 0 },
    ),
  );
  lay(ctx, path, { blur: width * 0.02, opacity: 0.55 });
  return ctx.canvas;
}

/** A bazaar under its vaults, lit by many lamps that sway a little. */
export function bazaar({ ctx, width, height, seed, phase, film }) {
  // Nothing in the hall depends on `phase`, so one drawing can serve many frames. The key holds
  // the seed and width, and the hall has a generator of its own so that it takes no draws from the
  // lamps.
  ctx.drawImage(
    once(`bazaar ${seed} ${width}`, () => bazaarHall(width, height, seeded(`bazaar ${seed}`))),
    0,
    0,
  );
  const random = seeded(`lamps ${seed}`);
  // The smallest figure comes first and stands highest, at about 0.70 of the height; the largest
  // stands at about 0.74 and may cover the others.
  for (const [x, size, tone] of [
    [0.47, 0.09, "#6a3a24"],
    [0.55, 0.1, "#4a2a28"],
    [0.4, 0.14, "#3a201c"],
  ]) {
    placed(ctx, { x: x * width, y: height * (0.62 + size * 0.85), scale: size * height }, () => {
      ctx.fillStyle = linear(ctx, [0, -1, 0, 0], [tone, darker(tone, 0.4)]);
      ctx.fill(curve("0 -.86, .17 -.72, .2 -.3, .16 0, -.16 0, -.2 -.3, -.17 -.72"));
      disc(ctx, 0, -0.9, 0.1, tone);
    });
  }
  // `near` rises from 0 to 1 along the list, so drawing in this order puts near lamps over far
  // ones. Lamps alternate between left and right, and far ones keep closer to the middle. Each
  // lamp takes two draws, first for x and then for `start`.
  const lamps = Array.from({ length: 17 }, (_, i) => ({
    near: (i / 16) ** 1.6,
    x: 0.5 + (i % 2 ? 1 : -1) * (0.06 + 0.42 * random()) * (0.35 + 0.65 * (i / 16)),
    colour: GLASS[i % GLASS.length],
    start: random(),
  }));
  for (const { near, x, colour, start } of lamps) {
    const size = width * (0.016 + 0.085 * near);
    const hang = height * (0.44 - 0.28 * near + 0.07 * start);
    // One full swing for each phase, begun at a different point for each lamp. It is multiplied by
    // `hang` below, so a lamp on a longer chain moves further.
    const sway = Math.sin((phase + start) * Math.PI * 2) * 0.012;
    const [px, py] = [x * width + sway * hang, hang];
    ctx.globalCompositeOperation = "screen";
    const flicker = 0.42 + 0.08 * Math.sin((phase * 3 + start) * Math.PI * 2);
    const light = [veil(lighter(colour, 0.35), flicker), veil(colour, 0.12), veil(colour, 0)];
    shine(ctx, px, py, size * 4, light);
    // The halo only adds light, but the lamp itself has to cover what is behind it, so normal
    // painting returns before it is drawn.
    ctx.globalCompositeOperation = "source-over";
    placed(ctx, { x: px, y: py, scale: size, angle: -sway * 3 }, () =>
      lantern(ctx, colour, seeded(`lamp ${start}`)),
    );
  }
  glow(ctx, 0.35, 0.03);
  vignette(ctx, 0.5);
  if (!film) grain(ctx, 0.06);
}

/** The crowd in front of a stage; beams sweep and hands move with the beat. */
export function concert({
  ctx,
  width,
  height,
  seed,
  phase,
  film,
  lights = ["#ff3c8a", "#7a4cff", "#28c8ff", "#ffb43c"],
}) {
  flood(
    ctx,
    linear(ctx, [0, 0, 0, height], ["#0a0620", "#2a1048", mix(lights[0], "#1a0830", 0.45), "#0c0616"]),
  );
  // Beams have a sheet of their own, where crossing beams add up before the whole is blurred and
  // laid over the stage.
  const beams = sheet(width, height);
  beams.globalCompositeOperation = "lighter";
  for (let i = 0; i < 12; i++) {
    const x = width * ((i + 0.5) / 12);
    // A right angle points straight down, since y grows downwards. The sine swings the beam by
    // 0.42 either way, and the last term fans the row outwards: beam 0 leans left by about 0.41.
    // Beams six apart swing together.
    const angle = Math.PI / 2 + Math.sin((phase + i / 6) * Math.PI * 2) * 0.42 + (0.5 - (i + 0.5) / 12) * 0.9;
    const [reach, colour] = [height * 0.9, lights[i % lights.length]];
    beams.beginPath();
    beams.moveTo(x, height * 0.04);
    for (const side of [-0.075, 0.075])
      beams.lineTo(x + Math.cos(angle + side) * reach, height * 0.04 + Math.sin(angle + side) * reach);
    beams.fillStyle = radial(
      beams,
      [x, height * 0.04, reach],
      [veil(lighter(colour, 0.5), 0.75), veil(colour, 0.28), veil(colour, 0)],
    );
    beams.fill();
    disc(beams, x, height * 0.04, width * 0.016, "#ffffff");
  }
  lay(ctx, beams, { blur: width * 0.008, blend: "screen" });
  const [sx, sy] = [width * 0.5, height * 0.6];
  shine(ctx, sx, sy, width * 0.6, [veil("#fff0e0", 0.85), veil(lights[0], 0.35), veil(lights[1], 0)]);
  const random = seeded(`crowd ${seed}`);
  // Gives 0 to 1, with six bounces for each phase; `late` delays the bounce. The absolute value
  // turns each half wave into a hop, so the sharp turn falls at the bottom.
  const beat = (late) => Math.abs(Math.sin((phase * 6 + late) * Math.PI));
  placed(ctx, { x: sx, y: height * 0.655 - beat(0) * height * 0.006, scale: height * 0.12 }, () => {
    ctx.fillStyle = ctx.strokeStyle = "#140a20";
    ctx.fill(curve("0 -.9, .16 -.78, .16 -.4, .2 0, -.2 0, -.16 -.4, -.16 -.78"));
    disc(ctx, 0, -1, 0.1, "#140a20");
    ctx.lineCap = "round";
    ctx.lineWidth = 0.07;
    line(ctx, [
      [0.12, -0.76],
      [0.4, -0.95],
      [0.46, -1.3 - 0.1 * beat(0.5)],
    ]);
    line(ctx, "-.12 -.74, -.26 -.82, -.06 -.94");
  });
  // Rows go from back to front, with fewer, larger and darker people: 20 of size 0.035 in the
  // first, 12 of size 0.103 in the last.
  for (let row = 0; row < 5; row++) {
    const size = width * (0.035 + row * 0.017);
    const tone = mix("#3a1650", "#07040e", row / 4);
    for (let i = 0; i < 20 - row * 2; i++) {
      // `late` does three jobs: it delays the movement, raises an arm when below 0.62, and picks
      // the left side when below 0.3. Heads use only 0.3 of the delay, so the crowd bobs almost
      // together while the hands are looser.
      const [x, late] = [((i + random()) / (19 - row * 2)) * width * 1.05, random()];
      const y = height * (0.68 + row * 0.066) + random() * size - beat(late * 0.3) * size * 0.35;
      ctx.fillStyle = ctx.strokeStyle = tone;
      ctx.fill(
        curve(
          [
            [x, y],
            [x + size * 1.15, y + size * 1.6],
            [x + size * 1.2, y + size * 9],
            [x - size * 1.2, y + size * 9],
            [x - size * 1.15, y + size * 1.6],
          ],
          { tension: 0.8 },
        ),
      );
      oval(ctx, x, y, size * 0.62, size * 0.78, tone);
      if (late < 0.62) {
        ctx.lineCap = "round";
        ctx.lineWidth = size * 0.3;
        const [side, lift] = [late < 0.3 ? -1 : 1, size * (1.5 + beat(late) * 0.7)];
        line(ctx, [
          [x + side * size * 0.9, y + size * 1.7],
          [x + side * size * 1.25, y - size * 0.2],
          [x + side * size * (1 + 0.2 * Math.sin((phase * 3 + late) * Math.PI * 2)), y - lift],
        ]);
        // The hand sits on the last point of the arm, so both expressions must change together or
        // the hand comes off.
        disc(
          ctx,
          x + side * size * (1 + 0.2 * Math.sin((phase * 3 + late) * Math.PI * 2)),
          y - lift,
          size * 0.24,
          tone,
        );
      }
    }
  }
  glow(ctx, 0.4, 0.03);
  if (!film) grain(ctx, 0.07);
}

/** A record that turns on its player. */
export function record({
  ctx,
  width,
  height,
  phase,
  film,
  wood = ["#c98a50", "#7a4526"],
  label = ["#f0643c", "#fff0d0"],
}) {
  flood(ctx, linear(ctx, [0, 0, width, height], wood));
  // A fixed seed, so the grain of the wood is the same for every record and does not flicker in a
  // film.
  const random = seeded("planks");
  for (let i = 0; i < 110; i++) {
    ctx.strokeStyle = veil(random.chance(0.5) ? "#3a1c0c" : "#f0c08a", 0.14);
    ctx.lineWidth = random.between(0.5, 3);
    const y = random() * height;
    line(ctx, [
      [-9, y],
      [width * 0.3, y + random.bell() * 14],
      [width * 0.7, y + random.bell() * 14],
      [width + 9, y],
    ]);
  }
  const [x, y, r] = [width * 0.47, height * 0.47, width * 0.42];
  ctx.save();
  ctx.shadowColor = "rgba(20,5,0,0.6)";
  ctx.shadowBlur = width * 0.06;
  ctx.shadowOffsetY = width * 0.03;
  ctx.fillStyle = "#1d1a1f";
  ctx.beginPath();
  ctx.roundRect(width * 0.02, y - r * 1.12, width * 0.96, r * 2.24, width * 0.04);
  ctx.fill();
  ctx.restore();
  disc(ctx, x, y, r * 1.03, linear(ctx, [x - r, y - r, x + r, y + r], ["#e8e4e0", "#7a7478", "#2c282c"]));
  disc(ctx, x, y, r, "#0d0b0e");
  // Grooves run from 0.4 to about 0.96 of the radius, just outside the label at 0.36. Every ninth
  // is brighter, like a gap between songs.
  for (let i = 0; i < 46; i++) {
    ctx.strokeStyle = `rgba(255,255,255,${i % 9 ? 0.035 : 0.12})`;
    ctx.lineWidth = 1;
    ctx.beginPath();
    ctx.arc(x, y, r * (0.4 + (i / 46) * 0.57), 0, 7);
    ctx.stroke();
  }
  // This local name hides the imported `shine` inside the function. The gradient does not follow
  // `phase`, so the reflections stay still while the label turns. Its first and last stops are
  // equal, which leaves no seam.
  const shine = ctx.createConicGradient(0.6, x, y);
  for (const [place, light] of points("0 .34, .07 0, .43 0, .5 .34, .57 0, .93 0, 1 .34"))
    shine.addColorStop(place, `rgba(255,235,220,${light})`);
  disc(ctx, x, y, r, shine);
  // Three whole turns for each phase, so the last frame meets the first; a fraction of a turn
  // would make the label jump. One unit here is the radius of the label.
  placed(ctx, { x, y, angle: phase * Math.PI * 2 * 3, scale: r * 0.36 }, () => {
    disc(ctx, 0, 0, 1, label[0]);
    for (let i = 0; i < 10; i++)
      placed(ctx, { angle: i * 0.628 }, () =>
        oval(ctx, 0.58, 0, 0.27, 0.12, i % 2 ? label[1] : lighter(label[0], 0.35)),
      );
    disc(ctx, 0, 0, 0.3, label[1]);
    disc(ctx, 0, 0, 0.06, "#1a1416");
  });
  // The shadow set here covers both the arm and its pivot, until the restore.
  ctx.save();
  ctx.shadowColor = "rgba(0,0,0,0.6)";
  ctx.shadowBlur = 14;
  ctx.shadowOffsetY = 12;
  const arm = 0.012 * Math.sin(phase * Math.PI * 2);
  const base = [width * 0.88, y - r * 0.82];
  ctx.lineCap = "round";
  ctx.strokeStyle = linear(ctx, [base[0] - 9, 0, base[0] + 9, 0], ["#ffffff", "#b8b0ac", "#6a6264"]);
  ctx.lineWidth = width * 0.018;
  // Points are measured from the pivot. The tip lands about 0.56 r right of the record's middle
  // and 0.6 r below it, roughly 0.82 r away and so on the grooves. A change to `base` or to the
  // last point has to keep it there.
  placed(ctx, { x: base[0], y: base[1], angle: arm }, () =>
    line(ctx, [
      [0, 0],
      [0, r * 0.8],
      [-r * 0.18, r * 1.2],
      [-r * 0.42, r * 1.42],
    ]),
  );
  disc(
    ctx,
    ...base,
    width * 0.05,
    radial(ctx, [base[0] - 8, base[1] - 8, width * 0.06], ["#ffffff", "#a8a0a0", "#5a5254"]),
  );
  ctx.restore();
  vignette(ctx, 0.4);
  if (!film) grain(ctx, 0.05);
}
