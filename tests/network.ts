import { createApp } from "../server/app";
import { createSampleServer } from "../server/sample";

/**
 * Connects the app's requests to a sample network of their own, through the same server code that serves the app.
 * `between` may answer a request itself, or return nothing to let it pass.
 */
export function connectToSampleNetwork(
  between: (request: Request) => Response | Promise<Response> | undefined = () => undefined,
): void {
  const app = createApp(createSampleServer());
  globalThis.fetch = async (input, init) => {
    const request = new Request(input, init);
    return (await between(request)) ?? app.fetch(request);
  };
}
