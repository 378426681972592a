import { execFileSync } from "node:child_process";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { shellWith } from "./chromium.mjs";
import { atRest, expect, expectToast, type Page, test } from "./journey";
import { button, post, sara, signInAs, skipIntroduction, startAs } from "./steps.mjs";

// A song plays around the phone.
const around = join(mkdtempSync(join(tmpdir(), "around-")), "song.wav");
execFileSync("ffmpeg", ["-v", "error", "-i", "server/sample/media/sounds/s06.m4a", around]);
test.use({ launchOptions: shellWith(`--use-file-for-fake-audio-capture=${around}`) });
test.afterAll(() => rmSync(dirname(around), { recursive: true, force: true }));

const tab = (page: Page, name: string) => page.getByRole("tab", { name, exact: true });

async function openShortcut(page: Page, name: string): Promise<void> {
  await button(page, "Shortcuts").click();
  await button(page, name).click();
}

test("a user finds posts by text and comes back to them, follows a hashtag and saves a sound", async ({
  page,
}) => {
  await startAs(page, sara);
  await openShortcut(page, "Search");
  const field = page.getByRole("combobox", { name: "Search" });
  await field.fill("the");
  await page.getByRole("option").first().waitFor();
  await field.press("Enter");
  const tiles = page.locator("[data-tile]").filter({ visible: true });
  const postId = (await tiles.nth(12).getAttribute("data-tile"))!;
  const tapped = tiles.and(page.locator(`[data-tile="${postId}"]`));
  const place = async () => (await tapped.boundingBox())?.y;
  await page.mouse.move(200, 500);
  // The tiles may still be finding their places.
  await expect(async () => {
    await page.mouse.wheel(0, (await place())! - 300);
    expect(await atRest(place)).toBeLessThan(400);
  }).toPass();
  const before = await atRest(place);
  await tapped.click();
  // The feed under it has posts, too.
  const opened = post(page).last();
  await expect(opened).toHaveAttribute("data-post", postId);
  await opened.getByRole("button", { name: "Back" }).click();
  await expect(opened).not.toHaveAttribute("data-post", postId);
  expect(await atRest(place)).toBe(before);

  await tab(page, "Hashtags").click();
  await expect(tab(page, "Hashtags")).toHaveAttribute("aria-selected", "true");
  await field.fill("ni");
  await field.press("Enter");
  await button(page, /^nightmarket/).click();
  await expect(page.getByRole("heading", { name: "#nightmarket" })).toBeVisible();
  await expect(field).toBeHidden();
  await button(page, "Follow").click();
  await expect(button(page, "Unfollow")).toBeVisible();
  await tab(page, "Top this week").click();
  await expect(tiles.first()).toBeVisible();
  await button(page, "Back").click();
  // What was searched for is offered again, until it is taken off.
  await field.fill("");
  await button(page, "Remove #ni").click();
  await expect(page.getByRole("option")).toHaveCount(0);
  await field.blur();
  await button(page, "Back").click();

  await openShortcut(page, "Trending music");
  await button(page, /^Play /)
    .first()
    .click();
  const player = page.getByRole("region", { name: "Now playing" });
  await expect(player.getByRole("slider")).not.toHaveValue("0");
  const song = await player.locator("b").textContent();
  const saved = await button(page, "Remove from saved").count();
  await button(page, new RegExp(`^${song}`)).click();
  await expect(page.getByRole("heading", { name: "Trending music" })).toBeHidden();
  await button(page, "Save").click();
  await expect(button(page, "Remove from saved")).toBeVisible();
  await expect(tiles.first()).toBeVisible();
  await button(page, "Back").click();
  await expect(button(page, "Remove from saved")).toHaveCount(saved + 1);
});

test("a hashtag that an account follows shows it as soon as a guest has signed in", async ({ page }) => {
  await page.goto("/");
  await skipIntroduction(page);
  await page.goto("/tag/nightsky");
  await button(page, "Follow").click();
  await signInAs(page, sara);
  await expect(button(page, "Unfollow")).toBeVisible();
});

test("a song is known by its sound, while the microphone is held", async ({ page }) => {
  await startAs(page, sara);
  await openShortcut(page, "Search by photo or song");
  const microphone = button(page, "Listen to the music");
  await microphone.hover();
  await page.mouse.down();
  await expect(page.getByRole("timer")).toBeVisible();
  await page.mouse.up();
  await expectToast(page, "Hold the button for at least 5 seconds");
  await expect(page.getByRole("timer")).toBeHidden();

  const sent = page.waitForRequest(/musics\/detect/);
  await page.mouse.down();
  await sent;
  await expect(page.locator("[data-tile]").first()).toBeVisible();
  await page.mouse.up();
  await expect(button(page, "Play Sunny Breakfast")).toBeVisible();
  // A press that comes to nothing takes it away from nobody.
  await microphone.click();
  await expectToast(page, "Hold the button for at least 5 seconds");
  await expect(button(page, "Play Sunny Breakfast")).toBeVisible();
  await page.evaluate(() => {
    MediaDevices.prototype.getUserMedia = () => Promise.reject(new Error());
  });
  await page.mouse.down();
  await expectToast(page, "Allow Tavlo to use the microphone");
  await page.mouse.up();
  await expect(button(page, "Play Sunny Breakfast")).toBeVisible();

  await tab(page, "Photo").click();
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Choose a photo").click();
  await (await chooser).setFiles("server/sample/media/pictures/p12-high.webp");
  await button(page, "Search").click();
  // The very same sunset. The network looks at all its pictures when it is first asked.
  await expect(button(page, /^silkroad_sam: Low tide/).first()).toBeVisible({ timeout: 30_000 });

  // The song is still there, until another one is looked for.
  await tab(page, "Music").click();
  await expect(button(page, "Play Sunny Breakfast")).toBeVisible();
  const field = page.getByRole("combobox", { name: "Search" });
  await field.fill("island");
  await tab(page, "Photo").click();
  await expect(field).toBeHidden();
  await tab(page, "Music").click();
  await expect(button(page, "Play Sunny Breakfast")).toBeHidden();
  await expect(page.locator("[data-tile]").filter({ visible: true }).first()).toBeVisible();
});
