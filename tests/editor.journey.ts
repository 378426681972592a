import { readFileSync } from "node:fs";
import { expect, expectToast, goBack, type Page, test } from "./journey";
import { colorOf, distance, examine, makeColor, makePhoto, makeVideo } from "./made-media";
import { button, pickFiles, putAway, sara, startAs, takeOut } from "./steps.mjs";

const done = (page: Page) => button(page, "Done").click();

async function edit(page: Page, file: string): Promise<void> {
  await startAs(page, sara);
  await button(page, "Create").click();
  await pickFiles(page, "Add from device", file);
  await button(page, "Next").click();
}

async function save(page: Page): Promise<string> {
  const saving = page.waitForEvent("download", { timeout: 60_000 });
  await button(page, "Save to gallery").click();
  return (await saving).path();
}

test("a video is trimmed and coloured for some of its seconds, and is saved as its preview shows it", async ({
  page,
}, { outputDir }) => {
  await edit(page, makeVideo(outputDir, "grey.mp4", { seconds: 6, flashAt: 0.2 }));
  const video = page.locator("video").last();
  const second = () => video.evaluate((video: HTMLVideoElement) => video.currentTime);
  await button(page, "Trim").click();
  await page.getByRole("slider", { name: "Start" }).press("PageUp");
  await expect(page.getByText("0:05.0")).toBeVisible();
  // What is left plays from its start, also after a look at its end.
  const end = page.getByRole("slider", { name: "End" });
  await end.press("PageDown");
  await expect.poll(second).toBeGreaterThan(1.2);
  await end.press("PageUp");
  await done(page);

  await button(page, "Touch magic").click();
  const filters = page.getByRole("toolbar", { name: "Filters" }).last();
  const saffron = filters.getByRole("button", { name: "saffron" });
  const position = page.getByRole("slider", { name: "Position" });
  await position.fill("6");
  await button(page, "Play").last().click();
  await button(page, "Pause").click();
  await position.fill("6");
  await saffron.hover();
  await page.mouse.down();
  await expectToast(page, "The video is over here.");
  await page.mouse.up();
  await position.fill("1");
  await saffron.hover();
  await page.mouse.down();
  await expect.poll(second).toBeGreaterThan(2);
  await page.mouse.up();
  await expect(saffron).toHaveAttribute("aria-pressed", "true");
  const until = await second();
  await done(page);
  await expect(page.getByRole("heading", { name: "Touch magic" })).toHaveCount(0);

  // What plays by itself waits until the app is there, and goes on after a moment in another one.
  const isPaused = () => video.evaluate((video: HTMLVideoElement) => video.paused);
  await putAway(page);
  await button(page, "Stickers").click();
  await expect(page.getByRole("dialog", { name: "Stickers" })).toBeVisible();
  expect(await isPaused()).toBe(true);
  await takeOut(page);
  await expect.poll(isPaused).toBe(false);
  await putAway(page);
  await expect.poll(isPaused).toBe(true);
  await takeOut(page);
  await expect.poll(isPaused).toBe(false);
  await goBack(page, 2);

  // The video rests on its first second.
  const shown = async () => colorOf(await video.screenshot());
  await expect.poll(async () => distance(await shown(), [128, 128, 128])).toBeGreaterThan(15);
  const colored = await shown();
  const saved = await save(page);
  expect(examine(readFileSync(saved), outputDir).seconds).toBeCloseTo(5, 0);
  expect(distance(colorOf(saved, 0.5), colored)).toBeLessThan(12);
  expect(distance(colorOf(saved, until - 1 + 0.3), [128, 128, 128])).toBeLessThan(12);
});

test("a photo is cropped, and can be cropped anew", async ({ page }, { outputDir }) => {
  await edit(page, makePhoto(outputDir, "photo.jpg", 90));
  // A second tap opens no second tool.
  await button(page, "Crop").dblclick();
  await expect(page.locator("[data-handle=top]").last()).toBeVisible();
  await done(page);
  const [picture] = examine(readFileSync(await save(page)), outputDir).streams;
  expect([picture!.width, picture!.height]).toEqual([540, 540]);
  await button(page, "Undo").click();
  await button(page, "Save to gallery").click();
  await expectToast(page, "It’s in your gallery already.");
});

