import { useEffect, useSyncExternalStore } from "react";
import { session, signedIn } from "~/data/session";
import { FeedScreen } from "../feed/feed-screen";
import { loginBottomSheet } from "../sign-in/login-bottom-sheet";

interface HomeShellProps {
  linkPath: string;
  openedFromNotification: boolean;
}

export function HomeShell(_: HomeShellProps) {
  const isMember = useSyncExternalStore(signedIn.listen, () => session().hasToken);
  useEffect(() => {
    if (!isMember) void loginBottomSheet();
  }, [isMember]);
  return isMember ? <FeedScreen /> : null;
}
