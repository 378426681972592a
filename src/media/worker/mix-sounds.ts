import {
  AudioSample,
  AudioSampleSink,
  AudioSampleSource,
  NullTarget,
  Output,
  WavOutputFormat,
} from "mediabunny";
import type { Sound } from "../composition";
import { open } from "./open";

export const sampleRate = 48_000;
export const channels = 2;

/** The mix in blocks of one second, each made when the first sound reaches it. */
class Blocks {
  readonly #blocks = new Map<number, Float32Array<ArrayBuffer>>();

  at(second: number): Float32Array<ArrayBuffer> {
    const block = this.#blocks.get(second) ?? new Float32Array(sampleRate * channels);
    this.#blocks.set(second, block);
    return block;
  }

  take(second: number): Float32Array<ArrayBuffer> {
    const block = this.at(second);
    this.#blocks.delete(second);
    return block;
  }
}

/** Sounds may begin a little before 0, which an output refuses. */
const shift = 1;

/**
 * The same a little later. WebKit on Linux crashes when a decoded sound is copied in the form that it has; no coder gives
 * out this one, so that it is always converted.
 */
function shiftedCopy(sample: AudioSample): AudioSample {
  const { numberOfFrames, numberOfChannels, sampleRate, timestamp } = sample;
  const data = new Int16Array(numberOfFrames * numberOfChannels);
  sample.copyTo(data, { planeIndex: 0, format: "s16" });
  return new AudioSample({ data, format: "s16", numberOfChannels, sampleRate, timestamp: timestamp + shift });
}

/** Adds a sound to the mix, piece by piece: each call up to the given second of the composition. */
async function adder(
  sound: Sound,
  length: number,
  blocks: Blocks,
): Promise<(until: number) => Promise<void>> {
  const input = open(sound.file);
  const track = await input.getPrimaryAudioTrack();
  if (!track) return async () => {};
  if (!(await track.canDecode())) throw new Error("The browser can't decode this sound.");
  const { volume = 1, from = 0, heardIn: [start, end] = [0, length] } = sound;
  const first = Math.round(start * sampleRate);
  const last = Math.round(Math.min(end, length) * sampleRate);
  let reached = 0;

  const add = (sample: AudioSample) => {
    const data = new Float32Array(sample.numberOfFrames * channels);
    sample.copyTo(data, { planeIndex: 0, format: "f32" });
    const begin = Math.round((sample.timestamp - shift - from + start) * sampleRate);
    reached = (begin + sample.numberOfFrames) / sampleRate;
    for (let at = Math.max(first, begin); at < Math.min(last, begin + sample.numberOfFrames); at++) {
      const block = blocks.at(Math.floor(at / sampleRate));
      const to = (at % sampleRate) * channels;
      for (let channel = 0; channel < channels; channel++) {
        block[to + channel]! += data[(at - begin) * channels + channel]! * volume;
      }
    }
    return sample;
  };

  // An output resamples what it writes; this one writes nowhere.
  const resampler = new AudioSampleSource({
    codec: "pcm-f32",
    transform: { sampleRate, numberOfChannels: channels, process: add },
  });
  const output = new Output({ format: new WavOutputFormat(), target: new NullTarget() });
  output.addAudioTrack(resampler);
  await output.start();
  const samples = new AudioSampleSink(track).samples(from, from + end - start);
  let isEmpty = true;
  let isOver = false;
  return async (until) => {
    while (!isOver && reached < until) {
      const { value: sample } = await samples.next();
      if (sample) {
        isEmpty = false;
        const copy = shiftedCopy(sample);
        sample.close();
        await resampler.add(copy);
        copy.close();
      } else {
        isOver = true;
        // It gives out the rest now. One that has got nothing would complain.
        if (!isEmpty) await output.finalize();
        input.dispose();
      }
    }
  };
}

/** All sounds together, second by second. */
export async function* mixSounds(
  sounds: readonly Sound[],
  length: number,
): AsyncGenerator<Float32Array<ArrayBuffer>, void> {
  const blocks = new Blocks();
  const adders = await Promise.all(sounds.map((sound) => adder(sound, length, blocks)));
  for (let second = 0; second < length; second++) {
    for (const addUntil of adders) await addUntil(second + 1);
    const frames = Math.round(Math.min(1, length - second) * sampleRate);
    yield blocks.take(second).subarray(0, frames * channels);
  }
}
