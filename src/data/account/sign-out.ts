import { done, isBusy, noAnswer, type Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { wait } from "~/core/wait";
import { request } from "../http/request";
import { kept } from "../outbox/kept";
import { givenUp, onTheirWay } from "../outbox/on-their-way";
import { loadOwnLatest } from "../posts/own-latest";
import { forgetAccount, listAccounts } from "../session/accounts";
import { languageSetting, session, switchAccount, themeSetting } from "../session/session";
import { hintFlags } from "../settings/hints";
import { mediaQualitySetting } from "../settings/media-quality";
import { slideShowSetting } from "../settings/slide-show";
import { keptDrafts } from "../uploads/kept-draft";
import { clearTraces } from "./clear-traces";
import { drafts } from "./drafts";

/** Tells the server that the account leaves this device. One that no longer knows the session has done so already. */
const signOutOfServer = (): Promise<Outcome> =>
  request({
    method: "POST",
    url: api`auth/logout`,
    body: { firebaseToken: session().pushToken ?? "" },
    success: [200, 401, 403],
    // The user waits for it.
    timeout: 10_000,
  });

/** Whether a sign-out would delete something that the user has made: it is in the making, or on its way. */
export const hasUnsent = async (): Promise<boolean> =>
  drafts.areThere() ||
  (await keptDrafts.areThere()) ||
  (await kept.all()).some(({ kept }) => !kept.isGivenUp);

/** Nothing can be taken back from the server later. The user waits for it. */
async function takeBack(): Promise<Outcome<unknown>> {
  if (onTheirWay.value.length > 0) {
    // Whoever can't log out now, as on a slow line or from a busy server, keeps what is on its way.
    const reached = await Promise.race([loadOwnLatest(), wait(10).then(() => noAnswer)]);
    if (!reached.ok && (reached.why === "offline" || isBusy(reached))) return reached;
    for (const one of onTheirWay.value) one.close();
  }
  for (let second = 0; second < 10 && givenUp.size > 0; second++) {
    for (const one of givenUp) one.retry();
    await wait(1);
  }
  return done;
}

/** What the account finds again when it signs in here another time. Nothing of it tells what the user has done. */
const lasting = new Set(
  [languageSetting, themeSetting, mediaQualitySetting, slideShowSetting, ...hintFlags].map(({ key }) => key),
);

/**
 * Signs the active account out. The page starts anew with the next account of this device, or for a guest; by then
 * nothing runs for the old one any more, and its box is cleared.
 */
export async function signOut(): Promise<Outcome> {
  const takenBack = await takeBack();
  if (!takenBack.ok) return takenBack;
  const outcome = await signOutOfServer();
  if (!outcome.ok) return outcome;
  const leaving = session();
  const { box } = leaving;
  leaving.deleteTokens();
  await leaving.end();
  await clearTraces(kept.clear(), keptDrafts.clear(box.name));
  for (const key of box.keys()) if (!lasting.has(key)) box.delete({ key });
  await forgetAccount(box.name);
  const [next] = await listAccounts();
  await switchAccount(next?.dbName ?? box.name);
  return outcome;
}
