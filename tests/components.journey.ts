import { expect, type Page, test } from "@playwright/test";
import { button } from "./steps.mjs";

const open = (page: Page, group: string) => page.goto(`${process.env.GALLERY}#${group}`);

test("Escape and Back close what lies on top, and only that", async ({ page }) => {
  await page.clock.install();
  await open(page, "dialogs-and-sheets");
  await button(page, "Menu").click();
  const menu = page.getByRole("dialog").filter({ has: button(page, "Share") });
  // The account sees the menu for the first time, so one of its actions is explained. A tap beside it still counts.
  await page.clock.runFor(61_000);
  const hint = page.locator("[data-hint]");
  await hint.waitFor();
  await menu.getByRole("button", { name: "Photo and video quality" }).click();
  await expect(hint).toHaveCount(0);
  await page.getByRole("radio", { name: "High quality" }).check();
  await page.goBack();
  await expect(page.getByRole("radio")).toHaveCount(0);
  await expect(button(page, "Menu")).toBeFocused();
});

test("a screen that can't be loaded leaves no dialog behind, and nobody has to wait for one", async ({
  page,
}) => {
  await open(page, "dialogs-and-sheets");
  await button(page, "Screen, late").click();
  await page.getByRole("dialog", { name: "Loading" }).waitFor();
  await page.goBack();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await page.waitForTimeout(1000);
  await expect(page.getByText("It came late.")).toHaveCount(0);

  await button(page, "Screen, offline").click();
  await expect(page.getByRole("dialog", { name: "Loading" })).toBeVisible();
  await expect(page.getByText("Check your internet connection and try again.")).toBeVisible();
  await expect(page.getByRole("dialog")).toHaveCount(0);
});

test("Back cancels the work that the user waits for", async ({ page }) => {
  await open(page, "dialogs-and-sheets");
  await button(page, "Long work").click();
  await expect(page.getByRole("dialog", { name: "In progress…" })).toBeVisible();
  await page.goBack();
  await expect(page.getByText("Cancelled")).toBeVisible();
  await expect(page.getByRole("dialog")).toHaveCount(0);
});

test("the keyboard chooses a suggestion, and Escape leaves only the list", async ({ page }) => {
  await open(page, "texts");
  const field = page.getByRole("combobox", { name: "Search" });
  const options = page.getByRole("listbox").getByRole("option");
  await field.click();
  await expect(options).toHaveText(["sunset", "غروب", "street food"]);
  await button(page, "Remove غروب").click();
  await expect(options).toHaveText(["sunset", "street food"]);
  await field.pressSequentially("t");
  await expect(options).toHaveText(["Tehran", "Tabriz"]);
  await field.press("Escape");
  await expect(options).toHaveCount(0);
  await field.pressSequentially("a");
  await expect(options).toHaveText(["Tabriz"]);
  await field.press("ArrowDown");
  await field.press("Enter");
  await expect(field).toHaveValue("Tabriz");
  await expect(options).toHaveCount(0);
});

test("what others write stays text, opens in place when it is long, and leads to what it names", async ({
  page,
}) => {
  await open(page, "texts");
  await expect(page.getByText("<b>bold?</b> <img src=x onerror=alert(1)> &")).toBeVisible();
  const long = page.locator("div[dir=ltr]", { hasText: "An English sentence" });
  expect((await long.textContent())!.length).toBeLessThan(110);
  await long.click();
  await expect(long.getByRole("button", { name: "Show less" })).toBeVisible();
  expect((await long.textContent())!.length).toBeGreaterThan(10_000);
  // The hash of an address isn't cut off as a hashtag.
  await page.getByRole("button", { name: "… More" }).first().click();
  await expect(page.getByRole("link", { name: "example.com" })).toHaveAttribute(
    "href",
    "https://example.com/albums/tehran#sunset",
  );
  const mention = page.getByRole("link", { name: "@sara.ahmadi" }).first();
  await expect(mention).toHaveAttribute("href", "/u/sara.ahmadi");
  const profile = page.waitForRequest("**/pages/get_latest_contents/Sara.Ahmadi*");
  await mention.click();
  await profile;
});

test("a list loads as it is scrolled and draws only what is near, and its rows can be taken off", async ({
  page,
}) => {
  await open(page, "lists");
  await button(page, "Remove").first().click();
  await expect(page.getByText("sara.ahmadi_0")).toBeHidden();
  const row = page.getByRole("button", { name: /_\d+/ });
  for (const last of [29, 59, 89]) {
    await expect(async () => {
      await page.keyboard.press("PageDown");
      await expect(page.getByText(new RegExp(`_${last}$`))).toBeVisible({ timeout: 300 });
    }).toPass();
  }
  expect(await row.count()).toBeLessThan(40);
});

test("a list that didn't come says why, and a refusal isn't blamed on the connection", async ({ page }) => {
  await open(page, "lists");
  await button(page, "offline").click();
  await expect(page.getByText("Check your internet connection and try again.")).toBeVisible();
  await button(page, "refused").click();
  await expect(page.getByText("Something went wrong. Please try again.")).toBeVisible();
  await button(page, "next page fails").click();
  await expect(page.getByText("sara.ahmadi_0")).toBeVisible();
  await page.keyboard.press("PageDown");
  // What has come stays, and the next page waits for the reader.
  await expect(button(page, "Load more")).toBeAttached();
  await expect(page.getByText(/_15$/)).toBeVisible();
});
