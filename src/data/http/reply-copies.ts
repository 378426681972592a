import { ageOf } from "~/core/age";
import { type Outcome, succeeded } from "~/core/outcome";
import { language } from "~/core/translations";
import { anything, type Field, integer, text } from "../record";
import { box } from "../session/session";
import { Box, entry } from "../store/box";
import { sessionRequest } from "./request";
import type { Reply } from "./send";

/** Copies are large, so they have a box of their own beside the account's: no start waits for it. */
const copies = () => Box.open(`${box().name}.copies`);

export function changeCopies(change: (copies: Box) => void): void {
  copies().then(change).catch(reportError);
}

/** Forgets all that the server has said to the account. */
export async function clearCopies(): Promise<void> {
  const held = await copies();
  for (const key of held.keys()) held.delete({ key });
  await held.flush();
}

interface Kept {
  postId?: string;
  storyId?: string;
  staticMetadata?: { page?: { pageId?: string } | null } | null;
}

/** Takes a post or story that has been deleted, or the posts of a page that was blocked, off every list that is kept. */
export const dropFromCopies = (id: string): void =>
  changeCopies((held) => {
    const isLeft = (one: Kept | null) =>
      one?.postId !== id && one?.storyId !== id && one?.staticMetadata?.page?.pageId !== id;
    for (const key of held.keys()) {
      const body = held.get(entry(key, anything));
      // When a copy was made lies beside it.
      if (typeof body !== "string" || !body.includes(id)) continue;
      const left = JSON.parse(body, (_, value) => (Array.isArray(value) ? value.filter(isLeft) : value));
      held.put(entry(key, text), JSON.stringify(left));
    }
  });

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
  /** What it names, it names in this language. */
  const spoken = entry(`${key} language`, text, "");

  const copy = {
    /** Reads a reply for its request, and keeps it when it could be read. */
    keep(reply: Reply): T | null {
      const found = type.rules.read(reply.json);
      if (found === null) return null;
      const now = Date.now();
      changeCopies((held) => {
        held.put(bodyEntry, reply.body);
        if (!since) return;
        held.put(since, now);
        held.put(spoken, language.value);
      });
      return found;
    },
    /** Null when there is none, or it is too old. */
    async get(): Promise<T | null> {
      const held = await copies();
      const isOver =
        since && (ageOf(held.get(since)) > lasts.milliseconds || held.get(spoken) !== language.value);
      const body = held.get(bodyEntry);
      return body && !isOver ? readBody(type, body) : null;
    },
    /** The copy, or the server's answer where there is none. */
    async load(url: string): Promise<Outcome<T>> {
      const kept = await copy.get();
      return kept === null ? sessionRequest({ url, read: copy.keep }) : succeeded(kept);
    },
  };
  return copy;
}

/**
 * The pages of a list in the server's own words, in the order in which they came. Each has a key of its own: one more
 * leaves the others as they are.
 */
export function pageCopies<T>(key: string, type: Field<T | null>) {
  const all = function* (held: Box) {
    for (let index = 0; held.has({ key: `${key} ${index}` }); index++) yield pageEntry(index);
  };
  const pageEntry = (index: number) => entry(`${key} ${index}`, text, "");
  const clear = (held: Box) => {
    for (const page of [...all(held)]) held.delete(page);
  };
  return {
    async get(): Promise<T[]> {
      const held = await copies();
      return [...all(held)].map((page) => readBody(type, held.get(page))).filter((page) => page !== null);
    },
    /** `goesOn` tells whether it follows the last one that is kept: any other would leave a gap. */
    add: (body: string, goesOn = (_last: T) => true) =>
      changeCopies((held) => {
        const pages = [...all(held)];
        const last = pages.length > 0 && readBody(type, held.get(pages.at(-1)!));
        if (!last || goesOn(last)) held.put(pageEntry(pages.length), body);
      }),
    /** Begins anew with a first page. */
    start: (body: string) =>
      changeCopies((held) => {
        clear(held);
        held.put(pageEntry(0), body);
      }),
    /** Brings the pages up to date with what has changed since they came. `change` gets each as the server wrote it. */
    change: (change: (page: Record<string, unknown>) => void) =>
      changeCopies((held) => {
        for (const page of all(held)) {
          const json = JSON.parse(held.get(page));
          change(json);
          held.put(page, JSON.stringify(json));
        }
      }),
    clear: () => changeCopies(clear),
  };
}
