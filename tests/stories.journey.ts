import type { Route } from "@playwright/test";
import { answerTo, expect, expectToast, type Page, test } from "./journey";
import { button, omid, sara, secondPhone, startAs } from "./steps.mjs";

/** The stories of one person that the user looks at, not those that stand ready beside them. */
const stories = (page: Page) =>
  page.locator("section[aria-label=Stories] > div > :not([aria-hidden=true]) > article");

/** Opens somebody's stories from the feed. */
async function watch(page: Page, name: string): Promise<void> {
  await page.getByRole("region", { name: "Stories" }).getByText(name, { exact: true }).click();
  await expect(stories(page).getByRole("button", { name })).toBeVisible();
}

/** From now on each story that comes lasts until `letPass`: a busy machine may take longer than a story does. */
const holdTime = (page: Page) =>
  page.evaluate(() => {
    const { animate } = Element.prototype;
    Element.prototype.animate = function (...way) {
      const run = animate.apply(this, way);
      // The line that fills is a story's time.
      if (this.closest("article")) run.playbackRate = 0.0001;
      return run;
    };
  });

/** Gives the story on show its time back. */
const letPass = (page: Page) =>
  expect
    .poll(() =>
      stories(page).evaluate((story) => {
        const held = story.getAnimations({ subtree: true }).find((run) => run.playbackRate < 1);
        if (held) held.playbackRate = 1;
        return held !== undefined;
      }),
    )
    .toBe(true);

const isOn = (page: Page, number: number, count: number) =>
  expect(stories(page)).toHaveAccessibleName(`Story ${number} of ${count}`);

test("who watches a story can answer it; its author sees who has, and gets the answer once", async ({
  page,
  browser,
}) => {
  await startAs(page, omid);
  await holdTime(page);
  await watch(page, "sara");
  // The server has it, and the phone doesn't learn of that.
  await page.route(
    "**/direct-chat/sara/msg",
    async (route) => {
      await answerTo(route);
      await route.abort();
    },
    { times: 1 },
  );
  await stories(page).getByRole("textbox").fill("So much light!");
  await stories(page).getByRole("button", { name: "Send" }).click();
  await expectToast(page, "Message sent");

  const author = await secondPhone(browser, sara);
  await holdTime(author);
  await watch(author, "sara");
  await button(author, "Who saw it").click();
  // What isn't sent is there at the next reply.
  const reply = author.getByRole("dialog").getByRole("textbox");
  for (const words of ["", "Thank you"]) {
    await button(author, "Reply").first().click();
    await expect(reply).toHaveValue(words);
    await reply.fill("Thank you");
    await reply.blur();
    await author.goBack();
    await expect(reply).toHaveCount(0);
  }
  await author.getByRole("button", { name: "omid امید" }).click();
  await button(author, "Message").click();
  // Those who hear the app are told it as well.
  const isSeen = author.locator(":not([role=status], [role=status] *)");
  await expect(author.getByText("So much light!").and(isSeen)).toHaveCount(1);
  await expect(author.getByText("Reply to a story").last()).toBeVisible();
});

test("without a connection each answer to a story is told to be on its way", async ({ page, context }) => {
  await startAs(page, omid);
  await holdTime(page);
  await watch(page, "sara");
  await context.setOffline(true);
  for (const words of ["So much light!", "Where is it?"]) {
    await stories(page).getByRole("textbox").fill(words);
    await stories(page).getByRole("button", { name: "Send" }).click();
    await expectToast(page, "You’re offline. Your message will be sent");
  }
});

test("stories wait as long as a finger holds them, and lead on by themselves", async ({ page }) => {
  await startAs(page, omid);
  await holdTime(page);
  await watch(page, "sara");
  await stories(page).getByRole("button", { name: "Next story" }).click();
  await isOn(page, 2, 4);
  await page.mouse.move(300, 400);
  await page.mouse.down();
  await letPass(page);
  await page.waitForTimeout(8000);
  await isOn(page, 2, 4);
  await page.mouse.up();
  await isOn(page, 3, 4);
});

/** How far the video on show has played. */
const played = (page: Page) =>
  expect.poll(() =>
    stories(page)
      .locator("video")
      .first()
      .evaluate((video: HTMLVideoElement) => video.currentTime),
  );

test("who comes back sees a story from its beginning, past those who have gone", async ({ page }) => {
  await startAs(page, omid);
  await holdTime(page);
  // It is their only one.
  await watch(page, "baharnarenj");
  await letPass(page);
  const author = (name: string) => stories(page).getByRole("button", { name });
  const isBy = (name: string) => expect(author(name)).toBeVisible();
  await isBy("noah.frames");
  await page.keyboard.press("ArrowLeft");
  await isBy("baharnarenj");
  await played(page).toBeGreaterThan(1);

  await author("baharnarenj").click();
  await button(page, "More").click();
  await button(page, "Block").click();
  await page.getByRole("dialog", { name: "block this user" }).getByRole("button", { name: "Block" }).click();
  // Until it is done there is no way back.
  await expect(page.getByRole("dialog", { name: "Do you want to block this user?" })).toHaveCount(0);
  await page.goBack();
  await isBy("noah.frames");
  await page.keyboard.press("ArrowLeft");
  await isBy("sara");
});

