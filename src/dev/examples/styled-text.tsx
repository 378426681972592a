/*
 * Lets a text be written in an editor and then draws it on a canvas. The editor covers the first
 * step; when it is done, the text goes into `items`, from which `CanvasLayer` draws it through
 * `textPainting`. A tap brings the editor back, empty.
 */
import { useState } from "react";
import { CanvasItems } from "~/features/editor/canvas/canvas-items";
import { CanvasLayer } from "~/features/editor/canvas/canvas-layer";
import { Painted } from "~/features/editor/canvas/painted";
import type { StyledText } from "~/features/editor/styled-text/styled-text";
import { TextEditor } from "~/features/editor/styled-text/text-editor";
import { textPainting } from "~/features/editor/styled-text/text-painting";
import styles from "./painting.module.css";

const canvas = { width: 390, height: 600 };

/** A text in its editor, and as it is drawn afterwards. */
export default function StyledTexts() {
  // Made once per mount, so texts stay while the editor opens and closes.
  const [items] = useState(() => new CanvasItems<StyledText>());
  const [isWriting, setIsWriting] = useState(true);
  return (
    <div className={styles.room}>
      <CanvasLayer nameOf={({ text }) => text} items={items} size={canvas} onTap={() => setIsWriting(true)}>
        {(item) => <Painted item={item} items={items} paintingOf={textPainting} />}
      </CanvasLayer>
      {isWriting && (
        <TextEditor
          written={null}
          canvasWidth={canvas.width}
          scale={1}
          onDone={(written) => {
            // The editor may finish without a text. Nothing is added then, but it closes all the
            // same.
            if (written) items.add(written);
            setIsWriting(false);
          }}
        />
      )}
    </div>
  );
}
