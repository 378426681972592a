import { useSyncExternalStore } from "react";
import { session, signedIn } from "~/data/session";
import { FeedScreen } from "../feed/feed-screen";
import { SignInScreen } from "../sign-in/sign-in-screen";

export function HomeShell() {
  const isMember = useSyncExternalStore(signedIn.listen, () => session().hasToken);
  return isMember ? <FeedScreen /> : <SignInScreen />;
}
