import { expect, expectToast, type Page, test } from "./journey";
import { button, emma, omid, post, secondPhone, startAs, tab } from "./steps.mjs";

/** Goes on to what comes next in the feed and names it; null at its end. */
async function goOn(page: Page, from: string): Promise<string | null> {
  if (await page.getByRole("button", { name: "Next post", disabled: true }).count()) return null;
  await page.locator("section[aria-label=Posts]").press("ArrowDown");
  const next = await page.waitForFunction((before) => {
    const watched = document.querySelector("section[aria-label=Posts] > div > :not([aria-hidden=true])");
    const name = watched?.querySelector<HTMLElement>("[data-post]")?.dataset.post ?? watched?.textContent;
    return name !== before && name;
  }, from);
  return (await next.jsonValue()) as string;
}

/** Also on a small phone the suggested users stand free, from their title to the button. */
async function expectBelowStories(page: Page): Promise<void> {
  const before = page.viewportSize()!;
  await page.setViewportSize({ width: 320, height: 568 });
  const bottomOf = async (name: string) => {
    const { y, height } = (await page.getByRole("region", { name }).boundingBox())!;
    return y + height;
  };
  const title = page.getByRole("heading", { name: "Suggested for you" });
  const follow = page.locator("li:visible").getByRole("button", { name: "Follow", exact: true }).first();
  await expect(async () => {
    expect((await title.boundingBox())!.y).toBeGreaterThanOrEqual(await bottomOf("Stories"));
    const { y, height } = (await follow.boundingBox())!;
    expect(y + height).toBeLessThanOrEqual(await bottomOf("Posts"));
  }).toPass();
  await page.setViewportSize(before);
}

test("the feed can be watched to its end, and from its beginning without a connection @installed", async ({
  page,
  context,
}) => {
  await startAs(page, emma);
  const first = (await post(page).getAttribute("data-post"))!;

  await page.emulateMedia({ reducedMotion: "reduce" });
  const watched: string[] = [];
  for (let next: string | null = first; next; next = await goOn(page, next)) {
    watched.push(next);
    if (next.startsWith("Suggested for you")) await expectBelowStories(page);
  }
  expect(watched.length).toBeGreaterThan(19);
  expect(watched.some((name) => name.startsWith("Suggested for you"))).toBe(true);

  await page.evaluate(() => navigator.serviceWorker.ready);
  await context.setOffline(true);
  await page.reload();
  await expect(post(page)).toHaveAttribute("data-post", first);
});

test("a post that a tile opened stays in its tab, and once reposted it stands first in the feed", async ({
  page,
}) => {
  await startAs(page, emma);
  await tab(page, "Explore").click();
  await page.locator("[data-tile]").first().click();
  const opened = page.locator("[data-tab=explore]").and(page.locator("[aria-current=page]"));
  await expect(opened).toBeVisible();
  await post(page).last().getByRole("button", { name: "Repost", exact: true }).click();
  const [answer] = await Promise.all([
    page.waitForResponse("**/me/repost/**"),
    page.getByRole("dialog").getByRole("button", { name: "Repost" }).click(),
  ]);
  await expect(tab(page, "Home")).toHaveAttribute("aria-current", "page");
  await expect(post(page).first()).toHaveAttribute("data-post", (await answer.json()).postId);
  await expect(post(page).first()).toBeInViewport({ ratio: 0.9 });
});

test("whoever chats or makes something stays there when the answer to a repost comes late", async ({
  page,
}) => {
  // The app waits for it, however slow the machine is.
  await page.addInitScript(() => {
    AbortSignal.timeout = () => new AbortController().signal;
  });
  await startAs(page, emma);
  const doings = [
    async () => {
      await tab(page, "Chat").click();
      await page.locator("[data-chat]").first().click();
      return page.getByRole("textbox", { name: "Message…" });
    },
    async () => {
      await button(page, "Create").click();
      return page.getByRole("heading", { name: "New post" });
    },
  ];
  for (const begin of doings) {
    let answer = () => {};
    const held = new Promise<void>((resolve) => {
      answer = resolve;
    });
    await page.route("**/me/repost/**", (route) => held.then(() => route.continue()));
    await tab(page, "Home").click();
    await post(page).getByRole("button", { name: "Repost", exact: true }).click();
    await page.getByRole("dialog").getByRole("button", { name: "Repost" }).click();
    const place = await begin();
    await expect(place).toBeVisible();
    answer();
    await expectToast(page, "Reposted");
    await expect(page.getByText("Reposted")).toBeHidden();
    await expect(place).toBeVisible();
    await page.goBack();
    await page.unroute("**/me/repost/**");
  }
});

test("a like is there for another account, and so is who liked the post", async ({ page, browser }) => {
  const heart = (on: Page) => post(on).getByRole("button", { name: "Like", exact: true });
  const count = (on: Page) => heart(on).locator("+ button");
  await startAs(page, emma);
  const id = await post(page).getAttribute("data-post");

  const other = await secondPhone(browser, omid);
  await other.goto(`/p/${id}`);
  await expect(post(other)).toHaveAttribute("data-post", id!);
  const before = Number(await count(other).textContent());
  const isPressed = (await heart(other).getAttribute("aria-pressed"))!;

  await Promise.all([page.waitForResponse("**/me/like/**"), heart(page).click()]);
  await other.goto(`/p/${id}`);
  await expect(post(other)).toHaveAttribute("data-post", id!);
  await expect(count(other)).toHaveText(String(before + 1));
  await expect(heart(other)).toHaveAttribute("aria-pressed", isPressed);
  await count(other).click();
  await expect(other.getByRole("button", { name: "emma" })).toBeVisible();
});
