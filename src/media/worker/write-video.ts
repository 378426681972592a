import { BufferTarget, type InputVideoTrack, Mp4OutputFormat, Output, VideoSampleSink } from "mediabunny";
import type { Composition, Layer } from "../composition";
import { mostVideoBitRate, usualRate } from "../rates";
import { aacTrack, encodeSounds } from "./encode-sounds";
import { FrameEncoder } from "./frame-encoder";
import { isChromium } from "./is-chromium";
import { open } from "./open";
import { picturesOf } from "./pictures";
import { place } from "./place";

/** A second, for each pixel. */
const fullBits = 6;

type Progress = (share: number) => void;

/** As many pictures a second as the video has, or every second one where those are more than what is sent needs. */
async function frameRateOf({ file }: Layer, isFull = false): Promise<number> {
  const track = await open(file).getPrimaryVideoTrack();
  let rate = (await track?.computeFrameRateMetrics())?.bestGuessFrameRate || usualRate;
  while (!isFull && rate > usualRate + 1) rate /= 2;
  return rate;
}

/** No more than the videos have themselves, or so many that nobody sees a difference. */
async function bitRateOf(videos: readonly Layer[], { width, height, isFull }: Composition): Promise<number> {
  if (videos.length === 0) return isFull ? width * height * fullBits : mostVideoBitRate;
  const rates = videos.map(async ({ file }) => (file.size * 8) / (await open(file).computeDuration()));
  const together = (await Promise.all(rates)).reduce((sum, rate) => sum + rate, 0);
  if (isFull) return Math.max(width * height * fullBits, together * 1.5);
  return Math.min(mostVideoBitRate, Math.max(width * height, together));
}

/** The one upright video of the frame's shape that the composition is, if it is one: that needs no drawing. */
async function plainVideo({ layers, width, height }: Composition): Promise<InputVideoTrack | null> {
  const [layer, ...others] = layers;
  if (!layer || others.length > 0 || layer.kind !== "video") return null;
  if (layer.angle || layer.isMirrored || layer.crop || layer.box || layer.shownIn) return null;
  const track = await open(layer.file).getPrimaryVideoTrack();
  if (!track || (await track.getRotation()) || (await track.getFlip())) return null;
  const [ownWidth, ownHeight] = [await track.getDisplayWidth(), await track.getDisplayHeight()];
  const isSameSize = ownWidth === width && ownHeight === height;
  // Of all encoders only Chromium's are known to scale by themselves.
  const canScale = isChromium && Math.abs(ownWidth / ownHeight / (width / height) - 1) < 0.01;
  return isSameSize || canScale ? track : null;
}

/** The second of a layer's file that each frame of the composition shows, well away from where pictures change. */
const secondOf = (frame: number, rate: number, { from = 0, shownIn }: Layer): number =>
  (frame + 0.25) / rate - (shownIn?.[0] ?? 0) + from;

async function encodePlain(
  track: InputVideoTrack,
  layer: Layer,
  frames: number,
  rate: number,
  encoder: FrameEncoder,
  onProgress: Progress,
): Promise<void> {
  const first = await track.getFirstTimestamp();
  const seconds = Array.from({ length: frames }, (_, frame) => Math.max(first, secondOf(frame, rate, layer)));
  let done = 0;
  for await (const sample of new VideoSampleSink(track).samplesAtTimestamps(seconds)) {
    if (sample) {
      const frame = sample.toVideoFrame();
      await encoder.add(frame);
      frame.close();
      sample.close();
    }
    onProgress(++done / frames);
  }
}

async function encodeDrawn(
  { width, height, layers }: Composition,
  frames: number,
  rate: number,
  encoder: FrameEncoder,
  onProgress: Progress,
): Promise<void> {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext("2d", { alpha: false })!;
  // A large video in a small box keeps its fine lines whole.
  context.imageSmoothingQuality = "medium";
  const shown = layers.map((layer) => {
    const [from, to] = layer.shownIn ?? [0, Number.POSITIVE_INFINITY];
    const first = Math.max(0, Math.ceil(from * rate - 0.001));
    const end = Math.min(frames, Math.ceil(to * rate - 0.001));
    const seconds = Array.from({ length: Math.max(0, end - first) }, (_, index) =>
      secondOf(first + index, rate, layer),
    );
    return { layer, first, end, pictures: picturesOf(layer, seconds) };
  });
  for (let frame = 0; frame < frames; frame++) {
    context.fillRect(0, 0, width, height);
    const now = shown.filter(({ first, end }) => frame >= first && frame < end);
    const pictures = await Promise.all(now.map(({ pictures }) => pictures.next()));
    for (const [index, { value: picture }] of pictures.entries()) {
      if (picture) place(context, now[index]!.layer, picture);
      picture?.close();
    }
    await encoder.add(canvas);
    onProgress((frame + 1) / frames);
  }
}

/** The composition as an MP4, written by the browser's own coders. Fails where it lacks one. */
export async function writeVideo(composition: Composition, onProgress: Progress): Promise<Blob> {
  const { width, height, layers, sounds } = composition;
  const length = composition.seconds!;
  const videos = layers.filter(({ kind }) => kind === "video");
  // The fastest sets the pace: a slower one shows its pictures for longer.
  const rate =
    videos.length > 0
      ? Math.max(...(await Promise.all(videos.map((layer) => frameRateOf(layer, composition.isFull)))))
      : usualRate;
  const frames = Math.max(1, Math.round(length * rate));
  const encoder = await FrameEncoder.start(width, height, rate, await bitRateOf(videos, composition));

  const target = new BufferTarget();
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: "in-memory" }), target });
  output.addVideoTrack(encoder.track);
  const sound = sounds.length > 0 ? await aacTrack() : null;
  if (sound) output.addAudioTrack(sound);
  await output.start();

  const plain = await plainVideo(composition);
  const encodePictures = async () => {
    if (plain) await encodePlain(plain, layers[0]!, frames, rate, encoder, onProgress);
    else await encodeDrawn(composition, frames, rate, encoder, onProgress);
    await encoder.end();
  };
  await Promise.all([encodePictures(), sound && encodeSounds(sounds, length, sound)]);
  await output.finalize();
  return new Blob([target.buffer!], { type: "video/mp4" });
}
