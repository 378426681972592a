import { ApiUrl } from "~/core/api-url";
import { as, request } from "../http/request";
import { FollowRequestResponse } from "../models/follow";

const answer = async (url: string): Promise<boolean> =>
  (await request({ method: "post", url, read: () => true })) ?? false;

/** What others ask of the user's own private page. */
export const followRequestRepository = {
  /** The next page is the inner `more` link. */
  getData: (url: string) => request({ url, reportStatus: "never", read: as(FollowRequestResponse) }),
  acceptRequest: (pageId: string) => answer(ApiUrl.acceptFollowRequest(pageId)),
  rejectRequest: (pageId: string) => answer(ApiUrl.rejectFollowRequest(pageId)),
};
