import { ApiUrl } from "~/core/api-url";
import { pushSubscription } from "~/platform/service-worker";
import { request } from "./http/request";
import { session } from "./session";

/** Tells the server where to push to, where the user lets it. A guest's token goes along with the sign-in. */
export async function sendPushToken(): Promise<void> {
  const firebaseToken = await pushSubscription();
  if (!firebaseToken) return;
  session().setPushToken(firebaseToken);
  if (!session().hasToken) return;
  await request({
    method: "post",
    url: ApiUrl.firebaseToken(),
    body: { firebaseToken },
    attempts: 1,
    reportStatus: "never",
    storeCookie: "never",
    read: () => true,
  });
}
