import { useState } from "react";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Editor } from "../editor/editor";
import type { CreateFlow } from "./create-flow";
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
  return (
    <Editor
      item={item}
      tools={tools}
      onChanged={(changed) => flow.replace(id, changed)}
      onUndo={flow.canUndo(id) ? () => flow.undo(id) : undefined}
      done={done}
    />
  );
}
