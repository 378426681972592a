import { BufferTarget, Mp4OutputFormat, Output } from "mediabunny";
import type { Transition } from "~/data/creation/templates";
import { mostVideoBitRate, usualRate } from "../rates";
import { aacTrack, encodeSounds } from "./encode-sounds";
import { FrameEncoder } from "./frame-encoder";
import { PictureTurner } from "./picture-turner";

interface Slideshow {
  /** Shows the video while it is made, and gives it its size. */
  readonly canvas: OffscreenCanvas;
  readonly pictures: readonly Blob[];
  /** From each picture to the next. */
  readonly transitions: readonly Transition[];
  readonly music: Blob;
}

/** Seconds that a picture stands before it turns into the next, and the last one at the end. */
const stillSeconds = 0.8;
const lastSeconds = 1.3;

/** Some frames that show a picture, or its way to another. */
interface Step {
  readonly from: number;
  readonly to: number;
  readonly frames: number;
  readonly transition: number | null;
}

function stepsOf(pictures: number, transitions: readonly Transition[]): readonly Step[] {
  const still = (at: number, seconds: number): Step => ({
    ...{ from: at, to: at, frames: Math.round(seconds * usualRate), transition: null },
  });
  let at = 0;
  const steps = transitions.flatMap(({ numberOfImages, progress }, transition): Step[] => {
    const from = at;
    // A transition of one picture only moves that.
    if ((numberOfImages ?? 0) > 1) at = Math.min(at + 1, pictures - 1);
    const frames = Math.max(1, Math.round(1 / (progress || 1)));
    return [still(from, stillSeconds), { from, to: at, frames, transition }];
  });
  const left = Array.from({ length: pictures - at }, (_, index) => still(at + index, lastSeconds));
  return [...steps, ...left];
}

/** Pictures that turn into one another, to music, as an MP4. */
export async function writeSlideshow(
  { canvas, pictures, transitions, music }: Slideshow,
  onProgress: (share: number) => void,
): Promise<Blob> {
  const turner = await PictureTurner.start(canvas, pictures, transitions);
  const steps = stepsOf(pictures.length, transitions);
  const frames = steps.reduce((sum, step) => sum + step.frames, 0);
  const encoder = await FrameEncoder.start(canvas.width, canvas.height, usualRate, mostVideoBitRate);
  const target = new BufferTarget();
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: "in-memory" }), target });
  const sound = await aacTrack();
  output.addVideoTrack(encoder.track);
  output.addAudioTrack(sound);
  await output.start();

  const encodePictures = async () => {
    let done = 0;
    const add = async (frame: CanvasImageSource) => {
      await encoder.add(frame);
      onProgress(++done / frames);
    };
    for (const { from, to, transition, ...step } of steps) {
      if (transition === null) {
        // Reading what was drawn takes longest, and is done once.
        turner.draw(from, to, null, 0);
        const still = new VideoFrame(canvas, { timestamp: 0 });
        for (let frame = 0; frame < step.frames; frame++) await add(still);
        still.close();
      } else {
        for (let frame = 1; frame <= step.frames; frame++) {
          turner.draw(from, to, transition, frame / step.frames);
          await add(canvas);
        }
      }
    }
    await encoder.end();
  };
  await Promise.all([encodePictures(), encodeSounds([{ file: music }], frames / usualRate, sound)]);
  await output.finalize();
  return new Blob([target.buffer!], { type: "video/mp4" });
}
