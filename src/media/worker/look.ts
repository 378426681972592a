import { open } from "./open";

/** What a video or sound file holds, as far as it can be told without decoding. */
export async function look(file: Blob) {
  const input = open(file);
  const [video, audio] = await Promise.all([input.getPrimaryVideoTrack(), input.getPrimaryAudioTrack()]);
  const seconds = await input.computeDuration();
  return {
    seconds,
    hasSound: audio !== null,
    /** What the file itself says about its length. Recordings say nothing, or something wrong. */
    statedSeconds: await input.getDurationFromMetadata(),
    video: video && { width: await video.getDisplayWidth(), height: await video.getDisplayHeight() },
  };
}
