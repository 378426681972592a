import type { Page } from "@playwright/test";

/** Signs in at the sheet that is open; the sample network knows the numbers from +98 912 000 0001 on. */
export async function signInAs(page: Page, number: string): Promise<void> {
  await page.getByLabel("Number").fill(number);
  const sent = page.waitForResponse("**/auth");
  await page.getByRole("button", { name: "Send" }).click();
  await sent;
  await page.getByLabel("Code").fill("12345");
  await page.getByRole("button", { name: "Check" }).click();
  await page.getByLabel("Code").waitFor({ state: "detached" });
}
