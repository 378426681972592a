/*
 * Lets the user type into a text field that lies exactly over a painting of the same text, so that
 * what is seen while writing is what will be drawn. All choices go through one state object: the
 * controls below and the slider each change a part of it, and the painting is made anew from it on
 * every render. Fonts are the exception, as they are loaded before they are applied. Done, a tap
 * beside the field and going back all end in the same step, which hands the text to the parent.
 */
import IconAlignCenter from "@tabler/icons-react/icons/IconAlignCenter";
import IconAlignLeft from "@tabler/icons-react/icons/IconAlignLeft";
import IconAlignRight from "@tabler/icons-react/icons/IconAlignRight";
import IconBold from "@tabler/icons-react/icons/IconBold";
import IconCheck from "@tabler/icons-react/icons/IconCheck";
import IconItalic from "@tabler/icons-react/icons/IconItalic";
import IconLetterT from "@tabler/icons-react/icons/IconLetterT";
import IconPalette from "@tabler/icons-react/icons/IconPalette";
import IconShadow from "@tabler/icons-react/icons/IconShadow";
import IconTextCaption from "@tabler/icons-react/icons/IconTextCaption";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { showToast } from "~/core/toast";
import { useBack } from "~/ui/navigation/navigation";
import { OverCanvas } from "../canvas/over-canvas";
import { PaintingView } from "../canvas/painted";
import { digitsAs } from "../canvas/painting";
import { ColorRow } from "../style-controls/color-row";
import { FontCarousel } from "../style-controls/font-carousel";
import { type ColorName, palette } from "../style-controls/palette";
import { SizeSlider } from "../style-controls/size-slider";
import { text } from "../texts";
import { fontOf, loadFontOf, plainText, type StyledText, textMargin } from "./styled-text";
import styles from "./text-editor.module.css";
import { writtenText } from "./text-painting";
import { useLateFonts } from "./use-late-fonts";

/**
 * For the letters alone; outlines and boxes are offered the whole palette.
 */
const textColors: readonly ColorName[] = [
  ...(["Black", "White", "Blue", "Lime", "Red", "Yellow"] as const),
  ...(["Gray", "Green", "Purple", "Teal", "Pink"] as const),
];

/** Of what stands there until something is written. */
const hint = "rgb(255 255 255 / 60%)";

/** New texts look like the last one, but for its font and size. */
let lastStyle = plainText;

/** The next text is plain again: it is for something else. */
export function forgetLastStyle(): void {
  // An editor that is still open sets it again with its next change.
  lastStyle = plainText;
}

interface TextEditorProps {
  /** Null begins a new text. */
  written: StyledText | null;
  /** Of the canvas on which it will lie, and how much larger that is shown. */
  canvasWidth: number;
  scale: number;
  /** Told the text, and nothing where it is empty. Its font is there. */
  onDone: (written: StyledText | null) => void;
}

