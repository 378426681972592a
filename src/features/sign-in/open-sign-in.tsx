import { commonText as text } from "~/core/translations";
import { session, signedIn } from "~/data/session/session";
import { whenLoaded } from "~/ui/dialogs/with-loading";
import { open } from "~/ui/navigation/navigation";
import type { SignIn } from "./sign-in";

/** What a guest has left half-way: the sheet goes on from there when it is opened again. */
let unfinished: SignIn | null = null;
signedIn.listen(() => {
  unfinished = null;
});

let current: Promise<void> | null = null;

/**
 * Lets the user sign in; resolves when the sheet has gone, and `session()` tells whether they did. Who asks while it
 * is open waits for the same one. Beside an account that is signed in, another is added and the page starts anew.
 */
export function openSignIn(): Promise<void> {
  current ??= show().finally(() => {
    current = null;
  });
  return current;
}

async function show(): Promise<void> {
  const loaded = await whenLoaded(Promise.all([import("./sign-in"), import("./sign-in-steps")]));
  if (!loaded) return;
  const [{ SignIn }, { SignInSteps }] = loaded;
  const signIn = unfinished ?? new SignIn();
  unfinished = signIn;
  const sheet = open("sheet", ({ close }) => <SignInSteps signIn={signIn} onSignedIn={close} />, {
    label: text("Log in"),
  });
  await sheet.closed;
  if (!session().hasToken) return;
  // Whoever turned away from adding another account begins anew the next time.
  signIn.close();
  unfinished = null;
}
