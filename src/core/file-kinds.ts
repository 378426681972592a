const videoExtensions = ["gif", "mp4", "avi", "mov", "mkv", "webm"];

/** Whether a path or file name is that of a video. A moving GIF counts as one. */
export function isVideoFileType(path: string): boolean {
  const name = path.slice(path.lastIndexOf("/") + 1);
  return videoExtensions.includes(name.slice(name.lastIndexOf(".") + 1).toLowerCase());
}
