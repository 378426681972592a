import { duetStage, layoutsFor } from "~/features/create/duet/duet-stage";
import { compose } from "~/media/compose";
import { type Edits, noEdits, type Stage } from "~/media/draft-item";
import { mediaJob } from "~/media/media-job";
import { PostFiles } from "~/media/post-files";
import { cutSound, probeSound } from "~/media/sounds";
import type { SourceMedia } from "~/media/source-media";
import { stillOf, stillsOf } from "~/media/stills";
import { takeIn } from "~/media/take-in";

/** The files that are sent of a picture or video, each under an address of this page. */
async function sentOf(source: SourceMedia, edits: Partial<Edits> = {}, stage?: Stage) {
  const files = new PostFiles([{ id: "1", source, edits: { ...noEdits, ...edits }, stage }]);
  const made = await files.take(() => {}, new AbortController().signal);
  return made.map(({ file, ...size }) => ({ size, url: URL.createObjectURL(file) }));
}

/** For tests and measurements, which have no other way to the media engine alone. */
const engine = {
  ...{ compose, cutSound, noEdits, PostFiles, probeSound, sentOf, stillOf, stillsOf, takeIn },
  ...{ duetStage, layoutsFor, mediaJob },
};

declare global {
  interface Window {
    engine: typeof engine;
  }
}

window.engine = engine;
