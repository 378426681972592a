import { ApiUrl, paginationCount } from "~/core/api-url";
import type { Reply } from "../http/http-wrapper";
import { as, request } from "../http/request";
import { PageResponse } from "../models/page-lists";
import { ProfileResponse } from "../models/profile";
import { LastTurn, ScoreResponse, type WheelResponse } from "../models/score";
import { profilePicture } from "../profile-picture";
import { record, text } from "../record";
import { box, session } from "../session";
import { isPublicProfile } from "../store/account-values";
import { profilePages } from "../store/feed-store";
import { wheelCopy } from "../store/score-store";

const InviteCode = record({ inviteCode: text.required() });

const status = (reply: Reply) => reply.status;
/** False when the server refuses, null when it can't be reached. */
const done = { read: () => true, otherwise: () => false };

/** What the user tells about the own page; an empty field is an empty text. */
export interface PageInformation {
  email: string;
  info: string;
  address: string;
  latitude: number;
  longitude: number;
  tel: string;
  title: string;
}

/** A page's profile, what the user changes about the own one, and the score. */
export const profileRepository = {
  /**
   * The first page from `ApiUrl`, then `more`. The user's own pages are kept for a start without a connection.
   * "notFound" and "failed" are the server's answers; null means that none came.
   */
  getProfileRecent: (url: string, isFirstPage: boolean) =>
    request<ProfileResponse | "notFound" | "failed">({
      url: paginationCount(url),
      read(reply) {
        const page = ProfileResponse.fromJson(reply.json);
        if (!page) return "failed";
        const isMine = session().hasToken && page.pageStatisticsResource?.name === session().userName;
        if (isMine && isFirstPage) profilePages.start(reply.body);
        else if (isMine) profilePages.add(reply.body);
        return page;
      },
      otherwise: (reply) => (reply.status === 404 ? "notFound" : "failed"),
    }),

  /** `category` is the place of the reason in the list that the user chose from. */
  reportPage: (pageId: string, category: number, description: string, block: boolean) =>
    request({
      method: "post",
      url: ApiUrl.reportPageUrl() + (block ? "?block=true" : ""),
      body: { category, description, pageId },
      ...done,
    }),

  /** Opens or closes the own page. "tooSoon": the server allows that once a week. */
  changeType: (isPublic: boolean, updateAllPosts: boolean) => {
    const { changePublicProfile, changePrivacyProfile } = ApiUrl;
    const url = (isPublic ? changePublicProfile : changePrivacyProfile)(session().userName);
    return request<"changed" | "tooSoon" | null>({
      method: "post",
      url: `${url}?updateAllPosts=${updateAllPosts}`,
      reportStatus: "never",
      read() {
        box().put(isPublicProfile, isPublic);
        return "changed";
      },
      otherwise: (reply) => (reply.status === 417 ? "tooSoon" : null),
    });
  },

  editProfile: (information: PageInformation) =>
    request({ method: "post", url: ApiUrl.profileEdit(), body: information, ...done }),

  /** Gives the link of the new picture: empty when the server refuses it, null when it can't be reached. */
  sendProfilePicture(picture: File): Promise<string | null> {
    const body = new FormData();
    // Without a type of its own it goes out as plain bytes.
    body.append("photo", new Blob([picture]), picture.name);
    return request({
      method: "post",
      url: ApiUrl.profileEditAvatar(),
      body,
      read(reply) {
        if (reply.body) profilePicture.set(reply.body);
        return reply.body;
      },
      otherwise: () => "",
    });
  },

  deleteProfilePicture: () =>
    request({
      method: "post",
      url: ApiUrl.deletePageProfile(),
      read() {
        profilePicture.set("");
        return true;
      },
      otherwise: () => false,
    }),

  /** The user's own code, to pass on. */
  generateCode: async (): Promise<string | null> =>
    (await request({ url: ApiUrl.generateInviteCode(), read: as(InviteCode) }))?.inviteCode ?? null,

  /** Names who has invited the user. The code is the one that counts, which may be an earlier one. */
  sendCode: (inviteCode: string) =>
    request<{ inviteCode: string; isNew: boolean } | "invalid" | null>({
      method: "post",
      url: ApiUrl.generateInviteCode(),
      body: { inviteCode },
      success: [200, 202, 420],
      read(reply) {
        if (reply.status === 420) return "invalid";
        const found = InviteCode.fromJson(reply.json);
        return found && { ...found, isNew: reply.status === 202 };
      },
    }),

  /** True when the server has signed this device out; null when it can't be reached. */
  logOut: () =>
    request({
      method: "post",
      url: ApiUrl.logOut(),
      body: { firebaseToken: session().pushToken ?? "" },
      read: () => true,
      otherwise: (reply) => reply.status === 403,
    }),

  /** The score, or the status of a refusal. */
  getScore: () =>
    request<ScoreResponse | number | null>({
      url: ApiUrl.getScore(),
      storeCookie: "always",
      read: as(ScoreResponse),
      otherwise: status,
    }),

  /** The lucky wheel, or the status of a refusal. */
  getWheel: () =>
    request<WheelResponse | number | null>({
      url: ApiUrl.getWheel(),
      storeCookie: "always",
      read: wheelCopy.keep,
      otherwise: status,
    }),

  /** Turns the wheel. Where it still rests, `lastTurn` tells until when. */
  turnWheel: () =>
    request<{ isTurned: boolean; lastTurn: LastTurn } | "tooOften" | null>({
      method: "post",
      url: ApiUrl.turnWheel(),
      success: [200, 201, 409],
      read(reply) {
        const lastTurn = LastTurn.fromJson(reply.json);
        return lastTurn && { isTurned: reply.status === 200, lastTurn };
      },
      otherwise: (reply) => (reply.status === 429 ? "tooOften" : null),
    }),

  /** The leader board: the first page from `ApiUrl`, then `more`. */
  getTopUser: (url: string) => request({ url, read: as(PageResponse) }),
};
