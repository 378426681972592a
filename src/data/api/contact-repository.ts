import { ApiUrl } from "~/core/api-url";
import { as, request } from "../http/request";
import { SearchProfileResponse } from "../models/page-lists";
import { list, text } from "../record";
import { followRepository } from "./follow-repository";

/** An entry of the phone's address book; numbers go out exactly as they are stored. */
export interface Contact {
  accountType: string | null;
  fullName: string | null;
  phone: { label: string | null; value: string | null }[];
}

/** A failed search shows on its own screen, and never signs the user out. */
const pages = (url: string) => request({ url, reportStatus: "never", read: as(SearchProfileResponse) });

export const contactRepository = {
  /** Pages with which the user can start a chat. */
  getAllContact: pages,

  getSearchContact: (typed: string) => pages(ApiUrl.searchUserChat(typed)),
  getMoreSearchContact: pages,
  getSuggestPage: (typed: string) =>
    request({
      url: ApiUrl.searchUserSuggestChat(typed),
      reportStatus: "never",
      read: as(list(text, { onBadElement: "fail" })),
    }),

  /** Pages of people in the address book: the first page from `ApiUrl`, then `more`. */
  getContact: followRepository.getFollowers,
  sendContact: (contactsList: readonly Contact[]) =>
    request({ method: "post", url: ApiUrl.sendContact(), body: { contactsList }, read: () => true }),
};
