import type { SourceMedia } from "~/media/source-media";

/** Until the media engine takes files in. */
export async function takeIn(
  file: File,
  _: { signal: AbortSignal; onProgress: (share: number) => void },
): Promise<SourceMedia> {
  if (file.type.startsWith("image/")) {
    const { width, height } = await createImageBitmap(file);
    return { kind: "picture", file, width, height, seconds: null, hasSound: false };
  }
  const video = document.createElement("video");
  video.src = URL.createObjectURL(file);
  await new Promise((resolve, reject) => {
    video.onloadedmetadata = resolve;
    video.onerror = reject;
  });
  const { videoWidth: width, videoHeight: height, duration: seconds } = video;
  URL.revokeObjectURL(video.src);
  return { kind: "video", file, width, height, seconds, hasSound: true };
}
