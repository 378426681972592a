import { person, somebody } from "../../server/sample/draw/scenes/people.mjs";
import {
  curve,
  darker,
  disc,
  flood,
  lay,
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
} from "../../server/sample/draw/stage/canvas.mjs";
import { draw } from "../../server/sample/draw/stage/perform.mjs";
import { seeded } from "../../server/sample/draw/stage/random.mjs";
import { MAN, WOMAN } from "./small.mjs";

/**
 * The pictures behind the pages of the introduction, 1080 by 1920. A white title stands on the coloured sheet that
 * covers the upper 16 %; the text below it, in the colour of the page, has calm ground down to about 42 %.
 */
function page(
  ctx,
  colour,
  { ground = mix(colour, "#fffaf4", 0.9), foot = mix(colour, "#ffffff", 0.45), head = colour } = {},
) {
  flood(ctx, linear(ctx, [0, 0, 0, 1920], [ground, ground, mix(ground, foot, 0.6), foot]));
  const sheets = [
    [0.19, mix(head, ground, 0.62)],
    [0.175, mix(head, ground, 0.34)],
    [0.16, head],
  ];
  for (const [edge, tone] of sheets) {
    const y = edge * 1920;
    ctx.save();
    ctx.shadowColor = veil(darker(head, 0.5), 0.35);
    ctx.shadowBlur = 26;
    ctx.shadowOffsetY = 8;
    ctx.fillStyle = linear(ctx, [0, 0, 0, y], [darker(tone, 0.2), tone]);
    ctx.fill(
      curve(
        [
          [-90, -90],
          [-90, y + 10],
          [200, y - 26],
          [540, y + 18],
          [860, y - 14],
          [1170, y + 14],
          [1170, -90],
        ],
        { tension: 0.9 },
      ),
    );
    ctx.restore();
  }
}

const THUMBS = {
  lake: { scene: "terrain/mountains", seed: 1, options: { time: "dawn" } },
  sunset: { scene: "sea/open", seed: 1, options: { time: "dusk" } },
  cat: { scene: "pets/pet", seed: 1, options: { animal: "cat" } },
  dahlia: { scene: "flowers/bloom", seed: 1, options: { flower: "dahlia" } },
  poppies: { scene: "flowers/meadow", seed: 1, options: { plants: ["poppy"] } },
  tiles: { scene: "patterns/tiles", seed: 1, options: { tile: "eight" } },
  birds: { scene: "birds/branch", seed: 1, options: { birds: ["robin"] } },
  forest: { scene: "forest/forest", seed: 1, options: { season: "fog" } },
  spring: { scene: "forest/forest", seed: 4, options: { season: "spring" } },
  bazaar: { scene: "evenings/bazaar", seed: 1 },
  beach: { scene: "sea/beach", seed: 3 },
  carpet: { scene: "patterns/carpet", seed: 1 },
  pomegranates: { scene: "food/food", seed: 1, options: { dish: "pomegranates" } },
  melon: { scene: "food/food", seed: 1, options: { dish: "melon" } },
  boat: { scene: "paper/waves", seed: 1 },
};

/** A print with a white border; `name` is one of THUMBS. */
async function print(ctx, name, { x, y, width, height = width * 1.25, angle = 0 }) {
  const view = await draw({ ...THUMBS[name], width: Math.round(width), height: Math.round(height) });
  placed(ctx, { x, y, angle }, () => {
    ctx.save();
    ctx.shadowColor = "rgba(30,15,40,0.4)";
    ctx.shadowBlur = 36;
    ctx.shadowOffsetY = 16;
    ctx.fillStyle = "#ffffff";
    ctx.beginPath();
    ctx.roundRect(-width / 2 - 14, -height / 2 - 14, width + 28, height + 28, 34);
    ctx.fill();
    ctx.restore();
    const inner = new Path2D();
    inner.roundRect(-width / 2, -height / 2, width, height, 22);
    within(ctx, inner, () => ctx.drawImage(view, -width / 2, -height / 2));
  });
}

function heart(ctx, x, y, size, colour, angle = 0) {
  placed(ctx, { x, y, scale: size, angle }, () => {
    ctx.fillStyle = linear(ctx, [-0.5, -0.5, 0.5, 0.6], [lighter(colour, 0.35), colour]);
    ctx.fill(
      new Path2D(
        "M0 .52 C-.75 0 -.62 -.5 -.3 -.5 C-.12 -.5 0 -.38 0 -.25 C0 -.38 .12 -.5 .3 -.5 C.62 -.5 .75 0 0 .52 Z",
      ),
    );
  });
}

