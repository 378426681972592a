import { type Infer, list, record, text } from "../record";
import { links } from "./links";
import { Page } from "./page";
import { DynamicMetadata } from "./post";

export const LikeContent = record({ page: Page, links });
export type LikeContent = Infer<typeof LikeContent>;

const LikeResponse = record({ content: list(LikeContent, { onBadElement: "fail" }), links });

/** Who liked a post. The next page is the outer link. */
export const LikeResource = record({ likes: LikeResponse, links });
export type LikeResource = Infer<typeof LikeResource>;

export const RepostContent = record({
  page: Page,
  creationTimestampUuid: text,
  dynamicMetadata: DynamicMetadata,
  links,
});
export type RepostContent = Infer<typeof RepostContent>;

const Repost = record({ content: list(RepostContent, { onBadElement: "fail" }) }, undefined, { links });

/** Who reposted a post. */
export const ReposResponse = record({ links, reposts: Repost });
export type ReposResponse = Infer<typeof ReposResponse>;
