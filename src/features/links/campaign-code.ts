import { inviteCode, isFirstOpening } from "~/data/account/account-values";
import { invitations } from "~/data/account/invitations";
import { box } from "~/data/session/session";

/** Keeps the code of the campaign that led to this device for a sign-up. It is asked for once, whatever comes of it. */
export async function keepCampaignCode(): Promise<void> {
  if (!box().get(isFirstOpening)) return;
  box().put(isFirstOpening, false);
  const code = await invitations.campaignCode();
  // That of a link, which may have opened the app, counts more.
  if (code.ok && !box().get(inviteCode)) box().put(inviteCode, code.value);
}
