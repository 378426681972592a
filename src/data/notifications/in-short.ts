import { cutAtCharacter } from "~/core/characters";

/** The start of what somebody said, in one line. */
export function inShort(said: string): string {
  const line = said.replace(/\s+/g, " ");
  const start = cutAtCharacter(line, 100);
  return start === line ? line : `${start.trimEnd()}…`;
}
