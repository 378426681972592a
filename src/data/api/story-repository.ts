import { ApiUrl } from "~/core/api-url";
import { as, request } from "../http/request";
import { Messages } from "../models/chat";
import { ArchiveStoryResponse, SeenStoryResponse, StoryResponse } from "../models/story";

export const storyRepository = {
  /** The stories that are up now. */
  getStory: () =>
    request({ url: ApiUrl.getActivityStories(), reportStatus: "never", read: as(StoryResponse) }),

  seenStory: (storyId: string) => request({ url: ApiUrl.seenStory(storyId), read: () => true }),

  /** Who has seen one of the user's own stories; "notFound" when it is gone. */
  getSeenStory: (url: string) =>
    request<SeenStoryResponse | "notFound" | null>({
      url,
      reportStatus: "never",
      read: as(SeenStoryResponse),
      otherwise: ({ status }) => (status === 404 ? "notFound" : null),
    }),

  /** The user's own stories that have run out. */
  getArchive: (url: string) => request({ url, read: as(ArchiveStoryResponse) }),

  /** False when the server refuses, null when it can't be reached. */
  deleteStory: (storyId: string) =>
    request({
      method: "post",
      url: ApiUrl.deleteStory(),
      body: { storyId },
      read: () => true,
      otherwise: () => false,
    }),

  /** An answer to a story is a chat message to its page. Gives the message as the server keeps it. */
  replyStory: (pageId: string, encryptedBody: string) =>
    request({ method: "post", url: ApiUrl.deleteChat(pageId), body: { encryptedBody }, read: as(Messages) }),
};
