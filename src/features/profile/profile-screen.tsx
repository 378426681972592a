import IconDots from "@tabler/icons-react/icons/IconDots";
import IconLink from "@tabler/icons-react/icons/IconLinkOff";
import IconLock from "@tabler/icons-react/icons/IconLock";
import { useContext, useEffect } from "react";
import type { SeenIn } from "~/data/posts/seen-in";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { track } from "~/data/reports/tracking";
import { IconButton } from "~/ui/buttons/icon-button";
import { useIsSignedIn } from "~/ui/hooks/use-is-signed-in";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { useOtherDevices } from "~/ui/hooks/use-other-devices";
import { FailureNotice, Notice } from "~/ui/loading/notice";
import { LayerContext, useIsInView } from "~/ui/navigation/navigation";
import { SafeArea } from "~/ui/navigation/safe-area";
import { Screen } from "~/ui/navigation/screen";
import type { Screens } from "~/ui/navigation/screens";
import { useRelation } from "~/ui/people/use-relation";
import { PostListView } from "~/ui/posts/post-list-view";
import { FirstPost } from "./first-post";
import { messageAboutPage } from "./from-other-devices";
import { Profile } from "./profile";
import { LoadingHeader, ProfileHeader } from "./profile-header";
import { openProfileMenu } from "./profile-menu";
import { text } from "./texts";

/** The page of an account, the user's own or another. */
export function ProfileScreen({ pageId, url, seenIn, postId = "" }: Screens["profile"]) {
  const profile = useOwn(() => new Profile(pageId, url));
  const { page } = useNotifier(profile.state);
  const { isLoaded, failure } = useNotifier(profile.posts.state);
  const { isBlocked } = useRelation(profile.named);
  useIsSignedIn();
  useOtherDevices(useIsInView(), (event) => messageAboutPage(profile, event));

  useEffect(() => sendAnalyticsEvent("profile_screen"), []);
  const isFound = seenIn.list === "SEARCH_PAGE";
  useEffect(() => {
    const origin: SeenIn = { list: seenIn.list, about: isFound ? seenIn.about : postId };
    track({ action: "PAGE_VIEW", seenIn: origin, object: pageId, type: "FEED" });
  }, [seenIn, isFound, pageId, postId]);
  const reportPreview = (object: string) => {
    const origin: SeenIn = { list: seenIn.list, about: isFound ? seenIn.about : null };
    track({ action: "POST_PREVIEW", seenIn: origin, object, objectMeta: pageId, type: "PAGE_RECENT" });
  };

  const { isOwn } = profile;
  if (!isLoaded && failure?.status === 404 && !isOwn) return <NotFound />;
  if (!isLoaded && failure) {
    // Without the own page, too, there are settings and a way to log out.
    const menu = isOwn && (
      <IconButton name={text("More")} onClick={() => openProfileMenu(profile)}>
        <IconDots size={25} />
      </IconButton>
    );
    return (
      <Screen title={pageId} actions={menu}>
        <FailureNotice failure={failure} onRetry={() => void profile.posts.refresh()} />
      </Screen>
    );
  }
  const header = page ? (
    <ProfileHeader profile={profile} page={page} isSuggested={seenIn.list === "SUGGEST_PAGE"} />
  ) : (
    <LoadingHeader profile={profile} />
  );
  return (
    <SafeArea>
      {isBlocked ? (
        header
      ) : (
        <PostListView
          list={profile.posts}
          header={header}
          layout="firstLarge"
          seenIn={{ list: "PAGE_RECENT", about: pageId }}
          onSeen={reportPreview}
          empty={<NoPosts profile={profile} />}
        />
      )}
    </SafeArea>
  );
}

function NoPosts({ profile }: { profile: Profile }) {
  const { isRequested } = useRelation(profile.named);
  if (profile.isOwn) return <FirstPost />;
  if (profile.mayWatch) return text("Nothing here yet");
  return (
    <Notice
      Icon={IconLock}
      title={text("This account is private")}
      message={
        isRequested
          ? text("You will see its posts once your request is accepted.")
          : text("Follow it to see its posts.")
      }
    />
  );
}

function NotFound() {
  const layer = useContext(LayerContext);
  return (
    <Screen title="Tavlo">
      <Notice
        Icon={IconLink}
        title={text("Sorry, this profile isn’t available.")}
        message={text("The link may be broken, or the account may have been deleted.")}
        action={text("Go back to Tavlo")}
        onAction={layer?.close}
      />
    </Screen>
  );
}
