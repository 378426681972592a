import type { Field } from "../record";
import { session } from "../session";
import { setCookie } from "./headers";
import { HttpWrapper, type Reply, type RequestOptions } from "./http-wrapper";
import { checkStatusCode } from "./status";

/** One operation of the server: what it sends, and what each outcome gives. */
export interface Operation<T> extends Omit<RequestOptions, "body"> {
  method?: "get" | "post" | "delete";
  url: string;
  /** Sent as JSON, or as a form. */
  body?: object | FormData;
  /** The statuses that mean that it worked. */
  success?: readonly number[];
  /** Whether the status is shown to the user and, for a refused token, signs out. */
  reportStatus?: "always" | "onSuccess" | "never";
  storeCookie?: "onSuccess" | "always" | "never";
  /** The result of a reply that worked. What can't be read counts as no result. */
  read: (reply: Reply) => T;
  /** The result of any other status; null where nothing is given. */
  otherwise?: (reply: Reply) => T | null;
}

/** Sends it, looks at the reply in the one order that all operations share, and never throws. */
export async function request<T>(operation: Operation<T>): Promise<T | null> {
  const {
    method = "get",
    url,
    body,
    success = [200],
    reportStatus = "always",
    storeCookie = "onSuccess",
    read,
    otherwise,
    ...options
  } = operation;
  const reply = await HttpWrapper[method](url, {
    ...options,
    body: body instanceof FormData ? body : body && JSON.stringify(body),
  });
  if (!reply) return null;
  const worked = success.includes(reply.status);
  if (reportStatus === "always" || (reportStatus === "onSuccess" && worked)) checkStatusCode(reply);
  if (storeCookie === "always" || (storeCookie === "onSuccess" && worked)) {
    setCookie(session(), reply.headers.get("x-app-set-cookie"));
  }
  try {
    return worked ? read(reply) : (otherwise?.(reply) ?? null);
  } catch (error) {
    reportError(error);
    return null;
  }
}

/** Reads the body as a record. */
export const as =
  <T>(type: Field<T>) =>
  (reply: Reply): T =>
    type.rules.read(reply.json);
