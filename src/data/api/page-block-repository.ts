import { ApiUrl } from "~/core/api-url";
import { as, request } from "../http/request";
import { PageResponse } from "../models/page-lists";

/** A refused block says so on its own screen, and never signs the user out. */
const act = async (url: string): Promise<boolean> =>
  (await request({
    method: "post",
    url,
    reportStatus: "never",
    storeCookie: "never",
    read: () => true,
  })) ?? false;

export const pageBlockRepository = {
  blockUser: (pageId: string) => act(ApiUrl.blockPage(pageId)),
  unblockUser: (pageId: string) => act(ApiUrl.unblockPage(pageId)),
  /** The pages that the user has blocked. */
  getData: (url: string) => request({ url, read: as(PageResponse) }),
};
