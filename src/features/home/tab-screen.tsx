import IconUserCircle from "@tabler/icons-react/icons/IconUserCircle";
import { memo } from "react";
import { session } from "~/data/account/session";
import { useIsSignedIn } from "~/ui/hooks/use-is-signed-in";
import { Notice } from "~/ui/loading/notice";
import { EmbeddedScreen } from "~/ui/navigation/embedded-screen";
import { enterTab, isForMembers } from "~/ui/navigation/enter-tab";
import type { Tab } from "~/ui/navigation/navigation";
import { text } from "./first-texts";

/** A tab's own screen. Some are for members only: a guest is asked to sign in. */
export const TabScreen = memo(function TabScreen({ tab }: { tab: Tab }) {
  const isSignedIn = useIsSignedIn();
  if (!isSignedIn && isForMembers(tab)) {
    return (
      <Notice
        Icon={IconUserCircle}
        message={text("Log in to see this page.")}
        action={text("Log in")}
        onAction={() => void enterTab(tab)}
      />
    );
  }
  if (tab !== "profile") return <EmbeddedScreen name={tab} given={{}} />;
  return <EmbeddedScreen name="profile" given={{ pageId: session().userName, seenIn: { list: "NULL" } }} />;
});
