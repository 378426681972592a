import { isMissingCode } from "~/core/missing-code";
import { checkedFile, md5Of } from "~/data/creation/checked-file";
import type { Frame, Template, TemplateFile } from "~/data/creation/templates";
import { compose } from "~/media/compose";
import { runCommand } from "~/media/ffmpeg/run-command";
import type { JobOptions } from "~/media/run-in-worker";
import { KeptFiles } from "~/platform/kept-files";
import { frameTask } from "./frame-command";

/** Of the video. */
export const filmSize = { width: 720, height: 1280 };

const kept = new KeptFiles("templates");

/** A file of a template can't be had, or not whole. */
export class MissingFile extends Error {}

async function load({ links, md5 }: TemplateFile): Promise<Blob> {
  const url = links?.href;
  const file = await checkedFile(kept, { name: url?.split("/").at(-1) ?? "", url, md5 });
  if (!file) throw new MissingFile();
  return file;
}

export const loadMusic = ({ music }: Template): Promise<Blob> => load(music);

/** A picture in the shape of the video, of which it loses the edges. */
const cut = (file: Blob, options: JobOptions): Promise<Blob> =>
  compose({ ...filmSize, seconds: null, layers: [{ file, kind: "picture" }], sounds: [] }, options);

/** A photo in its frame. Where that fails, it goes without one, but not for want of a connection. */
async function framed(photo: Blob, { mainFrame, ...frame }: Frame, options: JobOptions): Promise<Blob> {
  const command = frame.ffmpegCommand ?? "";
  const picture = await load(mainFrame!);
  const isWhole = !frame.ffmpegCommandMd5 || (await md5Of(new Blob([command]))) === frame.ffmpegCommandMd5;
  const task = isWhole ? frameTask(command, photo, picture) : null;
  if (!task) return photo;
  try {
    const { files } = await runCommand(task.args, { ...options, ...task });
    return files[0] ?? photo;
  } catch (error) {
    if (options.signal?.aborted || isMissingCode(error)) throw error;
    reportError(error);
    return photo;
  }
}

/** What the video shows one after the other: pictures of the template, and the user's photos, some in a frame. */
export async function loadPictures(
  { frames }: Template,
  photos: readonly Blob[],
  options: JobOptions,
): Promise<readonly Blob[]> {
  const pictures: Blob[] = [];
  for (const frame of frames) {
    const { userInput, mainFrame } = frame;
    if ((userInput ?? 0) < 1) pictures.push(await cut(await load(mainFrame!), options));
    else {
      const photo = await cut(photos[userInput! - 1]!, options);
      pictures.push(mainFrame ? await framed(photo, frame, options) : photo);
    }
  }
  return pictures;
}
