import type { Task } from "~/media/ffmpeg/run-command";

/** What a template's command may do to a photo. None of these opens a file or an address. */
const filters = new Set([
  ...[
    "alphamerge",
    "blend",
    "boxblur",
    "colorchannelmixer",
    "crop",
    "eq",
    "fade",
    "format",
    "gblur",
    "hflip",
  ],
  ...["hstack", "hue", "null", "overlay", "pad", "rotate", "scale", "setsar", "split", "transpose", "vflip"],
  "vstack",
]);

/** Such as `[0]scale=720:-1[photo]`: what comes in, a filter with its settings, what goes out. */
const filter = /^(?:\[\w+(?::\w+)*\])*(\w+)(?:=[\w.:=|@*/+()# -]*)?(?:\[\w+\])*$/;

const isKnownGraph = (graph: string): boolean =>
  graph.split(/[;,]/).every((part) => filters.has(filter.exec(part.trim())?.[1] ?? ""));
const isCount = (value: string) => /^\d+$/.test(value);

/** The words in a command that stand for its files. */
const files = new Map([
  ["InputImage", "in/photo"],
  ["MainFrame", "in/frame"],
]);
const output = "framed.jpg";

/** The options of a command, each with what may follow it. */
const options = new Map<string, (value: string) => boolean>([
  ["-i", (value) => files.has(value)],
  ["-filter_complex", isKnownGraph],
  ["-lavfi", isKnownGraph],
  ["-vf", isKnownGraph],
  ["-map", (value) => /^(?:\[\w+\]|\d(?::v)?(?::0)?)$/.test(value)],
  ["-frames:v", isCount],
  ["-vframes", isCount],
  ["-q:v", isCount],
]);

/**
 * The command of a template that lays a photo into a frame. It comes from the server, and FFmpeg could send the photo
 * anywhere: null where it wants more than to draw with these two.
 */
export function frameTask(command: string, photo: Blob, frame: Blob): Task | null {
  const words = (command.match(/(?:"[^"]*"|'[^']*'|[^\s"'])+/g) ?? []).map((word) =>
    word.replace(/"([^"]*)"|'([^']*)'/g, "$1$2"),
  );
  const last = words.pop();
  const args = words.filter((word) => word !== "-y");
  const isKnown = (word: string, index: number) =>
    index % 2 === 1 || options.get(word)?.(args[index + 1] ?? "") === true;
  if (last !== "OutputImage" || !args.every(isKnown)) return null;
  return {
    args: [...args.map((word) => files.get(word) ?? word), "-frames:v", "1", output],
    inputs: { photo, frame },
    outputs: [output],
  };
}
