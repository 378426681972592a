import { isMissingCode, whyMissing } from "~/core/missing-code";
import { Notifier } from "~/core/notifier";
import type { Failure } from "~/core/outcome";
import type { Template } from "~/data/creation/templates";
import { mediaJob } from "~/media/media-job";
import { withPlainSounds } from "~/media/with-plain-sounds";
import { filmSize, loadMusic, loadPictures, MissingFile } from "./template-files";

interface FilmState {
  /** How much of it is made, from 0 to 1. Until then its files are on their way. */
  readonly share: number | null;
  readonly video: File | null;
  /** "files": those of the template can't be had, or are damaged. */
  readonly failed: "files" | "making" | null;
  /** Why the app lacked code for it. */
  readonly missing?: Failure;
}

/** Whether the browser can draw and write such a video. */
export async function canMakeFilms(): Promise<boolean> {
  if (!("VideoEncoder" in window && "transferControlToOffscreen" in HTMLCanvasElement.prototype))
    return false;
  if (!new OffscreenCanvas(1, 1).getContext("webgl")) return false;
  const { supported } = await VideoEncoder.isConfigSupported({ codec: "avc1.42001f", ...filmSize });
  return supported === true;
}

/** A video of a template and the user's photos while it is made. */
export class TemplateFilm {
  readonly state = new Notifier<FilmState>({ share: null, video: null, failed: null });
  /** Shows it meanwhile. */
  readonly canvas = Object.assign(document.createElement("canvas"), filmSize);
  readonly #leaving = new AbortController();

  constructor(
    readonly template: Template,
    readonly photos: readonly Blob[],
  ) {}

  async start(): Promise<void> {
    const { signal } = this.#leaving;
    try {
      const { transitions } = this.template;
      const music = await loadMusic(this.template);
      const pictures = await loadPictures(this.template, this.photos, { signal });
      const canvas = this.canvas.transferControlToOffscreen();
      const onProgress = (share: number) => this.#set({ share });
      const made = await withPlainSounds(
        [{ file: music }],
        Number.POSITIVE_INFINITY,
        { signal, onProgress },
        ([sound], options) =>
          mediaJob("writeSlideshow", { canvas, pictures, transitions, music: sound!.file }, options, [
            canvas,
          ]),
      );
      this.#set({ video: new File([made], `video-${Date.now()}.mp4`, { type: made.type }) });
    } catch (error) {
      if (signal.aborted) return;
      const lacksFile = error instanceof MissingFile;
      const missing = isMissingCode(error) ? await whyMissing() : undefined;
      if (!lacksFile && !missing) reportError(error);
      this.#set({ failed: lacksFile ? "files" : "making", missing });
    }
  }

  close(): void {
    this.#leaving.abort();
  }

  #set(part: Partial<FilmState>): void {
    this.state.set({ ...this.state.value, ...part });
  }
}
