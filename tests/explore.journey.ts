import { answerTo, atRest, expect, type Page, test } from "./journey";
import { button, post, sara, skipHints, skipIntroduction, startAs, tab } from "./steps.mjs";

const grid = (page: Page) => page.locator("[data-tile]");
const playing = (page: Page) =>
  page.evaluate(() => [...document.querySelectorAll("video")].filter((video) => !video.paused).length);

/** The posts whose tiles are in view, and how far down the list they stand. */
const inView = (page: Page) =>
  grid(page).evaluateAll((tiles) =>
    tiles
      .map((tile) => ({
        id: tile.getAttribute("data-tile"),
        top: Math.round(tile.getBoundingClientRect().top),
      }))
      .filter(({ top }) => top > 0 && top < innerHeight),
  );

test("a guest looks around in explore, watches on from a tile, and finds the grid as it was left", async ({
  page,
}) => {
  await page.goto("/");
  await skipIntroduction(page);
  await skipHints(page);
  await page.getByRole("button", { name: "Back" }).click();
  await expect.poll(() => playing(page)).toBe(1);

  const topics = page.getByRole("region", { name: "Topics" });
  await topics.getByRole("button", { name: "Food" }).click();
  await expect(topics.getByRole("button", { name: "Food" })).toHaveAttribute("aria-pressed", "true");
  await expect(grid(page).first()).toBeVisible();

  await page.mouse.move(200, 500);
  for (let turn = 0; turn < 8; turn++) {
    await page.mouse.wheel(0, 500);
    await atRest(() => inView(page));
  }
  const before = await atRest(() => inView(page));
  const tapped = before[5]!.id!;
  await page.locator(`[data-tile="${tapped}"]`).click();
  await expect(post(page)).toHaveAttribute("data-post", tapped);
  // What follows may still be on its way.
  await expect(async () => {
    await page.getByRole("region", { name: "Posts" }).press("ArrowDown");
    await expect(post(page)).not.toHaveAttribute("data-post", tapped, { timeout: 1000 });
  }).toPass();
  await post(page).getByRole("button", { name: "Back" }).click();
  await expect(post(page)).toBeHidden();
  expect(await inView(page)).toEqual(before);

  // The header is back as soon as the reader turns round; another topic changes nothing about this one.
  await page.mouse.wheel(0, -200);
  const left = await atRest(() => inView(page));
  await topics.getByRole("button", { name: "All" }).click();
  await expect.poll(() => inView(page)).not.toEqual(left);
  await topics.getByRole("button", { name: "Food" }).click();
  await expect.poll(() => inView(page)).toEqual(left);
});

test("posts that a refresh brings count as seen, and the tab leads from far down to the top", async ({
  page,
}) => {
  await startAs(page, sara);
  const reported = new Set<string>();
  page.on("request", (request) => {
    if (!request.url().endsWith("/track-me")) return;
    for (const { object } of request.postDataJSON().data) reported.add(object);
  });
  const ids = async () => (await inView(page)).map(({ id }) => id!);
  const scroll = async (steps: number) => {
    await page.mouse.move(200, 500);
    for (let step = 0; step < steps; step++) {
      await page.mouse.wheel(0, 1500);
      await page.waitForTimeout(100);
    }
    await atRest(ids);
  };
  await tab(page, "Explore").click();
  await expect(grid(page).first()).toBeVisible();
  const before = await atRest(ids);
  await button(page, "Refresh").first().press("Enter");
  await expect.poll(ids).not.toEqual(before);
  const after = await atRest(ids);
  const brought = after.filter((id) => !before.includes(id));
  // Reports go in batches, which fill as more is seen.
  const seen = async () => {
    await scroll(12);
    return brought.some((id) => reported.has(id));
  };
  await expect.poll(seen).toBe(true);

  for (const steps of [0, 5, 20]) {
    await scroll(steps);
    await tab(page, "Explore").click();
    await expect.poll(async () => (await atRest(ids))[0]).toBe(after[0]);
  }
});

test("a slow answer puts what is new before the posts of last time, and leaves the reader where they are", async ({
  page,
}) => {
  await startAs(page, sara);
  await tab(page, "Explore").click();
  const first = await grid(page).first().getAttribute("data-tile");
  const ids = async () => (await atRest(() => inView(page))).map(({ id }) => id);
  const scroll = async (way: number) => {
    await page.mouse.move(200, 500);
    await page.mouse.wheel(0, way);
    return atRest(() => inView(page));
  };

  let answer = () => {};
  const isRead = new Promise<void>((resolve) => {
    answer = resolve;
  });
  await page.route("**/me/foryou*", async (route) => {
    const response = await answerTo(route);
    await isRead;
    // The sample network has no new day.
    const body = (await response.text()).replaceAll(/"postId":"/g, "$&new ");
    await route.fulfill({ response, body });
  });
  await page.reload();
  await tab(page, "Explore").click();
  await expect(grid(page).first()).toHaveAttribute("data-tile", first!);
  const read = await scroll(400);
  const answered = page.waitForResponse("**/me/foryou*");
  answer();
  await answered;
  expect((await atRest(() => inView(page))).slice(0, read.length)).toEqual(read);
  await tab(page, "Explore").click();
  await expect.poll(async () => (await ids())[0]).toMatch(/^new /);
});
