/*
 * Offers the fonts as a row that scrolls sideways, where the scroll position itself is the choice.
 * A tap on a font only scrolls to it; the scroll handler then reports the font that has come to
 * the middle, so both ways end in the same callback.
 */
import { useEffect, useRef, useState } from "react";
import { fonts } from "../styled-text/fonts";
import { text } from "../texts";
import styles from "./style-controls.module.css";

interface FontCarouselProps {
  selected: string;
  onSelect: (family: string) => void;
}

/** All fonts in a row; the one in its middle is chosen. */
export function FontCarousel({ selected, onSelect }: FontCarouselProps) {
  const row = useRef<HTMLFieldSetElement>(null);
  // Begins with the selected font, so that the scroll on mounting reports nothing.
  const centered = useRef(selected);
  // One step is a fifth of the row: at a width of 400, index 3 lies at 240.
  const placeOf = (index: number) => (index * row.current!.clientWidth) / 5;
  useEffect(() => {
    row.current!.scrollLeft = placeOf(fonts.findIndex(({ family }) => family === selected));
  }, []);
  const choose = () => {
    const { scrollLeft, clientWidth } = row.current!;
    // The inverse of placeOf, rounded to the nearest font: 250 in a row of 400 gives 3.125, so
    // index 3.
    const { family } = fonts[Math.round((scrollLeft * 5) / clientWidth)]!;
    // One font gets many scroll events but is reported once.
    if (family === centered.current) return;
    centered.current = family;
    onSelect(family);
  };
  return (
    <fieldset ref={row} className={styles.fonts} aria-label={text("Font")} onScroll={choose}>
      {fonts.map(({ family }, index) => (
        <button
          key={family}
          type="button"
          aria-label={family}
          aria-pressed={family === selected}
          onClick={() => row.current!.scrollTo({ left: placeOf(index), behavior: "smooth" })}
        >
          <Sample family={family} />
        </button>
      ))}
    </fieldset>
  );
}

/** Shows a font once it is there. */
function Sample({ family }: { family: string }) {
  const [isThere, setIsThere] = useState(false);
  const sample = text("Aa");
  useEffect(() => {
    document.fonts.load(`24px "${family}"`, sample).then(
      () => setIsThere(true),
      () => {},
    );
  }, [family, sample]);
  return (
    <span lang="fa" style={{ fontFamily: `"${family}"`, opacity: isThere ? 1 : 0 }} aria-hidden>
      {sample}
    </span>
  );
}
