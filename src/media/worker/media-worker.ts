import type { FromWorker } from "../run-in-worker";

export type Jobs = typeof import("./jobs");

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
  // WebKit runs the worker's own file a second time for whatever imports from it, so that holds nothing to share.
  let jobs: Jobs | undefined;
  try {
    jobs = await import("./jobs");
    const run = jobs[data.name] as Run;
    tell({ result: await run(data.input, teller()) });
  } catch (error) {
    tell({ error: String(error), isMissing: !jobs || (error as Error).name === "NetworkError" });
  }
};
