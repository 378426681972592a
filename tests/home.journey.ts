import { readFileSync } from "node:fs";
import { join } from "node:path";
import { fingersOn } from "./fingers.mjs";
import { answerTo, expect, expectToast, type Page, test } from "./journey";
import { colorOf, distance, makeColor } from "./made-media";
import {
  button,
  emma,
  omid,
  openLink,
  post,
  sara,
  secondPhone,
  signInAs,
  skipIntroduction,
  startAs,
  tab,
  takeLinks,
} from "./steps.mjs";

const heading = (page: Page, name: string) => page.getByRole("heading", { name, exact: true }).last();

test("a guest looks around, and tabs keep what was opened in them", async ({ page }) => {
  await takeLinks(page);
  await page.goto("/");
  await skipIntroduction(page);
  await expect(page.getByRole("dialog", { name: "Log in" })).toBeVisible();
  await page.goBack();
  await expect(tab(page, "Explore")).toHaveAttribute("aria-current", "page");

  // What the linked page covers isn't loaded for nobody to see.
  const asked: string[] = [];
  page.on("request", (request) => asked.push(request.url()));
  await page.goto("/u/omid");
  await expect(heading(page, "omid")).toBeVisible();
  await expect(page.locator("[data-tile]").first()).toBeVisible();
  expect(asked.filter((url) => url.includes("explore-screen"))).toEqual([]);
  expect(new URL(page.url()).pathname).toBe("/");
  await tab(page, "Chat").click();
  await signInAs(page, emma);
  await expect(heading(page, "Chat")).toBeVisible();
  await tab(page, "Explore").click();
  await expect(heading(page, "omid")).toBeVisible();

  // A link takes the place of what still loads.
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  await page.route("**/built/create-screen-*", (route) => arrival.then(() => route.continue()));
  const beginToCreate = async () => {
    await button(page, "Create").click();
    await expect(page.getByRole("dialog", { name: "Loading" })).toBeVisible();
  };
  await beginToCreate();
  await openLink(page, "/u/sara#top");
  await expect(heading(page, "sara")).toBeVisible();
  await expect(tab(page, "Explore")).toHaveAttribute("aria-current", "page");

  // Back closes one thing at a time, and at the end asks.
  await page.goBack();
  await expect(heading(page, "sara")).toBeHidden();
  await expect(tab(page, "Home")).toHaveAttribute("aria-current", "page");
  await page.goBack();
  await expect(page.getByRole("dialog", { name: "Do you want to close the app?" })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("dialog")).toHaveCount(0);

  // So does one to what stands already.
  await beginToCreate();
  await openLink(page, "/topic/music");
  arrive();
  await page.waitForTimeout(1000);
  await expect(heading(page, "New post")).toHaveCount(0);
});

test("two accounts on one phone, and the switch between them while the feed loads", async ({ page }) => {
  const accounts = page.getByRole("dialog", { name: "Accounts" });
  const expectActive = async (name: string) => {
    await tab(page, "Profile").dblclick();
    await expect(accounts.locator("div", { hasText: name }).getByLabel("Active account")).toBeVisible();
  };

  await startAs(page, sara);
  // The finger that opens the accounts taps nothing in them.
  const { x, y } = (await tab(page, "Profile").boundingBox())!;
  const { touch } = await fingersOn(page);
  await touch("touchStart", [[x + 20, y + 20]]);
  await expect(accounts).toBeVisible();
  await touch("touchEnd", [], 1000);
  await page.waitForTimeout(500);
  await expect(page.getByRole("dialog")).toHaveCount(1);
  await page.goBack();
  await expect(accounts).toBeHidden();
  await expectActive("sara");
  await accounts.getByRole("button", { name: "Add a Tavlo account" }).click();
  await signInAs(page, omid);

  // The feed's answer comes as the user turns to the other account.
  let answer = () => {};
  const turning = new Promise<void>((resolve) => {
    answer = resolve;
  });
  await page.route(
    "**/me/feed*",
    async (route) => {
      const response = await answerTo(route);
      const json = await response.json();
      json.contentMetadataResources.content[0].postId = "for-omid";
      await turning;
      await route.fulfill({ response, json }).catch(() => {});
    },
    { times: 1 },
  );
  await page.reload();
  await expectActive("omid");
  await accounts.getByRole("button", { name: "sara" }).click();
  answer();
  await expect(accounts).toBeHidden();
  await tab(page, "Home").click();
  await expect(post(page)).toHaveAttribute("data-post", /^(?!for-omid)/);

  await expectActive("sara");
  await accounts.getByRole("button", { name: "Add a Tavlo account" }).click();
  await expectToast(page, "You can have up to 2 accounts.");
});

