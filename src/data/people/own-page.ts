import { Notifier } from "~/core/notifier";
import { done, type Outcome, succeeded } from "~/core/outcome";
import { api } from "~/core/server-address";
import { isPublicProfile } from "../account/account-values";
import { profilePicture } from "../account/profile-picture";
import { box, session } from "../account/session";
import { request, sessionRequest } from "../http/request";
import { loadProfile, type ProfileStatics } from "./profile";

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

/** Told what has changed about the own page, here or on another device. `profilePicture` tells of the picture. */
export const ownPageChanged = new Notifier<Partial<ProfileStatics>>({});

/** Whether the page is so on the server now: what got no answer may have happened all the same. */
async function isNow(isSo: (page: ProfileStatics) => boolean): Promise<boolean> {
  const profile = await loadProfile(session().userName);
  const page = profile.ok ? profile.value.pageStatisticsResource : null;
  return page !== null && isSo(page);
}

/** What the user changes about the own page. */
export const ownPage = {
  async edit(information: PageInformation): Promise<Outcome> {
    const { title, info, email, address, tel: mobileNumber } = information;
    const details = { title, info, email, address, mobileNumber };
    const outcome = await sessionRequest({ method: "POST", url: api`me/update_page`, body: information });
    const isSaved = (page: ProfileStatics) =>
      Object.entries(details).every(([name, value]) => (page[name as keyof typeof details] ?? "") === value);
    if (!outcome.ok && !(await isNow(isSaved))) return outcome;
    ownPageChanged.set(details);
    return done;
  },

  /** Shows the page to everybody, or to followers alone. Refused with 417 when it was changed within the last week. */
  async setPublic(isPublic: boolean, updateAllPosts: boolean): Promise<Outcome> {
    const { userName } = session();
    const url = isPublic
      ? api`me/change_privacy/to_public/${userName}?updateAllPosts=${updateAllPosts}`
      : api`me/change_privacy/to_private/${userName}?updateAllPosts=${updateAllPosts}`;
    const outcome = await request({ method: "POST", url });
    if (!outcome.ok && !(await isNow((page) => page.isPublic === isPublic))) return outcome;
    box().put(isPublicProfile, isPublic);
    ownPageChanged.set({ isPublic });
    return done;
  },

  /** Gives the link of the new picture. */
  async setPicture(picture: File): Promise<Outcome<string>> {
    const body = new FormData();
    // Without a type of its own it goes out as plain bytes.
    body.append("photo", new Blob([picture]), picture.name);
    const url = api`me/update_page_profile`;
    const { link: before } = profilePicture;
    const sent = await sessionRequest({ method: "POST", url, body, read: (reply) => reply.body || null });
    if (sent.ok) profilePicture.set(sent.value);
    else if (!(await isNow(({ links }) => Boolean(links.profilePicture) && links.profilePicture !== before)))
      return sent;
    return succeeded(profilePicture.link);
  },

  async removePicture(): Promise<Outcome> {
    const outcome = await sessionRequest({ method: "POST", url: api`me/delete_page_profile` });
    if (!outcome.ok && !(await isNow(({ links }) => !links.profilePicture))) return outcome;
    profilePicture.set("");
    return done;
  },
};
