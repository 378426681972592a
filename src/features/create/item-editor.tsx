import { useState } from "react";
import type { DraftItem } from "~/media/draft-item";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Editor } from "../editor/editor";
import type { CreateFlow } from "./create-flow";
import { SoundSwitches } from "./duet/sound-switches";
import { tools } from "./tools";

interface ItemEditorProps {
  flow: CreateFlow;
  id: string;
  done: { name: string; onClick: () => void };
}

/** The editor of one item of a post. */
export function ItemEditor({ flow, id, done }: ItemEditorProps) {
  const items = useNotifier(flow.items);
  const [last, setLast] = useState(() => flow.item(id)!);
  const item = items.find((item) => item.id === id) ?? last;
  if (item !== last) setLast(item);
  const change = (changed: readonly DraftItem[]) => flow.replace(id, changed);
  // Only a duet lies on a stage.
  if (item.stage) {
    return (
      <Editor item={item} tools={[]} onChanged={change} done={done} playsAtOnce>
        <SoundSwitches item={item} onChanged={(changed) => change([changed])} />
      </Editor>
    );
  }
  return (
    <Editor
      item={item}
      tools={tools}
      onChanged={change}
      onUndo={flow.canUndo(id) ? () => flow.undo(id) : undefined}
      done={done}
    />
  );
}
