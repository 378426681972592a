import { expect, type Locator, type Page, test } from "@playwright/test";
import { fingersOn } from "./fingers.mjs";

const open = async (page: Page, examples: string) => {
  await page.goto(`${process.env.GALLERY}#${examples}`);
  await page.getByRole("main").waitFor();
  return fingersOn(page);
};

async function middle(of: Locator): Promise<[number, number]> {
  const { x, y, width, height } = (await of.boundingBox())!;
  return [x + width / 2, y + height / 2];
}

const still = 100;

test("posts follow the finger up and down, their albums to the side, and buttons only a tap", async ({
  page,
}) => {
  const { drag } = await open(page, "pages");
  const current = page.locator("output");
  const post = (index: number) => page.locator(`[data-post="${index}"]`);
  const like = post(1).getByRole("button", { name: "Like", exact: true, includeHidden: true });
  await drag([200, 700], [200, 660], { rest: still });
  await expect(post(1)).toBeInViewport({ ratio: 1 });
  await drag(await middle(like), [360, 300], { rest: still });
  await expect(post(2)).toBeInViewport({ ratio: 1 });
  await expect(like).toHaveText("0");
  await expect(current).toHaveText("3 / 12");
  // This one's album begins with the fourth picture.
  const nextLike = post(2).getByRole("button", { name: "Like", exact: true });
  const heart = await middle(nextLike);
  await drag([300, 400], [200, 410], { steps: 5 });
  // A tap right after a fling counts.
  await page.touchscreen.tap(...heart);
  await expect(nextLike).toHaveText("1");
  await expect(page.getByText("3.5")).toBeInViewport({ ratio: 1 });
  await expect(current).toHaveText("3 / 12");
  await page.keyboard.press("ArrowUp");
  await expect(current).toHaveText("2 / 12");
});

test("a sheet scrolls first, then follows the finger; Back closes it and nothing under it", async ({
  page,
}) => {
  const { drag } = await open(page, "draggable-sheets");
  const sheet = page.getByRole("dialog", { name: "Long" });
  const firstLine = page.getByText("Line 1", { exact: true });
  await page.getByRole("button", { name: "Long" }).tap();
  await expect(firstLine).toBeInViewport();
  await page.waitForTimeout(300);
  for (let count = 0; count < 3; count++) await drag([200, 600], [200, 200], { rest: still });
  await expect(firstLine).not.toBeInViewport();
  await drag([200, 250], [200, 830], { rest: still });
  await page.waitForTimeout(300);
  await expect(sheet).toBeVisible();
  await firstLine.scrollIntoViewIfNeeded();
  await drag([200, 300], [200, 380], { steps: 4 });
  await expect(sheet).toHaveCount(0);

  await page.getByRole("button", { name: "Long" }).tap();
  await page.evaluate(() => history.back());
  await expect(sheet).toHaveCount(0);
  await expect(page.getByRole("button", { name: "Long" })).toBeVisible();
});

test("one row at a time shows its actions, and a tap on it only closes it", async ({ page }) => {
  const { drag } = await open(page, "swipe-rows");
  const row = (name: string) => page.getByRole("button", { name });
  const [first, second] = [row("Wonderful colours"), row("A row with two actions")];
  const toast = page.getByRole("status");
  const swipe = async (what: Locator) => {
    const [x, y] = await middle(what);
    await drag([x, y], [x - 60, y], { rest: still });
  };
  await swipe(first);
  await expect(page.getByRole("button", { name: "Delete" }).nth(1)).toBeInViewport({ ratio: 1 });
  await swipe(second);
  await expect(page.getByRole("button", { name: "Report" })).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole("button", { name: "Delete" }).nth(1)).not.toBeInViewport();

  const [, y] = await middle(second);
  await page.touchscreen.tap(60, y);
  await expect(page.getByRole("button", { name: "Report" })).not.toBeInViewport();
  await expect(toast).toBeEmpty();
  await page.touchscreen.tap(60, y);
  await expect(toast).toHaveText("A row with two actions");
});

test("a picture is pinched beyond its limit and springs back; a double tap shows it whole", async ({
  page,
}) => {
  const { touch } = await open(page, "pictures");
  const viewer = page.getByTestId("viewer");
  const picture = viewer.locator("img");
  await viewer.scrollIntoViewIfNeeded();
  const [x, y] = await middle(viewer);
  const width = async () => (await picture.boundingBox())!.width;
  const whole = await width();
  await touch("touchStart", [
    [x - 20, y],
    [x + 20, y],
  ]);
  for (let way = 30; way <= 150; way += 10)
    await touch("touchMove", [
      [x - way, y],
      [x + way, y],
    ]);
  await expect.poll(width).toBeCloseTo(whole * 3.5, 0);
  await touch("touchEnd", []);
  await expect.poll(width).toBeCloseTo(whole * 3, 0);
  await page.touchscreen.tap(x, y);
  await page.touchscreen.tap(x, y);
  await expect.poll(width).toBeCloseTo(whole, 0);
});

test("a list is pulled down far enough to load anew, or comes back", async ({ page }) => {
  const { drag } = await open(page, "lists");
  const first = page.getByText("sara.ahmadi_0");
  await page.getByRole("button", { name: "Remove" }).first().click();
  await expect(first).toBeHidden();
  await drag([200, 200], [200, 320], { rest: still });
  // Longer than the list takes to load.
  await page.waitForTimeout(1000);
  await expect(first).toBeHidden();
  await drag([200, 200], [200, 400], { rest: still });
  await expect(first).toBeVisible();
});

test("an item on a canvas follows the fingers, and is gone once it is dropped on the bin", async ({
  page,
}) => {
  const { drag, touch } = await open(page, "movable-items");
  const words = page.getByRole("button", { name: "سلام" });
  const sticker = page.getByRole("main").locator("img");
  const bin = page.getByText("Drag to delete").locator("+ span");
  await drag(await middle(words), [120, 250], { rest: still });
  const [x, y] = await middle(words);
  expect([Math.round(x), Math.round(y)]).toEqual([120, 250]);

  // The second finger needs to touch only the canvas.
  const before = (await words.boundingBox())!;
  await touch("touchStart", [[x, y]]);
  await touch("touchStart", [
    [x, y],
    [x, y + 100],
  ]);
  for (const way of [25, 50, 75, 100]) {
    await touch("touchMove", [
      [x, y],
      [x, y + 100 + way],
    ]);
  }
  await touch("touchEnd", [], still);
  expect((await words.boundingBox())!.width / before.width).toBeCloseTo(2, 1);

  await drag(await middle(words), await middle(bin), { rest: still });
  await expect(words).toHaveCount(0);
  await expect(sticker).toHaveCount(1);
});
