import { plainKeys, storageKey } from "~/core/storage-keys";
import { KeptClientMetadata } from "../client/client-metadata";
import { integer, text, truth } from "../record";
import { entry } from "../store/box";

/** What an account has been given, has accepted or has seen. */

/** The code that an invitation link brought. */
export const inviteCode = entry(storageKey("inviteCode"), text, "");
/** The code that the user can pass on. */
export const myInviteCode = entry(storageKey("myInviteCode"), text, "");
/** The code that the server has accepted from the user. */
export const registeredInviteCode = entry(storageKey("registeredInviteCode"), text, "");

export const isFirstOpening = entry(plainKeys.firstOpen, truth, true);
/** Null until it was decided whether to show the introduction. */
export const isNewUser = entry(storageKey("dBKeysNewUser"), truth);

/** The optional update that was offered last, and when. */
export const offeredBuildNumber = entry(storageKey("dbKeyCheckUpdateBuildNumber"), integer, 0);
export const offeredUpdateAt = entry(storageKey("dbKeyCheckUpdateTimestamp"), integer, 0);

export const hasAcceptedPostAgreement = entry(storageKey("dBKeysPublishAgreement"), truth, false);
export const hasAcceptedStoryAgreement = entry(storageKey("dBKeysStoryPublishAgreement"), truth, false);

/** `profilePicture` changes it. */
export const profilePictureLink = entry(storageKey("profilePicture"), text, "");
export const isPublicProfile = entry(storageKey("dBKeysIsPublicProfile"), truth, true);
export const accountCategory = entry(storageKey("accountCategory"), text, "");

/** What the server decided about this client, and when it said so. */
export const keptAppMetadata = entry(storageKey("dBKeysAppMetadata"), KeptClientMetadata);
/** When the address book was sent last. */
export const contactsSentAt = entry(storageKey("dBKeysContactDataTimeStamp"), integer);
