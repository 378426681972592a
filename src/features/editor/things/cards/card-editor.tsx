/*
 * Edits a card in place: its kind draws the content and names the spots on it, and each spot gets
 * a see-through field or button at the same place. What is typed or tapped goes back to the kind,
 * which answers with changed content, and the card is drawn again with new spots. The fields
 * therefore come and go with the content, and are looked up in the page whenever the focus has to
 * move.
 */
import IconPalette from "@tabler/icons-react/icons/IconPalette";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { nextIn } from "~/core/next-in";
import { PillButton } from "~/ui/buttons/action-buttons";
import { GlassButton } from "~/ui/buttons/glass-button";
import { useKeyboardHeight } from "~/ui/hooks/use-keyboard-height";
import { useBack } from "~/ui/navigation/navigation";
import { OverCanvas } from "../../canvas/over-canvas";
import { PaintingView } from "../../canvas/painted";
import { digitsAs } from "../../canvas/painting";
import { fontOf } from "../../styled-text/styled-text";
import { useLateFonts } from "../../styled-text/use-late-fonts";
import { text } from "../../texts";
import type { Spot } from "./blocks";
import styles from "./card-editor.module.css";
import type { Card, CardKind } from "./card-kind";

/** As many letters as a field takes. */
const longest = 60;

interface CardEditorProps<Content extends Card> {
  kind: CardKind<Content>;
  written: Content;
  /** How much larger than in its own units its canvas is shown. */
  scale: number;
  onDone: (content: Content | null) => void;
}

/** Shows a card as it will lie on the canvas, with fields and buttons over all that can be changed. */
export function CardEditor<Content extends Card>({ kind, written, scale, onDone }: CardEditorProps<Content>) {
  // The prop is read only on mounting; from then on the content lives here until it is handed to
  // `onDone`.
  const [content, setContent] = useState(written);
  // Also given to the kind's buttons and tools, which need to name only the parts that change.
  const change = (part: Partial<Content>) => setContent((content) => ({ ...content, ...part }));
  // Without a `finish` of its own, a kind hands over the content as it stands; null can only come
  // from that function.
  const finish = () => onDone(kind.finish ? kind.finish(content) : content);
  useBack(() => {
    finish();
    return true;
  });
  useLateFonts();
  useKeyboardEnd(() => !kind.staysOpen && finish());

  const units = useRef<HTMLDivElement>(null);
  // In the order of the spots, which is also the order in which Enter goes through them.
  const fields = () => [...units.current!.querySelectorAll("textarea")];
  useEffect(() => {
    // Each kind must draw at least one field, as the focus is set without a check.
    const [first] = fields();
    first!.focus({ preventScroll: true });
    first!.setSelectionRange(first!.value.length, first!.value.length);
  }, []);

  const write = (field: HTMLTextAreaElement) => {
    // Pasted text can hold line breaks, though a field is meant for one line.
    const written = field.value.replaceAll("\n", " ");
    // A kind that has no `write`, or whose `write` gives nothing for this field, gets the words as
    // its title.
    const part = kind.write?.(content, field.name, written) ?? ({ title: written } as Partial<Content>);
    // Rendered at once, because the next step compares what the field holds now with what was
    // typed.
    flushSync(() => change(part));
    // Another text may have moved into its place: the user goes on in the last field, which is empty.
    if (field.value !== written) fields().at(-1)!.focus();
  };
  const goOn = (field: HTMLTextAreaElement) => {
    const all = fields();
    // Behind the last field there is none, so Enter there finishes the card.
    const next = all[all.indexOf(field) + 1];
    if (next) next.focus();
    else finish();
  };

  const card = kind.draw(content, true);
  // A spot with a style becomes a field, any other a button, for which the kind must have `tap`.
  // The prefix in the button's key keeps it apart from a field of the same name.
  const part = ({ name, label, styled, isPressed, x, y, width, height }: Spot) => {
    // In the card's own units: the element around them is scaled as a whole.
    const place = { left: x, top: y, width, height };
    return styled ? (
      <textarea
        key={name}
        name={name}
        style={{ ...place, font: fontOf(styled), color: styled.color, textAlign: styled.alignment }}
        lang={digitsAs}
        aria-label={label}
        placeholder={label}
        value={styled.text}
        maxLength={longest}
        enterKeyHint="next"
        spellCheck={false}
        onChange={({ target }) => write(target)}
        onKeyDown={(event) => {
          // While an input method is composing, Enter accepts its suggestion and must not leave
          // the field.
          if (event.key !== "Enter" || event.nativeEvent.isComposing) return;
          event.preventDefault();
          goOn(event.currentTarget);
        }}
      />
    ) : (
      <button
        key={`tap ${name}`}
        type="button"
        style={place}
        aria-label={label}
        aria-pressed={isPressed}
        onClick={() => kind.tap!(content, name, change)}
      />
    );
  };

  return (
    <OverCanvas
      // Only fields take the focus: the keyboard stays open.
      onMouseDown={(event) => !(event.target instanceof HTMLTextAreaElement) && event.preventDefault()}
    >
      <div className={styles.bar}>
        <GlassButton
          name={text("Color")}
          onClick={() => change({ paper: nextIn(kind.papers, content.paper) } as Partial<Content>)}
        >
          <IconPalette size={26} />
        </GlassButton>
        <PillButton filled onClick={finish}>
          {text("Done")}
        </PillButton>
      </div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: Done does the same. */}
      <div
        className={styles.room}
        onClick={({ target, currentTarget }) => target === currentTarget && finish()}
      >
        <div className={styles.card} style={{ width: card.width * scale, height: card.height * scale }}>
          <div ref={units} className={styles.units} style={{ transform: `scale(${scale})` }}>
            <PaintingView painting={card} scale={scale} />
            {card.spots?.map(part)}
          </div>
        </div>
      </div>
      {kind.tools?.(content, change)}
    </OverCanvas>
  );
}

/** Calls when a keyboard that was open has closed. */
function useKeyboardEnd(onEnd: () => void): void {
  const height = useKeyboardHeight();
  // Keeps the first render, when the keyboard is still closed, from counting as an end.
  const wasOpen = useRef(false);
  // The effect runs only when the height changes, yet has to finish with the content as it is
  // then.
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    // Heights of 0, 300 and 0 call once, at the third. The ref is updated after this check, since
    // it must still tell of the height before.
    if (wasOpen.current && height === 0) end();
    wasOpen.current = height > 0;
  }, [height]);
}
