import { answerTo, expect, type Page, test } from "./journey";
import { post, sara, signInAs } from "./steps.mjs";

// Requests are held up on their way, which a service worker would go round.
test.use({ serviceWorkers: "block" });

async function start(page: Page, baseURL: string | undefined): Promise<void> {
  const address = new URL("creation.html", process.env.GALLERY);
  address.hostname = new URL(baseURL!).hostname;
  await page.goto(address.href);
  await signInAs(page, sara);
  await page.getByLabel("Pictures").setInputFiles("public/assets/icons/icon-192.png");
}

test("a post whose connection is lost on the way arrives once, and is shown at the top of the feed", async ({
  page,
  context,
  baseURL,
}) => {
  await start(page, baseURL);
  let sent = 0;
  await page.route("**/me/new_post", async (route) => {
    sent++;
    // The server has it, but the phone never hears so.
    await answerTo(route);
    await context.setOffline(true);
    await route.abort();
  });
  await page.getByLabel("Caption").fill("From the roof");
  await page.getByRole("button", { name: "Send post" }).click();
  await expect(page.getByText("Preparing…")).toBeVisible();
  await expect(page.getByText("You’re offline. Your post")).toBeVisible();
  await context.setOffline(false);
  await expect(post(page)).toContainText("From the roof");
  await expect(page.getByText("You’re offline. Your post")).toBeHidden();
  expect(sent).toBe(1);
});

test("a refused story goes out with a retry, and the next one after it", async ({ page, baseURL }) => {
  await start(page, baseURL);
  const answers: number[] = [];
  await page.route("**/me/new_story", async (route) => {
    const answer = answers.length === 0 ? { status: 500 } : { response: await answerTo(route) };
    await route.fulfill(answer);
    answers.push(answer.status ?? answer.response!.status());
  });
  const send = page.getByRole("button", { name: "Send story" });
  const progress = page.getByRole("progressbar", { name: "Uploading" });
  await send.click();
  await page.getByRole("button", { name: "Try again" }).click();
  await expect.poll(() => answers).toEqual([500, 200]);
  await expect(progress).toBeHidden();
  await send.click();
  await expect(progress).toBeVisible();
  await expect.poll(() => answers).toEqual([500, 200, 200]);
});
