import { tmpdir } from "node:os";
import { join } from "node:path";
import { shellWith } from "./chromium.mjs";
import { test as base, expect, expectToast, type Page, untilKept } from "./journey";
import { bytesAt, examine, makeColor, makePerson } from "./made-media";
import { button, pickFiles, putAway, sara, startAs, takeOut } from "./steps.mjs";

const test = base.extend<object, { person: string }>({
  person: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright asks for a pattern.
    async ({}, use, { workerIndex }) => use(makePerson(join(tmpdir(), `tavlo-camera-${workerIndex}`))),
    { scope: "worker" },
  ],
  launchOptions: [
    async ({ person }, use) => use(shellWith(`--use-file-for-fake-video-capture=${person}`)),
    { scope: "worker" },
  ],
});

/** Where they are in the picture of whoever is before the camera. */
const eye = { x: 0.38, y: 0.6 };
const face = { x: 0.5, y: 0.55 };

async function openEffects(page: Page): Promise<void> {
  await button(page, "Camera").click();
  await button(page, "Filters").click();
}

async function wear(page: Page, category: string, name: string): Promise<void> {
  await page.getByRole("tab", { name: category }).click();
  await button(page, name).click();
  // The first face or person takes its time.
  await button(page, /^(Take a photo|Record a video)$/).click({ trial: true });
  await expect(button(page, name)).toHaveAttribute("aria-pressed", "true");
}

/** The photo or video that the editor shows. */
async function taken(page: Page, kind: "img" | "video", folder: string) {
  const url = await page.locator(`${kind}[src^=blob]`).first().getAttribute("src");
  return examine(await bytesAt(page, url!), folder);
}

test("somebody stands before a picture of their own, in the photo too", async ({ page }, { outputDir }) => {
  await startAs(page, sara);
  await button(page, "Create").click();
  await openEffects(page);
  await wear(page, "Places", "Virtual Background");
  await pickFiles(page, "Choose a background", makeColor(outputDir, "blue.png", "blue"));
  const view = button(page, "Focus here");
  const wall = async () => examine(await view.screenshot(), outputDir).colorAt(0, 0.5, 0.05);
  await expect.poll(wall).toBe("blue");
  await button(page, "Take a photo").click();
  await expect(button(page, "Next")).toBeVisible();
  const { corners, colorAt } = await taken(page, "img", outputDir);
  expect(corners.slice(0, 2)).toEqual(["blue", "blue"]);
  expect(colorAt(0, face.x, face.y)).not.toBe("blue");
});

test("sunglasses stay on in a video, and can be worn again without a connection @installed", async ({
  page,
  context,
}, { outputDir }) => {
  await startAs(page, sara);
  await button(page, "Create").click();
  await openEffects(page);
  await page.getByRole("tab", { name: "Video" }).click();
  await wear(page, "Faces", "Sunglasses");
  await button(page, "Record a video").click();
  await expect(page.getByRole("timer")).not.toHaveText(/1:00|0:5[7-9]/);
  await button(page, "End the video").click();
  await expect(button(page, "Next")).toBeVisible();
  const { lightAt } = await taken(page, "video", outputDir);
  for (const second of [0, 1, 2]) {
    expect(lightAt(second, eye.x, eye.y)).toBeLessThan(110);
    expect(lightAt(second, face.x, face.y)).toBeGreaterThan(150);
  }

  await page.evaluate(() => navigator.serviceWorker.ready);
  await untilKept(page);
  await context.setOffline(true);
  await page.reload();
  await button(page, "Create").click();
  await button(page, "Start over").click();
  await openEffects(page);
  await wear(page, "Faces", "Sunglasses");
});

test("a damaged effect is loaded anew once and then refused, and the one before it stays @installed", async ({
  page,
  context,
}) => {
  await startAs(page, sara);
  await page.evaluate(() => navigator.serviceWorker.ready);
  await button(page, "Create").click();
  await context.setOffline(true);
  await openEffects(page);
  await page.getByRole("tablist", { name: "Effects" }).waitFor();
  await page.waitForTimeout(500);
  expect(await page.getByText("Check your internet connection").count()).toBe(1);
  await context.setOffline(false);
  await wear(page, "Frames", "Hearts");
  // The time without a camera isn't the device's fault.
  await putAway(page);
  await page.waitForTimeout(1500);
  await takeOut(page);
  let asked = 0;
  page.on("request", (request) => {
    if (request.url().endsWith("/frame-hearts.webp")) asked++;
  });
  await page.getByRole("tab", { name: "Damaged" }).click();
  await button(page, "Damaged").click();
  await expectToast(page, "The effect couldn’t be loaded.");
  expect(asked).toBe(2);

  await page.getByRole("tab", { name: "Failing" }).click();
  await expect(page.getByText("Something went wrong")).toBeVisible();
  await page.getByRole("tab", { name: "Frames" }).click();
  await expect(button(page, "Hearts")).toHaveAttribute("aria-pressed", "true");
});
