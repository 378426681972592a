import { join } from "node:path";
import { fingersOn } from "./fingers.mjs";
import { answerTo, atRest, expect, expectToast, type Page, test } from "./journey";
import { bytesAt, colorOf, distance, examine, makeClear, makePhoto, makeVideo } from "./made-media";
import { button, inUse, omid, pickFiles, sara, secondPhone, startAs, tab } from "./steps.mjs";

async function writeTo(page: Page, peer: string): Promise<void> {
  await page.goto(`/u/${peer}`);
  await button(page, "Message").click();
  await expect(button(page, "Attach")).toBeVisible();
}

async function send(page: Page, kind: "Gallery" | "Document", file: string): Promise<void> {
  await button(page, "Attach").click();
  await pickFiles(page, kind, file);
  await button(page, "Send").click();
  // The look at it closes.
  await expect(button(page, "Send")).toHaveCount(0);
}

/** The file behind a picture or video on show. */
const bytesOf = async (page: Page, name: string, tag: "img" | "video") =>
  bytesAt(page, (await button(page, name).locator(tag).getAttribute("src"))!);

const corners = ["red", "lime", "blue", "yellow"];

test("photos, videos and documents reach the other phone, and tell nothing of where they were made", async ({
  page,
  browser,
}, { outputDir }) => {
  // Shadows come as masks, which show whether a document is drawn as it was meant.
  const made = await (await browser.newContext()).newPage();
  await made.setContent('<div style="margin: 99px; height: 300px; box-shadow: 0 0 99px red"></div>');
  const pdf = join(outputDir, "سفر\u202efdp.html");
  await made.pdf({ path: pdf });

  await startAs(page, sara);
  const other = await secondPhone(browser, omid);
  await writeTo(page, "omid");

  // It comes to a phone that has loaded no conversation yet.
  await send(page, "Gallery", makePhoto(outputDir, "photo.jpg", 90));
  await tab(other, "Chat").click();
  await other.locator("[data-chat=sara]").getByText("Photo").click();
  await expect(button(other, "Photo").locator("img")).toBeVisible();
  const photo = examine(await bytesOf(other, "Photo", "img"), outputDir);
  expect(photo.corners).toEqual(corners);
  expect(photo.hasExif).toBe(false);
  expect(photo.video).toMatchObject({ width: 602, height: 802 });

  // As phones film: the pictures lie on their side, and stay as they were coded.
  await send(page, "Gallery", makeVideo(outputDir, "video.mp4", { turn: 90 }));
  await expect(button(other, "Video").locator("video")).toBeVisible();
  const video = examine(await bytesOf(other, "Video", "video"), outputDir);
  expect(video.corners).toEqual(corners);
  expect(video.video).toMatchObject({ codec_name: "h264", width: 640, height: 360 });
  expect(JSON.stringify(video.format.tags)).not.toContain("35.6");
  await expect(button(other, "Video")).toHaveText("0:02");

  await send(page, "Gallery", makeClear(outputDir));
  const clear = button(other, "Photo").last();
  await expect(button(other, "Photo").locator("img")).toHaveCount(2);
  const brightnessAt = async (x: number) => colorOf(await clear.screenshot(), 0, [x, 0.5])[0];
  await expect.poll(() => brightnessAt(0.5)).toBeLessThan(20);
  await expect.poll(() => brightnessAt(0.2)).toBeGreaterThan(235);

  await send(page, "Document", pdf);
  const document = button(other, "Document");
  await expect(document).toContainText("سفرfdp.html");
  await document.click();
  const first = other.getByRole("img", { name: "Page 1" });
  // A picture has its place before it is painted.
  await expect(async () => {
    const drawn = await first.screenshot();
    const [edge, middle] = [colorOf(drawn, 0, [0.08, 0.2]), colorOf(drawn, 0, [0.5, 0.2])];
    expect(distance(middle, [255, 255, 255])).toBeLessThan(20);
    expect(edge[0]! - edge[1]!).toBeGreaterThan(20);
    expect(edge[1]!).toBeGreaterThan(80);
  }).toPass({ timeout: 20_000 });
  await other.goBack();

  // What a peer calls a document may be anything.
  await other.route(/\.pdf$/, (route) =>
    route.fulfill({ contentType: "text/html", body: "<script>alert(1)</script>" }),
  );
  await document.click();
  await expectToast(other, "This file can’t be read.");
});

