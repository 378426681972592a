import type { Sound } from "./composition";
import { wavesCommand } from "./ffmpeg/arguments";
import { runCommand } from "./ffmpeg/run-command";
import type { JobOptions } from "./run-in-worker";

/** Safari has coders for pictures since 16.4, and for sounds since 26 only. */
const readsNoSounds = "VideoEncoder" in globalThis && !("AudioDecoder" in globalThis);

/** What unpacking takes of the whole. */
const unpacking = 0.2;

/**
 * Does a job of the browser's own coders. Where these read no sounds, FFmpeg unpacks them first: the pictures, which take
 * by far the longest, needn't go through it.
 */
export async function withPlainSounds<Made>(
  sounds: readonly Sound[],
  length: number,
  options: JobOptions,
  work: (sounds: readonly Sound[], options: JobOptions) => Promise<Made>,
): Promise<Made> {
  if (!readsNoSounds || sounds.length === 0) return work(sounds, options);
  const { signal, onProgress } = options;
  const { args, ...files } = wavesCommand(sounds, length);
  const {
    code,
    log,
    files: waves,
  } = await runCommand(args, {
    ...files,
    signal,
    onProgress: (share) => onProgress?.(share * unpacking),
  });
  if (code !== 0) throw new Error(log.slice(-5).join("\n"));
  const plain = sounds.map((sound, index): Sound => ({ ...sound, file: waves[index]!, from: 0 }));
  return work(plain, {
    signal,
    onProgress: (share) => onProgress?.(unpacking + share * (1 - unpacking)),
  });
}
