// Finds what the app uses though one of the oldest browsers that it serves lacks it.
import { readdirSync, readFileSync } from "node:fs";
import { resolve } from "node:path";
import { isIdentifier, isVariableDeclaration } from "typescript/ast/is";
import { API } from "typescript/sync";
import { api, css, isMissingIn, javascript } from "./browser-support.mjs";

const oldest = ["safari_ios 16.4", "firefox_android 147"];

/** These have a way round: a stand-in, a question first, the build's prefix, or a look and feel without them. */
const covered = new Set([
  ...["AbortSignal.any", "Element.checkVisibility", "Promise.withResolvers", "URL.canParse", "URL.parse"],
  ...[
    "CanvasImageSmoothing.imageSmoothingQuality",
    "CanvasTextDrawingStyles.textRendering",
    "HTMLVideoElement.playsInline",
    "VideoEncoder",
    "dequeue",
  ],
  ...["PointerEvent.getCoalescedEvents", "scrollend", "wheel"],
  ...["accent-color", "align-content", "animation-timeline", "backdrop-filter", "contain-intrinsic-height"],
  ...["content-visibility", "cursor", "field-sizing", "forced-color-adjust", "overflow-anchor", "resize"],
  ...["scrollbar-width", "text-size-adjust", "text-wrap", "user-select", "::selection"],
  // Safari on a phone has it, whatever its tables say.
  ...["NotificationEvent.notification", "notificationclick"],
]);

/** @type {Map<string, Set<string>>} */
const found = new Map();
/** Looks at every place where a feature is described: it is missing where none of them has it. */
function check(name, features, place) {
  const described = features.filter((one) => one?.__compat);
  if (described.length === 0 || covered.has(name) || covered.has(name.split(/[.:]/)[0])) return;
  for (const browser of oldest) {
    if (!described.every((one) => isMissingIn(one, browser))) continue;
    const missing = `${name} is missing in ${browser}`;
    found.set(missing, (found.get(missing) ?? new Set()).add(place()));
  }
}

const places = { ...api, ...javascript.builtins, ...javascript.builtins.Intl };
/** To ask the compiler about every name would take long. */
const suspects = new Set(
  Object.entries(places)
    .flatMap(([name, place]) => [[name, place], ...Object.entries(place)])
    .filter(([, feature]) => oldest.some((browser) => isMissingIn(feature, browser)))
    .map(([name]) => name.replace(/_static$/, "")),
);

const lineOf = (text, at) => text.slice(0, at).split("\n").length;
const source = resolve("src");

const compiler = new API({ cwd: resolve(".") });
const [project] = compiler.createSnapshot({ openProjects: [resolve("tsconfig.json")] }).getProjects();
const { program, checker } = project;

/** Whose member it is: nobody's where it is global. */
function ownerOf(symbol) {
  const name = symbol.getParent()?.name ?? "";
  if (name !== "__type") return name.replace(/^Readonly(?=Array|Map|Set)|Constructor$/g, "");
  let node = symbol.declarations[0].resolve();
  while (node && !isVariableDeclaration(node)) node = node.parent;
  return node?.name.text ?? "";
}

for (const path of program.getSourceFileNames()) {
  if (!path.startsWith(source) || /\.test\.|\/dev\//.test(path)) continue;
  const file = program.getSourceFile(path);
  const identifiers = [];
  const visit = (node) => {
    if (isIdentifier(node) && suspects.has(node.text)) identifiers.push(node);
    node.forEachChild(visit);
  };
  visit(file);
  for (const [index, symbol] of checker.getSymbolAtLocation(identifiers).entries()) {
    if (!symbol?.declarations.some((one) => /\/lib\.[\w.]+\.d\.ts$/.test(one.path))) continue;
    const owner = ownerOf(symbol);
    const { name } = symbol;
    const membersOf = (one) => [one?.[name], one?.[`${name}_static`]];
    const own = owner ? membersOf(places[owner]) : [places[name], api.Window[name]];
    // Type definitions share some members among several interfaces, which have no entry of their own.
    const features = places[owner] || !owner ? own : Object.values(api).flatMap(membersOf);
    check(
      owner ? `${owner}.${name}` : name,
      features,
      () => `${path}:${lineOf(file.text, identifiers[index].end)}`,
    );
  }
  for (const { 1: event, index } of file.text.matchAll(/addEventListener\(\s*"(\w+)"/g)) {
    const features = Object.values(api).map((one) => one[`${event}_event`]);
    check(event, features, () => `${path}:${lineOf(file.text, index)}`);
  }
}
compiler.close();

for (const name of readdirSync(source, { recursive: true })) {
  if (!name.endsWith(".css") || name.startsWith("dev/")) continue;
  const path = `${source}/${name}`;
  const text = readFileSync(path, "utf8").replace(/\/\*.*?\*\//gs, (comment) =>
    comment.replace(/[^\n]/g, " "),
  );
  for (const { 1: property, 2: value, index } of text.matchAll(
    /(?<=[\s;{])([a-z][a-z-]+)\s*:\s([^;{}]+);/g,
  )) {
    const place = () => `${path}:${lineOf(text, index)}`;
    const feature = css.properties[property];
    check(property, [feature], place);
    for (const word of value.split(/[^\w-]+/)) check(`${property}: ${word}`, [feature?.[word]], place);
  }
  for (const { 1: kind, 2: name, index } of text.matchAll(/(::?|@)([a-z][a-z-]+)\b/g)) {
    const features = kind === "@" ? css["at-rules"] : css.selectors;
    check(`${kind}${name}`, [features[name]], () => `${path}:${lineOf(text, index)}`);
  }
}

for (const [missing, places] of found) console.error(`${missing}:\n  ${[...places].join("\n  ")}`);
process.exit(found.size > 0 ? 1 : 0);
