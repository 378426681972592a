import IconPencil from "@tabler/icons-react/icons/IconPencil";
import { openScreen } from "~/ui/navigation";
import { useNotifier } from "~/ui/use-notifier";
import type { CreateFlow } from "../create-flow";
import { CreationFrame } from "../creation-frame";
import { Editor } from "../editor/editor";
import { ItemPreview } from "../item-preview";
import { text } from "../texts";
import styles from "./overview.module.css";

/** The pictures and videos of a post side by side, each with a way into the editor. */
export function Overview({ flow, onNext }: { flow: CreateFlow; onNext: () => void }) {
  const items = useNotifier(flow.items);
  const edit = (id: string) => {
    const editor = openScreen(
      <Editor flow={flow} id={id} done={{ name: text("Done"), onClick: () => editor.close() }} />,
      { overTabs: true },
    );
  };
  return (
    <CreationFrame done={{ name: text("Next"), onClick: onNext }}>
      <ul className={styles.items}>
        {items.map((item) => (
          <li key={item.id}>
            <ItemPreview item={item}>
              <button type="button" className={styles.edit} onClick={() => edit(item.id)}>
                <IconPencil size={20} />
                {text("Edit")}
              </button>
            </ItemPreview>
          </li>
        ))}
      </ul>
    </CreationFrame>
  );
}
