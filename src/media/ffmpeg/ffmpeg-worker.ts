/*
 * Answers each message with one run of FFmpeg or ffprobe on a core made for it. Progress goes out
 * on the way, then a result or an error. An exit code other than 0 is still a result, but without
 * files, as outputs may not exist then.
 */
import createCore from "@ffmpeg/core";
import type { FromWorker } from "../run-in-worker";
import type { Command, Result } from "./run-command";

const tell = (message: FromWorker) => self.postMessage(message);

async function run({ program, args, inputs, outputs, seconds, module }: Command): Promise<Result> {
  const core = await createCore({
    instantiateWasm(imports, done) {
      void WebAssembly.instantiate(module, imports).then((instance) => done(instance, module));
      return {};
    },
  });
  const log: string[] = [];
  let stdout = "";
  core.setLogger(({ type, message }) => {
    if (type === "stdout") stdout += `${message}\n`;
    else log.push(message);
  });
  // What it calls progress counts from the length of the first file.
  core.setProgress(({ time }) => {
    // At 2.5 seconds of a result of 10, this is 2500000 / 1e6 / 10 = 0.25. An infinite `seconds`
    // gives 0.
    const progress = time / 1e6 / seconds;
    if (progress >= 0 && progress <= 1) tell({ progress });
  });
  core.FS.mkdir("in");
  const blobs = Object.entries(inputs).map(([name, data]) => ({ name, data }));
  core.FS.mount(core.FS.filesystems.WORKERFS, { blobs }, "in");
  core[program === "ffmpeg" ? "exec" : "ffprobe"](...args);
  const files = core.ret === 0 ? outputs.map((name) => new Blob([core.FS.readFile(name)])) : [];
  return { code: core.ret, log, stdout, files };
}

self.onmessage = async ({ data }: MessageEvent<Command>) => {
  try {
    tell({ result: await run(data) });
  } catch (error) {
    tell({ error: String(error) });
  }
};
