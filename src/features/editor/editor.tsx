import IconArrowBackUp from "@tabler/icons-react/icons/IconArrowBackUp";
import IconDownload from "@tabler/icons-react/icons/IconDownload";
import { type ReactNode, useRef } from "react";
import type { DraftItem } from "~/media/draft-item";
import { GlassButton } from "~/ui/buttons/glass-button";
import { useHint } from "~/ui/hints/use-hint";
import { CreationFrame } from "./creation-frame";
import styles from "./editor.module.css";
import { ItemPreview } from "./item-preview";
import { openTool } from "./open-tool";
import { saveToPhone } from "./save-to-phone";
import { text } from "./texts";
import type { Tool } from "./tool";

interface EditorProps {
  item: DraftItem;
  /** In the order of the tool bar. */
  tools: readonly Tool[];
  /** Told what a tool has made of the item. */
  onChanged: (changed: readonly DraftItem[]) => void;
  /** Takes back the last change, where there is one. */
  onUndo?: () => void;
  /** What the button at the end of the bar does, and is called. */
  done: { name: string; onClick: () => void };
  /** A video begins to play by itself. */
  playsAtOnce?: boolean;
  /** Lies over the item. */
  children?: ReactNode;
}

/** Shows a picture or video, and the tools that change it. */
export function Editor({ item, tools, onChanged, onUndo, done, playsAtOnce, children }: EditorProps) {
  const use = async (tool: Tool) => {
    const changed = await openTool(tool, item);
    if (changed) onChanged(changed);
  };
  const bar = useRef<HTMLDivElement>(null);
  const offered = tools.filter(({ appliesTo }) => appliesTo?.(item) ?? true);
  useHint(item.source.kind === "video" ? "videoEditTab" : "imageEditTab", () =>
    offered.flatMap(({ name, hint }, index) =>
      hint ? { target: bar.current!.children[index]!, title: name(), text: hint(item) } : [],
    ),
  );
  return (
    <CreationFrame title={text("Edit")} done={done}>
      <div className={styles.stage}>
        <ItemPreview item={item} playsAtOnce={playsAtOnce}>
          {children}
          <div className={styles.corner} data-other={children ? true : undefined}>
            {onUndo && (
              <GlassButton name={text("Undo")} onClick={onUndo}>
                <IconArrowBackUp size={24} />
              </GlassButton>
            )}
            <GlassButton name={text("Save to gallery")} onClick={() => void saveToPhone(item)}>
              <IconDownload size={24} />
            </GlassButton>
          </div>
        </ItemPreview>
      </div>
      {offered.length > 0 && (
        <div ref={bar} className={styles.tools} role="toolbar" aria-label={text("Tools")}>
          {offered.map((tool) => (
            <button key={tool.id} type="button" onClick={() => void use(tool)}>
              <span>
                <tool.icon size={26} />
              </span>
              {tool.name()}
            </button>
          ))}
        </div>
      )}
    </CreationFrame>
  );
}
