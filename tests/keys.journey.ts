import type { Locator } from "@playwright/test";
import { expect, type Page, test } from "./journey";
import { button, post, sara, startAs, tab } from "./steps.mjs";

/** Goes on by the keyboard until it stands on this, and presses it. */
async function press(page: Page, wanted: Locator): Promise<void> {
  await wanted.first().waitFor({ state: "attached" });
  for (let step = 0; step < 60; step++) {
    if ((await wanted.and(page.locator(":focus")).count()) > 0) return page.keyboard.press("Enter");
    await page.keyboard.press("Tab");
    const lost = await page.locator("[aria-hidden=true] :focus").count();
    expect(lost, "what has the focus is hidden").toBe(0);
  }
  throw new Error(`The keyboard doesn't reach ${wanted}`);
}

test("whoever can't touch the screen signs in, publishes a photo and goes on to the third post", async ({
  page,
}) => {
  await page.goto("/");
  await press(page, button(page, "Skip"));
  await page.getByLabel("Mobile number").waitFor();
  await page.keyboard.type("9120000002");
  await press(page, button(page, "Request code"));
  await press(page, button(page, "OK"));
  await page.getByLabel("Enter code").waitFor();
  await page.keyboard.type("12345");
  await page.getByRole("dialog", { name: "Log in" }).waitFor({ state: "detached" });

  await press(page, tab(page, "Create"));
  const chooser = page.waitForEvent("filechooser");
  await press(page, button(page, "Add from device"));
  await (await chooser).setFiles("public/assets/icons/icon-512.png");
  await press(page, button(page, "Next"));
  await press(page, button(page, "Next").last());
  await press(page, page.getByPlaceholder("Describe your post…"));
  await page.keyboard.type("Made by keys alone");
  await press(page, button(page, "Publish"));
  await press(page, button(page, "OK"));
  await expect(post(page)).toContainText("Made by keys alone", { timeout: 60_000 });

  const first = await post(page).getAttribute("data-post");
  await press(page, button(page, "Next post"));
  await expect(post(page)).not.toHaveAttribute("data-post", first!);
  const second = await post(page).getAttribute("data-post");
  // The button is still there to be pressed.
  await page.keyboard.press("Enter");
  await expect(post(page)).not.toHaveAttribute("data-post", new RegExp(`^(${first}|${second})$`));
  await press(page, button(page, "Previous post"));
  await expect(post(page)).toHaveAttribute("data-post", second!);
});

test("the focus comes back to where one was, also where that is gone", async ({ page }) => {
  await startAs(page, sara);
  const focused = page.locator(":focus");
  await press(page, button(page, "Shortcuts"));
  await press(page, button(page, "Score"));
  await page.getByRole("heading", { name: "Score", exact: true }).waitFor();
  await page.keyboard.press("Escape");
  await expect(focused).toHaveAccessibleName("Shortcuts");

  await press(page, tab(page, "Chat"));
  await press(page, page.locator("[data-chat]").last().getByRole("button", { name: "More" }));
  for (const _ of ["menu", "question"]) await press(page, button(page, "Delete").last());
  await expect(page.locator("[data-chat]")).toHaveCount(3);
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expect(focused).toContainText("omid");
});
