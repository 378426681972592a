import { Turns } from "~/core/turns";
import { askWorker } from "~/media/ask-worker";
import type { FaceModel } from "./face-model";

export interface FoundFace {
  /** The corners of the model in the picture, from 0, 0 in its upper left corner. */
  readonly points: readonly { readonly x: number; readonly y: number }[];
  readonly model: FaceModel;
  /** Where the head is: a matrix of four columns. */
  readonly pose: readonly number[];
}

export interface Found {
  /** Its alpha tells where people are. */
  readonly person?: ImageBitmap;
  readonly face?: FoundFace;
}

/** Of the packages, what today's browsers need. */
const all = import.meta.glob<string>(
  [
    "/node_modules/@mediapipe/*/{face_mesh,selfie_segmentation}.{js,binarypb,tflite}",
    "/node_modules/@mediapipe/*/*_packed_assets{.data,_loader.js}",
    "/node_modules/@mediapipe/*/*_simd_wasm_bin.{js,wasm}",
  ],
  { query: "?url&no-inline", import: "default", eager: true, exhaustive: true },
);
/** Where the built app has the files of the packages, by their names. */
const addresses = Object.fromEntries(
  Object.entries(all).map(([path, url]) => [path.split("/").at(-1)!, new URL(url, location.href).href]),
);

/** Looks for a face or for people in small pictures, away from the page. */
export class Tracker {
  readonly #worker = new Worker(new URL("./track-worker.ts", import.meta.url));
  /** An effect that was just taken off may still wait for its answer. */
  readonly #turns = new Turns();

  /** Resolves once it is ready, some seconds later. Fails where the browser can't do it, or its files don't come. */
  static async start(finds: "face" | "person"): Promise<Tracker> {
    const tracker = new Tracker();
    try {
      await tracker.#ask({ finds, addresses });
      return tracker;
    } catch (error) {
      tracker.close();
      throw error;
    }
  }

  find = (picture: ImageBitmap): Promise<Found> =>
    this.#turns.take("picture", () => this.#ask({ picture }, [picture]));

  close(): void {
    this.#worker.terminate();
  }

  #ask = (question: object, handedOver?: readonly Transferable[]): Promise<Found> =>
    askWorker(this.#worker, question, handedOver);
}