function star(outer, inner, tension) {
  const corners = Array.from({ length: 10 }, (_, i) => {
    const radius = i % 2 ? inner : outer;
    return [Math.sin(i * 0.628) * radius, -Math.cos(i * 0.628) * radius];
  });
  return curve(corners, { tension });
}

/** The posts that everybody talks about climb out of the crowd. */
export async function trend({ ctx }) {
  const colour = "#6e288a";
  page(ctx, colour);
  await print(ctx, "tiles", { x: 190, y: 1560, width: 300, angle: -0.12 });
  await print(ctx, "forest", { x: 890, y: 1580, width: 300, angle: 0.12 });
  await print(ctx, "birds", { x: 300, y: 1290, width: 320, angle: -0.08 });
  await print(ctx, "lake", { x: 800, y: 1270, width: 320, angle: 0.07 });
  await print(ctx, "dahlia", { x: 545, y: 1340, width: 430 });
  const arrow = curve("120 1830, 380 1740, 560 1780, 930 1560", { open: true });
  ctx.lineCap = ctx.lineJoin = "round";
  ctx.lineWidth = 34;
  ctx.strokeStyle = "#ffffff";
  ctx.stroke(arrow);
  ctx.lineWidth = 22;
  ctx.strokeStyle = colour;
  ctx.stroke(arrow);
  line(ctx, "830 1548, 934 1556, 912 1660", 0);
  const random = seeded("hearts");
  for (let i = 0; i < 14; i++)
    heart(
      ctx,
      random.between(90, 990),
      random.between(900, 1240) - i * 6,
      random.between(34, 90),
      random.pick(["#e0447a", "#b04ac0", "#f07a9c", "#8a3fb0"]),
      random.between(-0.4, 0.4),
    );
}

/** A phone listens to what is playing. */
export async function music({ ctx }) {
  const colour = "#5cc4b9";
  page(ctx, colour, { ground: "#10252f", foot: "#1d5560", head: "#1b6670" });
  const [x, y] = [540, 1330];
  for (let i = 9; i > 0; i--) {
    ctx.strokeStyle = veil(colour, 0.42 - i * 0.038);
    ctx.lineWidth = 10;
    ctx.beginPath();
    for (let k = 0; k <= 180; k++) {
      const a = (k / 180) * Math.PI * 2;
      const r = 260 + i * 46 + Math.sin(a * 12 + i) * i * 2.6;
      ctx.lineTo(x + Math.cos(a) * r, y + Math.sin(a) * r);
    }
    ctx.stroke();
  }
  const view = await draw({
    scene: "evenings/record",
    seed: 1,
    width: 420,
    height: 720,
    options: { wood: ["#2a6f78", "#12343f"], label: [colour, "#fff4dc"] },
  });
  ctx.save();
  ctx.shadowColor = "rgba(0,10,20,0.7)";
  ctx.shadowBlur = 60;
  ctx.shadowOffsetY = 30;
  ctx.fillStyle = "#0a1418";
  ctx.beginPath();
  ctx.roundRect(x - 232, y - 392, 464, 784, 62);
  ctx.fill();
  ctx.restore();
  const screen = new Path2D();
  screen.roundRect(x - 210, y - 370, 420, 740, 44);
  within(ctx, screen, () => {
    ctx.drawImage(view, x - 210, y - 360);
    ctx.fillStyle = linear(ctx, [0, y + 130, 0, y + 370], ["rgba(8,26,32,0)", "rgba(8,26,32,0.92)"]);
    ctx.fillRect(x - 210, y + 130, 420, 250);
  });
  const random = seeded("bars");
  for (let i = 0; i < 17; i++) {
    const high = 26 + 130 * Math.sin(((i + 0.5) / 17) * Math.PI) * random.between(0.4, 1);
    ctx.fillStyle = lighter(colour, 0.3);
    ctx.beginPath();
    ctx.roundRect(x - 178 + i * 21.5, y + 270 - high / 2, 12, high, 6);
    ctx.fill();
  }
  for (const [nx, ny, size, angle] of [
    [150, 1010, 84, -0.2],
    [930, 1080, 96, 0.15],
    [116, 1640, 70, 0.1],
    [966, 1610, 80, -0.15],
    [800, 900, 54, 0.2],
  ]) {
    placed(ctx, { x: nx, y: ny, scale: size, angle }, () => {
      ctx.strokeStyle = ctx.fillStyle = lighter(colour, 0.45);
      ctx.lineCap = "round";
      ctx.lineWidth = 0.13;
      oval(ctx, -0.22, 0.42, 0.25, 0.18, ctx.fillStyle, -0.4);
      line(ctx, "0 .36, 0 -.6, .2 -.4, .44 -.2", 0.5);
    });
  }
}

