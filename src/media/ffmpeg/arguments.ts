import type { Composition, Layer, Sound, Span } from "../composition";
import { whole } from "../parts";
import { audioBitRate, mostVideoBitRate, usualRate } from "../rates";
import type { Task } from "./run-command";

const aac = ["-c:a", "aac", "-b:a", `${audioBitRate}`];

/** The files of a command, and how it names them. */
class Inputs {
  readonly files: Record<string, Blob> = {};
  readonly args: string[] = [];
  #count = 0;

  /** Gives the number by which filters know it. */
  add(file: Blob, before: readonly string[]): number {
    this.files[this.#count] = file;
    this.args.push(...before, "-i", `in/${this.#count}`);
    return this.#count++;
  }
}

/** Where to begin in a file. `-ss 0` would drop the sound before a late picture. */
const begin = (from = 0): string[] => (from > 0 ? ["-ss", `${from}`] : []);

/** The filters that mirror, crop, fit and turn a layer, and then wait for its moment. */
function layerFilters(layer: Layer, width: number, height: number, [start]: Span): string[] {
  const { isMirrored, crop, fit = "cover", angle, kind, from } = layer;
  // Otherwise the colours of pictures change.
  const colors = kind === "video" ? "" : ":out_color_matrix=bt709,format=yuva420p";
  const filters = isMirrored ? ["hflip"] : [];
  if (crop) filters.push(`crop=iw*${crop.width}:ih*${crop.height}:iw*${crop.x}:ih*${crop.y}`);
  if (fit === "fill") filters.push(`scale=${width}:${height}${colors}`);
  if (fit === "contain") {
    filters.push(`scale=${width}:${height}:force_original_aspect_ratio=decrease${colors}`);
  }
  if (fit === "cover") {
    filters.push(`scale=${width}:${height}:force_original_aspect_ratio=increase${colors}`);
    filters.push(`crop=${width}:${height}`);
  }
  if (angle) {
    filters.push("format=yuva420p", `rotate=${angle}:ow=rotw(${angle}):oh=roth(${angle}):c=none`);
  }
  // A GIF that runs anew can't be sought.
  if (kind === "gif") filters.push(`trim=start=${from ?? 0}`, "setpts=PTS-STARTPTS");
  // The sound of many videos begins before their pictures: the first of these stands from the start.
  if (kind === "video") filters.push(`fps=${usualRate}:start_time=0`);
  return [...filters, "setsar=1", `setpts=PTS+${start}/TB`];
}

function soundFilters(sound: Sound, [from]: Span): string[] {
  return [
    "aresample=48000:async=1:first_pts=0",
    "aformat=channel_layouts=stereo",
    `volume=${sound.volume ?? 1}`,
    `adelay=${Math.round(from * 1000)}:all=1`,
  ];
}

/** The command that makes a video of a composition, as `file`. */
export function videoCommand(composition: Composition, file: string): Task {
  const { width, height, seconds, layers, sounds, isFull } = composition;
  const length = seconds!;
  const always: Span = [0, length];
  const inputs = new Inputs();
  const graph = [`color=black:s=${width}x${height}:r=${usualRate}:d=${length}[under0]`];
  for (const [index, layer] of layers.entries()) {
    const { box = whole, shownIn = always, kind, from } = layer;
    const [w, h] = [Math.round(box.width * width), Math.round(box.height * height)];
    const [x, y] = [Math.round(box.x * width), Math.round(box.y * height)];
    const lasts = shownIn[1] - shownIn[0];
    const options = {
      picture: [],
      gif: ["-stream_loop", "-1", "-t", `${(from ?? 0) + lasts}`],
      video: [...begin(from), "-t", `${lasts}`],
    };
    const input = inputs.add(layer.file, options[kind]);
    graph.push(`[${input}:v]${layerFilters(layer, w, h, shownIn)}[layer${index}]`);
    // What was turned or left free a part of its box keeps its middle.
    const isOther = layer.fit === "contain" || layer.angle;
    const at = isOther ? `${x}+(${w}-w)/2:${y}+(${h}-h)/2` : `${x}:${y}`;
    const enabled = `enable='gte(t,${shownIn[0]})*lt(t,${shownIn[1]})'`;
    graph.push(`[under${index}][layer${index}]overlay=${at}:${enabled}[under${index + 1}]`);
  }
  for (const [index, sound] of sounds.entries()) {
    const { heardIn = always, from } = sound;
    const input = inputs.add(sound.file, [...begin(from), "-t", `${heardIn[1] - heardIn[0]}`, "-vn"]);
    graph.push(`[${input}:a]${soundFilters(sound, heardIn)}[sound${index}]`);
  }
  if (sounds.length > 0) {
    const all = sounds.map((_, index) => `[sound${index}]`).join("");
    graph.push(`${all}amix=inputs=${sounds.length}:normalize=0,apad,atrim=0:${length}[sound]`);
  }
  const h264 = ["-c:v", "libx264", "-preset", "ultrafast", "-pix_fmt", "yuv420p"];
  const quality = isFull
    ? ["-crf", "16"]
    : ["-crf", "23", "-maxrate", `${mostVideoBitRate}`, "-bufsize", `${mostVideoBitRate}`];
  const args = [
    ...inputs.args,
    ...["-filter_complex", graph.join(";"), "-map", `[under${layers.length}]`],
    ...(sounds.length > 0 ? ["-map", "[sound]", ...aac] : []),
    ...["-t", `${length}`, ...h264, ...quality],
    ...["-movflags", "+faststart", file],
  ];
  return { args, inputs: inputs.files, outputs: [file], seconds: length };
}

/** The command that takes a part of a sound. */
export function soundCommand(sound: Blob, [from, to]: Span, file: string): Task {
  const inputs = new Inputs();
  inputs.add(sound, [...begin(from), "-t", `${to - from}`]);
  const args = [...inputs.args, "-vn", ...aac, file];
  return { args, inputs: inputs.files, outputs: [file], seconds: to - from };
}

/** The command that unpacks the sounds of a composition, each from its first moment in it. */
export function wavesCommand(sounds: readonly Sound[], length: number): Task {
  const inputs = new Inputs();
  for (const { file, from, heardIn: [start, end] = [0, length] } of sounds) {
    inputs.add(file, [...begin(from), ...(end < Number.POSITIVE_INFINITY ? ["-t", `${end - start}`] : [])]);
  }
  const outputs = sounds.map((_, index) => `${index}.wav`);
  const plain = ["-af", "aresample=48000:async=1:first_pts=0", "-ac", "2"];
  const args = [
    ...inputs.args,
    ...outputs.flatMap((name, index) => ["-map", `${index}:a:0`, ...plain, name]),
  ];
  return { args, inputs: inputs.files, outputs };
}

/** FFmpeg's own tables for JPEGs, which fit each picture, crash it in the browser or hang it now and then. */
const jpeg = ["-huffman", "default", "-q:v", "3"];

/** The command that takes stills of a video, at most so wide. */
export function stillsCommand(video: Blob, seconds: readonly number[], width: number): Task {
  const outputs = seconds.map((_, index) => `${index}.jpg`);
  const scale = Number.isFinite(width) ? ["-vf", `scale='min(iw,${width})':-2`] : [];
  const args = [
    ...seconds.flatMap((second) => [...begin(second), "-i", "in/0"]),
    ...outputs.flatMap((name, index) => [
      ...["-map", `${index}:v:0`, ...scale, "-frames:v", "1", ...jpeg, name],
    ]),
  ];
  return { args, inputs: { 0: video }, outputs };
}
