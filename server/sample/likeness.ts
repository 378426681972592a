import { decode } from "./decode";

/** Average colours in a grid of four by four: enough to tell which pictures look alike. */
export const colorsOf = (picture: Uint8Array): Promise<Buffer> =>
  decode(picture, "-frames:v", "1", "-vf", "scale=4:4:flags=area", "-pix_fmt", "rgb24", "-f", "rawvideo");

/** How far the colours of two pictures lie apart. */
export const colorDistance = (a: Uint8Array, b: Uint8Array): number =>
  a.reduce((sum, value, index) => sum + (value - (b[index] ?? 255)) ** 2, 0);

const rate = 8000;
/** A song is known by its first seconds; hours of sound would keep everybody waiting. */
const mostSeconds = "30";
const frame = 2048;
/** Tones from a low A upwards, in semitones. */
const tones = Array.from({ length: 48 }, (_, step) => (2 * Math.PI * 110 * 2 ** (step / 12)) / rate);

/** How loud each tone is from moment to moment. */
export async function melodyOf(sound: Uint8Array): Promise<Float32Array[]> {
  const raw = await decode(sound, "-t", mostSeconds, "-vn", "-ac", "1", "-ar", String(rate), "-f", "f32le");
  const wave = new Float32Array(raw.buffer, raw.byteOffset, raw.length >> 2);
  const moments = Math.max(0, Math.floor(wave.length / (frame / 2)) - 1);
  return Array.from({ length: moments }, (_, moment) => {
    const part = wave.subarray((moment * frame) / 2, (moment * frame) / 2 + frame);
    return inBalance(tones.map((tone) => loudnessAt(tone, part)));
  });
}

/** The Goertzel algorithm. */
function loudnessAt(tone: number, wave: Float32Array): number {
  const factor = 2 * Math.cos(tone);
  let [last, before] = [0, 0];
  for (const value of wave) [last, before] = [value + factor * last - before, last];
  return Math.sqrt(Math.max(0, last ** 2 + before ** 2 - factor * last * before)) ** 0.5;
}

/** Around zero and of length one, so that neither loudness nor hiss counts. */
function inBalance(values: number[]): Float32Array {
  const mean = values.reduce((sum, value) => sum + value, 0) / values.length;
  const length = Math.hypot(...values.map((value) => value - mean)) || 1;
  return Float32Array.from(values, (value) => (value - mean) / length);
}

/** From about 0 for strangers to 1 for the same: how well a recording fits a part of a song, which may begin anew. */
export function melodyLikeness(recording: Float32Array[], song: Float32Array[]): number {
  const fits = song.map((_, start) =>
    recording.reduce((sum, heard, moment) => {
      const there = song[(start + moment) % song.length]!;
      return sum + heard.reduce((product, value, tone) => product + value * there[tone]!, 0);
    }, 0),
  );
  return Math.max(0, ...fits) / (recording.length || 1);
}
