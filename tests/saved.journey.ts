import { expect, expectToast, goBack, type Page, test } from "./journey";
import { button, post, sara, secondPhone, startAs, tab } from "./steps.mjs";

async function openSaved(page: Page, what: "Saved posts" | "Saved music"): Promise<void> {
  await tab(page, "Profile").click();
  await button(page, "More").click();
  await button(page, what).click();
  await expect(page.getByRole("heading", { name: what })).toBeVisible();
}

test("a post saved on one phone comes to the other, and is gone on both once it is taken out", async ({
  page,
  browser,
}) => {
  const other = await secondPhone(browser, sara);
  await openSaved(other, "Saved posts");
  const tiles = other.locator("[data-tile]:visible");
  await expect(tiles.first()).toBeVisible();

  await startAs(page, sara);
  const saved = (await post(page).getAttribute("data-post"))!;
  const menu = post(page).getByRole("button", { name: "Menu", exact: true });
  await menu.click();
  await button(page, "Save").click();
  await expect(tiles.first()).toHaveAttribute("data-tile", saved, { timeout: 30_000 });

  await tiles.first().click();
  await post(other).getByRole("button", { name: "Menu", exact: true }).click();
  await button(other, "Remove from saved").click();
  await other.goBack();
  await expect(tiles.first()).toBeVisible();
  await expect(other.locator(`[data-tile="${saved}"]:visible`)).toHaveCount(0);
  await expect(async () => {
    await menu.click();
    await button(page, /^(Save|Remove from saved)$/).waitFor();
    const isOut = await button(page, "Save").isVisible();
    await page.goBack();
    expect(isOut).toBe(true);
  }).toPass({ timeout: 30_000 });
});

test("what another phone has saved shows before all that the account has done is known", async ({
  page,
  browser,
}) => {
  await startAs(page, sara);
  // This phone doesn't hear of it, and the answer takes long.
  await page.route(/\/me\/(events|initial_state)/, () => {});
  await page.reload();
  const other = await secondPhone(browser, sara);
  const saved = (await post(other).getAttribute("data-post"))!;
  await post(other).getByRole("button", { name: "Menu", exact: true }).click();
  await button(other, "Save").click();
  await expectToast(other, "Post saved");

  await openSaved(page, "Saved posts");
  await expect(page.locator("[data-tile]:visible").first()).toHaveAttribute("data-tile", saved);
});

test("saved songs play, are wound forward, and begin a new post", async ({ page }) => {
  await startAs(page, sara);
  await openSaved(page, "Saved music");
  const player = page.getByRole("region", { name: "Now playing" });

  // Whoever leaves a song that still loads hears nothing of it.
  let arrive = () => {};
  const slow = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  await page.route("**/sounds/**", (route) => slow.then(() => route.continue()));
  await page
    .getByRole("button", { name: /^Play / })
    .first()
    .click();
  await player.getByRole("button", { name: /^Pause / }).click();
  await player.getByRole("button", { name: /^Play / }).click();
  await page.getByRole("button", { name: / @/ }).first().click();
  arrive();
  const song = page.locator("[data-layer]", { has: page.getByRole("tab", { name: "Recent" }) });
  await song.getByRole("button", { name: /^Play / }).click();
  await expect(song.getByRole("slider")).not.toHaveValue("0");
  await goBack(page, 1);
  await expect(player.getByRole("button", { name: /^Play / })).toBeVisible();

  await page
    .getByRole("button", { name: /^Play / })
    .first()
    .click();
  const name = (await player.locator("b").textContent())!;
  const position = player.getByRole("slider");
  await expect(position).not.toHaveValue("0");
  await player.getByRole("button", { name: /^Pause / }).click();
  await position.press("Home");
  await expect(position).toHaveValue("0");
  for (const key of ["ArrowRight", "ArrowRight", "ArrowRight", "ArrowLeft"]) await position.press(key);
  await expect(position).toHaveValue("2");
  await player.getByRole("button", { name: /^Play / }).click();
  await position.press("End");
  // At its end the next one begins.
  await expect(player.locator("b")).not.toHaveText(name);

  await page.getByRole("button", { name: "Post with this song" }).first().click();
  await expect(button(page, name)).toBeVisible();
});
