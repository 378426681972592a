import { loginBottomSheet } from "~/features/sign-in/login-bottom-sheet";
import { ComingSoon } from "~/ui/coming-soon";
import { provideScreen } from "~/ui/destinations";
import { provideSignIn } from "~/ui/sign-in-gate";

/** Tells the shared views where the screens are that they lead to. Code loads when a screen is opened. */
export function provideScreens(): void {
  provideScreen("profile", async () => ({ pageId }) => <ComingSoon title={pageId} />);
  provideScreen("hashtag", async () => ({ tagName }) => <ComingSoon title={tagName} />);
  provideScreen("posts", async () => {
    const { FeedScreen } = await import("~/features/feed/feed-screen");
    return ({ envType, page }) => <FeedScreen parentEnvType={envType} page={page} />;
  });
  provideScreen("postList", async () => {
    const { FeedScreen } = await import("~/features/feed/feed-screen");
    return ({ envType, posts, index }) => (
      <FeedScreen parentEnvType={envType} contentMetaData={posts} index={index} />
    );
  });

  provideSignIn(loginBottomSheet);
}
