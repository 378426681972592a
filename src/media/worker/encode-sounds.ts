import { AudioSample, AudioSampleSource, canEncodeAudio, Quality } from "mediabunny";
import { loadCode } from "~/core/missing-code";
import type { Sound } from "../composition";
import { audioBitRate } from "../rates";
import { isChromium } from "./is-chromium";
import { channels, mixSounds, sampleRate } from "./mix-sounds";

/**
 * A track of AAC. Browsers that can't write it get a coder of their own, and so does WebKit, whose coder takes the page
 * down with it on Linux.
 */
export async function aacTrack(): Promise<AudioSampleSource> {
  const quality = new Quality({ bitrate: audioBitRate });
  const isKnown =
    isChromium && (await canEncodeAudio("aac", { numberOfChannels: channels, sampleRate, quality }));
  if (!isKnown) (await loadCode(import("@mediabunny/aac-encoder"))).registerAacEncoder();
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
