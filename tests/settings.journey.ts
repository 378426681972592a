import { expect, test } from "./journey";
import { button, omid, post, sara, startAs } from "./steps.mjs";

test("others see a new name, biography and picture, and have to ask once the account is private", async ({
  page,
  browser,
}) => {
  const other = await (await browser.newContext()).newPage();
  await startAs(other, omid);
  await other.goto("/u/sara");
  await button(other, "Unfollow").click();
  await expect(button(other, "Follow")).toBeVisible();
  const picture = () => button(other, "Show picture").getByRole("presentation").getAttribute("src");
  const before = await picture();

  await startAs(page, sara);
  await page.getByRole("navigation").getByRole("button", { name: "Profile" }).click();
  await button(page, "Edit profile").click();
  // What is too much has no effect, wherever it is typed.
  const name = page.getByLabel("Name");
  await name.fill("Sara of the hills 🌱");
  await name.press("Home");
  await page.keyboard.insertText("My two");
  await expect(name).toHaveValue("MSara of the hills 🌱");
  // The keyboards of phones compose each word before they put it in.
  const keyboard = await page.context().newCDPSession(page);
  for (const text of ["y", "yt"]) {
    await keyboard.send("Input.imeSetComposition", { text, selectionStart: 0, selectionEnd: 0 });
  }
  await page.keyboard.insertText("yt");
  await expect(name).toHaveValue("MSara of the hills 🌱");
  await name.fill("Sara of the hills");
  await page.getByLabel("Bio").fill("Up early,\nhome late");
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Change profile picture").click();
  await button(page, "Choose from gallery").click();
  await (await chooser).setFiles("server/sample/extras/card-journey.jpg");
  await button(page, "Crop").click();
  await button(page, "Use picture").click();
  await expect(button(page, "Change profile picture")).toHaveAttribute("aria-busy", "false");
  await button(page, "Save").click();
  await page.getByRole("dialog").getByRole("button", { name: "Save" }).click();
  await expect(page.getByText("Sara of the hills")).toBeVisible();

  await button(page, "More").click();
  await button(page, "Settings").click();
  await button(page, "Account").click();
  await button(page, "Private account").click();
  await page.getByRole("switch", { name: "Private account" }).click();
  await button(page, "Account only").click();
  await button(page, "OK").click();
  await expect(page.getByRole("switch", { name: "Private account" })).toBeChecked();

  await other.goto("/u/sara");
  await expect(other.getByText("Sara of the hills")).toBeVisible();
  expect(await picture()).not.toBe(before);
  await button(other, "Bio").click();
  await expect(other.getByText("Up early, home late")).toBeVisible();
  await other.goBack();
  await button(other, "Follow").click();
  await expect(button(other, "Cancel request")).toBeVisible();

  // Her posts are as public as before.
  await page.goto("/u/sara");
  await page
    .getByRole("button", { name: /^sara: / })
    .first()
    .click();
  await post(page).getByRole("button", { name: "Menu" }).click();
  await expect(button(page, "Make private")).toBeVisible();
});
