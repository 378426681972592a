import { expect, expectToast, test } from "./journey";
import {
  button,
  inUse,
  omid,
  post,
  requestCode,
  sara,
  signInAs,
  skipIntroduction,
  startAs,
  tab,
} from "./steps.mjs";

test("a new user reads the introduction, signs up past a taken name, and is signed in after a new start", async ({
  page,
}) => {
  await page.goto("/");
  for (const title of ["Trending", "Music recognition", "Similar posts", "Post search", "Templates"]) {
    await expect(page.getByRole("heading")).toHaveText([title]);
    await page.getByRole("button", { name: "Next" }).click();
  }
  await expect(page.getByRole("heading")).toHaveText(["Top users"]);
  await page.getByRole("button", { name: "Start" }).click();

  await requestCode(page, "09351234500");
  await page.getByLabel("Enter code").fill("12345");

  await page.getByLabel("Name", { exact: true }).fill("Nima Karimi");
  const userName = page.getByLabel("Username", { exact: true });
  await userName.fill("sara");
  await expect(page.getByText("This username is taken.")).toBeVisible();
  await page.getByRole("button", { name: /^nima/ }).first().click();
  await page.getByLabel("Web").check();
  await page.getByRole("button", { name: "Sign up" }).click();
  await button(page, "OK").click();
  const sheet = page.getByRole("dialog", { name: "Log in" });
  await expect(sheet).toBeHidden();
  await expect(post(page)).toBeVisible();

  await page.reload();
  await expect(post(page)).toBeVisible();
  await expect(sheet).toBeHidden();
});

test("a friend's invitation waits until its newcomer has signed up, whom the form leads to what is missing", async ({
  page,
}) => {
  const asked = page.waitForResponse("**/pages/campaign_code");
  await page.goto("/");
  const { inviteCode } = await (await asked).json();
  const linked = inviteCode.toLowerCase();
  await page.goto(`/inviteCode/${linked}`);
  await requestCode(page, "09351234501");
  await page.getByLabel("Enter code").fill("12345");

  await page.setViewportSize({ width: 320, height: 568 });
  const signUp = button(page, "Sign up");
  const userName = page.getByLabel("Username", { exact: true });
  await signUp.click();
  await expect(page.getByLabel("Myket")).toBeFocused();
  await expect(page.getByLabel("Myket")).toBeInViewport({ ratio: 1 });
  await page.getByLabel("Web").check();
  await signUp.click();
  await expect(userName).toBeFocused();
  await expect(userName).toBeInViewport({ ratio: 1 });
  // Until the name is known to be free, the form asks for another.
  const checked = page.waitForResponse("**/auth/check-username/invited");
  await userName.fill("invited");
  await (await checked).finished();
  await signUp.click();
  await button(page, "OK").click();

  const code = page.getByRole("textbox", { name: "Enter your friend’s invitation code" });
  await expect(code).toHaveValue(linked);
  await code.press("Enter");
  await expect(page.getByText("The invitation code was registered.")).toBeVisible();
});

test("wrong turns on the way to a known account are explained and lead on", async ({ page, context }) => {
  await page.goto("/");
  await skipIntroduction(page);
  const number = inUse(page.getByLabel("Mobile number"));
  const code = inUse(page.getByLabel("Enter code"));

  await expect(number).toBeVisible();
  await context.setOffline(true);
  await number.fill("۰۹۱۲۰۰۰۰۰۰۲");
  await expect(number).toHaveValue("9120000002");
  // Digits go where the caret is.
  await number.fill("9122");
  await number.press("ArrowLeft");
  for (const digit of "۰۱۳") await page.keyboard.insertText(digit);
  await expect(number).toHaveValue("9120132");
  await button(page, "Request code").click();
  await expectToast(page, "Check your internet connection");
  await context.setOffline(false);

  // Back leaves the sheet, which goes on from there when it opens again.
  await requestCode(page, "9120000003");
  await expect(code).toBeVisible();
  await page.goBack();
  await page.getByRole("button", { name: "Home" }).click();
  await page.getByRole("button", { name: "Change mobile number" }).last().click();
  await expect(number).toHaveValue("9120000003");

  // A double tap counts once, also where the next thing lies under the finger.
  await number.fill("9120000002");
  await button(page, "Request code").dblclick();
  await button(page, "OK").dblclick();
  await code.fill("54321");
  await expectToast(page, "That code is wrong.");
  await expect(code).toHaveValue("");
  await button(page, "Resend code").click();
  await code.fill("۱۲۳۴۵");
  await expect(page.getByRole("dialog", { name: "Log in" })).toBeHidden();
  await expect(page.locator("[data-post]").first()).toBeVisible();
});

test("an account whose session the server has ended shows nothing until it signs in again", async ({
  page,
}) => {
  const accounts = page.getByRole("dialog", { name: "Accounts" });
  const heart = post(page).last().getByRole("button", { name: "Like", exact: true });
  const comment = page.getByRole("textbox", { name: "Write a comment…" });
  const openFirstTrending = async () => {
    await tab(page, "Explore").click();
    await button(page, "Trending").click();
    await page.locator("[data-tile]").filter({ visible: true }).first().click();
  };
  const openComments = () => button(page, "Comments").last().click();

  // Whatever else was on show meanwhile, the first one is the same each time.
  await page.route("**/explore/get_hottest_contents/**", (route) =>
    route.continue({ postData: { postIds: [] } }),
  );
  await startAs(page, sara);
  await tab(page, "Profile").dblclick();
  await button(page, "Add a Tavlo account").click();
  await signInAs(page, omid);
  await openFirstTrending();
  await heart.click();
  await openComments();
  await comment.fill("Half a thought");
  await button(page, "Back").last().click();
  await expect(heart).toHaveAttribute("aria-pressed", "true");

  await page.route("**/me/unlike", (route) => route.fulfill({ status: 401 }));
  await heart.click();
  await expectToast(page, "You were logged out.");
  await openFirstTrending();
  await expect(heart).toHaveAttribute("aria-pressed", "false");
  await openComments();
  await expect(comment).toHaveValue("");

  // The phone has room for another account, and the one that is left goes on.
  await page.reload();
  await page.getByLabel("Mobile number").waitFor();
  await page.goBack();
  await tab(page, "Profile").click({ delay: 1000 });
  await expect(accounts).toContainText("sara");
  await expect(accounts).not.toContainText("omid");
  await accounts.getByRole("button", { name: "sara" }).click();
  await expect(accounts).toBeHidden();
  await tab(page, "Profile").dblclick();
  await button(page, "Add a Tavlo account").click();
  await signInAs(page, omid);
  await openFirstTrending();
  await expect(heart).toHaveAttribute("aria-pressed", "true");
  await openComments();
  await expect(comment).toHaveValue("Half a thought");
});
