import { mapped } from "~/core/outcome";
import type { ListSource } from "~/core/paged-list";
import { site } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { replyCopy } from "../http/reply-copies";
import { as, request } from "../http/request";
import { links } from "../links";
import { type Infer, list, record, text } from "../record";

/** One sticker; its picture is the `url` link. */
const Sticker = record({ name: text, links });
export type Sticker = Infer<typeof Sticker>;

const Stickers = record({ content: list(Sticker.required(), { required: true }), links });

/** A set of stickers, for posts or for stories, or a page of it. */
const StickersResponse = record({ assetsResources: Stickers.required(), links });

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

/** The server is asked anew once the first page that was kept is an hour old. */
export function stickersFor(kind: "post" | "story"): ListSource<Sticker> {
  const first = kind === "post" ? site`sticker_assets_post/` : site`sticker_assets_story/`;
  return {
    url: first,
    async load(url) {
      const page =
        url === first ? await copies[kind].load(url) : await request({ url, read: as(StickersResponse) });
      return mapped(page, ({ assetsResources: { content, links } }) => ({
        items: content,
        more: links?.more,
      }));
    },
    keyOf: ({ links }) => links?.url ?? "",
  };
}
