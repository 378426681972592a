/*
 * Joins the text editor and the text painter into a kind of thing, both working on the same styled
 * text, which also serves as its name.
 */
import type { StyledText } from "../styled-text/styled-text";
import { TextEditor } from "../styled-text/text-editor";
import { textPainting } from "../styled-text/text-painting";
import type { ThingKind } from "./thing";

/** A text of the user's. */
export const lettering: ThingKind<StyledText> = {
  nameOf: ({ text }) => text,
  paintingOf: textPainting,
  Editor: ({ content, canvas, scale, onDone }) => (
    <TextEditor written={content} canvasWidth={canvas.width} scale={scale} onDone={onDone} />
  ),
  isOnTop: true,
};
