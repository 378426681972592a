import { Notifier } from "~/core/notifier";
import { isNewUser } from "~/data/account/account-values";
import { hasCookie } from "~/data/http/headers";
import { box } from "~/data/session/session";

/** Whether the introduction stands in front of the app. */
export const showsIntroduction = new Notifier(false);

/** Decided once, at the very first start: a later one goes straight into the app. */
export function introduceNewUser(): void {
  if (box().get(isNewUser) !== null) return;
  const isNew = !hasCookie();
  box().put(isNewUser, isNew);
  showsIntroduction.set(isNew);
}

export function leaveIntroduction(): void {
  box().put(isNewUser, false);
  showsIntroduction.set(false);
}
