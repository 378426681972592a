import { createHash } from "node:crypto";
import type { BrowserContext, Worker } from "@playwright/test";
import { findChromium } from "./chromium.mjs";
import { answerTo, expect, type Page, test } from "./journey";
import { button, inUse, omid, sara, signInAs, startAs, tab } from "./steps.mjs";

// Only the whole browser shows notifications.
test.use({ serviceWorkers: "allow", launchOptions: { executablePath: findChromium() } });

/** The network has a push service, and the browser reaches it. */
async function connectPushes(page: Page): Promise<void> {
  await page.context().route("/", async (route) => {
    const answer = await answerTo(route);
    const body = (await answer.text()).replace('"pushPublicKey":""', '"pushPublicKey":"key"');
    await route.fulfill({ response: answer, body });
  });
  await page.context().addInitScript(() => {
    PushManager.prototype.subscribe = async () => ({ endpoint: "here" }) as PushSubscription;
  });
}

const boxOf = (account: string): string => createHash("sha1").update(`${account}DBTavloApp`).digest("hex");

/** The service worker that takes an account's pushes. */
async function workerOf(context: BrowserContext, account: string): Promise<Worker> {
  for (const worker of context.serviceWorkers()) {
    const scope = await worker.evaluate(
      () => (self as unknown as ServiceWorkerGlobalScope).registration.scope,
    );
    if (scope.includes(boxOf(account))) return worker;
  }
  throw new Error("No pushes are taken for this account.");
}

/** Lets the browser's push service bring messages to an account, whatever pages are open. */
async function pushService(page: Page, account: string) {
  const { origin } = new URL(page.url());
  const browser = await page.context().newCDPSession(await page.context().newPage());
  const registered = new Promise<string>((resolve) => {
    browser.on("ServiceWorker.workerRegistrationUpdated", ({ registrations }) => {
      const own = registrations.find(({ scopeURL }) => scopeURL.includes(boxOf(account)));
      if (own) resolve(own.registrationId);
    });
  });
  await browser.send("ServiceWorker.enable");
  const registrationId = await registered;
  const isActive = async (scope: string) =>
    Boolean((await navigator.serviceWorker.getRegistration(scope))?.active);
  await expect.poll(() => page.evaluate(isActive, `/push/${boxOf(account)}/`)).toBe(true);
  await page.bringToFront();
  return (data: object | string) =>
    browser.send("ServiceWorker.deliverPushMessage", {
      origin,
      registrationId,
      data: typeof data === "string" ? data : JSON.stringify(data),
    });
}

/** How many pages of the app are open. */
const openPages = (worker: Worker) =>
  worker.evaluate(async () => {
    const { clients } = self as unknown as ServiceWorkerGlobalScope;
    return (await clients.matchAll({ type: "window" })).length;
  });
/** The notifications of an account. */
const shown = (worker: Worker) =>
  worker.evaluate(async () => {
    const { registration } = self as unknown as ServiceWorkerGlobalScope;
    return (await registration.getNotifications()).map(({ title, body }) => [title, body]);
  });

test("a push is told on the page, or by one notification where none is open", async ({ page, context }) => {
  await context.grantPermissions(["notifications"]);
  await connectPushes(page);
  await startAs(page, sara);
  const push = await pushService(page, "sara");

  await push({ type: "COMMENT", pageName: "omid", body: "nice" });
  await expect(page.getByText(/^omid commented: .nice/)).toBeVisible();
  await push({ type: "GLOBAL_MESSAGE", body: "Happy Nowruz!" });
  await expect(page.getByRole("dialog").getByText("Happy Nowruz!")).toBeVisible();
  await page.getByRole("button", { name: "OK" }).click();
  await push("no message of ours");
  await push({ type: "LIKE" });
  await expect(page.getByRole("dialog")).toHaveCount(0);

  const worker = await workerOf(context, "sara");
  await page.close();
  await expect.poll(() => openPages(worker)).toBe(0);
  await push({ type: "LIKE" });
  // A full phone can't count them.
  await worker.evaluate(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException("The phone is full.", "QuotaExceededError");
    };
  });
  await push({ type: "LIKE", pageName: "omid" });
  // Chromium forgets a notification that is asked for while it comes up.
  await new Promise((resolve) => setTimeout(resolve, 1500));
  await expect.poll(() => shown(worker)).toEqual([["Tavlo", "omid liked your post"]]);

  // What its tap opens.
  const opened = await context.newPage();
  await opened.goto("/?notification=LIKE");
  const list = inUse(opened.getByRole("heading", { name: "Activity" }));
  await expect(list).toBeVisible();
  await expect.poll(() => shown(worker)).toEqual([]);

  // Each look at the list takes the mark off, not only the first.
  await opened.goBack();
  await push({ type: "FOLLOW", pageName: "omid" });
  const activity = button(opened, /^Activity/);
  await expect(activity).toHaveText("Activity1");
  await activity.click();
  await expect(list).toBeVisible();
  await opened.goBack();
  await expect(activity).toHaveText("Activity");

  // An open list that nobody looks at leaves the dot where it is.
  await activity.click();
  await tab(opened, "Home").click();
  await push({ type: "LIKE", pageName: "emma" });
  const dot = opened.getByRole("img", { name: "New activity" });
  await expect(dot).toBeVisible();
  await tab(opened, "Profile").click();
  await expect(button(opened, "emma").first()).toBeVisible();
  await tab(opened, "Home").click();
  await expect(dot).toHaveCount(0);
});

