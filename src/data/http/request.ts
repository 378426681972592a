import { Notifier } from "~/core/notifier";
import { noAnswer, type Outcome, refused, succeeded } from "~/core/outcome";
import type { Field } from "../record";
import { session } from "../session/session";
import { lookForServer, noteAnswer } from "./look-for-server";
import { type Method, type Reply, type RequestOptions, send } from "./send";

/** One operation of the server: what it sends, and how its reply is read. */
export interface Operation<Value> extends Omit<RequestOptions, "body"> {
  method?: Method;
  url: string;
  /** Sent as JSON, or as a form. */
  body?: object | FormData;
  /** The statuses that mean that it worked. */
  success?: readonly number[];
  /** What a reply that worked holds; null where it can't be read. Without it nothing is expected. */
  read?: (reply: Reply) => Value | null;
}

/** Told when the server no longer accepts the token: the page starts anew for a guest. */
export const signedOut = new Notifier<void>(undefined);

/**
 * The server no longer accepts the token that a request went out with. Several may be under way then: only the first
 * answer signs the user out. False where the reply doesn't speak of a session.
 */
export function endSession({ token, isFromApi }: Reply): boolean {
  if (!isFromApi || token === null) return false;
  if (token === session().tokenValue) {
    session().deleteTokens();
    signedOut.notify();
  }
  return true;
}

/** Looks at the reply in the one order that all operations share. */
function judge<Value>({ success = [200], read }: Operation<Value>, reply: Reply): Outcome<Value> {
  const { status } = reply;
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

async function exchange(operation: Operation<unknown>): Promise<Reply | null> {
  const { method = "GET", url, body, success: _, read: __, ...options } = operation;
  const { ended } = session();
  const reply = await send(method, url, {
    ...options,
    body: body instanceof FormData ? body : body && JSON.stringify(body),
  });
  if (reply) noteAnswer(url);
  else if (!ended.aborted && !options.signal?.aborted) void lookForServer(url);
  return reply;
}

/** Never throws, and never signs the user out: a refusal speaks of what was asked for. */
export async function request<Value = void>(operation: Operation<Value>): Promise<Outcome<Value>> {
  const reply = await exchange(operation);
  return reply ? judge(operation, reply) : noAnswer;
}

/** The same for operations whose 401 or 403 says that the server no longer accepts the token: that ends the session. */
export async function sessionRequest<Value = void>(operation: Operation<Value>): Promise<Outcome<Value>> {
  const reply = await exchange(operation);
  if (!reply) return noAnswer;
  const { status } = reply;
  const hasEnded = (status === 401 || status === 403) && endSession(reply);
  return hasEnded ? { ...refused(status), isSaid: true } : judge(operation, reply);
}

/** Reads the body as a record. */
export const as =
  <T>(type: Field<T>) =>
  (reply: Reply): T =>
    type.rules.read(reply.json);
