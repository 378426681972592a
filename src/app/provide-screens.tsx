import { text } from "~/core/translations";
import { signedIn } from "~/data/session";
import { ComingSoon } from "~/ui/coming-soon";
import { provideScreen } from "~/ui/destinations";
import { open } from "~/ui/navigation";
import { provideSignIn } from "~/ui/sign-in-gate";

/** Tells the shared views where the screens are that they lead to. Code loads when a screen is opened. */
export function provideScreens(): void {
  provideScreen("profile", async () => ({ pageId }) => <ComingSoon title={pageId} />);
  provideScreen("hashtag", async () => ({ tagName }) => <ComingSoon title={tagName} />);
  provideScreen("posts", async () => () => <ComingSoon title={text("Posts")} />);

  provideSignIn(async () => {
    const { SignInScreen } = await import("~/features/sign-in/sign-in-screen");
    const sheet = open("sheet", () => <SignInScreen />);
    const stop = signedIn.listen(() => sheet.close());
    await sheet.closed;
    stop();
  });
}
