import { execFileSync } from "node:child_process";
import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { Page } from "@playwright/test";

const run = (program: "ffmpeg" | "ffprobe" | "mv", args: readonly string[]): Buffer =>
  execFileSync(program, args, { maxBuffer: 2 ** 28, stdio: ["ignore", "pipe", "ignore"] });

/** For files as short as these, more threads take longer to begin than to work. */
const oneThread = ["-threads", "1", "-filter_threads", "1"];

const decode = (path: string, ...output: string[]): Buffer =>
  run("ffmpeg", [...oneThread, "-i", path, ...output]);

/** Red, green, blue and yellow in the corners, from the top left in reading order. */
const corners = ["red", "lime", "blue", "yellow"];

/** Grey with its corners coloured; for a moment its middle flashes white. */
function pictureSource(width: number, height: number, rate: string, flashAt: number, flashes = 0.1): string {
  const boxes = corners.map(
    (color, index) =>
      `drawbox=x=${index % 2 ? "iw*3/4" : 0}:y=${index > 1 ? "ih*3/4" : 0}:w=iw/4:h=ih/4:c=${color}:t=fill`,
  );
  const flash = `drawbox=x=iw/3:y=ih/3:w=iw/3:h=ih/3:c=white:t=fill:enable='between(t,${flashAt},${flashAt + flashes})'`;
  return [`color=gray:s=${width}x${height}:r=${rate}`, "format=rgb24", ...boxes, flash].join(",");
}

export interface MadeVideo {
  width?: number;
  height?: number;
  rate?: string;
  seconds?: number;
  /** Covers the whole picture. */
  color?: string;
  /** When it flashes and beeps. */
  flashAt?: number;
  /** How many seconds it flashes. */
  flashes?: number;
  isSilent?: boolean;
  /** Turned by its file, clockwise, so that it shows as asked. */
  turn?: 0 | 90 | 180 | 270;
  /** How its pictures and sound are coded. */
  codec?: readonly string[];
}

/** The lines of an EXIF block: how the picture is turned, and where it was taken. */
function exif(orientation: number): Buffer {
  const block = Buffer.alloc(54);
  block.write("Exif\0\0II*\0", 0, "latin1");
  block.writeUInt32LE(8, 10);
  block.writeUInt16LE(2, 14);
  block.writeUInt16LE(0x0112, 16);
  block.writeUInt16LE(3, 18);
  block.writeUInt32LE(1, 20);
  block.writeUInt16LE(orientation, 24);
  block.writeUInt16LE(0x8825, 28);
  block.writeUInt16LE(4, 30);
  block.writeUInt32LE(1, 32);
  block.writeUInt32LE(38, 36);
  block.writeUInt16LE(0, 44);
  const head = Buffer.from([0xff, 0xe1, 0, block.length + 2]);
  return Buffer.concat([head, block]);
}

/** A photo with coloured corners. Turned by 90, it lies on its side in the file, whose mark puts it right. */
export function makePhoto(folder: string, name: string, turn: 0 | 90 = 0): string {
  const path = join(folder, name);
  mkdirSync(folder, { recursive: true });
  const source = [pictureSource(601, 801, "1", 9), turn ? "transpose=cclock" : "null"].join(",");
  const args = ["-f", "lavfi", "-i", source, "-frames:v", "1", "-f", "image2pipe", "-c:v", "mjpeg", "-"];
  const jpeg = run("ffmpeg", args);
  writeFileSync(path, Buffer.concat([jpeg.subarray(0, 2), exif(turn ? 6 : 1), jpeg.subarray(2)]));
  return path;
}

/** What the browser's camera is to see: somebody of the sample network before a green wall. */
export function makePerson(folder: string): string {
  const path = join(folder, "person.mjpeg");
  mkdirSync(folder, { recursive: true });
  const graph =
    "color=0x56997f:s=1280x720:r=30:d=1[wall];[0]scale=400:400[person];[wall][person]overlay=440:240";
  const portrait = "server/sample/media/avatars/a08.webp";
  run("ffmpeg", ["-y", "-i", portrait, "-filter_complex", graph, "-q:v", "3", path]);
  return path;
}

