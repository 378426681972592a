import { expect, test } from "./journey";
import { button, mahsa, post, sara, secondPhone, startAs } from "./steps.mjs";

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
}) => {
  await startAs(page, sara);
  await button(page, "Create").click();
  await button(page, "Camera").click();
  await page.getByRole("tab", { name: "Video" }).click();
  await button(page, "Filters").click();
  await button(page, "rose").click();
  await button(page, "Record a video").click();
  const time = page.getByRole("timer");
  await expect(time).not.toHaveText("0:00");
  await button(page, "Switch camera").click();
  await button(page, "Pause").click();
  const paused = await time.textContent();
  await button(page, "Continue").click();
  await expect(time).not.toHaveText(paused!);
  await button(page, "End the video").click();

  await button(page, "Next").click();
  await page.getByPlaceholder("Describe your post…").fill("Made of two cameras");
  await button(page, "Publish").click();
  await button(page, "OK").click();
  await expect(post(page)).toContainText("Made of two cameras", { timeout: 60_000 });

  const other = await secondPhone(browser, mahsa);
  await expect(post(other)).toContainText("Made of two cameras");
  const video = post(other).locator("video");
  const shown = () =>
    video.evaluate(({ videoWidth, videoHeight, duration }: HTMLVideoElement) =>
      duration > 1.5 ? videoWidth / videoHeight : duration,
    );
  await expect.poll(shown).toBeCloseTo(9 / 16, 2);
});
