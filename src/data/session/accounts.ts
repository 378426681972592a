import { digest } from "~/core/digest";
import { storageKey } from "~/core/storage-keys";
import { type Infer, list, record, text } from "../record";
import { Box, entry } from "../store/box";

/** One signed-in account of this device. */
export const AccountData = record({ userName: text, profilePicture: text, dbName: text }, 48);
export type AccountData = Infer<typeof AccountData>;

const accounts = entry(storageKey("dbKeyListAccounts"), list(AccountData), []);
const activeBox = entry(storageKey("dbNameApplication"), text, "");

const primaryBox = () => Box.open(storageKey("primaryDBApplication"));

/** The name of an account's own box. */
export const accountBoxName = async (userName: string): Promise<string> =>
  Array.from(await digest("SHA-1", `${userName}DBTavloApp`), (byte) =>
    byte.toString(16).padStart(2, "0"),
  ).join("");

/** Newest first. */
export const listAccounts = async (): Promise<AccountData[]> => (await primaryBox()).get(accounts);

export async function keepAccount(account: AccountData): Promise<void> {
  const box = await primaryBox();
  const others = box.get(accounts).filter(({ userName }) => userName !== account.userName);
  box.put(accounts, [account, ...others]);
  await box.flush();
}

/** Shows the account with its new picture in the list of accounts. */
export async function setAccountPicture(userName: string, profilePicture: string): Promise<void> {
  const box = await primaryBox();
  box.update(accounts, (known) =>
    known.map((account) => (account.userName === userName ? { ...account, profilePicture } : account)),
  );
}

/** `name` is that of the account's box. */
export async function forgetAccount(name: string): Promise<void> {
  const box = await primaryBox();
  box.update(accounts, (known) => known.filter(({ dbName }) => dbName !== name));
  await box.flush();
}

/** The name of the active account's box; the default box where nobody has signed in yet. */
export const getActiveBoxName = async (): Promise<string> =>
  (await primaryBox()).get(activeBox) || storageKey("dbName");

export async function setActiveBoxName(name: string): Promise<void> {
  const box = await primaryBox();
  box.put(activeBox, name);
  await box.flush();
}
