import { answerTo, atRest, expect, goBack, type Page, test } from "./journey";
import { button, omid, sara, secondPhone, signInAs, startAs, tab } from "./steps.mjs";

const field = (page: Page) => page.getByRole("textbox", { name: "Message…" });

async function writeTo(page: Page, peer: string): Promise<void> {
  await page.goto(`/u/${peer}`);
  await button(page, "Message").click();
  await expect(field(page)).toBeVisible();
}
async function say(page: Page, words: string): Promise<void> {
  await field(page).fill(words);
  await button(page, "Send").click();
}
/** The last messages, with their ticks. */
const last = (page: Page, count: number) =>
  expect.poll(() =>
    page
      .locator("[data-message]")
      .evaluateAll(
        (rows, count) =>
          rows
            .slice(-count)
            .map((row) =>
              [
                row.querySelector("p")?.textContent,
                row.querySelector("[role=img]")?.getAttribute("aria-label"),
              ]
                .filter(Boolean)
                .join(" – "),
            ),
        count,
      ),
  );

test("messages arrive once and in order, with a lost answer, a cut line and a closed app", async ({
  page,
  browser,
}) => {
  await startAs(page, sara);
  const other = await secondPhone(browser, omid);
  await writeTo(page, "omid");
  await writeTo(other, "sara");

  await say(page, "Ready?");
  await last(other, 1).toEqual(["Ready?"]);
  // The server has it, and the phone doesn't learn of that.
  await page.route(
    "**/direct-chat/omid/msg",
    async (route) => {
      await answerTo(route);
      await route.abort();
    },
    { times: 1 },
  );
  await say(page, "سلام! 🌧️");
  await say(page, "سلام! 🌧️");
  await last(page, 3).toEqual(["Ready? – Seen", "سلام! 🌧️ – Seen", "سلام! 🌧️ – Seen"]);
  await last(other, 3).toEqual(["Ready?", "سلام! 🌧️", "سلام! 🌧️"]);

  const context = page.context();
  await context.setOffline(true);
  await say(page, "In the tunnel");
  await say(page, "Still in it");
  await last(page, 2).toEqual(["In the tunnel – Sending…", "Still in it – Sending…"]);
  await say(other, "Where are you?");
  await field(page).fill("Half a sen");
  await page.close();
  await context.setOffline(false);
  const again = await context.newPage();
  await again.goto("/");
  const all = ["سلام! 🌧️", "Where are you?", "In the tunnel", "Still in it"];
  // What was on its way goes out, and sara has read nothing yet.
  await last(other, 4).toEqual([all[0], `${all[1]} – Sent`, ...all.slice(2)]);
  await writeTo(again, "omid");
  await last(other, 4).toEqual([all[0], `${all[1]} – Seen`, ...all.slice(2)]);
  await last(again, 4).toEqual([`${all[0]} – Seen`, all[1], `${all[2]} – Seen`, `${all[3]} – Seen`]);
  await expect(field(again)).toHaveValue("Half a sen");
});

test("whoever reads further up stays there, and hears what came below", async ({ page, browser }) => {
  await startAs(page, sara);
  const other = await secondPhone(browser, omid);
  await writeTo(page, "omid");
  await writeTo(other, "sara");
  await last(page, 1).not.toEqual([""]);
  const newest = button(page, "Newest messages");
  for (const way of [60, 3000]) {
    const lowest = page.locator("[data-message]").last();
    const before = await atRest(() => lowest.boundingBox());
    await lowest.hover();
    await page.mouse.wheel(0, -way);
    await expect.poll(() => lowest.boundingBox()).not.toEqual(before);
    await atRest(() => lowest.boundingBox());
    const rows = await page.locator("[data-message]").elementHandles();
    const read = rows[rows.length >> 1]!;
    const place = await read.boundingBox();
    await say(other, "one");
    await say(other, "two");
    await expect(newest).toHaveText("2");
    expect(await read.boundingBox()).toEqual(place);
    await last(other, 2).toEqual(["one – Sent", "two – Sent"]);
    await newest.click();
    await last(page, 2).toEqual(["one", "two"]);
    await last(other, 2).toEqual(["one – Seen", "two – Seen"]);
    await expect(newest).toBeHidden();
  }

  // A long text goes on where its reader asks for more of it.
  await say(other, "And then\n".repeat(60));
  await button(page, "More").waitFor();
  const long = page.locator("[data-message]").last();
  const { y } = (await atRest(() => long.boundingBox()))!;
  await button(page, "More").click();
  await expect(newest).toBeVisible();
  expect((await atRest(() => long.boundingBox()))!.y).toBe(y);
});

