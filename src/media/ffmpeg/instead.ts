import { isMissingCode } from "~/core/missing-code";
import type { JobOptions } from "../run-in-worker";
import { runCommand, type Task } from "./run-command";

/** Does with FFmpeg what the browser's own coders have failed to do. Gives the command's outputs. */
export async function ffmpegInstead(
  error: unknown,
  { args, ...files }: Task,
  options: JobOptions,
): Promise<readonly Blob[]> {
  // Coders that couldn't be loaded haven't failed yet.
  if (options.signal?.aborted || isMissingCode(error)) throw error;
  const { code, log, files: made } = await runCommand(args, { ...options, ...files });
  if (code !== 0) throw new Error(log.slice(-5).join("\n"), { cause: error });
  return made;
}
