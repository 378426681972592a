import { missingCode } from "~/core/missing-code";

export interface JobOptions {
  signal?: AbortSignal;
  /** From 0 to 1. */
  onProgress?: (share: number) => void;
}

/** An error comes as text: not every one can be sent. `isMissing` where the worker lacked some of its code. */
export type FromWorker = { progress: number } | { result: unknown } | { error: string; isMissing?: boolean };

/**
 * Gives a worker its one job and ends it afterwards, so nothing of a job survives. A cancelled one ends at once, with an
 * `AbortError`. What the worker takes over, such as a canvas, is named in `given`.
 */
export async function runInWorker<Result>(
  worker: Worker,
  job: unknown,
  { signal, onProgress }: JobOptions = {},
  given: Transferable[] = [],
): Promise<Result> {
  let cancel = () => {};
  try {
    return await new Promise<Result>((resolve, reject) => {
      cancel = () => reject(new DOMException("The work was cancelled.", "AbortError"));
      if (signal?.aborted) return cancel();
      signal?.addEventListener("abort", cancel);
      // One that couldn't be loaded has no message.
      worker.onerror = ({ message }) =>
        reject(message ? new Error(message) : missingCode("The worker didn't start."));
      worker.onmessage = ({ data }: MessageEvent<FromWorker>) => {
        if ("progress" in data) onProgress?.(data.progress);
        else if ("error" in data) reject(data.isMissing ? missingCode(data.error) : new Error(data.error));
        else resolve(data.result as Result);
      };
      worker.postMessage(job, given);
    });
  } finally {
    signal?.removeEventListener("abort", cancel);
    worker.terminate();
  }
}
