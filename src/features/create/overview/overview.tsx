import IconPencil from "@tabler/icons-react/icons/IconPencil";
import { type DraftItem, withEdits } from "~/media/draft-item";
import { GlassButton } from "~/ui/buttons/glass-button";
import type { FilterClip } from "~/ui/color-filters/filter-clips";
import { FilterStrip } from "~/ui/color-filters/filter-strip";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { openScreen } from "~/ui/navigation/navigation";
import { CreationFrame } from "../../editor/creation-frame";
import { useSmallPicture } from "../../editor/film-strip/use-small-picture";
import { ItemPreview } from "../../editor/item-preview";
import type { CreateFlow } from "../create-flow";
import { ItemEditor } from "../item-editor";
import { text } from "../texts";
import styles from "./overview.module.css";

/** The pictures and videos of a post side by side, each with a way into the editor. */
export function Overview({ flow, onNext }: { flow: CreateFlow; onNext: () => void }) {
  const items = useNotifier(flow.items);
  const picture = useSmallPicture(items[0]!);
  const edit = (id: string) => {
    const editor = openScreen(
      <ItemEditor flow={flow} id={id} done={{ name: text("Done"), onClick: () => editor.close() }} />,
      { overTabs: true },
    );
  };
  const hasAlways = ({ edits }: DraftItem, name: string) =>
    edits.filters.some((filter) => filter.name === name && !filter.shownIn);
  /** Those that colour all of them from beginning to end. */
  const chosen = (items[0]?.edits.filters ?? [])
    .map(({ name }) => name)
    .filter((name) => items.every((item) => hasAlways(item, name)));
  const isPlain = items.every(({ edits }) => edits.filters.every(({ shownIn }) => shownIn));
  /** What colours some seconds of a video stays as it is. */
  const filterAll = (filter: FilterClip | null) => {
    const isOff = filter === null || chosen.includes(filter.name);
    for (const item of items) {
      const others = item.edits.filters.filter(
        ({ name, shownIn }) => shownIn || (filter && name !== filter.name),
      );
      const filters = isOff ? others : [...others, { ...filter, shownIn: null }];
      // Who has it already, or has none, stays without a step to take back.
      if (filters.length !== item.edits.filters.length) flow.replace(item.id, [withEdits(item, { filters })]);
    }
  };
  return (
    <CreationFrame title={text("Edit")} done={{ name: text("Next"), onClick: onNext }}>
      <ul className={styles.items}>
        {items.map((item, index) => (
          <li key={item.id}>
            <ItemPreview item={item}>
              <GlassButton
                className={styles.edit}
                aria-label={text("Edit {number} of {count}", { number: index + 1, count: items.length })}
                onClick={() => edit(item.id)}
              >
                <IconPencil size={20} />
                {text("Edit")}
              </GlassButton>
            </ItemPreview>
          </li>
        ))}
      </ul>
      <FilterStrip picture={picture} chosen={chosen} isPlain={isPlain} onChoose={filterAll} />
    </CreationFrame>
  );
}
