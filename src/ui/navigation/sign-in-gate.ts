import { session } from "~/data/session/session";

/** Shows the sign-in; resolves when the user has signed in or turned away. */
type ShowSignIn = () => Promise<void>;

let showSignIn: ShowSignIn | null = null;

/** The sign-in feature tells how it is shown. */
export function provideSignIn(show: ShowSignIn): void {
  showSignIn = show;
}

/** Lets the user sign in, also beside an account that is there already. */
export const signIn = async (): Promise<void> => showSignIn?.();

/**
 * For everything that needs an account: `if (await ensureSignedIn()) like()`. A guest gets to sign in first, and what
 * was asked goes on afterwards.
 */
export async function ensureSignedIn(): Promise<boolean> {
  if (!session().hasToken) await signIn();
  return session().hasToken;
}