/** A square picture of one colour. */
export function makeColor(folder: string, name: string, color: string): string {
  const path = join(folder, name);
  mkdirSync(folder, { recursive: true });
  run("ffmpeg", ["-y", "-f", "lavfi", "-i", `color=${color}:s=200x200,format=rgb24`, "-frames:v", "1", path]);
  return path;
}

/** A picture with something black in the middle and nothing around it. */
export function makeClear(folder: string): string {
  const path = join(folder, "clear.png");
  mkdirSync(folder, { recursive: true });
  const around = "color=black@0:s=300x300,format=rgba[around]";
  const graph = `${around};color=black:s=100x100,format=rgba[black];[around][black]overlay=100:100:format=rgb`;
  run("ffmpeg", ["-y", "-filter_complex", graph, "-frames:v", "1", path]);
  return path;
}

/** A GIF that leaves what lies under it alone for a second, and is white for another. */
export function makeMovingFilter(folder: string): string {
  const path = join(folder, "filter.gif");
  mkdirSync(folder, { recursive: true });
  const second = (color: string) => ["-f", "lavfi", "-i", `color=${color}:s=8x8:r=10:d=1,format=rgba`];
  const graph = "concat,split[a][b];[a]palettegen[colors];[b][colors]paletteuse";
  const whole = ["-gifflags", "-offsetting-transdiff"];
  run("ffmpeg", ["-y", ...second("white@0"), ...second("white"), "-filter_complex", graph, ...whole, path]);
  // As some programs write it: which colour is clear stands before the comment and the loop, far from the picture.
  const gif = readFileSync(path);
  const loop = gif.indexOf("!\xff", 0, "latin1");
  const [clear, picture] = [loop + 19, loop + 27];
  const comment = Buffer.from("!\xfe\x01 \0", "latin1");
  const moved = [gif.subarray(clear, picture), comment, gif.subarray(loop, clear), gif.subarray(picture)];
  writeFileSync(path, Buffer.concat([gif.subarray(0, loop), ...moved]));
  return path;
}

const h264 = [...oneThread, "-c:v", "libx264", "-preset", "ultrafast", "-pix_fmt", "yuv420p", "-c:a", "aac"];
const backwards = { 0: "null", 90: "transpose=cclock", 180: "hflip,vflip", 270: "transpose=clock" };

/** A video whose corners, flash and beep tell what became of it. */
export function makeVideo(folder: string, name: string, video: MadeVideo = {}): string {
  const { width = 360, height = 640, rate = "30", seconds = 2, flashAt = 1, turn = 0, color } = video;
  const path = join(folder, name);
  mkdirSync(folder, { recursive: true });
  const beep = `aevalsrc='sin(2000*t*PI)*between(t,${flashAt},${flashAt + 0.1})':s=44100`;
  run("ffmpeg", [
    ...["-y", "-f", "lavfi", "-i"],
    color
      ? `color=${color}:s=${width}x${height}:r=${rate}`
      : pictureSource(width, height, rate, flashAt, video.flashes),
    ...(video.isSilent ? [] : ["-f", "lavfi", "-i", beep]),
    ...["-t", `${seconds}`, "-vf", backwards[turn], ...(video.codec ?? h264)],
    ...["-metadata", "location=+35.6892+051.3890/", path],
  ]);
  if (turn) {
    const turned = `${path}.turned.mp4`;
    run("ffmpeg", ["-y", "-i", path, "-c", "copy", "-metadata:s:v:0", `rotate=${360 - turn}`, turned]);
    run("mv", [turned, path]);
  }
  return path;
}

