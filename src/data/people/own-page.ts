import { Notifier } from "~/core/notifier";
import { done, type Outcome, succeeded } from "~/core/outcome";
import { api } from "~/core/server-address";
import { isPublicProfile } from "../account/account-values";
import { profilePicture } from "../account/profile-picture";
import { type Operation, request, sessionRequest } from "../http/request";
import { sendOrAsk } from "../http/send";
import { box, session } from "../session/session";
import { loadOwnPage, type ProfileStatics } from "./profile";

/** What the user tells about the own page; an empty field is an empty text. */
export const detailsOf = ({ title, mobileNumber, email, address, info }: ProfileStatics) => ({
  title: title ?? "",
  mobileNumber: mobileNumber ?? "",
  email: email ?? "",
  address: address ?? "",
  info: info ?? "",
});
export type Details = ReturnType<typeof detailsOf>;

/** Told what has changed about the own page, here or on another device. `profilePicture` tells of the picture. */
export const ownPageChanged = new Notifier<Partial<ProfileStatics>>({});

/** Whether the page is so on the server now: what got no answer may have happened all the same. */
async function isNow(isSo: (page: ProfileStatics) => boolean): Promise<boolean> {
  const page = await loadOwnPage();
  return page.ok && isSo(page.value);
}

/** Sends a change. Where the answer is lost, the page itself tells whether it has worked. */
const change = (
  operation: Operation<void>,
  isSo: Parameters<typeof isNow>[0],
  ask = sessionRequest,
): Promise<Outcome> =>
  sendOrAsk(
    () => ask({ ...operation, method: "POST" }),
    async () => ((await isNow(isSo)) ? done : undefined),
  );

/** What the user changes about the own page. */
export const ownPage = {
  /** The server takes all details at once: those that weren't touched go out as it has them. */
  async edit(changes: Partial<Details>): Promise<Outcome> {
    const before = await loadOwnPage();
    if (!before.ok) return before;
    const details = { ...detailsOf(before.value), ...changes };
    const { mobileNumber: tel, ...others } = details;
    const body = { ...others, tel, latitude: 0, longitude: 0 };
    const isSaved = (page: ProfileStatics) => JSON.stringify(detailsOf(page)) === JSON.stringify(details);
    const outcome = await change({ url: api`me/update_page`, body }, isSaved);
    if (outcome.ok) ownPageChanged.set(details);
    return outcome;
  },

  /** Shows the page to everybody, or to followers alone. Refused with 417 when it was changed within the last week. */
  async setPublic(isPublic: boolean, updateAllPosts: boolean): Promise<Outcome> {
    const { userName } = session();
    const url = isPublic
      ? api`me/change_privacy/to_public/${userName}?updateAllPosts=${updateAllPosts}`
      : api`me/change_privacy/to_private/${userName}?updateAllPosts=${updateAllPosts}`;
    const outcome = await change({ url }, (page) => page.isPublic === isPublic, request);
    if (!outcome.ok) return outcome;
    box().put(isPublicProfile, isPublic);
    ownPageChanged.set({ isPublic });
    return outcome;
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
    const outcome = await change({ url: api`me/delete_page_profile` }, ({ links }) => !links.profilePicture);
    if (outcome.ok) profilePicture.set("");
    return outcome;
  },
};
