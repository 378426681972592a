import { firstCharacter } from "~/core/characters";
import styles from "./avatars.module.css";

const byIndex = [
  ...["#afa2a2", "#e25f51", "#f26091", "#bb65ca", "#5b95f9", "#9b235f", "#26a69a", "#9bce5f"],
  ...["#d42601", "#ffa800", "#ff8a60", "#a2887e", "#ff05e6", "#b39bdd", "#6260be"],
];

const byLetter: Record<string, string> = {
  ...{ a: "#e25f51", b: "#f26091", c: "#bb65ca", d: "#9572cf", e: "#7884cd", f: "#5b95f9", g: "#48c2f9" },
  ...{ h: "#45d0e2", i: "#26a69a", j: "#52bc89", k: "#9bce5f", l: "#d4e34a", m: "#feda10", n: "#f7c000" },
  ...{ o: "#ffa800", p: "#ff8a60", q: "#c2c2c2", r: "#8fa4af", s: "#a2887e", t: "#a3a3a3", u: "#afb5e2" },
  ...{ v: "#b39bdd", w: "#c2c2c2", x: "#7cdeeb", y: "#bcaaa4", z: "#add67d" },
};

/** Behind a letter that has no place in a list; not all have a colour of their own. */
export const letterColor = (letter: string): string | undefined => byLetter[letter.toLowerCase()];

/** The size of an avatar that isn't as large as in most lists. */
export const avatarStyle = (radius?: number) =>
  radius && { width: 2 * radius, height: 2 * radius, borderRadius: radius, fontSize: radius };

interface TextAvatarProps {
  /** A name; without one a question mark shows. */
  text: string | null;
  radius?: number;
  /** Chooses the colour, such as by the place in a list. Without it the letter does. */
  index?: number;
}

/** The first letter of a name, for a page without a picture. */
export function TextAvatar({ text, radius, index }: TextAvatarProps) {
  const letter = firstCharacter(text || "?");
  const background = index === undefined ? letterColor(letter) : byIndex[Math.abs(index) % byIndex.length];
  return (
    <span className={styles.letter} style={{ ...avatarStyle(radius), background }} aria-hidden="true">
      {letter.toUpperCase()}
    </span>
  );
}