const named: Record<string, readonly [number, number, number]> = {
  red: [255, 0, 0],
  lime: [0, 255, 0],
  blue: [0, 0, 255],
  yellow: [255, 255, 0],
  gray: [128, 128, 128],
  white: [255, 255, 255],
  black: [0, 0, 0],
};

function nameOf(color: readonly number[]): string {
  const distance = (other: readonly number[]) => Math.hypot(...other.map((part, i) => part - color[i]!));
  const [name, best] = Object.entries(named).sort(([, a], [, b]) => distance(a) - distance(b))[0]!;
  return distance(best) < 90 ? name : `rgb(${color.join()})`;
}

export interface Looked {
  format: { duration?: string; bit_rate?: string; tags?: Record<string, string> };
  streams: {
    codec_name: string;
    codec_type: string;
    width: number;
    height: number;
    avg_frame_rate: string;
  }[];
}

/** The file behind an address that a page knows. Number by number it would take seconds to get here. */
export async function bytesAt(page: Page, url: string): Promise<Buffer> {
  const data = await page.evaluate(async (url) => {
    const reader = new FileReader();
    reader.readAsDataURL(await (await fetch(url)).blob());
    await new Promise((resolve) => reader.addEventListener("load", resolve));
    return reader.result as string;
  }, url);
  return Buffer.from(data.split(",")[1]!, "base64");
}

/** What is in a file, and what people see and hear of it. */
export function examine(bytes: Uint8Array, folder: string) {
  const path = join(folder, `${crypto.randomUUID()}.examined`);
  mkdirSync(folder, { recursive: true });
  writeFileSync(path, bytes);
  const { format, streams }: Looked = JSON.parse(
    run("ffprobe", ["-v", "8", "-of", "json", "-show_format", "-show_streams", path]).toString(),
  );
  const size = 32;
  const scale = ["-vf", `fps=60,scale=${size}:${size}:flags=area,format=rgb24`];
  const has = (type: string) => streams.some(({ codec_type }) => codec_type === type);
  const sound = `${path}.pcm`;
  const pixels = decode(
    path,
    ...(has("video") ? [...scale, "-f", "rawvideo", "-"] : []),
    ...(has("audio") ? ["-ac", "1", "-ar", "8000", "-f", "s16le", sound] : []),
  );
  const colorAt = (frame: number, x: number, y: number) => {
    const at = (frame * size * size + y * size + x) * 3;
    return [...pixels.subarray(at, at + 3)];
  };
  const frames = pixels.length / (size * size * 3);
  const seenAt = (at: number, x: number, y: number) =>
    colorAt(Math.min(frames - 1, Math.round(at * 60)), Math.floor(x * size), Math.floor(y * size));
  const middles = Array.from({ length: frames }, (_, frame) => colorAt(frame, size / 2, size / 2)[0]!);
  const samples = has("audio") ? new Int16Array(new Uint8Array(readFileSync(sound)).buffer) : [];
  const isLoud = (sample: number) => Math.abs(sample) > 3000;
  const second = (index: number, rate: number) => (index < 0 ? null : index / rate);
  const last = size - 3;
  return {
    format,
    streams,
    video: streams.find(({ codec_type }) => codec_type === "video"),
    audio: streams.find(({ codec_type }) => codec_type === "audio"),
    seconds: Number(format.duration),
    hasExif: Buffer.from(bytes).includes("Exif"),
    corners: [
      [2, 2],
      [last, 2],
      [2, last],
      [last, last],
    ].map(([x, y]) => nameOf(colorAt(0, x!, y!))),
    colorAt: (at: number, x: number, y: number) => nameOf(seenAt(at, x, y)),
    /** From 0, black, to 255. */
    lightAt: (at: number, x: number, y: number) => seenAt(at, x, y).reduce((sum, part) => sum + part) / 3,
    flashAt: second(
      middles.findIndex((light) => light > 200),
      60,
    ),
    beepAt: second(samples.findIndex(isLoud), 8000),
    lastBeepAt: second(samples.findLastIndex(isLoud), 8000),
  };
}

