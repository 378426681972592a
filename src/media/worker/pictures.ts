import { VideoSampleSink } from "mediabunny";
import type { Layer } from "../composition";
import { readGif } from "./gif";
import { open } from "./open";
import type { Picture } from "./place";

/** What a layer shows at each of some seconds of its file. */
type Pictures = AsyncGenerator<Picture | null, void>;

export const still = (image: ImageBitmap): Picture => ({
  width: image.width,
  height: image.height,
  draw: (context, ...area) => context.drawImage(image, ...area),
  close() {},
});

async function* ofVideo(file: Blob, seconds: readonly number[]): Pictures {
  const input = open(file);
  const track = await input.getPrimaryVideoTrack();
  if (!track || !(await track.canDecode())) throw new Error("The browser can't decode this video.");
  const first = await track.getFirstTimestamp();
  const samples = new VideoSampleSink(track).samplesAtTimestamps(
    seconds.map((second) => Math.max(second, first)),
  );
  for await (const sample of samples) {
    yield sample && {
      width: sample.displayWidth,
      height: sample.displayHeight,
      draw: (context, ...area) => sample.draw(context, ...area),
      close: () => sample.close(),
    };
  }
  input.dispose();
}

async function* ofPicture(file: Blob, seconds: readonly number[]): Pictures {
  const picture = still(await createImageBitmap(file));
  for (const _ of seconds) yield picture;
}

async function* ofGif(file: Blob, seconds: readonly number[]): Pictures {
  const gif = await readGif(file);
  for (const second of seconds) yield still(gif.at(second));
}

const readers = { video: ofVideo, picture: ofPicture, gif: ofGif };

export const picturesOf = ({ kind, file }: Layer, seconds: readonly number[]): Pictures =>
  readers[kind](file, seconds);