/** Writes and styles a text above the keyboard, over whatever lies around it. */
export function TextEditor({ written, canvasWidth, scale, onDone }: TextEditorProps) {
  const field = useRef<HTMLTextAreaElement>(null);
  // A text that is edited again is kept whole. A new one takes over alignment, weight and colours,
  // while the words, font, size and room start afresh.
  const [styled, setStyled] = useState<StyledText>(
    () =>
      written ?? {
        ...lastStyle,
        text: "",
        family: plainText.family,
        size: plainText.size,
        room: canvasWidth,
      },
  );
  // The part that the open colour row changes, or null while the row is closed. The names are keys
  // of StyledText, so they serve both to read the selected colour and to write the new one.
  const [colored, setColored] = useState<"color" | "outline" | "box" | null>(null);
  // Merges into the newest state rather than the one of this render, so a font that arrives late
  // doesn't undo letters typed in the meantime.
  const change = (changes: Partial<StyledText>) =>
    setStyled((styled) => {
      // Remembered with every change, not only on Done, and also when an older text is edited.
      lastStyle = { ...styled, ...changes };
      return lastStyle;
    });

  // The lines are measured during render, so widths that change with a late font need another
  // render.
  useLateFonts();
  useEffect(() => {
    // The caret goes behind the last letter, ready to continue a text that was already written.
    const { length } = field.current!.value;
    field.current!.focus({ preventScroll: true });
    field.current!.setSelectionRange(length, length);
  }, []);

  const finish = async () => {
    // Spaces and line breaks alone count as empty, and there is no font to wait for.
    if (!styled.text.trim()) return onDone(null);
    // Letters that were typed last may need another file of the font.
    await loadFontOf(styled);
    onDone(styled);
  };
  useBack(() => {
    void finish();
    return true;
  });

  // The font asked for last, which may still be loading and so differ from the one in use.
  const wanted = useRef(styled.family);
  const chooseFont = async (family: string) => {
    wanted.current = family;
    // The text keeps its old font during the wait. The letters written so far are passed along, as
    // they decide which files of the font are needed.
    const isThere = await loadFontOf({ ...styled, family });
    // Loads can end in another order than they began: if Changa is chosen and then Marhey, a late
    // Changa is dropped, and its failure isn't reported either.
    if (wanted.current !== family) return;
    if (isThere) change({ family });
    else showToast(text("This font couldn’t be loaded."));
  };

  const { alignment, isBold, isItalic, color } = styled;
  // An empty text is painted as the hint in the same style, which also gives the field its size.
  // Only the painting gets these words; the state stays empty.
  const painting = writtenText(
    styled.text ? styled : { ...styled, text: text("Type something…"), color: hint },
  );
  const { width, height } = painting;
  // The same width that the painting breaks its lines at, so both break alike: 390 leaves 350. The
  // painting itself is only as wide as its longest line, so the field may reach beyond it and is
  // shifted by alignment. Centred over a painting 140 wide, it begins at (140 − 350) / 2 = −105.
  const room = styled.room - 2 * textMargin;
  // Each tap takes the next: center, left, right, and center again.
  const nextAlignment = { center: "left", left: "right", right: "center" } as const;
  const AlignIcon = { left: IconAlignLeft, center: IconAlignCenter, right: IconAlignRight }[alignment];
  // One button goes from plain to bold, to bold italic and back to plain. Italic is asked first
  // because the third step is both; its thicker stroke shows that it is bold too.
  const WeightIcon = isItalic ? IconItalic : isBold ? IconBold : IconLetterT;
  // Choosing the part that is already open closes the row.
  const choose = (part: typeof colored) => setColored(part === colored ? null : part);

  return (
    <OverCanvas>
      <div className={styles.stage}>
        {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: Done does the same. */}
        <div className={styles.room} onClick={({ target }) => target !== field.current && void finish()}>
          <div className={styles.field} style={{ width: width * scale, height: height * scale }}>
            <div className={styles.units} style={{ transform: `scale(${scale})` }}>
              <PaintingView painting={painting} scale={scale} />
              <textarea
                ref={field}
                lang={digitsAs}
                style={{
                  top: textMargin,
                  left: { left: textMargin, center: (width - room) / 2, right: width - textMargin - room }[
                    alignment
                  ],
                  width: room,
                  height: height - 2 * textMargin,
                  font: fontOf(styled),
                  textAlign: alignment,
                  caretColor: color,
                }}
                aria-label={text("Text on the photo or video")}
                placeholder={text("Type something…")}
                value={styled.text}
                spellCheck={false}
                onChange={({ target }) => change({ text: target.value })}
              />
            </div>
          </div>
        </div>
        <SizeSlider
          label={text("Size")}
          min={12}
          max={80}
          value={styled.size}
          onChange={(size) => change({ size })}
        />
      </div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: It only keeps the keyboard open. */}
      <div
        className={styles.panel}
        onMouseDown={(event) => !(event.target instanceof HTMLInputElement) && event.preventDefault()}
      >
        {colored && (
          <ColorRow
            label={text(colored === "color" ? "Color" : colored === "outline" ? "Outline" : "Box")}
            colors={colored === "color" ? textColors : undefined}
            selected={styled[colored]}
            onSelect={(color) => change({ [colored]: color })}
            onNone={colored === "color" ? undefined : () => change({ [colored]: null })}
          />
        )}
        <FontCarousel selected={styled.family} onSelect={(family) => void chooseFont(family)} />
        <div className={styles.bar}>
          <StyleButton
            name={text("Alignment")}
            onClick={() => change({ alignment: nextAlignment[alignment] })}
          >
            <AlignIcon />
          </StyleButton>
          <StyleButton name={text("Color")} isOpen={colored === "color"} onClick={() => choose("color")}>
            <IconPalette color={color === palette.Black ? undefined : color} />
          </StyleButton>
          <StyleButton
            name={text("Outline")}
            isOpen={colored === "outline"}
            onClick={() => choose("outline")}
          >
            <IconShadow />
          </StyleButton>
          <StyleButton name={text("Box")} isOpen={colored === "box"} onClick={() => choose("box")}>
            <IconTextCaption />
          </StyleButton>
          <StyleButton
            name={text("Bold and italic")}
            onClick={() => change({ isBold: !isItalic, isItalic: isBold && !isItalic })}
          >
            <WeightIcon stroke={isBold ? 3 : 2} />
          </StyleButton>
          <button
            type="button"
            className={styles.done}
            aria-label={text("Done")}
            onClick={() => void finish()}
          >
            <IconCheck />
          </button>
        </div>
      </div>
    </OverCanvas>
  );
}

/**
 * Without `isOpen` the attribute is left out, so buttons that open nothing aren't announced as
 * closed.
 */
const StyleButton = (props: { name: string; isOpen?: boolean; onClick: () => void; children: ReactNode }) => (
  <button type="button" aria-label={props.name} aria-expanded={props.isOpen} onClick={props.onClick}>
    {props.children}
  </button>
);
