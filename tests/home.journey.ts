import { expect, type Page, test } from "@playwright/test";
import { signInAs, skipIntroduction } from "./steps.mjs";

const tab = (page: Page, name: string) => page.getByRole("navigation").getByRole("button", { name });
const heading = (page: Page, name: string) => page.getByRole("heading", { name, exact: true }).last();

test("a guest looks around, and tabs keep what was opened in them", async ({ page }) => {
  await page.goto("/");
  await skipIntroduction(page);
  await expect(page.getByRole("dialog", { name: "Log in" })).toBeVisible();
  await page.goBack();
  await expect(tab(page, "Explore")).toHaveAttribute("aria-current", "page");

  await page.goto("/u/omid");
  await expect(heading(page, "omid")).toBeVisible();
  expect(new URL(page.url()).pathname).toBe("/");
  await tab(page, "Chat").click();
  await signInAs(page, "9120000008");
  await expect(heading(page, "Chat")).toBeVisible();
  await tab(page, "Explore").click();
  await expect(heading(page, "omid")).toBeVisible();

  // Back closes one thing at a time, and at the end asks.
  await page.goBack();
  await expect(heading(page, "omid")).toBeHidden();
  await expect(tab(page, "Home")).toHaveAttribute("aria-current", "page");
  await page.goBack();
  await expect(page.getByRole("dialog", { name: "Do you want to close the app?" })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("dialog")).toBeHidden();
});

test("two accounts on one phone, and the switch between them", async ({ page }) => {
  const accounts = page.getByRole("dialog", { name: "Accounts" });
  const expectActive = async (name: string) => {
    await tab(page, "Profile").dblclick();
    await expect(accounts.locator("div", { hasText: name }).getByLabel("Active account")).toBeVisible();
  };

  await page.goto("/");
  await signInAs(page, "9120000001");
  await expectActive("sara");
  await accounts.getByRole("button", { name: "Add a Tavlo account" }).click();
  await signInAs(page, "9120000002");

  await expectActive("omid");
  await accounts.getByRole("button", { name: "sara" }).click();
  await expect(accounts).toBeHidden();

  await expectActive("sara");
  await accounts.getByRole("button", { name: "Add a Tavlo account" }).click();
  await expect(page.getByText("You can't add more than 2 accounts")).toBeVisible();
});

test("a picture from another app is sent in a chat", async ({ page }) => {
  await page.goto("/");
  await signInAs(page, "9120000009");
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.reload();
  // What the phone does when the user chooses the app in its share menu.
  await page.evaluate(() => {
    const form = document.createElement("form");
    Object.assign(form, { action: "/share", method: "post", enctype: "multipart/form-data" });
    const files = new DataTransfer();
    files.items.add(new File(["picture"], "گل.png", { type: "image/png" }));
    const input = Object.assign(document.createElement("input"), { type: "file", name: "media" });
    input.files = files.files;
    form.append(input);
    document.body.append(form);
    form.submit();
  });
  await page.getByRole("button", { name: "Direct message" }).click();
  await expect(heading(page, "Chat")).toBeVisible();
  expect(new URL(page.url()).search).toBe("");
});