test("a document that was never opened before names the lost connection, and shows when it is back @installed", async ({
  page,
  context,
}, { outputDir }) => {
  await startAs(page, sara);
  await page.evaluate(() => navigator.serviceWorker.ready);
  const pdf = join(outputDir, "document.pdf");
  await page.pdf({ path: pdf });
  await writeTo(page, "omid");
  await context.setOffline(true);
  await button(page, "Attach").click();
  await pickFiles(page, "Document", pdf);
  await expect(page.getByText("Check your internet connection and try again.")).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByRole("img", { name: "Page 1" })).toBeVisible();
});

test("a video on its way holds up no words, outlives the app and can be taken back", async ({
  page,
  browser,
}, { outputDir }) => {
  const video = makeVideo(outputDir, "video.mp4");
  await startAs(page, sara);
  const other = await secondPhone(browser, omid);
  await writeTo(page, "omid");
  await writeTo(other, "sara");

  await page.route("**/mmsg", () => {});
  await send(page, "Gallery", video);
  await expect(inUse(page.getByRole("progressbar"))).toHaveAttribute("aria-valuenow", /^[7-9]\d$/);
  await page.getByRole("textbox", { name: "Message…" }).fill("Wait for it");
  await button(page, "Send").click();
  await expect(other.getByText("Wait for it").last()).toBeVisible();
  await expect(button(other, "Video")).toHaveCount(0);

  const again = await page.context().newPage();
  await page.close();
  await again.goto("/");
  await expect(button(other, "Video")).toBeVisible();

  await writeTo(again, "omid");
  await expect(button(again, "Video")).toHaveCount(1);
  // The other phone has it before this one has heard so.
  await again.route("**/mmsg", (route) => void answerTo(route));
  await send(again, "Gallery", video);
  await expect(button(other, "Video")).toHaveCount(2);
  await button(again, "Cancel").click();
  await expect(button(again, "Video")).toHaveCount(1);
  await expect(button(other, "Video")).toHaveCount(1);
});

test("the camera of a chat takes a photo at a tap, and films as long as it is held", async ({
  page,
  browser,
}, { outputDir }) => {
  await startAs(page, sara);
  const other = await secondPhone(browser, omid);
  await writeTo(page, "omid");
  await writeTo(other, "sara");

  const capture = button(page, "Take a photo");
  const { touch } = await fingersOn(page);
  const hold = async (ms: number) => {
    await expect(capture).toHaveCount(0);
    await button(page, "Camera").click();
    await expect(capture).toBeEnabled();
    const { x, y } = (await atRest(() => capture.boundingBox()))!;
    // The finger doesn't wait for the phone.
    const touches = [touch("touchStart", [[x + 40, y + 40]])];
    if (ms > 0) {
      // None rests quite still.
      touches.push(touch("touchMove", [[x + 40, y - 40]]));
      await page.waitForTimeout(ms);
    }
    await Promise.all([...touches, touch("touchEnd", [])]);
  };
  await hold(0);
  await button(page, "Send").click();
  await expect(button(other, "Photo").locator("img")).toBeVisible();

  await hold(700);
  await expectToast(page, "Videos must be at least a second long.");
  await button(page, "Close").click();
  await hold(2500);
  await button(page, "Send").click();
  await expect(button(other, "Video").locator("video")).toBeVisible();
  const { seconds, video, audio } = examine(await bytesOf(other, "Video", "video"), outputDir);
  expect(seconds).toBeGreaterThan(1);
  expect([video?.codec_name, audio?.codec_name]).toEqual(["h264", "aac"]);
});
