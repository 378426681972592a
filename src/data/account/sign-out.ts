import type { Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { request } from "../http/request";
import { session } from "./session";

/** Tells the server that the account leaves this device. One that has signed it out already (403) has done so. */
export const signOutOfServer = (): Promise<Outcome> =>
  request({
    method: "POST",
    url: api`auth/logout`,
    body: { firebaseToken: session().pushToken ?? "" },
    success: [200, 403],
  });
