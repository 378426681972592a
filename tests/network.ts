import { ApiUrl } from "~/core/api-url";
import { request } from "~/data/http/request";
import { installAccount, startSession } from "~/data/session";
import { settings } from "~/platform/settings";
import { createApp } from "../server/app";
import { createSampleServer } from "../server/sample";
import { mediaPort, pageSettings } from "../server/settings";

/**
 * Connects the app's requests to a sample network of their own, through the same server code that serves the app.
 * `between` may answer a request itself, or return nothing to let it pass.
 */
export function connectToSampleNetwork(
  between: (request: Request) => Response | Promise<Response> | undefined = () => undefined,
): void {
  Object.assign(settings, pageSettings);
  const sample = createSampleServer();
  const app = createApp(sample);
  globalThis.fetch = async (input, init) => {
    const request = new Request(input, init);
    const isMedia = new URL(request.url).port === String(mediaPort);
    return (await between(request)) ?? (isMedia ? sample.media : app).fetch(request);
  };
}

/** Signs in with one of the sample network's numbers, from 1 up. Beside another account the page starts anew. */
export async function signIn(number: number): Promise<void> {
  const mobile = `+98912000${String(number).padStart(4, "0")}`;
  const ask = <T>(url: string, body: object, read: (json: { jwtToken: string }) => T) =>
    request({ method: "post", url, body, read: (reply) => read(reply.json as { jwtToken: string }) });
  process.env.SAMPLE_CODE = "12345";
  await ask(ApiUrl.loginMobileNumber(), { mobile }, () => true);
  const token = await ask(ApiUrl.loginFetchActivities(), { mobile, otp: "12345" }, (json) => json.jwtToken);
  await installAccount(token!, "", () => {});
  await startSession();
}

/** A session token as the app reads it; the sample server itself would not accept it. */
export const tokenOf = (userName: string): string =>
  ["{}", JSON.stringify({ sub: userName }), "signature"].map(btoa).join(".");

/** Who asks, by the token of a request. */
export const askedBy = (request: Request): string =>
  JSON.parse(atob(request.headers.get("authorization")!.split(".")[1]!)).sub;
