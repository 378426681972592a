import { showToast } from "~/core/toast";
import { isTooLong } from "~/features/editor/longest-video";
import type { DraftItem, Edits } from "~/media/draft-item";
import type { SourceMedia } from "~/media/source-media";
import { openTool } from "../../editor/open-tool";
import { trim } from "../../editor/tools/trim/trim";
import { type CreateFlow, newItem } from "../create-flow";
import { mostItems } from "../limits";
import { text } from "../texts";

/** A long video is trimmed or split before it can be part of a post. */
export async function shortened(item: DraftItem, room: number): Promise<readonly DraftItem[]> {
  if (!isTooLong(item.source.seconds ?? 0)) return [item];
  return (await openTool(trim, item, { room })) ?? [];
}

/** Makes a picture or video of the album part of the post, with what was done to it already. */
export async function chooseMedia(
  flow: CreateFlow,
  media: SourceMedia,
  edits?: Partial<Edits>,
): Promise<void> {
  const room = () => mostItems - flow.items.value.length;
  const items = room() > 0 ? await shortened(newItem(media, edits), room()) : [];
  if (room() === 0 || items.length > room()) {
    showToast(text("A post holds up to {count} photos and videos.", { count: mostItems }));
  }
  flow.add(items.slice(0, room()));
}
