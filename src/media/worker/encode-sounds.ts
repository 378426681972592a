import { AudioSample, AudioSampleSource, canEncodeAudio, Quality } from "mediabunny";
import type { Sound } from "../composition";
import { audioBitRate } from "../rates";
import { channels, mixSounds, sampleRate } from "./mix-sounds";

/** A track of AAC. Browsers that can't write it get a coder of their own. */
export async function aacTrack(): Promise<AudioSampleSource> {
  const quality = new Quality({ bitrate: audioBitRate });
  if (!(await canEncodeAudio("aac", { numberOfChannels: channels, sampleRate, quality }))) {
    (await import("@mediabunny/aac-encoder")).registerAacEncoder();
  }
  return new AudioSampleSource({ codec: "aac", quality });
}

export async function encodeSounds(
  sounds: readonly Sound[],
  length: number,
  track: AudioSampleSource,
): Promise<void> {
  let timestamp = 0;
  for await (const data of mixSounds(sounds, length)) {
    const sample = new AudioSample({
      data,
      format: "f32",
      numberOfChannels: channels,
      sampleRate,
      timestamp,
    });
    await track.add(sample);
    sample.close();
    timestamp++;
  }
  track.close();
}
