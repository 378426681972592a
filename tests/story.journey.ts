import { atRest, expect, expectToast, type Page, test } from "./journey";
import { bytesAt, colorOf, difference, distance, makeColor, makePhoto } from "./made-media";
import { button, mahsa, pickFiles, sara, secondPhone, startAs } from "./steps.mjs";

/** Presses a button that does what fingers can, for one of the things on a story. */
async function press(page: Page, thing: string, name: string, times: number): Promise<void> {
  const step = page.getByRole("group", { name: thing }).getByRole("button", { name, exact: true });
  await step.focus();
  for (let time = 0; time < times; time++) await page.keyboard.press("Enter");
  await step.blur();
}

/** The file of somebody's latest story, as another account gets it. */
async function latestStory(page: Page, author: string): Promise<Buffer> {
  const answered = page.waitForResponse((response) =>
    response.url().includes(`get_latest_contents/${author}`),
  );
  await page.goto(`/u/${author}`);
  const { storyResources } = await (await answered).json();
  const [content] = storyResources.content.at(-1).staticStoryMetadata.contents.content;
  const { href } = content.links.find(({ rel }: { rel: string }) => rel === "original");
  return bytesAt(page, href);
}

test("others see a story as its author has made it", async ({ page, browser }, { outputDir }) => {
  await startAs(page, sara);
  await button(page, "Create").click();
  await button(page, "Story").click();
  await expect(page.getByRole("heading", { name: "New post" })).toHaveCount(0);
  await pickFiles(page, "Add from device", makePhoto(outputDir, "photo.jpg"));
  const canvas = page.getByRole("group", { name: "Story", exact: true });
  await button(page, "Save to gallery").click();
  await expectToast(page, "It’s in your gallery already.");
  await press(page, "Your photo or video", "Turn right", 3);
  await press(page, "Your photo or video", "Up", 5);

  await button(page, "Text").click();
  await page.getByLabel("Text on the photo or video").fill("سلا");
  await button(page, "Box").click();
  await button(page, "Blue").click();
  await button(page, "Done").click();
  // Who opens it again goes on writing.
  await button(page, "سلا").click();
  await page.keyboard.insertText("م");
  await button(page, "Done").click();
  await press(page, "سلام", "Down", 20);

  await button(page, "Stickers").click();
  await pickFiles(page, "Your photo", makeColor(outputDir, "pink.png", "deeppink"));
  await expect(button(page, "pink.png")).toBeVisible();

  await button(page, "Draw").click();
  await button(page, "Red").click();
  await page.getByRole("slider", { name: "Size" }).click({ position: { x: 10, y: 2 } });
  const { x, y, width, height } = (await page.locator("img").last().boundingBox())!;
  await page.mouse.move(x + width * 0.9, y + height * 0.5);
  await page.mouse.down();
  await page.mouse.move(x + width * 0.1, y + height * 0.5, { steps: 10 });
  await page.mouse.up();
  await button(page, "Done").click();
  await expect(page.getByRole("heading", { name: "Draw" })).toHaveCount(0);

  const seen = await atRest(async () => (await canvas.screenshot()).toString("base64"));
  const frame = (await canvas.boundingBox())!;
  const text = (await button(page, "سلام").boundingBox())!;
  const edgeOfText = [
    (text.x + 10 - frame.x) / frame.width,
    (text.y + text.height / 2 - frame.y) / frame.height,
  ] as const;
  await button(page, "Publish").click();
  await button(page, "OK").click();
  await expect(canvas).toHaveCount(0);
  await expect(page.getByText("Uploading…")).toBeHidden();

  const file = await latestStory(await secondPhone(browser, mahsa), "sara");
  expect(distance(colorOf(file, 0, edgeOfText), [33, 150, 243])).toBeLessThan(12);
  // The drawing lies under the sticker.
  expect(distance(colorOf(file, 0, [0.5, 0.5]), [255, 20, 147])).toBeLessThan(12);
  expect(distance(colorOf(file, 0, [0.87, 0.5]), [244, 67, 54])).toBeLessThan(12);
  expect(difference(Buffer.from(seen, "base64"), file)).toBeLessThan(0.002);
});
