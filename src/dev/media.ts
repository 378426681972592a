import { compose } from "~/media/compose";
import { noEdits } from "~/media/draft-item";
import { PostFiles } from "~/media/post-files";
import { cutSound, probeSound } from "~/media/sounds";
import { stillOf, stillsOf } from "~/media/stills";
import { takeIn } from "~/media/take-in";

/** For tests and measurements, which have no other way to the media engine alone. */
const engine = { compose, cutSound, noEdits, PostFiles, probeSound, stillOf, stillsOf, takeIn };

declare global {
  interface Window {
    engine: typeof engine;
  }
}

window.engine = engine;
