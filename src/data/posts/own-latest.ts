import { mapped, type Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { as, request } from "../http/request";
import { record } from "../record";
import { session } from "../session/session";
import { type StoryMetadata, StoryResource } from "../stories/story";
import type { Post } from "./post";
import { EmbeddedPosts } from "./post-lists";

const OwnPage = record({ contentMetadataResources: EmbeddedPosts, storyResources: StoryResource });

/** What the account has published last: where an answer was lost, it tells whether that has arrived. */
export const loadOwnLatest = async (): Promise<
  Outcome<{ posts: readonly Post[]; stories: readonly StoryMetadata[] }>
> =>
  mapped(
    await request({ url: api`pages/get_latest_contents/${session().userName}`, read: as(OwnPage) }),
    ({ contentMetadataResources, storyResources }) => ({
      posts: contentMetadataResources?.content ?? [],
      stories: storyResources?.content ?? [],
    }),
  );
