import { type Infer, list, record, text } from "../record";
import { links } from "./links";

/** One sticker; its picture is the `url` link. */
const Sticker = record({ name: text, links });
export type Sticker = Infer<typeof Sticker>;

const AssetsResources = record({
  content: list(Sticker.required(), { onBadElement: "fail" }),
  links,
});

/** A set of stickers, for posts or for stories. */
export const StickersResponse = record({ assetsResources: AssetsResources.required(), links });
export type StickersResponse = Infer<typeof StickersResponse>;
