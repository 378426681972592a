import type { Outcome } from "~/core/outcome";
import { site } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { links } from "../links";
import { type Infer, list, record, text } from "../record";
import { replyCopy } from "../store/reply-copies";

/** One sticker; its picture is the `url` link. */
const Sticker = record({ name: text, links });
export type Sticker = Infer<typeof Sticker>;

const Stickers = record({ content: list(Sticker.required(), { required: true }), links });

/** A set of stickers, for posts or for stories. */
export const StickersResponse = record({ assetsResources: Stickers.required(), links });
export type StickersResponse = Infer<typeof StickersResponse>;

const hour = 3_600_000;

const copies = {
  post: replyCopy(storageKey("dBKeysPostStickersData"), StickersResponse, {
    since: storageKey("dBKeysPostStickersTimestamp"),
    milliseconds: hour,
  }),
  story: replyCopy(storageKey("dBKeysStoryStickersData"), StickersResponse, {
    since: storageKey("dBKeysStoryStickersTimestamp"),
    milliseconds: hour,
  }),
};

/** The server is asked anew once the kept stickers are an hour old. */
export const loadStickers = (kind: "post" | "story"): Promise<Outcome<StickersResponse>> =>
  copies[kind].load(kind === "post" ? site`sticker_assets_post/` : site`sticker_assets_story/`);
