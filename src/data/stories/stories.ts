import type { Outcome } from "~/core/outcome";
import type { ListSource } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { listPages } from "../http/list-pages";
import { as, request, sessionRequest } from "../http/request";
import type { Page } from "../people/page";
import { relations } from "../people/relations";
import {
  ArchiveStoryResponse,
  SeenStoryResponse,
  type StoriesOfPage,
  StoryMetadata,
  StoryResponse,
} from "./story";

/** Stories by id, and what the user does with them. An answer to one is a chat message: `chats.send`. */
export const stories = {
  /** Those that are up now, of the user's own page and of those that the user follows. */
  active: (): Promise<Outcome<StoriesOfPage[]>> =>
    request({
      url: api`story/get_wall_active_stories`,
      read: ({ json }) => StoryResponse.fromJson(json)?.userStoryMetadataResponseResources?.content ?? null,
    }),

  /** One story. Refused with 404 when it has run out. */
  load: (storyId: string): Promise<Outcome<StoryMetadata>> =>
    request({ url: api`story/get_story/${storyId}`, read: as(StoryMetadata) }),

  markSeen: (storyId: string): Promise<Outcome> => sessionRequest({ url: api`story/seen_story/${storyId}` }),

  /** Who has seen one of the user's own stories. Each page also tells how many they are. */
  viewersOf: (storyId: string, tellCount: (count: number) => void): ListSource<Page> => ({
    url: api`story/get_story_state/${storyId}`,
    load: listPages(
      SeenStoryResponse,
      ({ dynamicStoryMetadataResource, seens }) => {
        tellCount(dynamicStoryMetadataResource?.seenCount ?? 0);
        return relations.add((seens?.content ?? []).flatMap(({ page }) => page ?? []));
      },
      request,
    ),
    keyOf: ({ pageId }) => pageId ?? "",
  }),

  /** The user's own stories that have run out. */
  archived: (): ListSource<StoryMetadata> => ({
    url: api`me/get_archived_stories`,
    load: listPages(ArchiveStoryResponse, (reply) => reply.archivedStoryMetadataResources?.content),
    keyOf: ({ storyId }) => storyId ?? "",
  }),

  remove: (storyId: string): Promise<Outcome> =>
    sessionRequest({ method: "POST", url: api`me/delete_story`, body: { storyId }, success: [200, 404] }),
};
