import { createHash } from "node:crypto";
import { answerTo, atRest, expect, expectToast, goBack, type Page, test, untilKept } from "./journey";
import { makeVideo } from "./made-media";
import { button, mahsa, pickFiles, post, sara, secondPhone, startAs } from "./steps.mjs";

const photo = "public/assets/icons/icon-512.png";

/** Opens the flow and picks files, up to the last step. */
async function describe(page: Page, files: string[], caption: string): Promise<void> {
  await button(page, "Create").click();
  await pickFiles(page, "Add from device", files);
  await button(page, "Next").click();
  await button(page, "Next").last().click();
  await page.getByPlaceholder("Describe your post…").fill(caption);
}

async function share(page: Page): Promise<void> {
  await button(page, "Publish").click();
  await button(page, "OK").click();
}

test("a photo and a video are picked, described and seen by a follower", async ({ page, browser }, {
  outputDir,
}) => {
  await startAs(page, sara);
  const video = makeVideo(outputDir, "a 'b' \"c\".mp4");
  await describe(page, [photo, video], "Two of them, for @om");
  await page.getByPlaceholder("Describe your post…").press("End");
  await page.getByPlaceholder("Describe your post…").pressSequentially("i");
  await page.getByRole("option", { name: "omid" }).click();

  // A slip on Back costs nothing.
  await page.goBack();
  await expect(page.getByPlaceholder("Describe your post…")).toHaveCount(0);
  await button(page, "Next").last().click();
  await expect(page.getByPlaceholder("Describe your post…")).toHaveValue("Two of them, for @omid ");
  await page.getByRole("switch", { name: "Private post" }).click();
  await page.getByRole("switch", { name: "Turn off commenting" }).click();
  await share(page);
  await expect(post(page)).toContainText("Two of them", { timeout: 60_000 });

  const other = await secondPhone(browser, mahsa);
  await expect(post(other)).toContainText("Two of them, for @omid");
});

test("a video that plays falls silent under the next step", async ({ page }, { outputDir }) => {
  await startAs(page, sara);
  await button(page, "Create").click();
  await pickFiles(page, "Add from device", makeVideo(outputDir, "long.mp4", { seconds: 20 }));
  const playing = () =>
    page.evaluate(() => [...document.querySelectorAll("video")].filter(({ paused }) => !paused).length);
  await button(page, "Play").click();
  await expect.poll(playing).toBe(1);
  await button(page, "Next").click();
  await expect.poll(playing).toBe(0);
});

test("who taps Next again because nothing seems to happen doesn't publish", async ({ page }) => {
  await startAs(page, sara);
  await button(page, "Create").click();
  await pickFiles(page, "Add from device", photo);
  const next = button(page, "Next");
  await expect(next).toHaveAttribute("aria-busy", "false");
  const { x, y, width, height } = (await atRest(() => next.boundingBox()))!;
  for (let tap = 0; tap < 4; tap++) {
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    await page.waitForTimeout(300);
  }
  await expect(page.getByPlaceholder("Describe your post…")).toBeVisible();
  await expect(page.getByText("Before you publish")).toHaveCount(0);
});

test("a post that was on its way when the app was closed arrives once", async ({
  page,
  context,
  baseURL,
}) => {
  await startAs(page, sara);
  let sent = 0;
  await context.route("**/me/new_post", async (route) => {
    sent++;
    if (sent > 1) return route.fulfill({ response: await answerTo(route) });
    // The server has it, but the app is closed before it hears so.
    await answerTo(route);
    await page.close();
  });
  await describe(page, [photo], "From the roof");
  await share(page);
  await expect.poll(() => page.isClosed()).toBe(true);

  const again = await context.newPage();
  await again.goto(baseURL!);
  await expect(post(again)).toContainText("From the roof");
  await expect(again.getByText("Uploading…")).toBeHidden();
  expect(sent).toBe(1);
});

test("a post arrives though the phone ends the app as soon as its form has closed", async ({
  page,
  context,
  baseURL,
}) => {
  await startAs(page, sara);
  await describe(page, [photo], "In a hurry");
  await share(page);
  await page.getByPlaceholder("Describe your post…").waitFor({ state: "detached" });
  await page.close();

  const again = await context.newPage();
  await again.goto(baseURL!);
  await expect(post(again)).toContainText("In a hurry", { timeout: 90_000 });
});

test("a post whose connection is lost on the way arrives once, and is shown at the top of the feed", async ({
  page,
  context,
}) => {
  await startAs(page, sara);
  let sent = 0;
  await page.route("**/me/new_post", async (route) => {
    sent++;
    // The server has it, but the phone never hears so.
    await answerTo(route);
    await context.setOffline(true);
    await route.abort();
  });
  await describe(page, [photo], "From the roof");
  await share(page);
  await expect(page.getByText("You’re offline. Your post")).toBeVisible();
  // A slip doesn't lose it.
  await button(page, "Discard").click();
  await button(page, "Cancel").click();
  await context.setOffline(false);
  await expect(post(page)).toContainText("From the roof");
  await expect(page.getByText("You’re offline. Your post")).toBeHidden();
  expect(sent).toBe(1);
});

