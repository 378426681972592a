/*
 * Encodes one span of a sound and collects the file in memory. The track has to be added before
 * the output starts.
 */
import { BufferTarget, Mp4OutputFormat, Output } from "mediabunny";
import type { Span } from "../composition";
import { aacTrack, encodeSounds } from "./encode-sounds";

/** A part of a sound as AAC in an MP4. */
export async function writeSound({ file, part }: { file: Blob; part: Span }): Promise<Blob> {
  const [from, to] = part;
  const target = new BufferTarget();
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: "in-memory" }), target });
  const track = await aacTrack();
  output.addAudioTrack(track);
  await output.start();
  // The span 12 to 20 is read from second 12 for a length of 8.
  await encodeSounds([{ file, from }], to - from, track);
  await output.finalize();
  return new Blob([target.buffer!], { type: "audio/mp4" });
}
