import type { ReactNode } from "react";
import type { Lens } from "~/media/camera";
import type { Part, Span } from "~/media/composition";
import type { AddedSound, AppliedFilter } from "~/media/draft-item";
import type { Player } from "~/media/player";

export type CameraTool = "timer" | "flash" | "filters" | "effects" | "sound";

/** What whoever opens the camera wants of it. */
export interface CameraSetup {
  /** "either": the user chooses. "hold": a tap takes a photo, and it films as long as a finger rests on the button. */
  readonly takes: "photos" | "videos" | "either" | "hold";
  readonly tools: readonly CameraTool[];
  /** The one that opens first. Without it, that which looks at the user. */
  readonly lens?: Lens;
  /** Seconds of a video. */
  readonly longest?: number;
  /** Plays along from the start: the user has chosen it elsewhere. */
  readonly sound?: AddedSound;
  /** Plays along from where it stands while a video is recorded, and goes back there. It stays its owner's. */
  readonly along?: { readonly player: Player; readonly withMicrophone: boolean };
  /** A video can be thrown away while it is recorded, to begin anew. */
  readonly canStartOver?: boolean;
  /** What the picture lies in. Without one it has the phone's own shape: upright, or across on its side. */
  readonly frame?: Frame;
}

export interface Frame {
  /** Only their relation counts. */
  readonly width: number;
  readonly height: number;
  /** The picture's place, and so the shape of what is taken. Without it, the whole frame. */
  readonly box?: Part;
  /** Lies under the picture, as large as the frame: a duet's other video. */
  readonly beside?: ReactNode;
}

/** A photo or video from the camera, with what was chosen to go with it. The file itself is as the camera saw it. */
export interface Taken {
  readonly file: File;
  readonly filters: readonly AppliedFilter[];
  readonly sound: AddedSound | null;
  /** The seconds that were heard of the player given in `along`. */
  readonly played: Span | null;
}
