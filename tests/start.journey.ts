import { storageKeys } from "../scripts/build/storage-keys";
import { expect, type Page, test } from "./journey";
import { sara, signInAs, startAs, tab } from "./steps.mjs";

test.use({ serviceWorkers: "allow" });

/** Writes nonsense in place of what the app has stored under a key. */
const damage = (page: Page, damaged: string) =>
  page.evaluate(async (damaged) => {
    const result = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve) => {
        request.onsuccess = () => resolve(request.result);
      });
    const database = await result(indexedDB.open("tavlo"));
    const boxes = database.transaction("boxes", "readwrite").objectStore("boxes");
    for (const key of await result(boxes.getAllKeys())) {
      if ((key as string[])[1] === damaged) await result(boxes.put(new Uint8Array([0, 99]), key));
    }
    database.close();
  }, damaged);

test("a damaged store is named, and goes only when the user says so", async ({ page }) => {
  const unreadable = page.getByText("Tavlo can’t read its data on this device.");
  await startAs(page, sara);
  await expect(page.locator("[data-post]").first()).toBeVisible();
  // Read only when the first post is drawn.
  await damage(page, storageKeys.dBKeysLikedPost);
  await page.reload();
  await expect(unreadable).toBeVisible();
  await page.getByRole("button", { name: "Try again" }).click();
  await expect(unreadable).toBeVisible();

  page.once("dialog", (question) => question.dismiss());
  await page.getByRole("button", { name: "Start over" }).click();
  await expect(unreadable).toBeVisible();
  page.once("dialog", (question) => question.accept());
  await page.getByRole("button", { name: "Start over" }).click();
  await signInAs(page, sara);
  await expect(page.locator("[data-post]").first()).toBeVisible();
});

test("the newest tab takes over, and the older one can take back", async ({ page, context }) => {
  const isElsewhere = (tab: Page) => tab.getByText("Tavlo is open in another tab.");
  await startAs(page, sara);
  const newer = await context.newPage();
  await newer.goto("/");
  await expect(newer.locator("[data-post]").first()).toBeVisible();
  await expect(isElsewhere(page)).toBeVisible();
  await page.getByRole("button", { name: "Use it here" }).click();
  await expect(page.locator("[data-post]").first()).toBeVisible();
  await expect(isElsewhere(newer)).toBeVisible();

  // Of two that open at the same moment one doesn't hear of the other, which then takes the lock by force.
  await newer.evaluate(() => {
    void navigator.locks.request("tavlo", { steal: true }, () => new Promise(() => {}));
  });
  await expect(isElsewhere(page)).toBeVisible();
});

test("Back leaves nothing, also when it is pressed again before a busy phone has answered", async ({
  page,
  context,
}) => {
  await startAs(page, sara);
  const fresh = await context.newPage();
  await page.close();
  // What comes last in the start.
  await Promise.all([fresh.waitForRequest(/direct-chat\?/), fresh.goto("/")]);
  const first = fresh.locator("[data-post]").first();
  await fresh.evaluate(() => {
    history.back();
    history.back();
  });
  await fresh.waitForTimeout(500);
  await expect(first).toBeVisible();
});

test("a phone that met a server with another build keeps the app at its next start", async ({
  page,
  context,
}) => {
  await context.route("**/kept-files.json", (route) => route.fulfill({ json: ["/built/another.js"] }), {
    times: 1,
  });
  await context.route("**/built/another.js", (route) => route.fulfill({ body: "" }));
  const hasMet = context.waitForEvent("response", (response) => response.url().endsWith("/kept-files.json"));
  await Promise.all([hasMet, startAs(page, sara)]);
  await expect.poll(() => page.evaluate(() => navigator.serviceWorker.getRegistration())).toBeUndefined();
  await page.reload();
  await page.evaluate(() => navigator.serviceWorker.ready);
  await context.setOffline(true);
  await page.reload();
  await expect(tab(page, "Profile")).toBeVisible();
});

test("a browser that blocks cookies is named as the reason why nothing works", async ({ page }) => {
  await page.addInitScript(() => {
    for (const storage of ["localStorage", "sessionStorage"]) {
      Object.defineProperty(window, storage, {
        get() {
          throw new DOMException("Access is denied for this document.", "SecurityError");
        },
      });
    }
  });
  await page.goto("/");
  await expect(page.getByText("Your browser blocks cookies and site data here")).toBeVisible();
});

test.describe("a slow start", () => {
  test.use({ serviceWorkers: "block" });

  test("leaves the user on the tab that was chosen meanwhile", async ({ page }) => {
    await startAs(page, sara);
    let goOn = () => {};
    const held = new Promise<void>((resolve) => {
      goOn = resolve;
    });
    await page.route("**/built/start-behind-*.js", (route) => held.then(() => route.continue()));
    await page.reload();
    await tab(page, "Profile").click();
    await Promise.all([page.waitForRequest(/direct-chat\?/), goOn()]);
    await expect(tab(page, "Profile")).toHaveAttribute("aria-current", "page");
  });
});
