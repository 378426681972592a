import type { DraftItem } from "~/media/draft-item";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { type Opened, open } from "~/ui/navigation/navigation";
import type { Tool, ToolProps } from "./tool";

/** Opens a tool on an item. Gives what takes the item's place, or nothing where it stays as it was. */
export async function openTool(
  tool: Tool,
  item: DraftItem,
  { room = 1, over }: Partial<Pick<ToolProps, "room" | "over">> = {},
): Promise<readonly DraftItem[] | undefined> {
  const View = await whenLoaded(tool.load());
  if (!View) return;
  const opened: Opened<DraftItem | readonly DraftItem[]> = open(
    "screen",
    ({ close }) => <View item={item} room={room} over={over} onDone={close} />,
    { overTabs: true },
  );
  const changed = await opened.closed;
  return changed && [changed].flat();
}
