import { ApiUrl } from "~/core/api-url";
import type { Reply } from "../http/http-wrapper";
import { as, request } from "../http/request";
import { UserInteractions } from "../models/login";
import { ContentResponse } from "../models/post-lists";

const whatever = (reply: Reply) => reply;

export const eventRepository = {
  /** Waits at the server for events. Every status is an answer here; null means that none came. */
  fetchEvent: (url: string, signal: AbortSignal) =>
    request({
      url,
      signal,
      timeout: 70_000,
      attempts: 1,
      reportStatus: "never",
      read: whatever,
      otherwise: whatever,
    }),

  /** All that the account has done, for a device that has lost track. */
  getUserInteraction: () =>
    request({
      url: ApiUrl.userInteractionUrl(),
      timeout: 90_000,
      attempts: 1,
      reportStatus: "never",
      read: as(UserInteractions),
    }),

  getMetaData: (postId: string) =>
    request({ url: ApiUrl.getMetadata(postId), reportStatus: "never", read: as(ContentResponse) }),
};
