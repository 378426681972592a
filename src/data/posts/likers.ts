import { links } from "../links";
import { Page } from "../people/page";
import { list, record, text } from "../record";
import { DynamicMetadata } from "./post";

const LikeContent = record({ page: Page, links });

const LikeResponse = record({ content: list(LikeContent, { required: true }), links });

/** Who liked a post. The next page is the outer link. */
export const LikesResponse = record({ likes: LikeResponse, links });

const RepostContent = record({
  page: Page,
  creationTimestampUuid: text,
  dynamicMetadata: DynamicMetadata,
  links,
});

const Repost = record({ content: list(RepostContent, { required: true }) }, undefined, { links });

/** Who reposted a post. */
export const RepostsResponse = record({ links, reposts: Repost });
