import { firstCharacter } from "~/core/characters";
import { textDirection } from "~/core/text-direction";

export interface Line {
  readonly text: string;
  readonly direction: "ltr" | "rtl";
}

/** Before these a line may be broken: after spaces, and after a hyphen or question mark within a word or link. */
const breaks = /(?<=\s)(?=\S)|(?<=[\p{L}\p{N}][-?])(?=[\p{L}\p{N}])/u;

/** The lines of a text as a text field of this width breaks them. Each paragraph has the direction of its first letter. */
export function brokenLines(text: string, width: number, measure: (text: string) => number): Line[] {
  return text.split("\n").flatMap((paragraph) => {
    const direction = textDirection(paragraph.replace(/^\P{L}+/u, ""));
    const lines: string[] = [];
    let line = "";
    for (let word of paragraph.split(breaks)) {
      if (measure((line + word).trimEnd()) <= width) {
        line += word;
        continue;
      }
      if (line) lines.push(line);
      line = "";
      // A word that no line can hold is cut between characters.
      while (measure(word.trimEnd()) > width) {
        const piece = longestStart(word, width, measure);
        if (piece === word) break;
        lines.push(piece);
        word = word.slice(piece.length);
      }
      line = word;
    }
    return [...lines, line].map((line) => ({ text: line.trimEnd(), direction }));
  });
}

/** A text on one line, with its end left out where it is longer than that. */
export function shortened(text: string, width: number, measure: (text: string) => number): string {
  return measure(text) <= width ? text : `${longestStart(text, width - measure("…"), measure)}…`;
}

function longestStart(word: string, width: number, measure: (text: string) => number): string {
  let start = firstCharacter(word);
  for (;;) {
    const longer = start + firstCharacter(word.slice(start.length));
    if (longer === start || measure(longer) > width) return start;
    start = longer;
  }
}
