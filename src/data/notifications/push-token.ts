import { api } from "~/core/server-address";
import { askForPush, pushSubscription } from "~/platform/service-worker";
import { session } from "../account/session";
import { request } from "../http/request";

/** Tells the server where to push to, where the user lets it. A guest's token goes along with the sign-in. */
export async function sendPushToken(): Promise<void> {
  const firebaseToken = await pushSubscription();
  if (!firebaseToken) return;
  session().setPushToken(firebaseToken);
  if (!session().hasToken) return;
  await request({ method: "POST", url: api`auth/firebase_token`, body: { firebaseToken }, attempts: 1 });
}

/** Lets push messages come, if the user tells the browser so. */
export async function turnOnPushes(): Promise<void> {
  await askForPush();
  await sendPushToken();
}
