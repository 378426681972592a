import { Notifier } from "~/core/notifier";
import { noAnswer, type Outcome, refused, succeeded } from "~/core/outcome";
import { session } from "../account/session";
import type { Field } from "../record";
import { setCookie } from "./headers";
import { type Method, type Reply, type RequestOptions, send } from "./send";

/** One operation of the server: what it sends, and how its reply is read. */
export interface Operation<Value> extends Omit<RequestOptions, "body"> {
  method?: Method;
  url: string;
  /** Sent as JSON, or as a form. */
  body?: object | FormData;
  /** The statuses that mean that it worked. */
  success?: readonly number[];
  /** Here 401 and 403 speak of what was asked for, not of the session. */
  hasOwnRefusals?: boolean;
  /** What a reply that worked holds; null where it can't be read. Without it nothing is expected. */
  read?: (reply: Reply) => Value | null;
}

/** Told when the server no longer accepts the token: the app closes what is open and goes on as a guest. */
export const signedOut = new Notifier<void>(undefined);

/**
 * The server no longer accepts the token that a request went out with. Several may be under way then: only the first
 * answer signs the user out.
 */
export function endSession({ token }: Reply): void {
  if (token === null || token !== session().tokenValue) return;
  session().deleteTokens();
  signedOut.notify();
}

/** Sends it, looks at the reply in the one order that all operations share, and never throws. */
export async function request<Value = void>(operation: Operation<Value>): Promise<Outcome<Value>> {
  const { method = "GET", url, body, success = [200], hasOwnRefusals, read, ...options } = operation;
  const json = body instanceof FormData ? body : body && JSON.stringify(body);
  const reply = await send(method, url, { ...options, body: json });
  if (!reply) return noAnswer;
  const { status } = reply;
  const endsSession = !hasOwnRefusals && (status === 401 || status === 403);
  if (endsSession) endSession(reply);
  setCookie(session(), reply.headers.get("x-app-set-cookie"));
  if (endsSession && reply.token !== null) return { ...refused(status), isSaid: true };
  if (!success.includes(status)) return refused(status);
  if (!read) return succeeded(undefined as Value);
  try {
    const value = read(reply);
    return value === null ? refused(status) : succeeded(value);
  } catch (error) {
    reportError(error);
    return refused(status);
  }
}

/** Reads the body as a record. */
export const as =
  <T>(type: Field<T>) =>
  (reply: Reply): T =>
    type.rules.read(reply.json);
