import { fingersOn } from "./fingers.mjs";
import { expect, expectToast, type Page, test } from "./journey";
import { omid, post, sara, secondPhone, startAs } from "./steps.mjs";

const comments = (page: Page) => post(page).getByRole("button", { name: "Comments", exact: true });
const composer = (page: Page) => page.getByRole("textbox", { name: "Write a comment…" });

test("a comment is answered from another account, and deleted by its author", async ({ page, browser }) => {
  await startAs(page, sara);
  const id = await post(page).getAttribute("data-post");
  const before = Number(await comments(page).locator("+ button").textContent());
  await comments(page).click();
  await composer(page).fill("What a");
  await page.goBack();
  await expect(composer(page)).toHaveCount(0);
  await comments(page).click();
  await expect(composer(page)).toHaveValue("What a");
  await composer(page).fill(`What a view! ${new URL("/u/omid", page.url())}`);
  await page.getByRole("button", { name: "Send" }).click();
  await expect(page.getByText("What a view!")).toBeVisible();
  await expect(composer(page)).toHaveValue("");
  // A link to the app opens in it.
  await page.getByRole("link", { name: "/u/omid" }).click();
  await expect(page.getByRole("heading", { name: "omid" }).first()).toBeVisible();
  await page.goBack();

  const other = await secondPhone(browser, omid);
  await other.goto(`/p/${id}`);
  await expect(comments(other).locator("+ button")).toHaveText(String(before + 1));
  await comments(other).click();
  // As much as a keyboard leaves.
  await other.setViewportSize({ width: 390, height: 420 });
  await other.getByRole("button", { name: "Reply" }).last().click();
  await composer(other).pressSequentially("Yes!");
  await expect(composer(other)).toHaveValue(/^@\S+ Yes!$/);

  // Without a connection it waits, also for the app's next start.
  const phone = other.context();
  await phone.setOffline(true);
  await other.getByRole("button", { name: "Send" }).click();
  await expect(other.getByText("Yes!")).toBeInViewport();
  await expect(other.getByText("Waiting for the connection…")).toBeVisible();
  await other.close();
  await phone.setOffline(false);
  const again = await phone.newPage();
  await again.goto(new URL(`/p/${id}`, page.url()).href);
  await expect(comments(again).locator("+ button")).toHaveText(String(before + 2));
  await comments(again).click();
  await expect(again.getByText("Yes!")).toHaveCount(1);

  const { drag } = await fingersOn(page);
  const { y } = (await page.getByText("What a view!").boundingBox())!;
  await drag([300, y + 10], [220, y + 10], { rest: 100 });
  const remove = page.getByRole("button", { name: "Delete" }).first();
  await expect(remove).toBeInViewport({ ratio: 1 });
  await remove.click();
  await page.getByRole("dialog", { name: "Delete this" }).getByRole("button", { name: "Delete" }).click();
  await expect(page.getByText("What a view!")).toBeHidden();
  await page.goBack();
  await expect(comments(page).locator("+ button")).toHaveText(String(before));
});

test("whoever comments again and again is told why the next one stays in the field", async ({ page }) => {
  await startAs(page, sara);
  await comments(page).click();
  for (let count = 1; count <= 7; count++) {
    await composer(page).fill(`Comment ${count}`);
    await page.getByRole("button", { name: "Send" }).click();
  }
  await expectToast(page, "Not so fast! Try again later.");
  await expect(composer(page)).toHaveValue("Comment 7");
});
