import { type VideoSample, VideoSampleSink } from "mediabunny";
import type { Layer } from "../composition";
import type { Size } from "../sizes";
import { readGif } from "./gif";
import { halved } from "./halved";
import { open } from "./open";
import { type Picture, stretchOf } from "./place";

/** What a layer shows at each of some seconds of its file. */
type Pictures = AsyncGenerator<Picture | null, void>;

export const still = (image: ImageBitmap | OffscreenCanvas): Picture => ({
  width: image.width,
  height: image.height,
  draw: (context, ...area) => context.drawImage(image, ...area),
  close() {},
});

/** What is drawn at most half as large is made smaller first. */
async function shrunkFor(frame: Size, layer: Layer, sample: VideoSample): Promise<VideoSample> {
  const size = { width: sample.displayWidth, height: sample.displayHeight };
  if (Math.max(...stretchOf(layer, size, frame)) > 0.5) return sample;
  const half = await halved(sample);
  return half ? shrunkFor(frame, layer, half) : sample;
}

async function* ofVideo(layer: Layer, seconds: readonly number[], frame?: Size): Pictures {
  const input = open(layer.file);
  const track = await input.getPrimaryVideoTrack();
  if (!track || !(await track.canDecode())) throw new Error("The browser can't decode this video.");
  const first = await track.getFirstTimestamp();
  const samples = new VideoSampleSink(track).samplesAtTimestamps(
    seconds.map((second) => Math.max(second, first)),
  );
  for await (const decoded of samples) {
    const sample = decoded && frame ? await shrunkFor(frame, layer, decoded) : decoded;
    yield sample && {
      width: sample.displayWidth,
      height: sample.displayHeight,
      draw: (context, ...area) => sample.draw(context, ...area),
      close: () => sample.close(),
    };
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

/** For stills without a frame, in full size. */
export const picturesOf = (layer: Layer, seconds: readonly number[], frame?: Size): Pictures =>
  readers[layer.kind](layer, seconds, frame);
