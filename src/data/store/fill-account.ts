import type { LoginResponse } from "../models/login";
import { accountCategory, isPublicProfile, profilePictureLink } from "./account-values";
import type { Box } from "./box";
import { followRequests, replaceInteractions, savedMusics } from "./interaction-sets";

/** Writes what a sign-in brought into the account's own box. */
export function fillAccount(accountBox: Box, login: LoginResponse): void {
  replaceInteractions(login, accountBox);
  savedMusics.replace(login.savedMusics, accountBox);
  followRequests.replace(login.followingRequests, accountBox);
  accountBox.put(profilePictureLink, login.profilePicture ?? "");
  accountBox.put(isPublicProfile, login.isPublic ?? true);
  accountBox.put(accountCategory, login.accountCategory ?? "");
}
