import { language } from "~/core/translations";
import { box, installAccount, languageSetting, session } from "../session/session";
import { applyAppearance } from "../settings/appearance";
import { keptDrafts } from "../uploads/kept-draft";
import {
  accountCategory,
  inviteCode,
  isFirstOpening,
  isNewUser,
  isPublicProfile,
  profilePictureLink,
} from "./account-values";
import { drafts } from "./drafts";
import { replaceInteractions } from "./interaction-sets";
import type { LoginResponse } from "./login";

/**
 * Makes the account of a sign-in the active one, with all that the server knows of it. False where the page starts
 * anew for it, since another one was active.
 */
export async function enterAccount(login: LoginResponse): Promise<boolean> {
  const invitation = box().get(inviteCode);
  await installAccount(login.token, login.profilePicture ?? "", async (accountBox) => {
    replaceInteractions(login, accountBox);
    accountBox.put(profilePictureLink, login.profilePicture ?? "");
    accountBox.put(isPublicProfile, login.isPublic ?? true);
    accountBox.put(accountCategory, login.accountCategory ?? "");
    accountBox.put(isNewUser, false);
    accountBox.put(isFirstOpening, false);
    drafts.takeAlong(accountBox);
    // The language on show goes along, and the invitation that led here.
    accountBox.put(languageSetting, language.value);
    if (invitation) accountBox.put(inviteCode, invitation);
    await keptDrafts.takeAlong(accountBox.name).catch(reportError);
  });
  if (session().ended.aborted) return false;
  applyAppearance();
  return true;
}
