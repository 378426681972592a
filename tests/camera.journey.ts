import { expect, test } from "./journey";
import { mahsa, post, sara, signInAs } from "./steps.mjs";

// The browser brings two cameras and a microphone of its own, and needs nobody's leave.
test.use({
  launchOptions: {
    executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium",
    args: ["--use-fake-device-for-media-stream=device-count=2", "--use-fake-ui-for-media-stream"],
  },
});

test("a video is recorded with both cameras and a filter, and reaches another account’s feed", async ({
  page,
  browser,
  baseURL,
}) => {
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  await page.goto("/");
  await signInAs(page, sara);
  await button("Create").click();
  await button("Camera").click();
  await page.getByRole("tab", { name: "Video" }).click();
  await button("Filters").click();
  await button("rose").click();
  await button("Record a video").click();
  const time = page.getByRole("timer");
  await expect(time).not.toHaveText("0:00");
  await button("Other camera").click();
  await button("Pause").click();
  const paused = await time.textContent();
  await button("Go on").click();
  await expect(time).not.toHaveText(paused!);
  await button("End the video").click();

  await button("Next").click();
  await page.getByPlaceholder("Describe your post…").fill("Made of two cameras");
  await button("Share").click();
  await button("OK").click();
  await expect(post(page)).toContainText("Made of two cameras", { timeout: 60_000 });

  const other = await (await browser.newContext({ baseURL })).newPage();
  await other.goto("/");
  await signInAs(other, mahsa);
  await expect(post(other)).toContainText("Made of two cameras");
  const video = post(other).locator("video");
  const shown = () =>
    video.evaluate(({ videoWidth, videoHeight, duration }: HTMLVideoElement) =>
      duration > 1.5 ? videoWidth / videoHeight : duration,
    );
  await expect.poll(shown).toBeCloseTo(9 / 16, 2);
});
