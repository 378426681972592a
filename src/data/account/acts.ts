import { Notifier } from "~/core/notifier";
import { noAnswer, type Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { as, request } from "../http/request";
import { sendOrAsk } from "../http/send";
import { truth } from "../record";
import { box, session } from "../session/session";
import { entry } from "../store/box";
import { replaceInteractions, type savedPosts, watchInteractions } from "./interaction-sets";
import { Interactions } from "./login";

/** Whether something may have happened on the server that this device doesn't know of. */
const isUnsettled = entry(storageKey("unsettledActs"), truth, false);

/** Told after everything that the account has done was loaded anew. */
export const interactionsLoaded = new Notifier<Interactions | null>(null);

let underWay = 0;
/** How many acts have ended since the app started. */
let ended = 0;

/** Asks the server for all that the account has done. */
export async function loadInteractions(): Promise<Outcome<Interactions>> {
  const endedBefore = ended;
  const hasChanged = watchInteractions();
  const known = await request({ url: api`me/initial_state`, timeout: 90_000, read: as(Interactions) });
  if (!known.ok) return known;
  // What was done meanwhile, here or elsewhere, may be missing there: it is asked for again the next time.
  if (underWay > 0 || ended !== endedBefore || hasChanged()) return noAnswer;
  replaceInteractions(known.value);
  interactionsLoaded.set(known.value);
  return known;
}

let isHearing = false;

/**
 * The server has listed things that the account has saved. Where another device has added one that isn't known here yet,
 * its record is fetched: without that it can't be taken off. That may take long, and nobody waits for it.
 */
export async function hearOf(set: typeof savedPosts, listed: readonly string[]): Promise<void> {
  if (isHearing || listed.every(set.has)) return;
  isHearing = true;
  await loadInteractions();
  isHearing = false;
}

/** Brings device and server to agree again where the answer to an act was lost. Called whenever the server can be reached. */
export async function settleActs(): Promise<void> {
  if (underWay > 0 || !session().hasToken || !box().get(isUnsettled)) return;
  if ((await loadInteractions()).ok) box().put(isUnsettled, false);
}

/**
 * Sends something that changes the account: a like, a follow. It may have happened although no answer came, also where
 * the app was closed meanwhile: then the server is asked, at once or as soon as it can be reached. Nothing is sent twice, and nobody waits for a dead line
 * longer than for one request.
 */
export async function act<Value>(send: () => Promise<Outcome<Value>>): Promise<Outcome<Value>> {
  const isClear = underWay === 0 && !box().get(isUnsettled);
  box().put(isUnsettled, true);
  underWay++;
  const sendOne = async () => {
    const outcome = await send();
    underWay--;
    ended++;
    return outcome;
  };
  const outcome = await sendOrAsk(sendOne, async () => void (await settleActs()));
  const isKnown = outcome.ok || outcome.why !== "offline";
  if (isKnown && isClear && underWay === 0) box().put(isUnsettled, false);
  return outcome;
}
