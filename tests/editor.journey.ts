import { execFileSync } from "node:child_process";
import { readFileSync } from "node:fs";
import { expect, type Page, test } from "./journey";
import { examine, makePhoto, makeVideo } from "./made-media";
import { button, pickFiles, sara, startAs } from "./steps.mjs";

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

/** The colour at a third of a picture, or of what a video shows at a second. */
function colorOf(input: string | Buffer, second = 0): readonly number[] {
  const file = typeof input === "string" ? input : "pipe:0";
  const filter = "crop=iw/20:ih/20:iw/3:ih/3,scale=1:1";
  const output = ["-frames:v", "1", "-vf", filter, "-f", "rawvideo", "-pix_fmt", "rgb24", "-"];
  const args = ["-v", "error", ...(second ? ["-ss", `${second}`] : []), "-i", file, ...output];
  return [...execFileSync("ffmpeg", args, { input: typeof input === "string" ? undefined : input })];
}

const distance = (a: readonly number[], b: readonly number[]) =>
  Math.max(...a.map((part, index) => Math.abs(part - b[index]!)));

test("a video is trimmed and coloured for some of its seconds, and is saved as its preview shows it", async ({
  page,
}, { outputDir }) => {
  await edit(page, makeVideo(outputDir, "grey.mp4", { seconds: 6, flashAt: 0.2 }));
  await button(page, "Trim").click();
  await page.getByRole("slider", { name: "Start" }).press("PageUp");
  await expect(page.getByText("0:05.0")).toBeVisible();
  await done(page);

  await button(page, "Touch magic").click();
  const video = page.locator("video").last();
  const second = () => video.evaluate((video: HTMLVideoElement) => video.currentTime);
  const filters = page.getByRole("toolbar", { name: "Filters" }).last();
  const saffron = filters.getByRole("button", { name: "saffron" });
  // A hint may come up under the finger.
  await expect(async () => {
    await page.mouse.up();
    await saffron.hover();
    await page.mouse.down();
    await expect.poll(second, { timeout: 5000 }).toBeGreaterThan(2);
    await page.mouse.up();
    await expect(saffron).toHaveAttribute("aria-pressed", "true", { timeout: 1000 });
  }).toPass();
  const until = await second();
  await done(page);
  await expect(page.getByRole("heading", { name: "Touch magic" })).toHaveCount(0);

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
  await button(page, "Crop").click();
  await expect(page.locator("[data-handle=top]").last()).toBeVisible();
  await done(page);
  const [picture] = examine(readFileSync(await save(page)), outputDir).streams;
  expect([picture!.width, picture!.height]).toEqual([540, 540]);
  await button(page, "Undo").click();
  const [whole] = examine(readFileSync(await save(page)), outputDir).streams;
  expect([whole!.width, whole!.height]).toEqual([602, 802]);
});
