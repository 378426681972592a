import { type Operation, request } from "../http/request";
import { ContentsListResponse } from "../models/post-lists";
import { excludedPosts } from "../store/explore-store";

/** A page of posts with its own text, for the lists that are kept for a start without a connection. */
export interface FreshPosts extends ContentsListResponse {
  body: string;
}

/** Asks for posts that the user hasn't seen yet: the server leaves out those that it is told. */
export function freshPosts(
  url: string,
  reportStatus: Operation<unknown>["reportStatus"],
): Promise<FreshPosts | null> {
  const postIds = excludedPosts.get();
  return request({
    method: "post",
    url,
    body: { postIds },
    reportStatus,
    read(reply) {
      const page = ContentsListResponse.fromJson(reply.json);
      if (page) excludedPosts.remove(postIds);
      return page && { ...page, body: reply.body };
    },
  });
}
