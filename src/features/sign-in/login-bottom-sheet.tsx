import { Notifier } from "~/core/notifier";
import { text } from "~/core/translations";
import { session } from "~/data/session";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { open } from "~/ui/navigation";
import type { MobileEntry } from "./get-mobile-widget";

const nothing: MobileEntry = { digits: "", country: null };
/** Outlives the sheet, which a new language draws anew; and who left it finds their number again. */
const entry = new Notifier(nothing);

let current: Promise<void> | null = null;

/**
 * Lets the user sign in; resolves when the sheet has gone, and `session()` tells whether they did. Who asks while it
 * is open waits for the same one. Beside an account that is signed in, another is added and the page starts anew.
 */
export function loginBottomSheet(): Promise<void> {
  current ??= show().finally(() => {
    current = null;
  });
  return current;
}

async function show(): Promise<void> {
  const loaded = await whenLoaded(import("./login-screen"));
  if (!loaded) return;
  const { LoginScreen } = loaded;
  const sheet = open("sheet", ({ close }) => <LoginScreen entry={entry} onLogin={close} />, {
    label: text("Log in"),
  });
  await sheet.closed;
  if (session().hasToken) entry.set(nothing);
}
