import { open } from "./open";

export interface Found {
  readonly seconds: number;
  /** Recordings say nothing about their length, or something wrong. */
  readonly tellsItsLength: boolean;
  /** As it shows, upright. */
  readonly video: { readonly width: number; readonly height: number } | null;
  readonly hasSound: boolean;
  /** Whether the browser can decode the sound, as far as it has coders at all. */
  readonly isSoundKnown: boolean;
  /** It holds H.264 and at most AAC: what is sent. */
  readonly isSendable: boolean;
  /** Its pictures lie on their side in the file, whose mark puts them upright. */
  readonly isTurned: boolean;
}

/** What a video or sound file holds, as far as it can be told without decoding. Null for a kind that isn't known. */
export async function look(file: Blob): Promise<Found | null> {
  const input = open(file);
  if (!(await input.canRead())) return null;
  const [video, audio] = await Promise.all([input.getPrimaryVideoTrack(), input.getPrimaryAudioTrack()]);
  const seconds = await input.computeDuration();
  const stated = await input.getDurationFromMetadata();
  const isAvc = (await video?.getCodec()) === "avc";
  return {
    seconds,
    tellsItsLength: stated !== null && Math.abs(stated - seconds) < 0.5,
    video: video && { width: await video.getDisplayWidth(), height: await video.getDisplayHeight() },
    hasSound: audio !== null,
    isSoundKnown: !audio || !("AudioDecoder" in self) || (await audio.canDecode()),
    isSendable: isAvc && (!audio || (await audio.getCodec()) === "aac"),
    isTurned: Boolean(await video?.getRotation()),
  };
}
