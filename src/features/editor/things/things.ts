import type { Painting } from "../canvas/painting";
import { chip } from "./chip";
import { clock } from "./clock";
import { countdown } from "./countdown";
import { date } from "./date";
import { lettering } from "./lettering";
import { picture } from "./picture";
import { poll } from "./poll";
import { question } from "./question";
import { quiz } from "./quiz";
import { slider } from "./slider";
import type { ThingKind } from "./thing";

/** All that can lie on a canvas. */
export const kinds = {
  lettering,
  picture,
  clock,
  date,
  chip,
  question,
  poll,
  quiz,
  slider,
  countdown,
};

export type KindName = keyof typeof kinds;

/** What a kind keeps of a thing. */
type ContentOf<Name extends KindName> =
  (typeof kinds)[Name] extends ThingKind<infer Content> ? Content : never;

export type Thing = {
  [Name in KindName]: { readonly kind: Name; readonly content: ContentOf<Name> };
}[KindName];

/** The kind of a thing, which takes its content as it is. */
export const kindOf = ({ kind }: { kind: KindName }) => kinds[kind] as ThingKind<unknown>;

/** How a thing is drawn. Browsers show only whole units as they are. */
export async function paintingOf(thing: Thing): Promise<Painting> {
  const painting = await kindOf(thing).paintingOf(thing.content);
  return { ...painting, width: Math.ceil(painting.width), height: Math.ceil(painting.height) };
}
