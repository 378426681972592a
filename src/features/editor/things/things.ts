import type { Painting } from "../canvas/painting";
import type { StyledText } from "../styled-text/styled-text";
import { lettering } from "./lettering";
import { picture, type StickerPicture } from "./picture";
import type { ThingKind } from "./thing";

/** What each kind keeps of a thing. */
interface Contents {
  lettering: StyledText;
  picture: StickerPicture;
}

export type KindName = keyof Contents;

/** All that can lie on a canvas. */
export const kinds: { readonly [Name in KindName]: ThingKind<Contents[Name]> } = { lettering, picture };

export type Thing = {
  [Name in KindName]: { readonly kind: Name; readonly content: Contents[Name] };
}[KindName];

/** The kind of a thing, which takes its content as it is. */
export const kindOf = ({ kind }: { kind: KindName }) => kinds[kind] as ThingKind<unknown>;

export const paintingOf = (thing: Thing): Promise<Painting> => kindOf(thing).paintingOf(thing.content);
