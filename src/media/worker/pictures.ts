/*
 * Turns a layer's file into a generator that gives one entry for each requested second, in the
 * same order, whatever the kind of file. Nothing is opened before the first call of next. A
 * consumer has to draw and close a picture before it asks for another, since videos and GIFs may
 * reuse one canvas.
 */
import { type VideoSample, VideoSampleSink } from "mediabunny";
import type { Layer } from "../composition";
import { readGif } from "./gif";
import { open } from "./open";
import type { Picture } from "./place";
import { Slate } from "./slate";

/** What a layer shows at each of some seconds of its file. */
type Pictures = AsyncGenerator<Picture | null, void>;

/**
 * Closing does nothing, because the same image may be yielded for many frames.
 */
export const still = (image: ImageBitmap | OffscreenCanvas): Picture => ({
  width: image.width,
  height: image.height,
  draw: (context, ...area) => context.drawImage(image, ...area),
  close() {},
});

const decoded = (sample: VideoSample): Picture => ({
  width: sample.displayWidth,
  height: sample.displayHeight,
  draw: (context, ...area) => sample.draw(context, ...area),
  close: () => sample.close(),
});

async function* ofVideo(layer: Layer, seconds: readonly number[]): Pictures {
  const input = open(layer.file);
  const track = await input.getPrimaryVideoTrack();
  if (!track || !(await track.canDecode())) throw new Error("The browser can't decode this video.");
  const first = await track.getFirstTimestamp();
  // A second before the first picture shows that one: if the video begins at 0.04, then 0.01 is
  // read as 0.04.
  const samples = new VideoSampleSink(track).samplesAtTimestamps(
    seconds.map((second) => Math.max(second, first)),
  );
  const slate = new Slate();
  for await (const sample of samples) {
    // The slate closes a sample that it has copied. Where it gives null the sample stays open, and
    // the consumer's close frees it.
    yield sample && ((await slate.hold(sample)) ?? decoded(sample));
  }
  input.dispose();
}

async function* ofPicture({ file }: Layer, seconds: readonly number[]): Pictures {
  const picture = still(await createImageBitmap(file));
  for (const _ of seconds) yield picture;
}

async function* ofGif({ file }: Layer, seconds: readonly number[]): Pictures {
  const gif = await readGif(file);
  for (const second of seconds) {
    gif.draw(second);
    yield still(gif.canvas);
  }
}

const readers = { video: ofVideo, picture: ofPicture, gif: ofGif };

export const picturesOf = (layer: Layer, seconds: readonly number[]): Pictures =>
  readers[layer.kind](layer, seconds);
