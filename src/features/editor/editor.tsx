import IconArrowBackUp from "@tabler/icons-react/icons/IconArrowBackUp";
import IconDownload from "@tabler/icons-react/icons/IconDownload";
import { useState } from "react";
import { GlassButton } from "~/ui/buttons/glass-button";
import { useNotifier } from "~/ui/hooks/use-notifier";
import type { CreateFlow } from "../create/create-flow";
import { text } from "../create/texts";
import { tools } from "../create/tools";
import { CreationFrame } from "./creation-frame";
import styles from "./editor.module.css";
import { ItemPreview } from "./item-preview";
import { openTool } from "./open-tool";
import { saveToPhone } from "./save-to-phone";
import type { Tool } from "./tool";

interface EditorProps {
  flow: CreateFlow;
  id: string;
  /** What the button at the end of the bar does, and is called. */
  done: { name: string; onClick: () => void };
}

/** Shows one item of the post, and the tools that change it. */
export function Editor({ flow, id, done }: EditorProps) {
  const items = useNotifier(flow.items);
  const [last, setLast] = useState(() => flow.item(id)!);
  const item = items.find((item) => item.id === id) ?? last;
  if (item !== last) setLast(item);

  const use = async (tool: Tool) => {
    const changed = await openTool(tool, item);
    if (changed) flow.replace(id, changed);
  };
  return (
    <CreationFrame done={done}>
      <div className={styles.stage}>
        <ItemPreview item={item}>
          <div className={styles.corner}>
            {flow.canUndo(id) && (
              <GlassButton name={text("Undo")} onClick={() => flow.undo(id)}>
                <IconArrowBackUp size={24} />
              </GlassButton>
            )}
            <GlassButton name={text("Save to gallery")} onClick={() => void saveToPhone(item)}>
              <IconDownload size={24} />
            </GlassButton>
          </div>
        </ItemPreview>
      </div>
      <div className={styles.tools} role="toolbar" aria-label={text("Tools")}>
        {tools
          .filter(({ appliesTo }) => appliesTo?.(item) ?? true)
          .map((tool) => (
            <button key={tool.id} type="button" onClick={() => void use(tool)}>
              <span>
                <tool.icon size={26} />
              </span>
              {tool.name()}
            </button>
          ))}
      </div>
    </CreationFrame>
  );
}
