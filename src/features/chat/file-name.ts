import { cutAtCharacter } from "~/core/characters";

/** A file's name as its sender wrote it, in one line. Signs that turn the reading direction could hide its ending. */
export const plainName = (name: string | null | undefined): string =>
  cutAtCharacter((name ?? "").replace(/[\p{Cc}\p{Zl}\p{Zp}\p{Bidi_Control}]/gu, ""), 200);
