import IconUserCircle from "@tabler/icons-react/icons/IconUserCircle";
import { type ComponentType, memo, useCallback, useEffect, useState } from "react";
import { type TextKey, text } from "~/core/translations";
import { ComingSoon } from "~/ui/coming-soon";
import { Spinner } from "~/ui/loading/spinner";
import type { Tab } from "~/ui/navigation";
import { Notice, RetryNotice } from "~/ui/small/notice";
import { useIsSignedIn } from "~/ui/use-is-signed-in";
import { HomeFeedScreen } from "../feed/home-feed-screen";
import { enterTab, isForMembers } from "./enter-tab";
import styles from "./tab-screen.module.css";

type LoadScreen = () => Promise<ComponentType>;

const soon =
  (title: TextKey): LoadScreen =>
  async () =>
  () => <ComingSoon title={text(title)} />;

/** Where the code of the tabs' screens is. But for the feed's, which most starts need, it loads when a tab is first seen. */
const screens: Record<Exclude<Tab, "feed">, LoadScreen> = {
  explore: soon("Explore"),
  chat: soon("Chat"),
  profile: async () => (await import("../profile/profile-screen")).ProfileScreen,
};

/** A tab's own screen. Some are for members only: a guest is asked to sign in. */
export const TabScreen = memo(function TabScreen({ tab }: { tab: Tab }) {
  const isSignedIn = useIsSignedIn();
  if (isSignedIn || !isForMembers(tab)) {
    return tab === "feed" ? <HomeFeedScreen /> : <LoadedScreen load={screens[tab]} />;
  }
  return (
    <Notice
      Icon={IconUserCircle}
      message={text("Sign in to see this page.")}
      action={text("Sign in")}
      onAction={() => void enterTab(tab)}
    />
  );
});

function LoadedScreen({ load }: { load: LoadScreen }) {
  const [Screen, setScreen] = useState<ComponentType | null>(null);
  const [hasFailed, setFailed] = useState(false);
  const start = useCallback(() => {
    setFailed(false);
    load().then(
      (loaded) => setScreen(() => loaded),
      (error) => {
        reportError(error);
        setFailed(true);
      },
    );
  }, [load]);
  useEffect(start, [start]);

  if (Screen) return <Screen />;
  if (!hasFailed) {
    return (
      <div className={styles.loading}>
        <Spinner />
      </div>
    );
  }
  return <RetryNotice onRetry={start} />;
}