/** A finger rests on a story and may drift, in the page's own time: a busy machine would make each tap a long one. */
const rest = (page: Page, ms: number, drift = { x: 0, y: 0 }) =>
  stories(page)
    .getByRole("button", { name: "Next story" })
    .evaluate(
      async (button: HTMLElement, { ms, drift }) => {
        const touch = (type: string, { x, y } = drift) => {
          const place = { clientX: 300 + x, clientY: 400 + y };
          // Only a pointer that the browser knows can be held fast: that of the mouse is always there.
          const finger = { pointerId: 1, pointerType: "touch", isPrimary: true };
          button.dispatchEvent(new PointerEvent(type, { ...place, ...finger, bubbles: true }));
        };
        touch("pointerdown", { x: 0, y: 0 });
        await new Promise((resolve) => setTimeout(resolve, ms));
        touch("pointermove");
        touch("pointerup");
        button.click();
      },
      { ms, drift },
    );

test("a finger that rests only stops a story, also where it drifts; a slow tap leads on", async ({
  page,
}) => {
  await startAs(page, omid);
  await holdTime(page);
  await watch(page, "omid");
  await rest(page, 600, { x: 0, y: 30 });
  await rest(page, 600, { x: -30, y: 0 });
  await isOn(page, 1, 2);
  await rest(page, 250);
  await isOn(page, 2, 2);

  // Nobody knows yet how many have seen it.
  const asked = new Promise<Route>((resolve) => void page.route("**/get_story_state/**", resolve));
  await button(page, "Who saw it").click();
  const header = button(page, "Delete story").locator("..");
  await expect(header).toHaveText("");
  await (await asked).continue();
  await expect(header).toHaveText(/^\d+$/);
});

test("without a connection stories wait for it", async ({ page, context }) => {
  await startAs(page, omid);
  await watch(page, "sara");
  await page.keyboard.press("Escape");
  await context.setOffline(true);
  await watch(page, "golnar.g");
  const told = stories(page).getByText("You’re offline.");
  await expect(told).toBeVisible();
  await page.waitForTimeout(4000);
  await expect(told).toBeVisible();
  await isOn(page, 1, 4);
  await holdTime(page);
  await context.setOffline(false);
  await played(page).toBeGreaterThan(0);
  await isOn(page, 1, 4);
});

test("stories that couldn’t be loaded show that they are asked for again", async ({ page }) => {
  const address = "**/get_wall_active_stories";
  await page.route(address, (route) => route.fulfill({ status: 500 }));
  await startAs(page, omid);
  const row = page.getByRole("region", { name: "Stories" });
  await expect(row.getByRole("button", { name: "Try again" })).toBeVisible();

  await page.unrouteAll();
  const asked = new Promise<Route>((resolve) => void page.route(address, resolve));
  await row.getByRole("button", { name: "Try again" }).click();
  await expect(row.getByRole("progressbar")).toBeVisible();
  // A further tap wouldn't make it any faster.
  await row.getByRole("button", { name: "Try again" }).click();
  await (await asked).continue();
  await expect(row.getByText("sara", { exact: true })).toBeVisible();
});

test("nothing moves on in stories that were left", async ({ page }) => {
  await page.addInitScript(() => {
    const { animate } = Element.prototype;
    const begun: Animation[] = [];
    Element.prototype.animate = function (...way) {
      begun.push(animate.apply(this, way));
      return begun.at(-1)!;
    };
    // Browsers keep whatever has an animation.
    const isKept = ({ effect, playState }: Animation) =>
      playState !== "idle" && !(effect as KeyframeEffect).target?.isConnected;
    Object.assign(globalThis, { countKept: () => begun.filter(isKept).length });
  });
  await startAs(page, omid);
  await holdTime(page);
  await watch(page, "golnar.g");
  await played(page).toBeGreaterThan(0.5);
  await page.keyboard.press("ArrowRight");
  await isOn(page, 2, 4);
  await page.keyboard.press("Escape");
  await expect(stories(page)).toHaveCount(0);
  await expect.poll(() => page.evaluate("countKept()")).toBe(0);
});

test("a file that can’t load is named and passed; a deleted story is skipped", async ({ page, browser }) => {
  const author = await secondPhone(browser, sara);
  await holdTime(author);
  await startAs(page, omid);
  await holdTime(page);
  await page.route(/\.(webp|mp4)/, (route) => route.abort());
  await watch(page, "sara");
  await expect(stories(page).getByText("This story couldn’t be loaded.")).toBeVisible();
  await page.unrouteAll();
  await letPass(page);
  await isOn(page, 2, 4);

  // Stories wait for what is being written.
  await stories(page).getByRole("textbox").fill("About this one");
  await watch(author, "sara");
  await author.keyboard.press("ArrowRight");
  await author.keyboard.press("ArrowRight");
  await isOn(author, 3, 4);
  await button(author, "Who saw it").click();
  await button(author, "Delete story").click();
  const deleted = author.waitForResponse(/delete_story/);
  await button(author, "Delete").click();
  await deleted;
  await expect(stories(author)).toHaveCount(0);

  await page.keyboard.press("Escape");
  await letPass(page);
  await isOn(page, 3, 3);
  await expect(stories(page).getByRole("textbox")).toBeEmpty();
});
