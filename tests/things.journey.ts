import { execFileSync } from "node:child_process";
import type { Locator } from "@playwright/test";
import { expect, expectToast, type Page, test, untilKept } from "./journey";
import { makePhoto } from "./made-media";
import { button, pickFiles, sara, skipHints, startAs } from "./steps.mjs";

/** Those in the gallery: each kind that can lie on a canvas, some in two looks. */
const all = 14;

async function openThings(page: Page) {
  await skipHints(page);
  await page.goto(`${process.env.GALLERY}#things`);
  const canvas = page.getByTestId("canvas");
  await showPictures(canvas, all);
  return canvas;
}

async function showPictures(canvas: Locator, count: number): Promise<void> {
  const pictures = canvas.locator("img");
  await expect(pictures).toHaveCount(count);
  await pictures.evaluateAll((all) => Promise.all(all.map((one) => (one as HTMLImageElement).decode())));
}

const pixels = (picture: Buffer): Buffer =>
  execFileSync("ffmpeg", ["-v", "error", "-i", "-", "-f", "rawvideo", "-pix_fmt", "rgb24", "-"], {
    input: picture,
    maxBuffer: 2 ** 25,
  });

test("what lies on a canvas looks the same in the file", async ({ page }) => {
  const canvas = await openThings(page);
  const onScreen = pixels(await canvas.screenshot());
  await button(page, "As a file").click();
  await showPictures(canvas, 1);
  const inFile = pixels(await canvas.screenshot());
  const unlike = onScreen.filter((part, index) => Math.abs(part - inFile[index]!) > 64).length;
  // Only edges of letters differ.
  expect(unlike / onScreen.length).toBeLessThan(0.008);
});

test("a poll is written anew in its place, and has two to four options", async ({ page }) => {
  const canvas = await openThings(page);
  const middleOf = async (name: string) => {
    const { x, y, width, height } = (await canvas.getByRole("button", { name }).boundingBox())!;
    return [x + width / 2, y + height / 2].map(Math.round);
  };
  const place = await middleOf("Tea or coffee?");
  await canvas.getByRole("button", { name: "Tea or coffee?" }).click();
  const fields = page.locator("textarea");
  await fields.first().fill("Breakfast?");
  await page.getByLabel("Add another option…").pressSequentially("Cake");
  await expect(page.getByLabel("Add another option…")).toHaveCount(0);
  // The user goes on in the field that is free then.
  await fields.nth(3).fill("");
  await page.keyboard.type("Bread");
  await button(page, "Color").click();
  await button(page, "Done").click();

  expect(await middleOf("Breakfast?")).toEqual(place);
  await canvas.getByRole("button", { name: "Breakfast?" }).click();
  await expect(fields).toHaveCount(5);
  expect(await fields.evaluateAll((all) => all.map((field) => (field as HTMLTextAreaElement).value))).toEqual(
    ["Breakfast?", "", "Coffee", "Cake", "Bread"],
  );
});

test("the right answer of a quiz stays with its option", async ({ page }) => {
  const canvas = await openThings(page);
  await canvas.getByRole("button", { name: "Guess my favorite…" }).click();
  await page.getByLabel("Add another option…").pressSequentially("Red");
  await button(page, "D is right").click();
  await page.locator("textarea").nth(3).fill("");
  await expect(button(page, "C is right")).toHaveAttribute("aria-pressed", "true");
});

test("a countdown without a name goes, and no other thing with it", async ({ page }) => {
  const canvas = await openThings(page);
  await canvas.getByRole("button", { name: "نوروز", exact: true }).click();
  await page.locator("textarea").fill("");
  await button(page, "Done").click();
  await expectToast(page, "A countdown needs a name");
  await expect(canvas.locator("img")).toHaveCount(all - 1);
});

test("a question is done when the keyboard closes, however short it is", async ({ page }) => {
  const canvas = await openThings(page);
  await canvas.getByRole("button", { name: "از من" }).click();
  await page.locator("textarea").fill("?");
  const coverWithKeyboard = (height: number) =>
    page.evaluate((height) => {
      Object.defineProperty(visualViewport, "height", { value: innerHeight - height, configurable: true });
      visualViewport!.dispatchEvent(new Event("resize"));
    }, height);
  await coverWithKeyboard(300);
  await expect(page.locator("textarea")).toBeVisible();
  await coverWithKeyboard(0);
  await expect(page.locator("textarea")).toHaveCount(0);
  await expect(canvas.getByRole("button", { name: "?", exact: true })).toBeVisible();
});

test("what lies on a story is there after the phone has closed the app, and can still be changed", async ({
  page,
  context,
  baseURL,
}, { outputDir }) => {
  await startAs(page, sara);
  await button(page, "Create").click();
  await button(page, "Story").click();
  await expect(page.getByLabel("Add from device")).toBeVisible();
  await expect(button(page, "Add from device")).toHaveCount(1);
  await pickFiles(page, "Add from device", makePhoto(outputDir, "photo.jpg"));
  const sheet = page.getByRole("dialog", { name: "Stickers" });
  const date = /^[A-Z]+ \d+, \d{4}$/;
  await button(page, "Stickers").click();
  await button(page, date).click();
  await expect(sheet).toHaveCount(0);
  await button(page, "Stickers").click();
  await page.getByPlaceholder("Find a sticker").fill("watermelon");
  await button(page, "watermelon").click();
  await expect(sheet).toHaveCount(0);
  const placeOf = async (page: Page) => (await button(page, "watermelon").boundingBox())!;
  // It has no size until it is painted.
  await expect.poll(async () => (await placeOf(page)).width).toBeGreaterThan(0);
  const { x, y } = await placeOf(page);
  await page.mouse.move(x + 50, y + 50);
  await page.mouse.down();
  await page.mouse.move(x + 120, y + 200, { steps: 5 });
  await page.mouse.up();
  const left = await placeOf(page);
  expect(left.y).toBeGreaterThan(y + 100);
  await untilKept(page);
  // Nothing tells the page before it ends.
  await page.goto("chrome://crash").catch(() => {});

  const again = await context.newPage();
  await skipHints(again);
  await again.goto(baseURL!);
  await button(again, "Create").click();
  await button(again, "Continue").click();
  await expect.poll(() => placeOf(again)).toEqual(left);
  const look = () => button(again, date).locator("img").getAttribute("src");
  const before = await look();
  await button(again, date).press("Enter");
  await expect.poll(look).not.toBe(before);
});