/** One picture, and others that look like it. */
export async function similar({ ctx }) {
  const colour = "#790b0c";
  page(ctx, colour);
  const middle = [540, 1330];
  const others = [
    ["melon", 205, 1060],
    ["dahlia", 880, 1050],
    ["carpet", 190, 1620],
    ["poppies", 890, 1620],
  ];
  ctx.setLineDash([4, 34]);
  ctx.lineCap = "round";
  ctx.lineWidth = 15;
  ctx.strokeStyle = veil(colour, 0.6);
  for (const [, x, y] of others)
    line(ctx, [middle, [(middle[0] + x) / 2 + (y - 1330) * 0.2, (middle[1] + y) / 2], [x, y]]);
  ctx.setLineDash([]);
  for (const [name, x, y] of others)
    await print(ctx, name, { x, y, width: 250, height: 290, angle: (x - 540) * (y - 1330) * 0.0000009 });
  await print(ctx, "pomegranates", { x: middle[0], y: middle[1], width: 440, height: 500 });
  disc(ctx, 772, 1570, 66, colour);
  ctx.strokeStyle = "#ffffff";
  ctx.lineWidth = 13;
  for (const side of [-1, 1]) {
    ctx.beginPath();
    ctx.roundRect(772 - 22 + side * 11 - 5, 1570 - 22 + side * 11 - 5, 54 - 10, 54 - 10, 10);
    ctx.stroke();
  }
}

/** A lens over a wall of posts. */
export async function search({ ctx }) {
  const colour = "#0c9507";
  page(ctx, colour);
  const names = [
    "lake",
    "tiles",
    "cat",
    "beach",
    "poppies",
    "boat",
    "spring",
    "carpet",
    "forest",
    "sunset",
    "birds",
    "bazaar",
  ];
  const size = 300;
  const wall = new OffscreenCanvas(1080, 1100).getContext("2d");
  for (const [i, name] of names.entries())
    await print(wall, name, {
      x: 190 + (i % 3) * 350,
      y: 175 + Math.floor(i / 3) * 350 - (i % 3 === 1 ? 60 : 0),
      width: size,
      height: size,
    });
  flood(wall, linear(wall, [0, 0, 0, 380], ["rgba(0,0,0,0)", "#000000"]), "destination-in");
  lay(ctx, wall, { opacity: 0.72, y: 850 });
  const [x, y, radius] = [500, 1370, 265];
  ctx.lineCap = "round";
  ctx.save();
  ctx.shadowColor = "rgba(0,40,0,0.45)";
  ctx.shadowBlur = 50;
  ctx.shadowOffsetY = 24;
  ctx.strokeStyle = linear(ctx, [700, 1570, 900, 1770], ["#7ac43c", "#0a6a08"]);
  ctx.lineWidth = 78;
  line(ctx, "722 1592, 880 1750");
  disc(ctx, x, y, radius + 34, "#ffffff");
  ctx.restore();
  const lens = new Path2D();
  lens.arc(x, y, radius, 0, 7);
  const found = await draw({ ...THUMBS.cat, width: 560, height: 560 });
  within(ctx, lens, () => {
    ctx.drawImage(found, x - 280, y - 280);
    ctx.fillStyle = radial(
      ctx,
      [x - 110, y - 130, 470],
      ["rgba(255,255,255,0.5)", "rgba(255,255,255,0)", "rgba(0,40,0,0.35)"],
    );
    ctx.fillRect(x - 280, y - 280, 560, 560);
  });
  ctx.strokeStyle = colour;
  ctx.lineWidth = 30;
  ctx.stroke(lens);
}

