import { api } from "~/core/server-address";
import { askForPush, pushSubscription } from "~/platform/service-worker";
import { request } from "../http/request";
import { listAccounts } from "../session/accounts";
import { box, session } from "../session/session";
import { keptPushes } from "./kept-pushes";

/** Tells the server where to push to for the active account, where the user lets it. */
export async function sendPushToken(): Promise<void> {
  if (!session().hasToken) return;
  const { signedOut } = session();
  const firebaseToken = await pushSubscription(box().name);
  if (!firebaseToken || signedOut.aborted) return;
  session().setPushToken(firebaseToken);
  const accounts = await listAccounts();
  for (const { dbName, userName } of accounts)
    void keptPushes.setName(dbName!, accounts.length > 1 ? userName! : "");
  await request({ method: "POST", url: api`auth/firebase_token`, body: { firebaseToken }, attempts: 1 });
}

/** Lets push messages come, if the user tells the browser so. */
export async function turnOnPushes(): Promise<void> {
  await askForPush();
  await sendPushToken();
}