test("whoever has read further up and writes is led to the newest message, and stays there", async ({
  page,
  browser,
}) => {
  await startAs(page, sara);
  const other = await secondPhone(browser, omid);
  await writeTo(page, "omid");
  await writeTo(other, "sara");
  await last(page, 1).not.toEqual([""]);
  const newest = page.locator("[data-message]").last();
  for (const way of [60, 3000]) {
    const place = await atRest(() => newest.boundingBox());
    await newest.hover();
    await page.mouse.wheel(0, -way);
    await expect.poll(() => newest.boundingBox()).not.toEqual(place);
    await say(page, `mine ${way}`);
    await last(page, 1).toEqual([`mine ${way} – Seen`]);
    await expect(newest).toBeInViewport({ ratio: 0.99 });
    await say(other, `yours ${way}`);
    await last(other, 1).toEqual([`yours ${way} – Seen`]);
    await expect(newest).toBeInViewport({ ratio: 0.99 });
  }
  // Turning the phone breaks the lines of all messages anew.
  await page.setViewportSize({ width: 844, height: 390 });
  await atRest(() => newest.boundingBox());
  await say(other, "And now?");
  await last(other, 1).toEqual(["And now? – Seen"]);
  await expect(newest).toBeInViewport({ ratio: 0.99 });
});

test("a message is deleted for both, a history for one, and who is blocked can’t write", async ({
  page,
  browser,
}) => {
  await startAs(page, sara);
  const other = await secondPhone(browser, omid);
  await writeTo(page, "omid");
  await writeTo(other, "sara");
  await say(page, "Oops");
  await last(other, 1).toEqual(["Oops"]);
  await button(other, "Options for this message").last().click();
  await expect(other.getByText("Deleting removes the message for sara, too.")).toBeVisible();
  await button(other, "Delete").click();
  await expect(page.getByText("Oops")).toBeHidden();
  await expect(other.getByText("Oops")).toBeHidden();

  // It is there before the phone has heard so.
  await page.route("**/direct-chat/omid/msg", (route) => void answerTo(route), { times: 1 });
  await say(page, "Our secret");
  await last(other, 1).toEqual(["Our secret"]);
  await button(page, "Options for this message").last().click();
  await button(page, "Delete").click();
  await expect(page.getByText("Our secret")).toBeHidden();
  await expect(other.getByText("Our secret")).toHaveCount(0);

  const choose = async (name: string) => {
    await button(page, "Menu").click();
    await button(page, name).click();
  };
  await choose("Block");
  await page.getByRole("dialog", { name: "block this user" }).getByRole("button", { name: "Block" }).click();
  await expect(button(page, "Unblock")).toBeVisible();
  await say(other, "Hello?");
  await expect(other.getByText("Not sent")).toBeVisible();
  await button(page, "Unblock").click();
  await expect(field(page)).toBeVisible();
  await button(other, "Try again").click();
  await last(page, 1).toEqual(["Hello?"]);

  await choose("Clear history");
  await page.getByRole("dialog", { name: "history" }).getByRole("button", { name: "Clear history" }).click();
  await expect(page.getByText("No messages yet")).toBeVisible();
  await last(other, 1).toEqual(["Hello? – Seen"]);
  await say(page, "A new beginning");
  await last(other, 2).toEqual(["Hello? – Seen", "A new beginning"]);
  await last(page, 2).toEqual(["A new beginning – Seen"]);

  // As other apps of the network share it.
  await say(page, "https://tavlo.example/u/emma");
  await other.getByRole("link").click();
  await expect(other.getByText("Emma Lindqvist")).toBeVisible();
  // It lies over where its reader was.
  await goBack(other, 2);
  await expect(other.getByRole("heading", { name: "sara" })).toBeVisible();
  // A topic shows in explore, whatever lay over that.
  await say(page, "https://tavlo.example/topic/Food");
  await button(other, "Message").click();
  await other.getByRole("link", { name: "Food" }).click();
  await expect(button(other, "Food")).toHaveAttribute("aria-pressed", "true");
});

test("two accounts of one phone write to the same person, and share nothing", async ({ page }) => {
  await startAs(page, sara);
  await writeTo(page, "emma");
  await page.route(
    "**/direct-chat/emma/msg",
    (route) => route.request().method() === "GET" && route.continue(),
  );
  await say(page, "From sara");
  await last(page, 1).toEqual(["From sara – Sending…"]);
  await field(page).fill("Half a sen");

  await page.goto("/");
  await tab(page, "Profile").dblclick();
  await button(page, "Add a Tavlo account").click();
  await Promise.all([page.waitForEvent("load"), signInAs(page, omid)]);
  await page.unroute("**/direct-chat/emma/msg");
  await writeTo(page, "emma");
  await expect(field(page)).toHaveValue("");
  await say(page, "From omid");
  await last(page, 1).toEqual(["From omid – Sent"]);
  await expect(page.getByText("From sara")).toHaveCount(0);

  await page.goto("/");
  await tab(page, "Profile").dblclick();
  const accounts = page.getByRole("dialog", { name: "Accounts" });
  await Promise.all([page.waitForEvent("load"), accounts.getByRole("button", { name: "sara" }).click()]);
  await writeTo(page, "emma");
  await last(page, 1).toEqual(["From sara – Sent"]);
  await expect(page.getByText("From omid")).toHaveCount(0);
  await expect(field(page)).toHaveValue("Half a sen");
});
