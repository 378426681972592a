import { useSyncExternalStore } from "react";
import { session, signedIn } from "~/data/session";
import { FeedScreen } from "../feed/feed-screen";
import { SignInScreen } from "../sign-in/sign-in-screen";

interface HomeShellProps {
  linkPath: string;
  openedFromNotification: boolean;
}

export function HomeShell(_: HomeShellProps) {
  const isMember = useSyncExternalStore(signedIn.listen, () => session().hasToken);
  return isMember ? <FeedScreen /> : <SignInScreen />;
}
