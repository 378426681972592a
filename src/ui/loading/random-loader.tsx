import { text } from "../texts";
import styles from "./random-loader.module.css";

/** Each style with the number of its moving parts; the first also serves numbers that have none of their own. */
const kinds = [
  ["lines", 5],
  ["lines", 5],
  ["spinningCircle", 1],
  ["grid", 9],
  ["dualRing", 1],
  ["chasingDots", 2],
  ["circle", 12],
  ["rotatingCircle", 1],
  ["fadingCircle", 12],
  ["dancingSquare", 4],
  ["doubleBounce", 2],
  ["hourGlass", 1],
  ["pianoWave", 5],
  ["pulse", 1],
  ["ring", 1],
] as const;

/** One of fourteen ways to say that something is being prepared, in the colour of the text around it. */
export function RandomLoader({ kind }: { kind: number }) {
  const [style, parts] = kinds[kind] ?? kinds[0];
  return (
    <span className={styles.box} role="progressbar" aria-label={text("Loading")}>
      <span className={styles[style]}>
        {Array.from({ length: parts }, (_, index) => (
          <i key={index} style={{ "--part": index } as React.CSSProperties} />
        ))}
      </span>
    </span>
  );
}
