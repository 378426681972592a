import { readFileSync } from "node:fs";
import { expect, type Page, test } from "./journey";
import { examine, makeColor } from "./made-media";
import { button, pickFiles, sara, startAs } from "./steps.mjs";

async function choose(page: Page, template: string, photos: string[]): Promise<void> {
  await startAs(page, sara);
  await button(page, "Create").click();
  // The video takes the place of what was chosen before.
  await pickFiles(page, "Add from device", photos.slice(0, 2));
  await button(page, "Template").click();
  const card = button(page, template);
  // A card has to be in the middle to be chosen.
  await card.evaluate((card) => card.scrollIntoView({ inline: "center" }));
  await expect(page.getByRole("heading", { name: template, exact: true })).toBeVisible();
  await card.click();
  await expect(page.getByRole("heading", { name: "Choose 3 photos" })).toBeVisible();
  await expect(button(page, "Add from device")).toHaveCount(1);
  await pickFiles(page, "Add from device", photos);
  await button(page, "Next").click();
}

test("photos become a video of a template, with its frame and music, which goes on like any other", async ({
  page,
}, { outputDir }) => {
  const photos = ["red", "lime", "blue", "yellow"].map((color) =>
    makeColor(outputDir, `${color}.png`, color),
  );
  await choose(page, "Memories", photos);
  const making = page.getByText("Making your video…");
  await expect(making).toBeVisible();
  await expect(making).toBeHidden({ timeout: 100_000 });
  await button(page, "Next").last().click();

  const saving = page.waitForEvent("download", { timeout: 60_000 });
  await button(page, "Save to gallery").click();
  const made = examine(readFileSync(await (await saving).path()), outputDir);
  expect(made.video).toMatchObject({ width: 720, height: 1280, avg_frame_rate: "30/1" });
  expect(made.audio).toBeDefined();
  expect([2.2, 4, 6].map((second) => made.colorAt(second, 0.5, 0.5))).toEqual(["red", "lime", "blue"]);
  expect([2.2, 4, 6].map((second) => made.colorAt(second, 0.5, 0.95))).toEqual(["red", "white", "blue"]);
});

test("a template with a damaged file says so, and can be tried again", async ({ page }, { outputDir }) => {
  const photos = [1, 2, 3].map((photo) => makeColor(outputDir, `${photo}.png`, "red"));
  await choose(page, "Damaged", photos);
  await expect(page.getByText("The template’s files are damaged.")).toBeVisible();
  await button(page, "Try again").click();
  await expect(page.getByText("The template’s files are damaged.")).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("button", { name: "3.png", pressed: true })).toBeVisible();
});