test("a post in the making stays until its author starts over", async ({ page, context, baseURL }) => {
  await startAs(page, sara);
  await describe(page, [photo], "Half a thought");
  await untilKept(page);
  // Nothing tells the page before it ends.
  await page.goto("chrome://crash").catch(() => {});

  const again = await context.newPage();
  await again.goto(baseURL!);
  const question = again.getByRole("heading", { name: "Continue your draft?" });
  const caption = again.getByPlaceholder("Describe your post…");
  await button(again, "Create").click();
  await expect(question).toBeVisible();
  // Whoever turns away has decided nothing.
  await again.goBack();
  await expect(button(again, "Add from device")).toHaveCount(0);

  await button(again, "Create").click();
  await button(again, "Continue").click();
  await button(again, "Next").click();
  await button(again, "Next").last().click();
  await expect(caption).toHaveValue("Half a thought");
  await caption.fill("A thought");
  await goBack(again, 3);
  await expectToast(again, "Saved as a draft");

  await button(again, "Create").click();
  await button(again, "Start over").click();
  await again.goBack();
  await button(again, "Create").click();
  await expect(button(again, "Add from device")).toHaveCount(1);
  await expect(question).toHaveCount(0);
});

test("a video waits for the update where its coder has gone from the server with the older build", async ({
  page,
}, { outputDir }) => {
  await startAs(page, sara);
  // It may be made ready while the caption is written.
  await page.route("**/built/*aac-encoder*", (route) => route.fulfill({ status: 404 }));
  await describe(page, [makeVideo(outputDir, "narrow.mp4")], "Made before the update");
  await page.route("**/versions.json", (route) =>
    route.fulfill({ json: { android_local_server: { build: 9_999_999_999 } } }),
  );
  await share(page);
  await button(page, "Remind me later").click();
  await expect(page.getByText("Your post will be published once you’ve updated it.")).toBeVisible();
  const update = button(page, "Update");
  await expect(update).toHaveCount(0);
  await button(page, "Try again").click();
  await expect(update).toBeVisible();
  await page.unrouteAll();
  await update.click();
  await expect(post(page)).toContainText("Made before the update", { timeout: 60_000 });
});

test("a video is published although code that it needs couldn't be loaded at first @installed", async ({
  page,
  context,
}, { outputDir }) => {
  await startAs(page, sara);
  await page.evaluate(() => navigator.serviceWorker.ready);
  await button(page, "Create").click();
  // So narrow that it is coded anew.
  await pickFiles(page, "Add from device", makeVideo(outputDir, "narrow.mp4"));
  await button(page, "Next").click();
  await context.setOffline(true);
  await button(page, "Next").last().click();
  await page.getByPlaceholder("Describe your post…").fill("In a tunnel");
  await share(page);
  await expect(page.getByText("You’re offline. Your post")).toBeVisible();
  await context.setOffline(false);
  await expect(post(page)).toContainText("In a tunnel", { timeout: 60_000 });
  // From now on that code is there without a connection, too.
  const kept = await page.evaluate(async () => {
    const caches = await Promise.all((await self.caches.keys()).map((name) => self.caches.open(name)));
    const requests = await Promise.all(caches.map((cache) => cache.keys()));
    return requests.flat().map(({ url }) => url);
  });
  expect(kept.join()).toContain("aac-encoder");
});

for (const [reason, status] of [
  ["unusable", null],
  ["refused", 413],
] as const) {
  test(`where the files on a full phone are ${reason}, others take their place and their words stay`, async ({
    page,
  }) => {
    await startAs(page, sara);
    const account = createHash("sha1").update("saraDBTavloApp").digest("hex");
    await page.evaluate(
      async ({ account, reason, status }) => {
        const database = await new Promise<IDBDatabase>((resolve) => {
          const opening = indexedDB.open("tavlo");
          opening.onsuccess = () => resolve(opening.result);
        });
        const stored = database.transaction("uploads", "readwrite").objectStore("uploads");
        // Only what was made ready can be refused.
        const isPrepared = reason === "refused";
        const kept = { id: "old", account, kind: "post", number: 1, isPrepared, before: null, crashes: 0 };
        stored.put({ ...kept, failure: { reason, status } }, [account, "old"]);
        const file = new File(["damaged"], "damaged.jpg");
        const [items, files] = isPrepared
          ? [null, [{ file, width: 1, height: 1 }]]
          : [[{ id: "a", source: { file } }], []];
        stored.put({ items, files, details: { title: "Words that took long" } }, [account, "old", "payload"]);
        await new Promise((resolve) => {
          stored.transaction.oncomplete = resolve;
        });
        database.close();
      },
      { account, reason, status },
    );
    await page.addInitScript(() => {
      const { put } = IDBObjectStore.prototype;
      IDBObjectStore.prototype.put = function (value, key) {
        if (value instanceof Blob) throw new DOMException("The phone is full.", "QuotaExceededError");
        return put.call(this, value, key);
      };
    });
    await page.reload();
    await button(page, "Choose other files").click();
    await button(page, "Continue").click();
    await expect(button(page, "Choose other files")).toHaveCount(0);
    // Who has none at hand comes back later.
    await goBack(page, 1);
    await expectToast(page, "Saved as a draft");
    await button(page, "Create").click();
    await button(page, "Continue").click();
    await pickFiles(page, "Add from device", [photo]);
    await button(page, "Next").click();
    await button(page, "Next").last().click();
    await expect(page.getByPlaceholder("Describe your post…")).toHaveValue("Words that took long");
  });
}