test("what is put on a photo lies in the file where the user has left it", async ({ page }, {
  outputDir,
}) => {
  await edit(page, makePhoto(outputDir, "photo.jpg"));
  /** The photo as the tool shows it. */
  const photo = async () => (await page.locator("img:not(button img)").last().boundingBox())!;

  await button(page, "Stickers").click();
  await pickFiles(page, "Your photo", makeColor(outputDir, "pink.png", "deeppink"));
  const sticker = button(page, "pink.png");
  await sticker.focus();
  for (let step = 0; step < 15; step++) await page.keyboard.press("ArrowUp");
  const left = page
    .getByRole("group", { name: "pink.png" })
    .getByRole("button", { name: "Left", exact: true });
  await left.focus();
  for (let step = 0; step < 8; step++) await page.keyboard.press("Enter");
  const [box, frame] = [(await sticker.boundingBox())!, await photo()];
  const middle = [
    (box.x + box.width / 2 - frame.x) / frame.width,
    (box.y + box.height / 2 - frame.y) / frame.height,
  ] as const;
  expect(middle[0]).toBeLessThan(0.4);
  await page.goBack();
  await expect(page.getByText("Discard your changes?")).toBeVisible();
  await button(page, "Cancel").click();
  await done(page);

  await button(page, "Draw").click();
  await button(page, "Red").click();
  const { x, y, width, height } = await photo();
  await page.mouse.move(x + width * 0.4, y + height * 0.8);
  await page.mouse.down();
  await page.mouse.move(x + width * 0.6, y + height * 0.8, { steps: 10 });
  await page.mouse.up();
  await done(page);

  const saved = await save(page);
  expect(distance(colorOf(saved, 0, middle), [255, 20, 147])).toBeLessThan(12);
  expect(distance(colorOf(saved, 0, [0.5, 0.8]), [244, 67, 54])).toBeLessThan(40);
  expect(distance(colorOf(saved, 0, [0.5, 0.5]), [128, 128, 128])).toBeLessThan(12);

  // A tap on it in the album takes it out of the post, but not unasked.
  await page.goBack();
  const inAlbum = button(page, "photo.jpg");
  await inAlbum.click();
  await button(page, "Cancel").click();
  await expect(inAlbum).toHaveAttribute("aria-pressed", "true");
});

test("what was changed last lies on top, and reaches as far as the picture when that is cropped anew", async ({
  page,
}, { outputDir }) => {
  await edit(page, makePhoto(outputDir, "photo.jpg"));
  const crop = async (key: "+" | "-") => {
    await button(page, "Crop").click();
    await expect(page.locator("[data-handle=top]").last()).toBeVisible();
    for (let step = 0; step < 5; step++) await page.getByLabel("Part that stays").last().press(key);
    await done(page);
  };
  await crop("+");
  await button(page, "Stickers").click();
  await pickFiles(page, "Your photo", makeColor(outputDir, "pink.png", "deeppink"));
  const sticker = button(page, "pink.png");
  for (let step = 0; step < 14; step++) await sticker.press("+");
  await done(page);

  await button(page, "Draw").click();
  await button(page, "Red").click();
  const { x, y, width, height } = (await page.locator("img:not(button img)").last().boundingBox())!;
  await page.mouse.move(x + width * 0.3, y + height / 2);
  await page.mouse.down();
  await page.mouse.move(x + width * 0.7, y + height / 2, { steps: 10 });
  await page.mouse.up();
  await done(page);

  await button(page, "Stickers").click();
  // Its corners get round.
  await sticker.press("Enter");
  await done(page);
  await crop("-");
  const saved = await save(page);
  for (const place of [0.5, 0.95])
    expect(distance(colorOf(saved, 0, [place, 0.5]), [255, 20, 147])).toBeLessThan(12);
});
