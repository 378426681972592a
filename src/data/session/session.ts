import { Notifier } from "~/core/notifier";
import { plainKeys, storageKey } from "~/core/storage-keys";
import type { ThemeType } from "~/core/theme";
import type { Language } from "~/core/translations";
import { enumeration, type Field, text } from "../record";
import { Box, entry } from "../store/box";
import { accountBoxName, forgetAccount, getActiveBoxName, keepAccount, setActiveBoxName } from "./accounts";
import { parseJwt } from "./jwt";

const tokenEntry = { ...entry(storageKey("token"), text), secret: true };
/** Where pushes for the account go. The server is told it again at a sign-out. */
const pushTokenEntry = { ...entry(storageKey("tokenFirebase"), text), secret: true };

/** The look of the app goes from an account to the guest after it. */
export const languageSetting = entry(plainKeys.language, text as Field<Language | null>);
export const themeSetting = entry(
  storageKey("dBKeysTheme"),
  enumeration<ThemeType>({ dark: "dark", light: "light" }, 9),
  "dark",
);

/**
 * The active account (or the guest) with its box and token. What runs for it ends with `ended`; an answer that
 * comes later finds another session, or none, and is dropped.
 */
export class Session {
  readonly #end = new AbortController();
  readonly #signOut = new AbortController();
  #token: string | null;

  constructor(readonly box: Box) {
    this.#token = box.get(tokenEntry);
  }

  get ended(): AbortSignal {
    return this.#end.signal;
  }

  /** Comes with the end, or before it where the server no longer accepts the token: the page then starts anew. */
  get signedOut(): AbortSignal {
    return this.#signOut.signal;
  }

  get tokenValue(): string | null {
    return this.#token;
  }

  get hasToken(): boolean {
    return this.tokenValue !== null;
  }

  /** Empty for a guest. */
  get userName(): string {
    const token = this.tokenValue;
    try {
      return token ? String(parseJwt(token).sub ?? "") : "";
    } catch {
      return "";
    }
  }

  get pushToken(): string | null {
    return this.box.get(pushTokenEntry);
  }

  setToken(token: string): void {
    this.#token = token;
    this.box.put(tokenEntry, token);
  }

  setPushToken(token: string): void {
    this.box.put(pushTokenEntry, token);
  }

  /** Signs the user out on this device; the box stays. */
  deleteTokens(): void {
    const isLatest = this.box.get(tokenEntry) === this.#token;
    this.#token = null;
    this.#signOut.abort();
    // The account may have signed in again while the refusal of its old token was on the way.
    if (!isLatest) return;
    this.box.delete(tokenEntry);
    this.box.delete(pushTokenEntry);
  }

  /**
   * Stops what runs for the account. Resolves when everything that already had its answer has dealt with it, so that
   * `session()` and `box()` are still this account's for whoever reads them right after an answer.
   */
  async end(): Promise<void> {
    this.#end.abort();
    this.#signOut.abort();
    await new Promise((resolve) => setTimeout(resolve));
  }
}

let current: Session | null = null;

export function session(): Session {
  if (!current) throw new Error("No session is open.");
  return current;
}

/** The box of the active account. */
export const box = (): Box => session().box;

/** Told when another account was recorded as active: the page starts anew for it. */
export const accountChanged = new Notifier<void>(undefined);

/** Told when a guest has become the active account, with the page going on. */
export const signedIn = new Notifier<void>(undefined);

/** Goes on with the account that was active last. One that has been signed out shows nothing: a guest takes over. */
export async function startSession(): Promise<void> {
  const last = new Session(await Box.open(await getActiveBoxName()));
  current = last.hasToken ? last : new Session(await guestBoxAfter(last.box));
}

/** A guest has a box of their own. Of the account before they get its look alone; the rest waits until it signs in again. */
async function guestBoxAfter(last: Box): Promise<Box> {
  const guest = await Box.open(storageKey("dbName"));
  if (guest === last) return guest;
  guest.put(languageSetting, last.get(languageSetting));
  guest.put(themeSetting, last.get(themeSetting));
  // A phone without room asks for it again at the next start.
  Promise.all([forgetAccount(last.name), setActiveBoxName(guest.name)]).catch(reportError);
  return guest;
}

/** Ends what runs for the active account and starts the page anew with another one. */
export async function switchAccount(boxName: string): Promise<void> {
  const leaving = session();
  const next = new Session(await Box.open(boxName));
  await leaving.end();
  try {
    await Promise.all([leaving.box.flush(), next.box.flush()]);
    await setActiveBoxName(boxName);
  } finally {
    // Nothing runs any more: the page starts anew even when storage refused, then with the account it had.
    accountChanged.notify();
  }
}

/**
 * Makes the account of a fresh token the active one. `fill` writes what the sign-in brought into the account's own
 * box, before anything reads it. A guest's page goes on; beside another account the page starts anew.
 */
export async function installAccount(
  token: string,
  profilePicture: string,
  fill: (accountBox: Box) => void | Promise<void>,
): Promise<void> {
  const userName = String(parseJwt(token).sub ?? "");
  if (!userName) throw new Error("The token names no user.");
  const guest = session();
  const dbName = await accountBoxName(userName);
  const accountBox = await Box.open(dbName);
  const account = new Session(accountBox);
  account.setToken(token);
  await fill(accountBox);
  await accountBox.flush();
  await keepAccount({ userName, profilePicture, dbName });
  const wasGuest = guest.box.name === storageKey("dbName") || guest.box === accountBox;
  if (!wasGuest) return switchAccount(dbName);
  await setActiveBoxName(dbName);
  await guest.end();
  current = account;
  signedIn.notify();
}