test("in Safari a push that shows nothing leaves a notification for a moment", async ({ page, context }) => {
  await context.grantPermissions(["notifications"]);
  await connectPushes(page);
  await startAs(page, sara);
  const push = await pushService(page, "sara");
  const worker = await workerOf(context, "sara");
  await worker.evaluate(() => {
    const { registration, WorkerNavigator } = self as never;
    // What tells Chromium from Safari.
    delete (WorkerNavigator as { prototype: { userAgentData?: unknown } }).prototype.userAgentData;
    const { showNotification } = registration as ServiceWorkerRegistration;
    const shown: string[] = [];
    Object.assign(self, { shown });
    Object.assign(registration, {
      showNotification(title: string, options: NotificationOptions) {
        shown.push(title);
        return showNotification.call(registration, title, options);
      },
    });
  });
  await push({ type: "COMMENT", pageName: "omid", body: "nice" });
  await expect(page.getByText(/^omid commented: .nice/)).toBeVisible();
  await expect
    .poll(() => worker.evaluate(() => (self as unknown as { shown: string[] }).shown))
    .toEqual(["Tavlo"]);
  await expect
    .poll(() =>
      worker.evaluate(async () => {
        const { registration } = self as unknown as ServiceWorkerGlobalScope;
        return (await registration.getNotifications()).length;
      }),
    )
    .toBe(0);
});

test("whoever has signed in is offered notifications once, and the server learns where to push to", async ({
  page,
  context,
}) => {
  await connectPushes(page);
  await page.goto("/");
  await signInAs(page, sara);
  await expect(page.getByText("Turn on notifications?")).toBeVisible();
  await context.grantPermissions(["notifications"]);
  const told = page.waitForRequest("**/auth/firebase_token");
  await page.getByRole("button", { name: "Turn on" }).click();
  expect((await told).postDataJSON()).toEqual({ firebaseToken: '{"endpoint":"here"}' });
});

test("with two accounts on one phone each has its own pushes", async ({ page, context }) => {
  await context.grantPermissions(["notifications"]);
  await connectPushes(page);
  await startAs(page, sara);
  const pushToSara = await pushService(page, "sara");
  await tab(page, "Profile").dblclick();
  await button(page, "Add a Tavlo account").click();
  await signInAs(page, omid);
  const pushToOmid = await pushService(page, "omid");

  // The page begins anew with the second account, and may not be listening yet.
  await expect(async () => {
    await pushToOmid({ type: "LIKE", pageName: "mahsa.k" });
    await expect(page.getByText("mahsa.k liked your post")).toBeVisible({ timeout: 2000 });
  }).toPass();
  await pushToSara({ type: "FOLLOW", pageName: "emma" });
  await expect(page.getByText("Tavlo · sara")).toContainText("emma started following you");

  // The tap on a notification for the other account.
  await page.goto(`/?notification=FOLLOW&account=${boxOf("sara")}`);
  await expect(page.getByRole("heading", { name: "Activity" }).first()).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("heading", { name: "sara" }).first()).toBeVisible();

  // A message to all comes to both, and is told once.
  const workers = [await workerOf(context, "sara"), await workerOf(context, "omid")];
  await page.close();
  await expect.poll(() => openPages(workers[0]!)).toBe(0);
  for (const push of [pushToSara, pushToOmid]) {
    await push({ type: "GLOBAL_MESSAGE", body: "Happy Nowruz!" });
    await new Promise((resolve) => setTimeout(resolve, 1500));
  }
  expect((await Promise.all(workers.map(shown))).flat()).toEqual([["Tavlo", "Happy Nowruz!"]]);
});
