// What journeys and measurements have in common. The page already shows the app, started for the first time.

/** @typedef {import("@playwright/test").Page} Page */

/**
 * Signs a known number in, such as "9120000001", and waits until the feed tab stands.
 * @param {Page} page
 * @param {string} mobile
 */
export async function signInAs(page, mobile) {
  await skipIntroduction(page);
  await requestCode(page, mobile);
  await page.getByLabel("Enter code").fill("12345");
  await page.getByRole("dialog", { name: "Log in" }).waitFor({ state: "detached" });
}

/** @param {Page} page */
export const skipIntroduction = (page) => page.getByRole("button", { name: "Skip" }).click();

/**
 * @param {Page} page
 * @param {string} mobile
 */
export async function requestCode(page, mobile) {
  await page.getByLabel("Mobile number").fill(mobile);
  await page.getByRole("button", { name: "Request code" }).click();
  await page.getByRole("button", { name: "OK" }).click();
}
