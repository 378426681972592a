import IconUserCircle from "@tabler/icons-react/icons/IconUserCircle";
import { memo, useState } from "react";
import { session } from "~/data/session/session";
import { useIsSignedIn } from "~/ui/hooks/use-is-signed-in";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Notice } from "~/ui/loading/notice";
import { EmbeddedScreen } from "~/ui/navigation/embedded-screen";
import { enterTab, isForMembers } from "~/ui/navigation/enter-tab";
import { type Tab, useIsInView } from "~/ui/navigation/navigation";
import { exploreIsCovered } from "./covered-explore";
import { text } from "./first-texts";

/** A tab's own screen, from when it is first seen. */
export function TabScreen({ tab }: { tab: Tab }) {
  const isCovered = useNotifier(exploreIsCovered) && tab === "explore";
  const isSeen = useIsInView() && !isCovered;
  const [wasSeen, setSeen] = useState(isSeen);
  if (isSeen && !wasSeen) setSeen(true);
  return wasSeen && <OwnScreen tab={tab} />;
}

/** Some are for members only: a guest is asked to sign in. */
const OwnScreen = memo(function OwnScreen({ tab }: { tab: Tab }) {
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
