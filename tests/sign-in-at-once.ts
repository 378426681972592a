import "~/platform/stand-ins";
import { enterAccount } from "~/data/account/enter-account";
import { logIn, sendCodeTo } from "~/data/account/login";
import { startSession } from "~/data/session/session";
import { applyAppearance } from "~/data/settings/appearance";
import { introduceNewUser, leaveIntroduction } from "~/features/introduction/new-user";

/** Does what the app does from its very first start to the end of a sign-in, but for its screens. */
export async function signIn(number: string, code: string): Promise<void> {
  await startSession();
  applyAppearance();
  introduceNewUser();
  leaveIntroduction();
  await sendCodeTo(number);
  const login = await logIn(number, code);
  if (!login.ok) throw new Error(`The sign-in of ${number} was refused.`);
  await enterAccount(login.value);
}
