import { expect, type Page, test } from "./journey";
import { button, emma, sara, secondPhone, signInAs, startAs, tab } from "./steps.mjs";

const chat = (page: Page, peer: string) => page.locator(`[data-chat="${peer}"]`);
const first = (page: Page) => page.locator("[data-chat]").first();

test("somebody is found by name and written to on the way; both see how far it is, and delete it for both", async ({
  page,
  browser,
}) => {
  const lists = /direct-chat\?/;
  await page.route(lists, (route) => route.abort());
  await startAs(page, sara);
  await page.context().setOffline(true);
  await page.unroute(lists);
  await page.context().setOffline(false);
  await expect(tab(page, "Chat")).toHaveText(/3$/);
  const other = await secondPhone(browser, emma);
  // Whoever signs in to the same account once more hears of what comes from then on.
  await tab(other, "Chat").click();
  await tab(other, "Profile").dblclick();
  await button(other, "Add a Tavlo account").click();
  await signInAs(other, emma);
  const unread = await tab(other, "Chat").textContent();

  await tab(page, "Chat").click();
  await button(page, "New chat").click();
  await button(page, "Search").last().click();
  await page.getByRole("combobox").pressSequentially("emm");
  await page.getByRole("option", { name: "emma" }).click();
  await page.getByText("emma", { exact: true }).click();
  const field = page.getByRole("textbox", { name: "Message…" });
  await expect(field).toBeVisible();
  await page.context().setOffline(true);
  await field.fill("Hello from the tunnel");
  await button(page, "Send").click();
  await page.goBack();
  await expect(first(page)).toContainText("Hello from the tunnel");
  await expect(chat(page, "emma").getByRole("img", { name: "Sending…" })).toBeVisible();

  await page.context().setOffline(false);
  await expect(chat(page, "emma").getByRole("img", { name: "Sent" })).toBeVisible();
  await expect(tab(other, "Chat")).not.toHaveText(unread!);
  await tab(other, "Chat").click();
  await expect(first(other)).toContainText("Hello from the tunnel");
  const news = chat(other, "sara").locator("[data-unread]");
  await expect(news).toHaveText("1");
  await chat(other, "sara").getByText("Hello").click();
  await expect(chat(page, "emma").getByRole("img", { name: "Seen" })).toBeVisible();
  await other.goBack();
  await expect(news).toBeHidden();

  await button(page, "More").first().click();
  for (const dialog of ["emma", "Delete this chat?"])
    await page.getByRole("dialog", { name: dialog }).getByRole("button", { name: "Delete" }).click();
  for (const phone of [page, other]) await expect(phone.getByText("Hello from the tunnel")).toBeHidden();
  await expect(chat(page, "omid")).toBeVisible();
});
