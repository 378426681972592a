// What journeys and measurements have in common.
import { signInCode } from "./sign-in-code.mjs";

/** @typedef {import("@playwright/test").Page} Page */

/** The numbers of the sample network's best known people; its README tells more about them. */
export const [sara, omid, mahsa, emma] = ["9120000001", "9120000002", "9120000003", "9120000004"];

/**
 * Skips the hints that explain something once: they may come up at any time.
 * @param {Page} page
 */
export async function skipHints(page) {
  const hint = page.locator("[data-hint] button");
  // A dialog may come over one just then.
  const skipHint = () => hint.click({ timeout: 2000 }).catch(() => {});
  await page.addLocatorHandler(hint, skipHint, { noWaitAfter: true });
}

/**
 * Signs a known number in, at the sheet that is open or from the very first start.
 * @param {Page} page
 * @param {string} mobile
 */
export async function signInAs(page, mobile) {
  await skipHints(page);
  const skip = page.getByRole("button", { name: "Skip" });
  await skip.or(page.getByLabel("Mobile number")).first().waitFor();
  if (await skip.isVisible()) await skip.click();
  await requestCode(page, mobile);
  await inUse(page.getByLabel("Enter code")).fill("12345");
  await page.getByRole("dialog", { name: "Log in" }).last().waitFor({ state: "detached" });
}

/**
 * Opens the app on a phone where a known number has signed in.
 * @param {Page} page
 * @param {string} mobile
 */
export async function startAs(page, mobile) {
  await skipHints(page);
  // Any file of the app's server will do: nothing else runs on that page.
  await page.goto("/versions.json");
  await page.evaluate(`${await signInCode()}; app.signIn("+98${mobile}", "12345")`);
  // What the app asks for last in its start.
  await Promise.all([page.waitForRequest(/direct-chat\?/), page.goto("/")]);
}

/**
 * A second phone in the same network, with an account of its own.
 * @param {import("@playwright/test").Browser} browser
 * @param {string} mobile
 */
export async function secondPhone(browser, mobile) {
  // Keeping all of the app for a start without a connection takes as long as the start itself.
  const context = await browser.newContext({ serviceWorkers: "block" });
  await noteToasts(context);
  const page = await context.newPage();
  await startAs(page, mobile);
  return page;
}

/**
 * Writes down what the app tells in passing: a busy machine may look at the page when it has gone.
 * @param {import("@playwright/test").BrowserContext} context
 */
export const noteToasts = (context) =>
  context.addInitScript(() => {
    /** @type {string[]} */
    const toasts = [];
    new MutationObserver((changes) => {
      for (const { addedNodes } of changes)
        for (const node of addedNodes)
          if (node instanceof HTMLElement && node.dataset.toast !== undefined)
            toasts.push(node.textContent ?? "");
    }).observe(document, { subtree: true, childList: true });
    Object.assign(globalThis, { toasts });
  });

/** @param {Page} page */
export const skipIntroduction = (page) => page.getByRole("button", { name: "Skip" }).click();

/**
 * @param {Page} page
 * @param {string} mobile
 */
export async function requestCode(page, mobile) {
  await inUse(page.getByLabel("Mobile number")).fill(mobile);
  await button(page, "Request code").click();
  await button(page, "OK").click();
}

/**
 * Only what can be used: what closes stays in sight for a moment.
 * @param {import("@playwright/test").Locator} found
 */
export const inUse = (found) => found.and(found.page().locator(":not([data-closing] *)"));

/**
 * A button by its whole name.
 * @param {Page} page
 * @param {string | RegExp} name
 */
export const button = (page, name) => inUse(page.getByRole("button", { name, exact: true }));

/**
 * The button of a tab.
 * @param {Page} page
 * @param {string} name
 */
export const tab = (page, name) => page.getByRole("navigation").getByRole("button", { name });

/**
 * Chooses files of the phone, once the button asks for them.
 * @param {Page} page
 * @param {string} name
 * @param {string | string[]} files
 */
export async function pickFiles(page, name, files) {
  const chooser = page.waitForEvent("filechooser");
  await button(page, name).click();
  await (await chooser).setFiles(files);
}

/**
 * Lets the phone hand over links while the app runs: before it starts.
 * @param {Page} page
 */
export const takeLinks = (page) =>
  page.addInitScript(() => {
    const launchQueue = {
      /** @param {(launch: { targetURL: string }) => void} consumer */
      setConsumer: (consumer) =>
        addEventListener("link", (link) => consumer({ targetURL: /** @type {CustomEvent} */ (link).detail })),
    };
    Object.defineProperty(window, "launchQueue", { value: launchQueue });
  });

/**
 * @param {Page} page
 * @param {string} path
 */
export const openLink = (page, path) =>
  page.evaluate((path) => dispatchEvent(new CustomEvent("link", { detail: location.origin + path })), path);

/**
 * @param {Page} page
 * @param {DocumentVisibilityState} state
 */
const turn = (page, state) =>
  page.evaluate((value) => {
    Object.defineProperty(document, "visibilityState", { value, configurable: true });
    document.dispatchEvent(new Event("visibilitychange"));
  }, state);

/**
 * The phone goes into a pocket, or shows another app.
 * @param {Page} page
 */
export const putAway = (page) => turn(page, "hidden");

/**
 * The user comes back to the app.
 * @param {Page} page
 */
export const takeOut = (page) => turn(page, "visible");

/**
 * The post that the user watches, not those that stand ready beside it.
 * @param {Page} page
 */
export const post = (page) =>
  page.locator("section[aria-label=Posts] > div > :not([aria-hidden=true]) [data-post]");
