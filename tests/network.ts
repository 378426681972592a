import { api } from "~/core/server-address";
import { request } from "~/data/http/request";
import { installAccount, startSession } from "~/data/session/session";
import { settings } from "~/platform/settings";
import { createApp } from "../server/app";
import { createSampleServer } from "../server/sample";
import { mediaPort, pageSettings } from "../server/settings";

/** The older request object, as far as the app uses it: uploads take the same road as all other requests. */
class UploadRequest {
  readonly upload: { onprogress?: (event: { loaded: number; total: number }) => void } = {};
  onload = () => {};
  onerror = () => {};
  onabort = () => {};
  onloadend = () => {};
  status = 0;
  response = new ArrayBuffer();
  #address = "";
  readonly #sent = new Headers();
  #received = new Headers();
  #isAborted = false;

  open(_method: "POST", address: URL): void {
    this.#address = address.href;
  }

  setRequestHeader(name: string, value: string): void {
    this.#sent.set(name, value);
  }

  getAllResponseHeaders(): string {
    return [...this.#received].map(([name, value]) => `${name}: ${value}\r\n`).join("");
  }

  abort(): void {
    this.#isAborted = true;
    this.onabort();
    this.onloadend();
  }

  async send(body: FormData): Promise<void> {
    this.upload.onprogress?.({ loaded: 1, total: 2 });
    try {
      const form = new Response(body);
      const bytes = await form.arrayBuffer();
      // What was broken off before it was all out doesn't arrive.
      if (this.#isAborted) return;
      this.upload.onprogress?.({ loaded: 2, total: 2 });
      this.#sent.set("content-type", form.headers.get("content-type")!);
      this.#sent.set("content-length", String(bytes.byteLength));
      const answer = await fetch(this.#address, { method: "POST", headers: this.#sent, body: bytes });
      if (answer.type === "error") throw new Error("The connection was lost.");
      this.status = answer.status;
      this.#received = answer.headers;
      this.response = await answer.arrayBuffer();
      this.onload();
    } catch {
      this.onerror();
    }
    this.onloadend();
  }
}

/** Asks the network itself. */
export type Pass = () => Promise<Response>;

/** The connection breaks off before a request arrives, or before its answer does. */
export const loseRequest = async (): Promise<Response> => {
  throw new TypeError("The connection was lost.");
};
export const loseAnswer = (pass: Pass): Promise<Response> => pass().then(loseRequest);

/** Answers with a page of posts that lacks the first two, and not before it is to `arrive`. */
export function latePage() {
  let arrive = () => {};
  const slow = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  const answer = async (pass: Pass): Promise<Response> => {
    const page = await (await pass()).json();
    page.contentMetadataResources.content.splice(0, 2);
    await slow;
    return Response.json(page);
  };
  return { arrive, answer };
}

/**
 * Connects the app's requests to a sample network of their own, through the same server code that serves the app.
 * `between` may answer a request itself, or return nothing to let it pass. With `pass` it gets the network's own answer,
 * to hold it back or to lose it.
 */
export function connectToSampleNetwork(
  between: (request: Request, pass: Pass) => Response | Promise<Response> | undefined = () => undefined,
): void {
  Object.assign(settings, pageSettings);
  Object.assign(globalThis, { XMLHttpRequest: UploadRequest });
  const sample = createSampleServer();
  const app = createApp(sample);
  globalThis.fetch = async (input, init) => {
    const request = new Request(input, init);
    const isMedia = new URL(request.url).port === String(mediaPort);
    const pass = async () => (isMedia ? sample.media : app).fetch(request);
    return (await between(request, pass)) ?? pass();
  };
}

/** Signs in with one of the sample network's numbers, from 1 up. Beside another account the page starts anew. */
export async function signIn(number: number): Promise<void> {
  const mobile = `+98912000${String(number).padStart(4, "0")}`;
  const read = (reply: { json: unknown }) => (reply.json as { jwtToken: string }).jwtToken;
  process.env.SAMPLE_CODE = "12345";
  await request({ method: "POST", url: api`auth`, body: { mobile } });
  const url = api`auth/login-fetch-activities`;
  const token = await request({ method: "POST", url, body: { mobile, otp: "12345" }, read });
  if (!token.ok) throw new Error("The sample network refused the sign-in.");
  await installAccount(token.value, "", () => {});
  await startSession();
}

/** A session token as the app reads it; the sample server itself would not accept it. */
export const tokenOf = (userName: string): string =>
  ["{}", JSON.stringify({ sub: userName }), "signature"].map(btoa).join(".");

/** Who asks, by the token of a request. */
export const askedBy = (request: Request): string =>
  JSON.parse(atob(request.headers.get("authorization")!.split(".")[1]!)).sub;
