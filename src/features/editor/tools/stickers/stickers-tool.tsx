import IconMoodPlus from "@tabler/icons-react/icons/IconMoodPlus";
import { useEffect, useEffectEvent, useState } from "react";
import { text } from "../../texts";
import { ThingsOnItem } from "../../things/things-on-item";
import { ThingsToolFrame } from "../../things/things-tool-frame";
import type { ToolProps } from "../../tool";
import { addSticker } from "./add-sticker";

/** Stickers and the user's own pictures on an item. */
export function StickersTool({ item, onDone }: ToolProps) {
  const [things] = useState(() => new ThingsOnItem(item, { tool: "stickers" }));
  const add = () => void addSticker(things, "post");
  const begin = useEffectEvent(() => things.items.list.value.length === 0 && add());
  useEffect(() => void begin(), []);

  return (
    <ThingsToolFrame
      things={things}
      title={text("Stickers")}
      add={{ name: text("Add sticker"), Icon: IconMoodPlus, onClick: add }}
      onDone={onDone}
    />
  );
}