/** Empty frames of a film that wait for one's own pictures. */
export async function template({ ctx }) {
  const colour = "#484357";
  page(ctx, colour);
  const places = [
    [300, 1130, "spring"],
    [780, 1130, "beach"],
    [300, 1600, null],
    [780, 1600, null],
  ];
  ctx.save();
  ctx.shadowColor = "rgba(30,25,50,0.45)";
  ctx.shadowBlur = 50;
  ctx.shadowOffsetY = 22;
  ctx.fillStyle = linear(ctx, [0, 860, 0, 1880], ["#5d5770", "#35313f"]);
  ctx.beginPath();
  ctx.roundRect(30, 868, 1020, 1000, 60);
  ctx.fill();
  ctx.restore();
  for (let i = 0; i < 12; i++) {
    for (const y of [888, 1812]) {
      ctx.fillStyle = "#e9e5f2";
      ctx.beginPath();
      ctx.roundRect(70 + i * 80, y, 44, 34, 10);
      ctx.fill();
    }
  }
  for (const [x, y, name] of places) {
    if (name) {
      await print(ctx, name, { x, y, width: 400, height: 390 });
      continue;
    }
    ctx.setLineDash([34, 24]);
    ctx.lineWidth = 10;
    ctx.strokeStyle = ctx.fillStyle = "#c9c3da";
    ctx.beginPath();
    ctx.roundRect(x - 205, y - 195, 410, 390, 34);
    ctx.stroke();
    ctx.setLineDash([]);
    ctx.fillRect(x - 50, y - 8, 100, 16);
    ctx.fillRect(x - 8, y - 50, 16, 100);
  }
  await print(ctx, "boat", { x: 650, y: 1540, width: 330, height: 330, angle: 0.16 });
  heart(ctx, 128, 1380, 120, "#f0643c", -0.25);
  placed(ctx, { x: 960, y: 1360, scale: 78, angle: 0.2 }, () => {
    ctx.fillStyle = "#ffd25a";
    ctx.fill(star(1, 0.45, 0.15));
  });
}

/** The three people with the most friends. */
export function topUsers({ ctx }) {
  const colour = "#7159c9";
  page(ctx, colour);
  const random = seeded("confetti");
  for (let i = 0; i < 90; i++) {
    placed(ctx, { x: random() * 1080, y: random.between(860, 1600), angle: random() * 3 }, () => {
      ctx.fillStyle = random.pick(["#f5b83c", "#e0447a", "#5cc4b9", colour, "#ff8a5a"]);
      ctx.fillRect(-14, -6, 28, 12);
    });
  }
  const third = {
    ...somebody(seeded("third"), "woman"),
    style: "hijab",
    scarf: "#d9553f",
    skin: "#f6d3b8",
    glasses: null,
    laugh: true,
    old: false,
    tilt: -0.04,
  };
  const steps = [
    { x: 205, top: 1590, who: MAN, medal: "#c9ced8", place: 2 },
    { x: 875, top: 1650, who: third, medal: "#d08a52", place: 3 },
    { x: 540, top: 1480, who: WOMAN, medal: "#f5c03c", place: 1 },
  ];
  for (const { x, top, who, medal, place } of steps) {
    placed(ctx, { x, y: top - 192, scale: place === 1 ? 152 : 128 }, () => {
      person(ctx, who, seeded("top"));
      if (place > 1) return;
      ctx.fillStyle = linear(ctx, [0, -2.2, 0, -1.3], ["#ffe27a", "#f0a020"]);
      ctx.fill(
        curve("-.66 -1.22, -.76 -1.92, -.36 -1.56, 0 -2.12, .36 -1.56, .76 -1.92, .66 -1.22, 0 -1.3", {
          tension: 0.12,
        }),
      );
      for (const [px, py] of points("-.76 -1.95, 0 -2.15, .76 -1.95")) disc(ctx, px, py, 0.09, "#e0447a");
    });
    ctx.save();
    ctx.shadowColor = "rgba(40,20,90,0.5)";
    ctx.shadowBlur = 34;
    ctx.fillStyle = linear(
      ctx,
      [0, top, 0, 1920],
      [lighter(colour, place === 1 ? 0.2 : 0.38), darker(colour, 0.15)],
    );
    ctx.beginPath();
    ctx.roundRect(x - 172, top, 344, 700, 30);
    ctx.fill();
    ctx.restore();
    disc(
      ctx,
      x,
      top + 118,
      72,
      radial(ctx, [x - 22, top + 96, 110], ["#ffffff", medal, darker(medal, 0.25)]),
    );
    placed(ctx, { x, y: top + 118, scale: 62 }, () => {
      ctx.fillStyle = "#ffffff";
      ctx.fill(star(0.78, 0.36, 0.1));
    });
  }
}
