import { openTool } from "~/features/editor/open-tool";
import { drawing } from "~/features/editor/tools/drawing/drawing";
import { withEdits } from "~/media/draft-item";
import { overlayLayers } from "~/media/item-layers";
import { withLoading } from "~/ui/dialogs/with-loading";
import type { Story } from "./story";

/** Lets the user draw on a story, under the things that lie there. */
export async function drawOn(story: Story): Promise<void> {
  const { item, things } = story;
  const withThings = await withLoading(things.drawnOn(withEdits(item.value, { overlays: [] })));
  const changed = await openTool(drawing, story.moved, { over: overlayLayers(withThings, false) });
  if (changed) item.set(withEdits(item.value, { overlays: changed[0]!.edits.overlays }));
}
