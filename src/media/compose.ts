import type { Composition, Layer, Sound } from "./composition";
import { stillsCommand, videoCommand } from "./ffmpeg/arguments";
import { ffmpegInstead } from "./ffmpeg/instead";
import { mediaJob } from "./media-job";
import type { JobOptions } from "./run-in-worker";
import { withPlainSounds } from "./with-plain-sounds";

/** The same with stills in place of the videos, for browsers without coders of their own. */
async function withStills(
  error: unknown,
  composition: Composition,
  options: JobOptions,
): Promise<Composition> {
  const layers = composition.layers.map(async (layer): Promise<Layer> => {
    if (layer.kind !== "video") return layer;
    const command = stillsCommand(layer.file, [layer.from ?? 0], Number.POSITIVE_INFINITY);
    const [file] = await ffmpegInstead(error, command, options);
    return { ...layer, kind: "picture", file: file! };
  });
  return { ...composition, layers: await Promise.all(layers) };
}

/** Each has its share of the full scale, which the loudest moments of all together would go over. */
const mixable = (sounds: readonly Sound[]): readonly Sound[] =>
  sounds.map((sound) => ({ ...sound, volume: (sound.volume ?? 1) / sounds.length }));

/**
 * Makes the picture (a JPEG) or video (an MP4 with H.264 and AAC) that the composition describes. It says nothing about
 * where its parts were recorded. Rejects with an `AbortError` as soon as it is cancelled.
 */
export async function compose(asked: Composition, options: JobOptions = {}): Promise<File> {
  const composition = { ...asked, sounds: mixable(asked.sounds) };
  if (composition.seconds === null) {
    const picture = await mediaJob("drawPicture", composition, options).catch(async (error) => {
      if (!composition.layers.some(({ kind }) => kind === "video")) throw error;
      return mediaJob("drawPicture", await withStills(error, composition, options), options);
    });
    return new File([picture], "picture.jpg", { type: picture.type });
  }
  const name = "video.mp4";
  const video = await withPlainSounds(composition.sounds, composition.seconds, options, (sounds, options) =>
    mediaJob("writeVideo", { ...composition, sounds }, options),
  ).catch(async (error) => {
    const [made] = await ffmpegInstead(error, videoCommand(composition, name), options);
    return made!;
  });
  return new File([video], name, { type: "video/mp4" });
}
