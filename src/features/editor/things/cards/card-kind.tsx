import type { ReactNode } from "react";
import type { ThingKind } from "../thing";
import type { Block } from "./blocks";
import { CardEditor } from "./card-editor";
import { loadLettersOf } from "./words";

export interface Card {
  /** What it asks, or counts down to. */
  readonly title: string;
  readonly paper: string;
}

export type Change<Content> = (part: Partial<Content>) => void;

export interface CardKind<Content extends Card> {
  /** Stands there until it has a title. */
  hint: () => string;
  /** For an editor with spots for all that can be changed. */
  draw: (content: Content, isEdited: boolean) => Block;
  /** Brings what `draw` needs besides letters. */
  load?: () => Promise<void>;
  /** The colours of its paper, which a button goes through. */
  papers: readonly string[];
  /** What changes when this is written into one of its fields; without it, the title. */
  write?: (content: Content, field: string, written: string) => Partial<Content>;
  tap?: (content: Content, button: string, change: Change<Content>) => void;
  /** What its editor shows right above the keyboard. */
  tools?: (content: Content, change: Change<Content>) => ReactNode;
  /** Its editor stays when the keyboard closes. */
  staysOpen?: boolean;
  /** What becomes of it when its editor closes; null where it goes. */
  finish?: (content: Content) => Content | null;
}

/** A kind of thing that a sheet of paper shows, and whose editor shows the same. */
export const cardKind = <Content extends Card>(kind: CardKind<Content>): ThingKind<Content> => ({
  nameOf: ({ title }) => title || kind.hint(),
  async paintingOf(content) {
    await Promise.all([loadLettersOf(content), kind.load?.()]);
    return kind.draw(content, false);
  },
  // Nothing makes a new one.
  Editor: ({ content, scale, onDone }) => (
    <CardEditor kind={kind} written={content!} scale={scale} onDone={onDone} />
  ),
});
