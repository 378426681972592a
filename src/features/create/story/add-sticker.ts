import type { ThingsOnItem } from "~/features/editor/things/things-on-item";
import { addSticker as choose } from "~/features/editor/tools/stickers/add-sticker";

/** Lets the user choose what else is to lie on a story. */
export const addSticker = (things: ThingsOnItem): Promise<void> => choose(things, "story");
