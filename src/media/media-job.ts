import { type JobOptions, runInWorker } from "./run-in-worker";
import type { Jobs } from "./worker/media-worker";

/** Runs a job of the browser's own coders, away from the page. */
export function mediaJob<Name extends keyof Jobs>(
  name: Name,
  input: Parameters<Jobs[Name]>[0],
  options?: JobOptions,
  given?: Transferable[],
): Promise<Awaited<ReturnType<Jobs[Name]>>> {
  const worker = new Worker(new URL("./worker/media-worker.ts", import.meta.url), { type: "module" });
  return runInWorker(worker, { name, input }, options, given);
}
