import { answerTo, expect, type Page, test } from "./journey";
import { sara, startAs } from "./steps.mjs";

/** Lets the browser's push service bring messages to the app, whatever pages are open. */
async function pushService(page: Page) {
  const { origin } = new URL(page.url());
  await page.evaluate(() => navigator.serviceWorker.ready);
  const browser = await page.context().newCDPSession(await page.context().newPage());
  const registered = new Promise<string>((resolve) => {
    browser.on("ServiceWorker.workerRegistrationUpdated", ({ registrations }) => {
      if (registrations[0]) resolve(registrations[0].registrationId);
    });
  });
  await browser.send("ServiceWorker.enable");
  const registrationId = await registered;
  await page.bringToFront();
  return (data: object | string) =>
    browser.send("ServiceWorker.deliverPushMessage", {
      origin,
      registrationId,
      data: typeof data === "string" ? data : JSON.stringify(data),
    });
}

test("a push is told on the page, or by one notification where none is open", async ({ page, context }) => {
  await context.grantPermissions(["notifications"]);
  await startAs(page, sara);
  const push = await pushService(page);

  await push({ type: "COMMENT", pageName: "omid", body: "nice" });
  await expect(page.getByText("omid commented: nice")).toBeVisible();
  await push({ type: "GLOBAL_MESSAGE", body: "Happy Nowruz!" });
  await expect(page.getByRole("dialog").getByText("Happy Nowruz!")).toBeVisible();
  await page.getByRole("button", { name: "OK" }).click();
  await push("no message of ours");
  await push({ type: "LIKE" });
  await expect(page.getByRole("dialog")).toHaveCount(0);

  const [worker] = context.serviceWorkers();
  const openPages = () =>
    worker!.evaluate(async () => {
      const { clients } = self as unknown as ServiceWorkerGlobalScope;
      return (await clients.matchAll({ type: "window" })).length;
    });
  const shown = () =>
    worker!.evaluate(async () => {
      const { registration } = self as unknown as ServiceWorkerGlobalScope;
      return (await registration.getNotifications()).map(({ title, body }) => [title, body]);
    });
  await page.close();
  await expect.poll(openPages).toBe(0);
  await push({ type: "LIKE" });
  await push({ type: "LIKE", pageName: "omid" });
  // Chromium forgets a notification that is asked for while it comes up.
  await new Promise((resolve) => setTimeout(resolve, 1500));
  await expect.poll(shown).toEqual([["Tavlo", "omid liked your post"]]);

  // What its tap opens.
  const opened = await context.newPage();
  await opened.goto("/?notification=LIKE");
  await expect(opened.getByRole("heading", { name: "Activity" }).first()).toBeVisible();
  expect(await shown()).toEqual([]);
});

test("in Safari a push that shows nothing leaves a notification for a moment", async ({ page, context }) => {
  await context.grantPermissions(["notifications"]);
  await startAs(page, sara);
  const push = await pushService(page);
  const [worker] = context.serviceWorkers();
  await worker!.evaluate(() => {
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
  await expect(page.getByText("omid commented: nice")).toBeVisible();
  await expect
    .poll(() => worker!.evaluate(() => (self as unknown as { shown: string[] }).shown))
    .toEqual(["Tavlo"]);
  await expect
    .poll(() =>
      worker!.evaluate(async () => {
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
  // The network has a push service, and the browser reaches it.
  await page.route("/", async (route) => {
    const answer = await answerTo(route);
    const body = (await answer.text()).replace('"pushPublicKey":""', '"pushPublicKey":"key"');
    await route.fulfill({ response: answer, body });
  });
  await page.addInitScript(() => {
    PushManager.prototype.subscribe = async () => ({ endpoint: "here" }) as PushSubscription;
  });
  await startAs(page, sara);
  await expect(page.getByText("Turn on notifications?")).toBeVisible();
  await context.grantPermissions(["notifications"]);
  const told = page.waitForRequest("**/auth/firebase_token");
  await page.getByRole("button", { name: "Turn on" }).click();
  expect((await told).postDataJSON()).toEqual({ firebaseToken: '{"endpoint":"here"}' });
});
