import { answerTo, expect, type Page, test } from "./journey";
import { button, omid, sara, secondPhone, startAs } from "./steps.mjs";

/** The stories of one person that the user looks at, not those that stand ready beside them. */
const stories = (page: Page) =>
  page.locator("section[aria-label=Stories] > div > :not([aria-hidden=true]) > article");

/** Opens somebody's stories from the feed. */
async function watch(page: Page, name: string): Promise<void> {
  await page.getByRole("region", { name: "Stories" }).getByRole("button", { name, exact: true }).click();
  await expect(stories(page).getByRole("button", { name })).toBeVisible();
}
/** A busy machine may take longer than a story lasts. */
const stop = (page: Page) => page.keyboard.press(" ");
const isOn = (page: Page, number: number, count: number) =>
  expect(stories(page)).toHaveAccessibleName(`Story ${number} of ${count}`);

test("who watches a story can answer it; its author sees who has, and gets the answer once", async ({
  page,
  browser,
}) => {
  await startAs(page, omid);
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
  await expect(page.getByText("Message sent")).toBeVisible();

  const author = await secondPhone(browser, sara);
  await watch(author, "sara");
  await stop(author);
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
  await watch(page, "sara");
  await stop(page);
  await context.setOffline(true);
  const told = page.getByText("You’re offline. Your message will be sent");
  for (const words of ["So much light!", "Where is it?"]) {
    await stories(page).getByRole("textbox").fill(words);
    await stories(page).getByRole("button", { name: "Send" }).click();
    await expect(told).toBeVisible();
    await expect(told).toHaveCount(0);
  }
});

test("stories wait as long as a finger holds them, and lead on by themselves", async ({ page }) => {
  await startAs(page, omid);
  await watch(page, "sara");
  await stop(page);
  await stories(page).getByRole("button", { name: "Next story" }).click();
  await isOn(page, 2, 4);
  await page.mouse.move(300, 400);
  await page.mouse.down();
  await page.waitForTimeout(8000);
  await isOn(page, 2, 4);
  await page.mouse.up();
  await isOn(page, 3, 4);
});

test("a file that can’t load is named and passed; a deleted story is skipped", async ({ page, browser }) => {
  const author = await secondPhone(browser, sara);
  await startAs(page, omid);
  await page.route(/\.(webp|mp4)/, (route) => route.abort());
  await watch(page, "sara");
  await expect(stories(page).getByText("This story couldn’t be loaded.")).toBeVisible();
  await page.unrouteAll();
  await isOn(page, 2, 4);

  // Stories wait for what is being written.
  await stories(page).getByRole("textbox").fill("About this one");
  await watch(author, "sara");
  await author.keyboard.press("ArrowRight");
  await author.keyboard.press("ArrowRight");
  await stop(author);
  await isOn(author, 3, 4);
  await button(author, "Who saw it").click();
  await button(author, "Delete story").click();
  const deleted = author.waitForResponse(/delete_story/);
  await button(author, "Delete").click();
  await deleted;
  await expect(stories(author)).toHaveCount(0);

  await page.keyboard.press("Escape");
  await isOn(page, 3, 3);
  await expect(stories(page).getByRole("textbox")).toBeEmpty();
});
