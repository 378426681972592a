import { expect, expectToast, type Page, test } from "./journey";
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
  await expectToast(page, "Check your internet connection and try again.");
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

for (const reducedMotion of ["no-preference", "reduce"] as const)
  test(`whoever reads in a long list stays there, and meets every row on the way to its ends: ${reducedMotion}`, async ({
    page,
  }) => {
    await page.emulateMedia({ reducedMotion });
    await open(page, "long-list");
    const list = page.locator("[data-scroller]");
    const scrollTo = (top: number) => list.evaluate((view, top) => view.scrollTo(0, top), top);
    /** The rows that a reader sees, each with its place on the screen. */
    const inView = () =>
      list.evaluate((view) => {
        const { top, bottom } = view.getBoundingClientRect();
        return [...view.querySelectorAll<HTMLElement>("[data-row]")].flatMap((row) => {
          const box = row.getBoundingClientRect();
          return box.bottom > top && box.top < bottom ? [`${row.dataset.row} at ${Math.round(box.top)}`] : [];
        });
      });
    /** Of the row that is so many above the view. */
    const tap = (name: string, above: number) =>
      list.evaluate(
        (view, [name, above]) => {
          const { top } = view.getBoundingClientRect();
          const rows = [...view.querySelectorAll("[data-row]")];
          const first = rows.findIndex((row) => row.getBoundingClientRect().bottom > top);
          const buttons = [...rows[first - above]!.querySelectorAll("button")];
          buttons.find(({ textContent }) => textContent === name)!.click();
        },
        [name, above] as const,
      );
    const settled = async () => {
      await page.waitForTimeout(200);
      return inView();
    };

    await button(page, "One joins").click();
    expect((await settled())[0]).toMatch("new 2000");

    await scrollTo(50_000);
    const seen = await settled();
    expect(seen.length).toBeGreaterThan(7);
    for (const change of [
      () => button(page, "One joins").click(),
      () => tap("Grow", 2),
      () => tap("Go", 1),
      () => tap("To the top", 1),
    ]) {
      await change();
      expect(await settled()).toEqual(seen);
    }
    // Where one in view leaves, those above or below it close the gap.
    await tap("To the top", -3);
    const left = await settled();
    expect(seen.filter((row) => left.includes(row)).length).toBeGreaterThan(2);

    // Away and back by hand, through rows of all heights.
    await list.hover();
    const before = await settled();
    for (const way of [-1, 1]) {
      for (let step = 0; step < 10; step++) {
        await page.mouse.wheel(0, way * 400);
        await page.waitForTimeout(30);
        const rows = await inView();
        expect(rows.length).toBeGreaterThan(3);
      }
    }
    expect(await settled()).toEqual(before);

    await scrollTo(0);
    expect((await settled())[0]).toMatch(`${seen[3]!.split(" ")[0]} at`);
    // Among long and short rows a jump comes to an end, and draws no others.
    for (const share of [0.9, 0.1, 0.7, 0.95, 0.3, 0.8, 0, 0.6]) {
      await list.evaluate((view, share) => view.scrollTo(0, share * view.scrollHeight), share);
      expect((await settled()).length).toBeGreaterThan(0);
      expect(await list.locator("[data-row]").count()).toBeLessThan(100);
    }
    await scrollTo(1e9);
    expect((await settled()).at(-1)).toMatch("1999 at");
    await page.setViewportSize({ width: 844, height: 390 });
    expect((await settled()).length).toBeGreaterThan(2);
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
  // What has come stays, and the next page waits for the reader, who is told why.
  await expect(page.getByText("Check your internet connection and try again.")).toBeVisible();
  await expect(button(page, "Load more")).toBeAttached();
  await expect(page.getByText(/_15$/)).toBeVisible();
});
