/** Draws what the creation tools load: stickers, colour filters and the pictures of templates. Run it by hand. */
import { mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { chromium } from "playwright-core";
import { checkTools, ffmpeg } from "./studio.mjs";

/**
 * Three levels up from this folder is the root of the project. The resolved URL keeps its slash at
 * the end, so paths are joined to it without another one.
 */
const root = fileURLToPath(new URL("../../..", import.meta.url));
const folder = `${root}server/sample/extras`;
/**
 * The font travels inside the style sheet as base64, because the markup is set directly on the
 * page and has no folder of its own from which to load files.
 */
const font = (file) => readFileSync(`${root}node_modules/@fontsource/lalezar/files/${file}.woff2`, "base64");
const faces = ["lalezar-arabic-400-normal", "lalezar-latin-400-normal"].map(
  (file) => `@font-face { font-family: Lalezar; src: url(data:font/woff2;base64,${font(file)}); }`,
);

/**
 * The art goes in twice: first in a group with a white stroke 9 units wide, then plain on top,
 * which hides the inner half of that stroke. What remains is a border of 4.5 units, about 14
 * pixels, as 100 units become 320 pixels. Shapes that set a stroke of their own keep it inside the
 * group and take no white border from it.
 */
const outlined = (art) =>
  `<svg viewBox="0 0 100 100" width="320" height="320" stroke-linejoin="round" stroke-linecap="round">
    <g stroke="#fff" stroke-width="9" fill="#fff">${art}</g>${art}</svg>`;
/**
 * The stroke of 14 pixels is centred on the edge of the letters. Painting it before the fill keeps
 * the letters at full weight and leaves about 7 pixels of white around them.
 */
const words = (text, colour) =>
  `<div style="display:inline-block;padding:14px 22px;font:72px/1.15 Lalezar;color:${colour};direction:auto;
    -webkit-text-stroke:14px #fff;paint-order:stroke fill;white-space:pre;text-align:center">${text}</div>`;

/**
 * A key becomes part of a file name, so `heart` ends up as sticker-heart.webp, and its value is
 * finished markup for `draw`.
 */
const stickers = {
  heart: outlined(
    `<path fill="#e63946" d="M50 84C16 60 12 40 22 28s24-6 28 6c4-12 18-18 28-6s6 32-28 56z"/>`,
  ),
  pomegranate:
    outlined(`<path fill="#b5172f" d="M50 24l-8-12 8 4 8-4z"/><circle cx="50" cy="55" r="32" fill="#c81d3a"/>
    <path fill="#fde8d0" d="M36 40q26-10 34 14t-20 26-26-14 12-26z"/><g fill="#e11d48">
    <circle cx="44" cy="48" r="5"/><circle cx="56" cy="46" r="5"/><circle cx="62" cy="57" r="5"/><circle cx="50" cy="59" r="5"/>
    <circle cx="40" cy="60" r="5"/><circle cx="54" cy="70" r="5"/><circle cx="43" cy="71" r="5"/></g>`),
  tea: outlined(`<ellipse cx="50" cy="86" rx="30" ry="5" fill="#f1b24a"/><path fill="#b5541c" d="M36 30q4 18-2 30-4 20 16 22 20-2 16-22-6-12-2-30z"/>
    <path fill="none" stroke="#fff6" stroke-width="4" d="M42 38q3 14-1 26"/><g fill="none" stroke="#c9b8a8" stroke-width="3"><path d="M44 22q-5-6 0-12"/><path d="M56 22q5-6 0-12"/></g>`),
  sun: outlined(
    `<g stroke="#f59e0b" stroke-width="6">${[0, 45, 90, 135, 180, 225, 270, 315]
      .map((turn) => `<path d="M50 12v8" transform="rotate(${turn} 50 50)"/>`)
      .join("")}</g><circle cx="50" cy="50" r="22" fill="#fbbf24"/>`,
  ),
  moon: outlined(`<path fill="#fcd34d" d="M64 14a38 38 0 1 0 20 58A32 32 0 0 1 64 14z"/>`),
  mountain: outlined(
    `<path fill="#3b7a57" d="M8 82l28-46 14 20 12-16 30 42z"/><path fill="#fff" d="M36 36l-9 15 6-3 4 5 5-6 3 3z"/>`,
  ),
  cat: outlined(`<path fill="#f4a259" d="M20 20l16 12h28l16-12v36q0 30-30 30T20 56z"/><g fill="#3a2a1a"><circle cx="38" cy="52" r="4"/><circle cx="62" cy="52" r="4"/><path d="M46 62h8l-4 5z"/></g>
    <g stroke="#3a2a1a" stroke-width="2" fill="none"><path d="M16 58l14 3M16 68l14-1M84 58l-14 3M84 68l-14-1"/></g>`),
  flower: outlined(
    `<g fill="#ec6fa4">${[0, 72, 144, 216, 288]
      .map((turn) => `<ellipse cx="50" cy="28" rx="13" ry="18" transform="rotate(${turn} 50 50)"/>`)
      .join("")}</g><circle cx="50" cy="50" r="11" fill="#ffd166"/>`,
  ),
  place: outlined(
    `<path fill="#3b9704" d="M50 90Q20 56 20 38a30 30 0 0 1 60 0q0 18-30 52z"/><circle cx="50" cy="38" r="11" fill="#fff"/>`,
  ),
  note: outlined(`<path fill="#5b4bdb" d="M40 70V22l36-8v46a10 9 0 1 1-8-9V30l-20 5v35a10 9 0 1 1-8-9z"/>`),
  star: outlined(`<path fill="#fc9032" d="M50 10l12 26 28 3-21 19 6 28-25-14-25 14 6-28-21-19 28-3z"/>`),
  camera: outlined(
    `<path fill="#334155" d="M14 30h18l6-10h24l6 10h18v50H14z"/><circle cx="50" cy="54" r="17" fill="#94d2bd"/><circle cx="50" cy="54" r="9" fill="#0a9396"/>`,
  ),
  hello: words("سلام!", "#3b9704"),
  bravo: words("دمت گرم", "#fc9032"),
  goodnight: words("شب بخیر", "#5b4bdb"),
  yalda: words("یلدا مبارک", "#c81d3a"),
  nowruz: words("نوروز مبارک", "#2a9d8f"),
  miss: words("دلم تنگ شد", "#0a9396"),
  friday: words("جمعه‌ها", "#e76f51"),
  wow: words("WOW", "#e63946"),
  hungry: words("so hungry", "#b5541c"),
  letsgo: words("let's go", "#334155"),
};

/** Colours that lie over a whole picture: CSS backgrounds with some transparency. */
const filters = {
  dusk: "linear-gradient(#3d2c8d55, #f2708f33 55%, #ffb45e66)",
  saffron: "linear-gradient(160deg, #ffcf3344, #ff8a0033)",
  forest: "radial-gradient(circle, #0000 35%, #0b3d2099), linear-gradient(#3f8f4f33, #3f8f4f33)",
  caspian: "linear-gradient(#7fd6e855, #12608a44)",
  rose: "linear-gradient(200deg, #ff9ac155, #ffe3ec33)",
  vignette: "radial-gradient(ellipse, #0000 45%, #000b)",
  sepia: "linear-gradient(#70421455, #70421455)",
  frost: "radial-gradient(ellipse, #fff0 50%, #ffffffcc)",
  neon: "linear-gradient(115deg, #ff00c844, #00e5ff44)",
  leak: "radial-gradient(circle at 105% 20%, #ff6a00cc, #ff6a0000 45%)",
  night: "linear-gradient(#0b1d5177, #1a103d55)",
};

/**
 * GLSL text that is written out as it stands. Whoever loads it has to supply `progress`, from 0 to
 * 1, as well as `getFromColor` and `getToColor`. In `wipe` the soft edge is 0.2 high, and the
 * factor 1.2 moves it fully out of the picture: it spans -0.2 to 0 at the start and 1 to 1.2 at
 * the end, so both ends show one picture only.
 */
const transitions = {
  fade: "vec4 transition(vec2 uv) { return mix(getFromColor(uv), getToColor(uv), progress); }",
  slide:
    "vec4 transition(vec2 uv) { float x = uv.x + progress; return x < 1.0 ? getFromColor(vec2(x, uv.y)) : getToColor(vec2(x - 1.0, uv.y)); }",
  wipe: "vec4 transition(vec2 uv) { return mix(getToColor(uv), getFromColor(uv), smoothstep(progress * 1.2 - 0.2, progress * 1.2, uv.y)); }",
  zoom: "vec4 transition(vec2 uv) { vec2 near = 0.5 + (uv - 0.5) * (1.0 - 0.6 * progress); return mix(getFromColor(near), getToColor(uv), smoothstep(0.4, 1.0, progress)); }",
};

const cards = {
  "card-memories": ["خاطره‌ها", "linear-gradient(160deg, #264653, #2a9d8f)"],
  "card-journey": ["جاده و ما", "linear-gradient(160deg, #e76f51, #f4a261)"],
  "card-friends": ["با هم", "linear-gradient(160deg, #5b4bdb, #ec6fa4)"],
};
/**
 * With border-box the borders count towards the 720 by 1280 pixels, which leaves an open window of
 * 632 by 1046. That window has no background, so it has to be stored as PNG to stay see-through.
 */
const frame = `<div style="box-sizing:border-box;width:720px;height:1280px;border:44px solid #fff;border-bottom-width:190px;
  box-shadow:inset 0 0 0 3px #0002"></div>`;

// Stands before the deletion, so that the old files are still there if this check stops the run.
checkTools();
// With `force` a missing folder is no error, which lets the first run pass. The folder has to be
// gone before the next line, since a plain mkdir fails on one that exists.
rmSync(folder, { recursive: true, force: true });
mkdirSync(folder);
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium" });
/**
 * The viewport is a little larger than the largest things drawn here, the cards and the frame at
 * 720 by 1280.
 */
const page = await browser.newPage({ viewport: { width: 800, height: 1300 } });

/**
 * Renders markup in the one shared page and stores it under `name`. Because each call replaces the
 * content of that page, calls have to be awaited one after the other.
 */
async function draw(name, html, type) {
  await page.setContent(
    `<style>${faces.join("")} body { margin: 0; background: none } #it { display: inline-block }</style><div id="it">${html}</div>`,
  );
  // Without this wait the screenshot could be taken before Lalezar is decoded, and the words would
  // appear in a substitute font or not at all.
  await page.evaluate(() => document.fonts.ready);
  // The wrapper is an inline block and shrinks to its content, so the picture gets the size of the
  // art. Leaving out the page's white background keeps the transparency.
  const png = await page.locator("#it").screenshot({ omitBackground: true });
  writeFileSync(`${folder}/${name}.png`, png);
  if (type === "png") return;
  // The two scales run in opposite directions: for libwebp a higher number means better quality,
  // for mjpeg a lower one.
  const quality = type === "webp" ? ["-c:v", "libwebp", "-q:v", 85] : ["-c:v", "mjpeg", "-q:v", 5];
  await ffmpeg(["-i", `${folder}/${name}.png`], quality, [`${folder}/${name}.${type}`]);
  rmSync(`${folder}/${name}.png`);
}

for (const [name, art] of Object.entries(stickers)) await draw(`sticker-${name}`, art, "webp");
for (const [name, colours] of Object.entries(filters)) {
  // Filters have the same 180 by 320 pixels as the snow and stay PNG, because their partial
  // transparency is what lets the picture below show through.
  await draw(name, `<div style="width:180px;height:320px;background:${colours}"></div>`, "png");
}
for (const [name, [title, colours]] of Object.entries(cards)) {
  await draw(
    name,
    `<div style="width:720px;height:1280px;display:grid;place-items:center;background:${colours};
    font:130px Lalezar;color:#fff">${title}</div>`,
    "jpg",
  );
}
await draw("frame", frame, "png");

// Snow that falls: each flake passes the whole height once, so that the end meets the beginning.
const flakes = Array.from({ length: 44 }, (_, index) => [
  (index * index * 37 + 11 * index) % 180,
  (index * index * 53 + 91 * index) % 320,
  1 + (index % 3) / 1.5,
]);
// A step moves a flake by 320 / 12, about 26.7 pixels. One at 300 goes to 326.7 and wraps round to
// 6.7. Step 12 would look exactly like step 0, so it is not drawn.
for (let step = 0; step < 12; step++) {
  const dots = flakes.map(
    ([x, y, size]) => `<circle cx="${x}" cy="${(y + (step * 320) / 12) % 320}" r="${size}" fill="#fff"/>`,
  );
  await draw(
    `snow-${String(step).padStart(2, "0")}`,
    `<svg width="180" height="320">${dots.join("")}</svg>`,
    "png",
  );
}
/**
 * GIF has few colours, so one copy of the frames is used to work out a palette and the other is
 * painted with it. An entry is kept for transparency, or the snow would get a solid background.
 */
const palette = "split[a][b];[a]palettegen=reserve_transparent=1[p];[b][p]paletteuse";
// Twelve frames at 8 a second make a loop of 1.5 seconds. The name pattern relies on the two
// digits given to the frames above.
await ffmpeg(["-framerate", 8, "-i", `${folder}/snow-%02d.png`], ["-vf", palette, `${folder}/snow.gif`]);
// The single frames were only input for the GIF, so they must not go before ffmpeg is through.
for (let step = 0; step < 12; step++) rmSync(`${folder}/snow-${String(step).padStart(2, "0")}.png`);

for (const [name, text] of Object.entries(transitions)) writeFileSync(`${folder}/${name}.glsl`, `${text}\n`);
// An open browser would keep the process from ending.
await browser.close();
