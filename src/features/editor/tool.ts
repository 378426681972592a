import type { TablerIcon } from "@tabler/icons-react";
import type { ComponentType } from "react";
import type { Layer } from "~/media/composition";
import type { DraftItem } from "~/media/draft-item";

export interface ToolProps {
  item: DraftItem;
  /** As many items may take its place. */
  room: number;
  /** Lies over the item, and over what the tool puts on it. */
  over?: readonly Layer[];
  /** Ends the tool with the changed item, with several that take its place, or without a change. */
  onDone: (changed?: DraftItem | readonly DraftItem[]) => void;
}

/** A tool of the editor, in a folder of its own. */
export interface Tool {
  /** Names it among the overlays that it makes. */
  id: string;
  name: () => string;
  icon: TablerIcon;
  /** Explains it the first time that the tool bar is seen. */
  hint?: (item: DraftItem) => string;
  appliesTo?(item: DraftItem): boolean;
  /** Fills the screen while it is in use; `CreationFrame` gives it its bar. Its code loads then. */
  load: () => Promise<ComponentType<ToolProps>>;
}
