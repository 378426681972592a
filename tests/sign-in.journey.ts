import { expect, test } from "@playwright/test";

test("a known number signs in, likes a post, and finds it liked after a new start", async ({ page }) => {
  await page.goto("/");
  await page.getByRole("button", { name: "Send" }).click();
  await page.getByLabel("Code").fill("12345");
  await page.getByRole("button", { name: "Check" }).click();
  const heart = page.getByRole("button", { name: "♥" }).first();
  const likes = Number((await heart.textContent())?.replace(/\D/g, ""));
  await heart.click();
  await expect(heart).toHaveText(`♥ ${likes + 1}`);
  await page.reload();
  await expect(heart).toHaveText(`♥ ${likes + 1}`);
});