/** How loud the loudest moment of a file is, where 1 is all that a player gives out. */
export function loudnessOf(bytes: Uint8Array, folder: string): number {
  const path = join(folder, "loud.mp4");
  writeFileSync(path, bytes);
  const quieter = ["-af", "volume=0.25", "-f", "s16le", "-"];
  const { buffer, byteOffset, length } = decode(path, ...quieter);
  const samples = new Int16Array(buffer, byteOffset, length / 2);
  return (4 * samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)) / 2 ** 15;
}

interface Area {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** Where each colour is seen in the first picture of a video, in fractions of its width. */
export function areasIn(bytes: Uint8Array, folder: string): Record<string, Area> {
  const path = join(folder, "areas.mp4");
  writeFileSync(path, bytes);
  const size = 360;
  const scale = ["-vf", `scale=${size}:-1:flags=neighbor,format=rgb24`];
  const pixels = decode(path, ...scale, "-frames:v", "1", "-f", "rawvideo", "-");
  /** Few colours fill hundreds of thousands of points. */
  const names = new Map<number, string>();
  const nameAt = (index: number): string => {
    const color = pixels.readUIntBE(index * 3, 3);
    const name = names.get(color) ?? nameOf([...pixels.subarray(index * 3, index * 3 + 3)]);
    names.set(color, name);
    return name;
  };
  const places = Array.from({ length: pixels.length / 3 }, (_, index) => ({
    name: nameAt(index),
    x: index % size,
    y: Math.floor(index / size),
  }));
  /** Where two colours meet, a few points may look like a third. */
  const span = (places: number[]) => {
    const sorted = places.toSorted((a, b) => a - b);
    const [first, last] = [0.002, 0.998].map((share) => sorted[Math.floor(share * (sorted.length - 1))]!);
    return [first! / size, (last! - first! + 1) / size] as const;
  };
  const area = (name: string): Area => {
    const own = places.filter((place) => place.name === name);
    const [[left, width], [top, height]] = [span(own.map(({ x }) => x)), span(own.map(({ y }) => y))];
    return { left, top, width, height };
  };
  return Object.fromEntries([...new Set(places.map(({ name }) => name))].map((name) => [name, area(name)]));
}

/** The colour at a point of a picture, or of what a video shows at a second. */
export function colorOf(
  input: string | Buffer,
  second = 0,
  [x, y]: readonly [number, number] = [0.35, 0.35],
): readonly number[] {
  const file = typeof input === "string" ? input : "pipe:0";
  const filter = `crop=iw/50:ih/50:iw*(${x}-0.01):ih*(${y}-0.01),scale=1:1`;
  const output = ["-frames:v", "1", "-vf", filter, "-f", "rawvideo", "-pix_fmt", "rgb24", "-"];
  const args = ["-v", "error", ...(second ? ["-ss", `${second}`] : []), "-i", file, ...output];
  return [...execFileSync("ffmpeg", args, { input: typeof input === "string" ? undefined : input })];
}

/** Between two colours. */
export const distance = (a: readonly number[], b: readonly number[]) =>
  Math.max(...a.map((part, index) => Math.abs(part - b[index]!)));

/** How much of two pictures looks different, from 0 to 1. What bars cover at their upper edge doesn't count. */
export function difference(one: Buffer, other: Buffer): number {
  const [width, height] = [58, 103];
  const filter = `format=rgb24,scale=${width}:${height}:flags=area,crop=iw:ih*0.85:0:ih*0.15`;
  const [a, b] = [one, other].map((input) =>
    execFileSync(
      "ffmpeg",
      ["-v", "error", "-i", "pipe:0", "-vf", filter, "-f", "rawvideo", "-pix_fmt", "rgb24", "-"],
      { input },
    ),
  );
  const isOther = (part: number, index: number) => Math.abs(part - b![index]!) > 24;
  return [...a!].filter(isOther).length / a!.length;
}
