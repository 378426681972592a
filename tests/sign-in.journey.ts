import { expect, test } from "@playwright/test";

test("a known number signs in, likes a post, and finds it liked after a new start", async ({ page }) => {
  await page.goto("/");
  await page.getByRole("button", { name: "Send" }).click();
  await page.getByLabel("Code").fill("12345");
  await page.getByRole("button", { name: "Check" }).click();
  await page.getByRole("button", { name: "♥ 0" }).first().click();
  await page.getByRole("button", { name: "♥ 1" }).waitFor();
  await page.reload();
  await expect(page.getByRole("button", { name: "♥ 1" })).toBeVisible();
});
