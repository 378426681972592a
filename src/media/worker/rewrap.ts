import {
  BufferTarget,
  Conversion,
  MatroskaInputFormat,
  Mp4OutputFormat,
  Output,
  WebMOutputFormat,
} from "mediabunny";
import { open } from "./open";

/** The same pictures and sound in a new file, which tells its length and nothing about where it was recorded. */
export async function rewrap(file: Blob): Promise<Blob> {
  const input = open(file);
  const codec = await (await input.getPrimaryVideoTrack())?.getCodec();
  const isWebM = (await input.getFormat()) instanceof MatroskaInputFormat && codec !== "avc";
  const format = isWebM ? new WebMOutputFormat() : new Mp4OutputFormat({ fastStart: "in-memory" });
  const target = new BufferTarget();
  const output = new Output({ format, target });
  const copy = { mode: "forced" as const };
  const conversion = await Conversion.init({ input, output, tracks: "primary", copy, tags: {} });
  if (!conversion.isValid || conversion.discardedTracks.length > 0) throw new Error("It can't be rewrapped.");
  await conversion.execute();
  return new Blob([target.buffer!], { type: isWebM ? "video/webm" : "video/mp4" });
}
