import { Notifier } from "~/core/notifier";
import { done, mapped, type Outcome } from "~/core/outcome";
import type { ListSource } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { listPages } from "../http/list-pages";
import { dropFromCopies } from "../http/reply-copies";
import { as, request, sessionRequest } from "../http/request";
import type { Page } from "../people/page";
import { relations } from "../people/relations";
import { session } from "../session/session";
import { seenPages } from "./seen-pages";
import { ArchiveStoryResponse, SeenStoryResponse, StoryMetadata, StoryResponse } from "./story";

/** What has become of stories since they were loaded, by their ids. */
const seen = new Set<string>();
const deleted = new Set<string>();

/** Told the id of every story that was seen or deleted. */
export const storyChanged = new Notifier<string>("");

/** What pages have up, by their user names, as it was loaded last. */
const up = new Map<string, readonly StoryMetadata[]>();

function note(storyId: string, those: Set<string>): void {
  if (those.has(storyId)) return;
  those.add(storyId);
  if (those === deleted) dropFromCopies(storyId);
  findSeenPages();
  storyChanged.set(storyId);
}

function findSeenPages(): void {
  const seen = [...up].filter(([, told]) => stories.areSeen(told));
  seenPages.set(new Set(seen.map(([pageId]) => pageId)));
}

/**
 * Stories by id, and what the user does with them. Lists keep stories as they were loaded; what changes lives here, once.
 * An answer to one is a chat message: `conversations().of(author).answerStory`.
 */
export const stories = {
  isSeen: ({ storyId, staticStoryMetadata }: StoryMetadata): boolean =>
    staticStoryMetadata?.lastSeen != null || seen.has(storyId ?? ""),

  /** Whether there is nothing new among the stories of one page: its latest one tells. */
  areSeen(told: readonly StoryMetadata[]): boolean {
    const latest = told.findLast((story) => !stories.isDeleted(story));
    return latest !== undefined && stories.isSeen(latest);
  },

  isDeleted: ({ storyId }: StoryMetadata): boolean => deleted.has(storyId ?? ""),

  /** Whether the signed-in user has told it. */
  isOwn({ staticStoryMetadata }: StoryMetadata): boolean {
    const { userName } = session();
    return userName !== "" && staticStoryMetadata?.page?.pageId === userName;
  },

  /** Takes in all that a page has up now, and gives it back. */
  add(pageId: string, told: readonly StoryMetadata[]): readonly StoryMetadata[] {
    up.set(pageId, told);
    findSeenPages();
    return told;
  },

  /** Those that are up now, of the user's own page and of those that the user follows: a list for each page. */
  async active(): Promise<Outcome<readonly (readonly StoryMetadata[])[]>> {
    const loaded = await request({
      url: api`story/get_wall_active_stories`,
      read: ({ json }) => StoryResponse.fromJson(json)?.userStoryMetadataResponseResources?.content ?? null,
    });
    return mapped(loaded, (pages) => {
      relations.add(pages.flatMap(({ pageResource }) => pageResource ?? []));
      return pages
        .map(({ pageResource, storyMetadataResources }) =>
          stories.add(pageResource?.pageId ?? "", storyMetadataResources?.content ?? []),
        )
        .filter((told) => told.length > 0);
    });
  },

  /** One story. Refused with 404 when it has run out or was deleted. */
  load: (storyId: string): Promise<Outcome<StoryMetadata>> =>
    request({ url: api`story/get_story/${storyId}`, read: as(StoryMetadata) }),

  /** Tells the server that the user has seen a story, once. One's own doesn't count. */
  async markSeen(story: StoryMetadata): Promise<Outcome> {
    if (stories.isSeen(story) || stories.isOwn(story)) return done;
    const storyId = story.storyId ?? "";
    const outcome = await sessionRequest({ url: api`story/seen_story/${storyId}` });
    if (outcome.ok) note(storyId, seen);
    else if (outcome.status === 404) note(storyId, deleted);
    return outcome;
  },

  /** Asks whether a story has gone, such as when its file isn't there. Null where no answer comes. */
  async hasGone(storyId: string): Promise<boolean | null> {
    const left = await stories.load(storyId);
    if (!left.ok && left.why === "offline") return null;
    const isGone = !left.ok && left.status === 404;
    if (isGone) note(storyId, deleted);
    return isGone;
  },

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

  /** Deletes the user's own story. */
  async remove(storyId: string): Promise<Outcome> {
    const outcome = await sessionRequest({
      method: "POST",
      url: api`me/delete_story`,
      body: { storyId },
      success: [200, 404],
    });
    if (outcome.ok) note(storyId, deleted);
    // It may have gone although the answer was lost.
    return outcome.ok || (await stories.hasGone(storyId)) ? done : outcome;
  },
};
