import type { Reply } from "../http/http-wrapper";
import { type Field, integer, list, text } from "../record";
import { box } from "../session";
import { entry } from "./box";

/** A copy that this build can't read counts as none. */
function readBody<T>(type: Field<T | null>, body: string): T | null {
  try {
    return type.rules.read(JSON.parse(body));
  } catch {
    return null;
  }
}

/** The last good reply to a request, in the server's own words: for a start without a connection, or to spare one. */
export function replyCopy<T>(
  key: string,
  type: Field<T | null>,
  lasts: { since: string; milliseconds: number } | null = null,
) {
  const bodyEntry = entry(key, text, "");
  const since = lasts && entry(lasts.since, integer, 0);
  const isOver = () => lasts && since && Date.now() - box().get(since) > lasts.milliseconds;

  return {
    /** Reads a reply for its request, and keeps it when it could be read. */
    keep(reply: Reply): T | null {
      const found = type.rules.read(reply.json);
      if (found === null) return null;
      box().put(bodyEntry, reply.body);
      if (since) box().put(since, Date.now());
      return found;
    },
    /** Null when there is none, or it is too old. */
    get(): T | null {
      const body = box().get(bodyEntry);
      return body && !isOver() ? readBody(type, body) : null;
    },
  };
}

/** The pages of a list in the server's own words, in the order in which they came. */
export function pageCopies<T>(key: string, type: Field<T | null>) {
  const bodies = entry(key, list(text), []);
  return {
    get: (): T[] =>
      box()
        .get(bodies)
        .map((body) => readBody(type, body))
        .filter((page) => page !== null),
    add: (body: string) => box().update(bodies, (all) => [...all, body]),
    /** Begins anew with a first page. */
    start: (body: string) => box().put(bodies, [body]),
    clear: () => box().delete(bodies),
  };
}
