import { isMissingCode } from "~/core/missing-code";
import { compose } from "./compose";
import { probe } from "./ffmpeg/run-command";
import { readSignature } from "./file-signature";
import { mediaJob } from "./media-job";
import { Player } from "./player";
import type { JobOptions } from "./run-in-worker";
import { largestVideo, type Size, sentSize } from "./sizes";
import type { SourceMedia } from "./source-media";
import type { Found } from "./worker/look";

/** "offline": the app lacks code for it, which couldn't be loaded. `whyMissing` tells why. */
type Reason = "unsupported" | "damaged" | "tooLarge" | "tooLong" | "offline" | "cancelled";
export type TakenIn = { ok: true; media: SourceMedia } | { ok: false; reason: Reason };

const refuse = (reason: Reason): TakenIn => ({ ok: false, reason });

async function takePicture(file: File, isHeic: boolean, options: TakingOptions): Promise<TakenIn> {
  const picture = await mediaJob("readPicture", file, options);
  if (picture) {
    const { opaque, ...seen } = picture;
    const isAsItIs = !opaque || options.mayBeClear;
    const taken = isAsItIs ? file : new File([opaque], file.name, { type: opaque.type });
    return { ok: true, media: { kind: "picture", file: taken, ...seen, seconds: null, hasSound: false } };
  }
  if (!isHeic) return refuse("damaged");
  const jpeg = await mediaJob("readHeic", file, options);
  return takePicture(new File([jpeg], file.name, { type: jpeg.type }), false, options);
}

/** What FFmpeg knows of a kind of file that the browser's coders have never seen. */
async function lookWithFfmpeg(file: File, options: JobOptions): Promise<Found | null> {
  const probed = await probe(file, options);
  const video = probed?.streams.find(({ codec_type }) => codec_type === "video");
  if (!probed || !video) return null;
  const turn = video.side_data_list?.find(({ rotation }) => rotation)?.rotation ?? 0;
  const [width, height] = [video.width!, video.height!];
  return {
    seconds: Number(probed.format.duration),
    tellsItsLength: true,
    video: turn % 180 === 0 ? { width, height } : { width: height, height: width },
    hasSound: probed.streams.some(({ codec_type }) => codec_type === "audio"),
    isSoundKnown: false,
    isSendable: false,
    isTurned: turn !== 0,
  };
}

async function isShown(file: File): Promise<boolean> {
  const player = new Player(file);
  try {
    await player.reach("loadedmetadata");
    return player.element.videoWidth > 0;
  } catch {
    return false;
  } finally {
    player.dispose();
  }
}

interface TakingOptions extends JobOptions {
  /** Videos are refused. */
  isPicture?: boolean;
  /** What shines through a picture stays clear. Else it gets a white ground: what is sent has no clear parts. */
  mayBeClear?: boolean;
  /** Pixels along either side of a video. */
  longestSide?: number;
  /** In seconds: a video is shorter than that. */
  longest?: number;
}

async function takeVideo(
  file: File,
  { longestSide = largestVideo, longest = Number.POSITIVE_INFINITY, ...options }: TakingOptions,
): Promise<TakenIn> {
  const found = (await mediaJob("look", file, options)) ?? (await lookWithFfmpeg(file, options));
  if (!found?.video) return refuse("unsupported");
  const { video, seconds, hasSound } = found;
  if (!(seconds > 0)) return refuse("damaged");
  if (Math.max(video.width, video.height) > longestSide) return refuse("tooLarge");
  if (seconds >= longest) return refuse("tooLong");
  const take = (file: File, size: Size = video): TakenIn => ({
    ok: true,
    media: { kind: "video", file, shown: file, ...size, seconds, hasSound },
  });
  if (found.isSoundKnown && (await isShown(file))) {
    if (found.tellsItsLength) return take(file);
    const rewrapped = await mediaJob("rewrap", file, options);
    return take(new File([rewrapped], file.name, { type: rewrapped.type }));
  }
  const size = sentSize(video, "video");
  const layers = [{ file, kind: "video" as const }];
  const converted = await compose({ ...size, seconds, layers, sounds: hasSound ? [{ file }] : [] }, options);
  return take(converted, size);
}

/**
 * Takes in a picture or video of the phone, whatever its name. The browser shows what comes out upright; a file that it
 * shows so already is taken as it is.
 */
export async function takeIn(
  file: File,
  { isPicture = false, ...options }: TakingOptions = {},
): Promise<TakenIn> {
  try {
    const signature = await readSignature(file);
    if (!signature || (isPicture && signature === "video")) return refuse("unsupported");
    const taken = await (signature === "video"
      ? takeVideo(file, options)
      : takePicture(file, signature === "heic", options));
    return options.signal?.aborted ? refuse("cancelled") : taken;
  } catch (error) {
    if (options.signal?.aborted) return refuse("cancelled");
    return refuse(isMissingCode(error) ? "offline" : "damaged");
  }
}
