import { expect, expectToast, goBack, type Page, test, untilKept } from "./journey";
import {
  button,
  inUse,
  mahsa,
  omid,
  openLink,
  pickFiles,
  post,
  sara,
  signInAs,
  skipHints,
  skipIntroduction,
  startAs,
  tab,
  takeLinks,
} from "./steps.mjs";

const question = (page: Page) => inUse(page.getByRole("heading", { name: "Continue your draft?" }));
const caption = (page: Page) => page.getByPlaceholder("Describe your post…");

async function describe(page: Page, words: string): Promise<void> {
  await button(page, "Create").click();
  await pickFiles(page, "Add from device", "public/assets/icons/icon-512.png");
  await button(page, "Next").click();
  await button(page, "Next").last().click();
  await caption(page).fill(words);
}

async function makeStory(page: Page): Promise<void> {
  await button(page, "Create").click();
  await goOnToStory(page);
}

async function goOnToStory(page: Page): Promise<void> {
  await button(page, "Story").click();
  await expect(page.getByRole("heading", { name: "New post" })).toHaveCount(0);
  await pickFiles(page, "Add from device", "public/assets/icons/icon-512.png");
  await expect(button(page, "Publish")).toBeVisible();
  await untilKept(page);
}

async function publish(page: Page): Promise<void> {
  await button(page, "Publish").click();
  await button(page, "OK").click();
}

/** Opens the flow, and tells whether something is there to go on with. */
async function offersDraft(page: Page): Promise<boolean> {
  await button(page, "Create").click();
  await question(page).or(button(page, "Add from device")).first().waitFor();
  await page.waitForTimeout(300);
  return question(page).isVisible();
}

test("where a full phone can’t keep what is on its way, its draft stays until it has arrived", async ({
  page,
  context,
  baseURL,
}) => {
  await context.addInitScript(() => {
    const { put } = IDBObjectStore.prototype;
    IDBObjectStore.prototype.put = function (value, key) {
      if (String(key).endsWith(",payload"))
        throw new DOMException("The phone is full.", "QuotaExceededError");
      return put.call(this, value, key);
    };
  });
  await startAs(page, sara);
  await page.route("**/me/new_post", () => {});
  await describe(page, "The only copy");
  await publish(page);
  await expect(page.getByText("Uploading…")).toBeVisible();
  await page.waitForTimeout(1000);
  // It isn't offered while it is on its way.
  expect(await offersDraft(page)).toBe(false);
  await page.close();

  const again = await context.newPage();
  await again.goto(baseURL!);
  expect(await offersDraft(again)).toBe(true);
  await button(again, "Continue").click();
  await button(again, "Next").click();
  await button(again, "Next").last().click();
  await expect(caption(again)).toHaveValue("The only copy");
  await button(again, "Publish").click();
  await expect(post(again)).toContainText("The only copy", { timeout: 60_000 });
  await again.waitForTimeout(1000);
  await again.reload();
  expect(await offersDraft(again)).toBe(false);
});

for (const [kind, make] of [
  ["post", (page: Page) => describe(page, "In a hurry")],
  ["story", makeStory],
] as const) {
  test(`a ${kind} isn’t offered as a draft where the app ends as soon as it is on its way`, async ({
    page,
    context,
    baseURL,
  }) => {
    await startAs(page, sara);
    await make(page);
    // The phone writes nothing more once that is written down.
    await page.evaluate(() => {
      const { put } = IDBObjectStore.prototype;
      IDBObjectStore.prototype.put = function (value, key) {
        if (String(key).endsWith(",payload")) {
          this.transaction.addEventListener("complete", () => {
            IDBDatabase.prototype.transaction = () => {
              document.title = "Ended";
              throw new Error("The app has ended.");
            };
          });
        }
        return put.call(this, value, key);
      };
    });
    await page.route("**/me/new_*", () => {});
    await publish(page);
    await expect(page).toHaveTitle("Ended");
    await page.waitForTimeout(1000);
    await page.close();

    const again = await context.newPage();
    const sent = again.waitForResponse(/me\/new_/);
    await again.goto(baseURL!);
    expect((await sent).ok()).toBe(true);
    await button(again, "Create").click();
    await expect(button(again, "Add from device")).toBeVisible();
    await again.waitForTimeout(500);
    await expect(question(again)).toHaveCount(0);
  });
}

test("a story that a link closes waits for its author; once it is published, so does the post behind it", async ({
  page,
}) => {
  await takeLinks(page);
  await startAs(page, sara);
  await describe(page, "Not yet");
  await goBack(page, 2);
  await goOnToStory(page);
  await openLink(page, "/topic/music");
  await expect(button(page, "Publish")).toHaveCount(0);
  await expect(tab(page, "Explore")).toHaveAttribute("aria-current", "page");
  await expectToast(page, "Saved as a draft");

  // It also does where its code doesn't come.
  await page.reload();
  await page.route("**/built/make-story-*", () => {});
  expect(await offersDraft(page)).toBe(true);
  await button(page, "Continue").click();
  await expect(page.getByRole("dialog", { name: "Loading" })).toBeVisible();
  await page.goBack();
  // So does the post: what is sent would take the place of both.
  await expect(page.getByRole("heading", { name: "New post" })).toHaveCount(0);
  await page.unroute("**/built/make-story-*");
  await page.reload();

  expect(await offersDraft(page)).toBe(true);
  await button(page, "Continue").click();
  await publish(page);
  await expect(button(page, "Publish")).toHaveCount(0);
  await page.waitForTimeout(1000);
  await expect(page.getByText("Saved as a draft")).toHaveCount(0);
  expect(await offersDraft(page)).toBe(true);
  await button(page, "Continue").click();
  await button(page, "Next").click();
  await button(page, "Next").last().click();
  await expect(caption(page)).toHaveValue("Not yet");
});

test("what a guest has begun goes over to the account that they sign in to, and is deleted with the sign-out", async ({
  page,
}) => {
  await page.goto("/");
  await skipHints(page);
  await skipIntroduction(page);
  await page.getByLabel("Mobile number").waitFor();
  await page.goBack();
  await describe(page, "From a guest");
  await button(page, "Publish").click();
  await signInAs(page, mahsa);
  // Their account is, and nobody has said otherwise.
  await expect(page.getByText("Your post is private")).toBeVisible();
  await expect(page.getByRole("switch", { name: "Private post" })).toBeChecked();
  await button(page, "Cancel").click();
  await goBack(page, 3);
  expect(await offersDraft(page)).toBe(true);
  await page.goBack();

  await tab(page, "Profile").click();
  await button(page, "More").click();
  await button(page, "Log out").click();
  const dialog = page.getByRole("dialog", { name: "Log out" });
  await expect(dialog).toContainText("Your drafts");
  await dialog.getByRole("button", { name: "Log out" }).click();
  await signInAs(page, omid);
  await tab(page, "Home").click();
  expect(await offersDraft(page)).toBe(false);
});
