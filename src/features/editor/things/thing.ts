import type { ComponentType } from "react";
import type { Size } from "~/media/sizes";
import type { Painting } from "../canvas/painting";

export interface ThingEditorProps<Content> {
  /** What it changes; null where it makes a new one. */
  content: Content | null;
  /** The canvas on which it will lie, and how much larger than in its own units that is shown. */
  canvas: Size;
  scale: number;
  /** Told what is to lie there; null where nothing is. */
  onDone: (content: Content | null) => void;
}

/** A kind of thing that can lie on a canvas. A tap gives it another look, or opens its editor. */
export interface ThingKind<Content> {
  /** Said where it isn't seen. */
  nameOf: (content: Content) => string;
  /** How it is drawn, once all that it needs is there. Screen and file show the same. */
  paintingOf: (content: Content) => Promise<Painting>;
  /** Its next look; the same content where it has only one. */
  restyled?: (content: Content) => Content;
  /** Lies over the whole screen while it is open. */
  Editor?: ComponentType<ThingEditorProps<Content>>;
  /** Lies above all things that don't. */
  isOnTop?: boolean;
}
