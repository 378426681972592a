import { expect, test } from "@playwright/test";
import { signInAs } from "./steps";

test("a known number signs in, likes a post, and finds it liked after a new start", async ({ page }) => {
  await page.goto("/");
  await signInAs(page, "+989120000001");
  const heart = page.getByRole("button", { name: "♥" }).first();
  const likes = Number((await heart.textContent())?.replace(/\D/g, ""));
  await heart.click();
  await expect(heart).toHaveText(`♥ ${likes + 1}`);
  await page.reload();
  await expect(heart).toHaveText(`♥ ${likes + 1}`);
});
