import { expect, expectToast, test } from "./journey";
import { button, emma, mahsa, omid, post, sara, secondPhone, signInAs, startAs, tab } from "./steps.mjs";

test("a private page lets somebody follow it, and finds the very comment that they write", async ({
  page,
  browser,
}) => {
  await startAs(page, emma);
  await page.goto("/u/mahsa.k");
  await expect(page.getByText("This account is private")).toBeVisible();
  await button(page, "Follow").click();
  await expect(button(page, "Cancel request")).toBeVisible();

  const other = await secondPhone(browser, mahsa);
  await tab(other, "Profile").click();
  const followers = other.getByRole("button", { name: /Followers/ });
  const before = Number.parseInt((await followers.textContent())!, 10);
  await button(other, "Activity").click();
  await other.getByRole("button", { name: "Follow requests" }).click();
  const request = other.locator("div", { has: other.getByRole("button", { name: "emma" }) }).last();
  await request.getByRole("button", { name: "Accept" }).click();
  await expect(request.getByRole("button", { name: "Follow" })).toBeVisible();

  // The first page hears of it by itself.
  await expect(button(page, "Unfollow")).toBeVisible({ timeout: 30_000 });
  await page
    .getByRole("button", { name: /^mahsa.k: / })
    .first()
    .click();
  await post(page).getByRole("button", { name: "Comments", exact: true }).click();
  await page.getByRole("textbox", { name: "Write a comment…" }).fill("At last!");
  await Promise.all([
    page.waitForResponse("**/me/comment"),
    page.getByRole("button", { name: "Send" }).click(),
  ]);

  await other.goBack();
  await other.goBack();
  await expect(followers).toContainText(String(before + 1));
  await button(other, "Activity").click();
  await other.getByRole("button", { name: /^Commented: .At last!/ }).click();
  await expect(other.getByRole("heading", { name: "Comments" })).toBeVisible();
  await expect(other.getByText("At last!", { exact: true })).toBeInViewport();
});

test("whoever is reported and blocked no longer finds the page of who did it", async ({ page, browser }) => {
  const other = await secondPhone(browser, omid);
  await other.goto("/u/emma");
  await expect(button(other, "Follow").or(button(other, "Unfollow"))).toBeVisible();

  await startAs(page, emma);
  await page.goto("/u/omid");
  await button(page, "More").click();
  await button(page, "Report").click();
  await button(page, "Fake account").click();
  await page.getByRole("checkbox", { name: "Report and block" }).check();
  await button(page, "Send").click();
  await expectToast(page, "The account was reported.");

  await other.goto("/u/emma");
  await expect(other.getByText("isn’t available")).toBeVisible();
});

test("a follower who is blocked in the list no longer counts, and can be unblocked", async ({ page }) => {
  await startAs(page, mahsa);
  await tab(page, "Profile").click();
  const followers = page.getByRole("button", { name: /Followers/ });
  const before = Number.parseInt((await followers.textContent())!, 10);
  await followers.click();
  await button(page, "Remove").first().click();
  await page.getByRole("radio", { name: "Block" }).check();
  await button(page, "Block").click();
  await expect(button(page, "Unblock")).toBeVisible();
  await page.goBack();
  await expect(followers).toContainText(String(before - 1));
});

test("whoever signs out leaves the phone to the next account, and the last one to a guest", async ({
  page,
}) => {
  const signOut = async () => {
    await button(page, "More").click();
    await button(page, "Log out").click();
    await page.getByRole("dialog", { name: "Log out" }).getByRole("button", { name: "Log out" }).click();
  };
  const name = (name: string) => page.getByRole("button", { name: `${name} Accounts` });
  await startAs(page, sara);
  await tab(page, "Profile").click();
  await name("sara").click();
  await page.getByRole("button", { name: "Add a Tavlo account" }).click();
  await signInAs(page, omid);
  // There is a way out also where the own page can't be had.
  await page.route("**/pages/get_latest_contents/omid*", (route) => route.fulfill({ status: 404 }));
  await tab(page, "Profile").click();
  await expect(page.getByText("This is no longer available.")).toBeVisible();

  // The page starts anew for her.
  await Promise.all([page.waitForEvent("load"), signOut()]);
  await tab(page, "Profile").click();
  await expect(name("sara")).toBeVisible();
  await signOut();
  await expect(page.getByRole("dialog", { name: "Log in" })).toBeVisible();
  await page.goBack();
  await expect(tab(page, "Explore")).toHaveAttribute("aria-current", "page");
});
