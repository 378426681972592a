import { readFileSync } from "node:fs";
import type { JSHandle } from "@playwright/test";
import { fingersOn } from "./fingers.mjs";
import { expect, expectToast, type Page, test } from "./journey";
import { bytesAt, examine, makeVideo } from "./made-media";
import { button, mahsa, post, putAway, sara, secondPhone, startAs, takeOut } from "./steps.mjs";

test("a video is recorded with both cameras and a filter, and reaches another account’s feed", async ({
  page,
  browser,
}) => {
  // Phones take their time to open a lens.
  await page.addInitScript(() => {
    const open = MediaDevices.prototype.getUserMedia;
    MediaDevices.prototype.getUserMedia = async function (wish) {
      await new Promise((resolve) => setTimeout(resolve, 1000));
      return open.call(this, wish);
    };
  });
  await startAs(page, sara);
  await button(page, "Create").click();
  await button(page, "Camera").click();
  await page.getByRole("tab", { name: "Video" }).click();
  await button(page, "Filters").click();
  await button(page, "rose").click();
  await button(page, "Record a video").click();
  const time = page.getByRole("timer");
  await expect(time).not.toHaveText(/1:00|0:59/);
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

/** What the page has opened of the phone's cameras and microphones. */
async function watchDevices(page: Page) {
  await page.addInitScript(() => {
    const media = navigator.mediaDevices;
    const ask = media.getUserMedia.bind(media);
    const tracks: MediaStreamTrack[] = [];
    media.getUserMedia = async (wish) => {
      const stream = await ask(wish);
      tracks.push(...stream.getTracks());
      return stream;
    };
    Object.assign(window, { tracks });
  });
  const tracks = () => page.evaluateHandle("tracks") as Promise<JSHandle<MediaStreamTrack[]>>;
  return {
    live: async () =>
      (await tracks()).evaluate((all) =>
        all
          .filter(({ readyState }) => readyState === "live")
          .map(({ kind }) => kind)
          .sort(),
      ),
    /** As browsers do when a call comes in. */
    muteMicrophone: async () =>
      (await tracks()).evaluate((all) => {
        const microphone = all.findLast(({ kind }) => kind === "audio")!;
        microphone.enabled = false;
        microphone.dispatchEvent(new Event("mute"));
      }),
  };
}

test("a call and another app interrupt a recording, which goes on with its sound", async ({ page }, {
  outputDir,
}) => {
  const devices = await watchDevices(page);
  await startAs(page, sara);
  await button(page, "Create").click();
  await button(page, "Camera").click();
  await page.getByRole("tab", { name: "Video" }).click();
  await button(page, "Record a video").click();
  const time = page.getByRole("timer");
  await expect(time).not.toHaveText(/1:00|0:59/);
  await devices.muteMicrophone();
  await expectToast(page, "a call or another app is using the microphone");
  const paused = await time.textContent();
  await button(page, "Continue").click();
  await expect(time).not.toHaveText(paused!);

  await putAway(page);
  await expect.poll(devices.live).toEqual([]);
  await takeOut(page);
  await expect.poll(devices.live).toEqual(["audio", "video"]);
  await button(page, "Continue").click();
  await expect(time).not.toHaveText(/1:00|0:5[5-9]/);
  await button(page, "End the video").click();
  await expect.poll(devices.live).toEqual([]);

  const url = await page.locator("video[src^=blob]").first().getAttribute("src");
  const { seconds, lastBeepAt } = examine(await bytesAt(page, url!), outputDir);
  expect(seconds).toBeGreaterThan(4.5);
  // The browser's own microphone beeps every second.
  expect(seconds - lastBeepAt!).toBeLessThan(1.2);
});

test("a camera that opens and one that is refused say so where it can be seen", async ({ page }) => {
  await page.addInitScript(() => {
    MediaDevices.prototype.getUserMedia = () =>
      new Promise((_, reject) => {
        Object.assign(window, { refuse: () => reject(new DOMException("", "NotAllowedError")) });
      });
  });
  await startAs(page, sara);
  await button(page, "Create").click();
  await button(page, "Camera").click();
  // Whatever lies over it would take the tap.
  await page.getByRole("progressbar").click({ trial: true });
  await page.evaluate("refuse()");
  await page.getByText("Allow camera and microphone").click({ trial: true });
});

test("after a moment in another app the camera is as close as before, and its lamp shines", async ({
  page,
}) => {
  await page.addInitScript(() => {
    const { getCapabilities, applyConstraints } = MediaStreamTrack.prototype;
    MediaStreamTrack.prototype.getCapabilities = function () {
      return { ...getCapabilities.call(this), torch: true };
    };
    MediaStreamTrack.prototype.applyConstraints = function (wish) {
      const { torch } = Object.assign({}, ...(wish?.advanced ?? []));
      if (torch !== undefined) Object.assign(window, { lit: torch && this });
      return torch === undefined ? applyConstraints.call(this, wish) : Promise.resolve();
    };
  });
  const isLit = () => page.evaluate("lit.readyState === 'live'");
  await startAs(page, sara);
  await button(page, "Create").click();
  await button(page, "Camera").click();
  await button(page, "Flash: off").click();
  await button(page, "Switch camera").click();
  await expect(button(page, "Take a photo")).toBeEnabled();
  await expect(button(page, "Flash: on")).toBeVisible();
  await page.getByRole("tab", { name: "Video" }).click();
  await button(page, "Flash: off").click();
  await expect.poll(isLit).toBe(true);
  await button(page, "Switch camera").click();
  await expect.poll(isLit).toBe(true);
  const { touch } = await fingersOn(page);
  const pinch = (apart: number): [number, number][] => [
    [195 - apart, 400],
    [195 + apart, 400],
  ];
  await touch("touchStart", pinch(20));
  for (let apart = 25; apart <= 60; apart += 5) await touch("touchMove", pinch(apart));
  await touch("touchEnd", []);
  await expect(button(page, "Reset zoom")).toHaveText("3.0×");

  await putAway(page);
  await expect.poll(isLit).toBe(false);
  await takeOut(page);
  await expect.poll(isLit).toBe(true);
  await page.getByRole("tab", { name: "Photo" }).click();
  await button(page, "Take a photo").click();
  await expect(button(page, "Next")).toBeVisible();
  const photo = page.locator("img[src^=blob]").first();
  // The camera gives 720 lines or more, of which a third are seen.
  const lines = () => photo.evaluate((image: HTMLImageElement) => image.naturalHeight || Infinity);
  await expect.poll(lines).toBeLessThanOrEqual(360);
});

test("a video to a song ends with it and is trimmed with it, and what isn’t a song isn’t taken for one", async ({
  page,
}, { outputDir }) => {
  const song = makeVideo(outputDir, "song.mp4", { seconds: 8, flashAt: 6 });
  await startAs(page, sara);
  await button(page, "Shortcuts").click();
  await button(page, "Trending music").click();
  const play = button(page, /^Play /).first();
  const name = (await play.getAttribute("aria-label"))!.slice("Play ".length);
  await button(page, new RegExp(`^${name}`)).click();
  const record = button(page, "Post with this song");
  await page.route("**/sounds/**", (route) =>
    route.fulfill({ contentType: "text/html", body: "Log in first" }),
  );
  await record.click();
  await expectToast(page, "couldn’t be downloaded");
  await page.route("**/sounds/**", (route) => route.fulfill({ path: song }));
  await record.click();

  await expect(page.getByRole("tab", { name: "Photo" })).toHaveCount(0);
  await button(page, "Record a video").click();
  await button(page, "Next").waitFor();
  // Who looks at the part of the song that plays, and leaves it, changes nothing.
  await button(page, "Music").click();
  await button(page, "Remove music").waitFor();
  await button(page, "Trim").last().click();
  await button(page, "Use this song").click();
  await button(page, "Done").click();
  await expect(page.getByRole("heading", { name: "Music" })).toHaveCount(0);
  await button(page, "Trim").click();
  const start = page.getByRole("slider", { name: "Start" });
  await start.press("PageUp");
  await start.press("PageUp");
  await button(page, "Done").click();
  const saving = page.waitForEvent("download", { timeout: 60_000 });
  await button(page, "Save to gallery").click();
  const { seconds, beepAt } = examine(readFileSync(await (await saving).path()), outputDir);
  // The song beeps two seconds before its end, whenever the recording has begun.
  expect(Math.abs(seconds - beepAt! - 2)).toBeLessThan(1);
});
