import { type JobOptions, runInWorker } from "../run-in-worker";
import { loadCore } from "./load-core";

export interface Command {
  program: "ffmpeg" | "ffprobe";
  args: readonly string[];
  /** Files that it finds in the folder `in`, by their names there. */
  inputs: Record<string, Blob>;
  /** Files that it leaves in its working folder. */
  outputs: readonly string[];
  /** How long the result will be; tells how far it is. */
  seconds: number;
  module: WebAssembly.Module;
}

export type Task = Pick<Command, "args" | "inputs" | "outputs"> & Partial<Pick<Command, "seconds">>;

export interface Result {
  code: number;
  log: readonly string[];
  stdout: string;
  /** In the order of the outputs. None after a failure. */
  files: readonly Blob[];
}

type Asked = JobOptions & Partial<Task>;

/** What loading takes of the whole. */
const loading = 0.2;

async function run(
  program: Command["program"],
  args: readonly string[],
  { signal, onProgress, inputs = {}, outputs = [], seconds = Number.POSITIVE_INFINITY }: Asked,
): Promise<Result> {
  let start = 0;
  const module = await loadCore(signal, (share) => {
    start = loading;
    onProgress?.(share * loading);
  });
  const worker = new Worker(new URL("./ffmpeg-worker.ts", import.meta.url), { type: "module" });
  const command: Command = { program, args, inputs, outputs, seconds, module };
  return runInWorker(worker, command, {
    signal,
    onProgress: (share) => onProgress?.(start + share * (1 - start)),
  });
}

/** Runs FFmpeg as a process of its own: what isn't an output is gone afterwards. */
export const runCommand = (args: readonly string[], options: Asked): Promise<Result> =>
  run("ffmpeg", ["-nostdin", "-y", ...args], options);

/** What FFmpeg knows of a file; null where it can't read it. */
export async function probe(file: Blob, options: JobOptions = {}): Promise<Probed | null> {
  const args = ["-v", "quiet", "-print_format", "json", "-show_format", "-show_streams", "in/file"];
  const { stdout } = await run("ffprobe", args, { ...options, inputs: { file } });
  const found = JSON.parse(stdout || "{}") as Partial<Probed>;
  // Its exit code says nothing.
  return found.format && found.streams ? { format: found.format, streams: found.streams } : null;
}

export interface Probed {
  readonly format: { readonly duration?: string };
  readonly streams: readonly {
    readonly codec_type: string;
    readonly width?: number;
    readonly height?: number;
    readonly side_data_list?: readonly { readonly rotation?: number }[];
  }[];
}
