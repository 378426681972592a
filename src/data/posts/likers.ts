import { links } from "../links";
import { Page } from "../people/page";
import { type Infer, list, record, text } from "../record";
import { DynamicMetadata } from "./post";

export const LikeContent = record({ page: Page, links });
export type LikeContent = Infer<typeof LikeContent>;

const LikeResponse = record({ content: list(LikeContent, { required: true }), links });

/** Who liked a post. The next page is the outer link. */
export const LikesResponse = record({ likes: LikeResponse, links });
export type LikesResponse = Infer<typeof LikesResponse>;

export const RepostContent = record({
  page: Page,
  creationTimestampUuid: text,
  dynamicMetadata: DynamicMetadata,
  links,
});
export type RepostContent = Infer<typeof RepostContent>;

const Repost = record({ content: list(RepostContent, { required: true }) }, undefined, { links });

/** Who reposted a post. */
export const RepostsResponse = record({ links, reposts: Repost });
export type RepostsResponse = Infer<typeof RepostsResponse>;