test("the language and the theme are the user's choice, and stay", async ({ page }) => {
  const root = page.locator("html");
  await startAs(page, sara);
  await tab(page, "Profile").click();
  await page.getByRole("button", { name: "More" }).click();
  await page.getByRole("button", { name: "Settings" }).click();
  await page.getByRole("button", { name: "Appearance" }).click();
  await page.getByRole("radio", { name: "Light" }).check();
  await expect(root).toHaveAttribute("data-theme", "light");
  await page.goBack();
  await page.getByRole("button", { name: "Account", exact: true }).click();
  await page.getByRole("button", { name: "Language" }).click();
  await page.getByRole("radio", { name: "فارسی" }).click();
  await expect(heading(page, "زبان")).toBeVisible();

  await page.reload();
  await expect(tab(page, "پروفایل")).toBeVisible();
  await expect(root).toHaveAttribute("data-theme", "light");
});

/** What the phone does when the user chooses the app in its share menu. */
const share = (page: Page, contents: readonly Buffer[], type = "image/png") =>
  page.evaluate(
    ([contents, type]) => {
      const form = document.createElement("form");
      Object.assign(form, { action: "/share", method: "post", enctype: "multipart/form-data" });
      const files = new DataTransfer();
      for (const content of contents) files.items.add(new File([new Uint8Array(content)], "گل", { type }));
      const input = Object.assign(document.createElement("input"), { type: "file", name: "media" });
      input.files = files.files;
      if (contents.length > 0) form.append(input);
      document.body.append(form);
      form.submit();
    },
    [contents.map((content) => [...content]), type] as const,
  );

test("a picture from another app is sent in a chat @installed", async ({ page, browser }, { outputDir }) => {
  await startAs(page, sara);
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.reload();
  // As where the phone had no room for it.
  await share(page, []);
  await expectToast(page, "Something went wrong. Please try again.");
  await share(page, [readFileSync(makeColor(outputDir, "flower.png", "red"))]);
  await page.getByRole("dialog").getByRole("button", { name: "Chat" }).click();
  await expect(heading(page, "Send to")).toBeVisible();
  // The list of chats lies under it until it stands.
  await button(page, "omid امید رستگار").click();
  await button(page, "Send").click();
  await expect(page.getByRole("img", { name: /^(Sent|Seen)$/ }).last()).toBeVisible();
  expect(new URL(page.url()).search).toBe("");

  const other = await secondPhone(browser, omid);
  await other.goto("/u/sara");
  await button(other, "Message").click();
  const photo = button(other, "Photo").locator("img");
  await expect.poll(async () => distance(colorOf(await photo.screenshot()), [255, 0, 0])).toBeLessThan(20);
});

test("a document from another app waits for a guest to sign in, once @installed", async ({ page }, {
  outputDir,
}) => {
  await page.goto("/");
  await skipIntroduction(page);
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.reload();
  const pdf = await page.pdf({ path: join(outputDir, "document.pdf") });
  await share(page, [pdf], "application/pdf");
  await expect(page.getByLabel("Mobile number")).toBeVisible();
  await page.goBack();
  await tab(page, "Chat").click();
  await signInAs(page, sara);
  await expect(heading(page, "Chat")).toBeVisible();

  await share(page, [pdf], "application/pdf");
  await button(page, "omid امید رستگار").click();
  await button(page, "Send").click();
  await expect(button(page, "Document")).toContainText("گل");
});

test("on a phone with a home bar the field for words stands right above the tab bar, and above the keyboard", async ({
  page,
}) => {
  await startAs(page, sara);
  const phone = await page.context().newCDPSession(page);
  await phone.send("Emulation.setSafeAreaInsetsOverride", { insets: { bottom: 34 } });
  const send = page.getByRole("button", { name: /^(Send|Record a voice message)$/ }).last();
  const bottom = async () => {
    const { y, height } = (await send.boundingBox())!;
    return y + height;
  };
  await post(page).getByRole("button", { name: "Comments", exact: true }).click();
  const tabs = (await page.getByRole("navigation").boundingBox())!.y;
  await expect.poll(async () => tabs - (await bottom())).toBe(6);

  await tab(page, "Chat").click();
  await page.locator("[data-chat] button").first().click();
  await page.evaluate(() => {
    Object.defineProperty(visualViewport, "height", { value: innerHeight - 334 });
    visualViewport!.dispatchEvent(new Event("resize"));
  });
  await expect.poll(async () => 844 - 334 - (await bottom())).toBe(6);
});

test("with letters twice as large names can be read, and messages written", async ({ page }) => {
  await startAs(page, sara);
  await page.setViewportSize({ width: 195, height: 422 });
  const width = async (what: string) => (await page.locator(what).last().boundingBox())?.width;
  await tab(page, "Profile").click();
  await page.getByRole("button", { name: /Followers/ }).click();
  await expect(button(page, "Remove").first()).toBeVisible();
  await expect.poll(() => width("[data-layer] button:has(+ button) > b")).toBeGreaterThan(60);

  await tab(page, "Explore").click();
  await button(page, "Leaderboard").click();
  const best = page.getByRole("list");
  await expect.poll(() => best.evaluate((list) => list.scrollWidth - list.clientWidth)).toBe(0);
  await page.goBack();
  await button(page, "Trending").click();
  await expect.poll(() => width("button:text-is('Trending')")).toBeGreaterThan(60);

  await tab(page, "Chat").click();
  await page.locator("[data-chat] button").first().click();
  await expect.poll(() => width("textarea")).toBeGreaterThan(60);
});
