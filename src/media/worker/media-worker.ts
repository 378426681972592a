import type { FromWorker } from "../run-in-worker";
import { drawPicture } from "./draw-picture";
import { look } from "./look";
import { readPicture } from "./read-picture";
import { rewrap } from "./rewrap";
import { takeStills } from "./take-stills";
import { writeSound } from "./write-sound";
import { writeVideo } from "./write-video";

/** Its decoder is large, and seldom needed. */
const readHeic = async (file: Blob) => (await import("./read-heic")).readHeic(file);

const jobs = { drawPicture, look, readHeic, readPicture, rewrap, takeStills, writeSound, writeVideo };
export type Jobs = typeof jobs;

type Run = (input: unknown, onProgress: (share: number) => void) => Promise<unknown>;

const tell = (message: FromWorker) => self.postMessage(message);

/** The page draws what it hears: a hundred times are enough. */
function teller(): (share: number) => void {
  let told = 0;
  return (progress) => {
    if (progress < told + 0.01) return;
    told = progress;
    tell({ progress });
  };
}

self.onmessage = async ({ data }: MessageEvent<{ name: keyof Jobs; input: unknown }>) => {
  try {
    const run = jobs[data.name] as Run;
    tell({ result: await run(data.input, teller()) });
  } catch (error) {
    tell({ error: String(error) });
  }
};
