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

/** A session token as the app reads it; the sample server itself would not accept it. */
export const tokenOf = (userName: string): string =>
  ["{}", JSON.stringify({ sub: userName }), "signature"].map(btoa).join(".");

/** Who asks, by the token of a request. */
export const askedBy = (request: Request): string =>
  JSON.parse(atob(request.headers.get("authorization")!.split(".")[1]!)).sub;
