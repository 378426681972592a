import { answerTo, expect, type Page, test } from "./journey";
import { button, emma, omid, startAs, tab } from "./steps.mjs";

const openScore = async (page: Page) => {
  await tab(page, "Profile").click();
  await button(page, "Score").click();
};
const weekly = async (page: Page): Promise<number> => {
  const sum = page.locator("section", { has: page.getByRole("heading", { name: "This week" }) });
  return Number((await sum.locator("p").textContent())!.replace(",", ""));
};

for (const reducedMotion of ["no-preference", "reduce"] as const)
  test(`a turn of the wheel counts once, although its answer is lost, and then rests for a day: ${reducedMotion}`, async ({
    page,
  }) => {
    await page.emulateMedia({ reducedMotion });
    await startAs(page, omid);
    await openScore(page);
    const before = await weekly(page);
    let turns = 0;
    await page.route("**/score/turn_wheel", async (route) => {
      turns++;
      await answerTo(route);
      await route.abort();
    });
    const wheel = page.getByRole("button", { name: /^Daily wheel/ });
    await wheel.click();
    await button(page, "Go").click();
    // A tap beside it closes nothing.
    await page.mouse.click(20, 60);
    const won = page.getByText(/^You won \d+ points!$/);
    await expect(won).toBeVisible();
    const points = Number((await won.textContent())!.match(/\d+/)![0]);
    await button(page, "Close").click();
    await expect.poll(() => weekly(page)).toBe(before + points);
    await expect(wheel).toContainText("You can turn the wheel again in");
    await wheel.click();
    await expect(button(page, "Go")).toBeDisabled();
    expect(turns).toBe(1);
  });

test("the best three stand on the podium, the others below, and each can be visited and followed", async ({
  page,
}) => {
  await startAs(page, emma);
  await tab(page, "Explore").click();
  await button(page, "Leaderboard").click();
  const podium = page.getByRole("list");
  await expect(podium.getByRole("listitem")).toHaveCount(3);
  const ofWeek = await podium.innerText();
  await page.getByRole("switch").click();
  await expect(podium.getByRole("listitem")).toHaveCount(3);
  expect(await podium.innerText()).not.toBe(ofWeek);

  const followed = page.locator("div", { has: button(page, "Follow") }).last();
  const name = (await followed.locator("b").textContent())!;
  const row = page.locator("div", { has: page.locator("b", { hasText: name }) }).last();
  await row.getByRole("button", { name: "Follow" }).click();
  await expect(row.getByRole("button", { name: "Unfollow" })).toBeVisible();
  await row.getByRole("button", { name }).click();
  await expect(page.getByRole("heading", { name })).toBeVisible();
  await expect(button(page, "Unfollow").last()).toBeVisible();
});
