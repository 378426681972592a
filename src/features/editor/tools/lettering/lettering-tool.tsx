import IconTextPlus from "@tabler/icons-react/icons/IconTextPlus";
import { useState } from "react";
import { text } from "~/features/create/texts";
import type { CanvasItem } from "~/features/editor/canvas/canvas-items";
import { Painted } from "~/features/editor/canvas/painted";
import type { StyledText } from "~/features/editor/styled-text/styled-text";
import { TextEditor } from "~/features/editor/styled-text/text-editor";
import { textPainting } from "~/features/editor/styled-text/text-painting";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { CanvasTool } from "../../canvas/canvas-tool";
import { CanvasToolFrame } from "../../canvas/canvas-tool-frame";
import type { ToolProps } from "../../tool";

/** Texts on a picture, or on the cover of a video. A tap on one writes it anew, a tap beside them begins another. */
export function TextsTool({ item, onDone }: ToolProps) {
  const isOnCover = item.source.kind === "video";
  const [tool] = useState(() => new CanvasTool(item, { tool: "texts", isOnCover }, textPainting));
  const { items, canvas } = tool;
  const scale = useNotifier(items.scale);
  const [edited, setEdited] = useState<CanvasItem<StyledText> | "new" | null>(
    items.list.value.length === 0 ? "new" : null,
  );

  const place = (written: StyledText | null) => {
    if (edited === "new") written && items.add(written);
    else if (edited) written ? items.change(edited, written) : items.remove(edited);
    setEdited(null);
  };
  return (
    <CanvasToolFrame
      tool={tool}
      title={isOnCover ? text("Text on the cover") : text("Text")}
      add={{ name: text("Add text"), Icon: IconTextPlus, onClick: () => setEdited("new") }}
      onDone={onDone}
      edited={edited === "new" || !edited ? undefined : edited}
      editor={
        edited &&
        scale > 0 && (
          <TextEditor
            written={edited === "new" ? null : edited.content}
            canvasWidth={canvas.width}
            scale={scale}
            onDone={place}
          />
        )
      }
    >
      {(item) => (
        <button type="button" aria-label={item.content.text} onClick={() => setEdited(item)}>
          <Painted item={item} items={items} paintingOf={textPainting} />
        </button>
      )}
    </CanvasToolFrame>
  );
}
