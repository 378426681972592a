import IconTextPlus from "@tabler/icons-react/icons/IconTextPlus";
import { useState } from "react";
import { text } from "../../texts";
import { ThingsOnItem } from "../../things/things-on-item";
import { ThingsToolFrame } from "../../things/things-tool-frame";
import type { ToolProps } from "../../tool";

/** Texts on a picture, or on the cover of a video. A tap on one writes it anew, a tap beside them begins another. */
export function LetteringTool({ item, onDone }: ToolProps) {
  const isOnCover = item.source.kind === "video";
  const [things] = useState(() => {
    const things = new ThingsOnItem(item, { tool: "texts", isOnCover });
    if (things.items.list.value.length === 0) things.write("lettering");
    return things;
  });
  return (
    <ThingsToolFrame
      things={things}
      title={isOnCover ? text("Text on the cover") : text("Text")}
      add={{ name: text("Add text"), Icon: IconTextPlus, onClick: () => things.write("lettering") }}
      onDone={onDone}
    />
  );
}
