// Drives the browsers that others than Chromium are built on, with what their packages bring.
import { spawn } from "node:child_process";
import { existsSync, readdirSync } from "node:fs";
import puppeteer from "puppeteer-core";

/**
 * @typedef {object} Engine
 * @property {(url: string) => Promise<void>} open
 * @property {<Given extends unknown[], Result>(code: (...given: Given) => Result, ...given: Given) => Promise<Awaited<Result>>} run
 *   Runs a function in the page. It sees nothing of what is around it here.
 * @property {(x: number, y: number) => Promise<void>} tap
 * @property {(text: string) => Promise<void>} type
 * @property {() => Promise<void>} pressDown Presses the arrow key that shows the next post.
 * @property {() => Promise<string>} picture What the screen shows, as a PNG in Base64.
 * @property {() => Promise<void>} close
 */

/** @returns {Promise<Engine>} */
export async function startFirefox() {
  const browser = await puppeteer.launch({
    browser: "firefox",
    executablePath: process.env.FIREFOX ?? "/usr/bin/firefox-esr",
    defaultViewport: null,
    args: ["--width=500", "--height=950"],
  });
  // A download opens a page of its own for a moment.
  const page = async () => {
    const pages = await browser.pages();
    const own = /** @type {import("puppeteer-core").Page} */ (
      pages.find((one) => one.url().startsWith("http")) ?? pages[0]
    );
    // Animations stand still in a page behind another.
    if (pages.length > 1) await own.bringToFront();
    return own;
  };
  return {
    open: async (url) => void (await (await page()).goto(url)),
    run: async (code, ...given) => (await page()).evaluate(code, ...given),
    tap: async (x, y) => (await page()).mouse.click(x, y),
    type: async (text) => (await page()).keyboard.type(text),
    pressDown: async () => (await page()).keyboard.press("ArrowDown"),
    picture: async () => (await page()).screenshot({ encoding: "base64" }),
    close: () => browser.close(),
  };
}

/** WebKit, which Safari is built on, speaks the W3C's WebDriver protocol. @returns {Promise<Engine>} */
export async function startWebKit() {
  const port = 4400 + Math.floor(Math.random() * 500);
  // Without a graphics chip, painting by one crashes now and then.
  const env = { ...process.env, WEBKIT_SKIA_ENABLE_CPU_RENDERING: "1" };
  const driver = spawn("WebKitWebDriver", [`--port=${port}`], { stdio: "ignore", env });
  process.on("exit", () => driver.kill());
  const folder = "/usr/lib/x86_64-linux-gnu";
  const binary = readdirSync(folder)
    .map((name) => `${folder}/${name}/MiniBrowser`)
    .find((path) => path.includes("webkit2gtk") && existsSync(path));

  let session = "";
  /** @param {string} path @param {object} [body] @param {string} [method] */
  const send = async (path, body, method = "POST") => {
    const reply = await fetch(`http://127.0.0.1:${port}/session${session}${path}`, {
      method,
      body: body && JSON.stringify(body),
    });
    const { value } = /** @type {{ value: any }} */ (await reply.json());
    if (!reply.ok) throw new Error(`${value.error} ${value.message}`);
    return value;
  };
  const browserOptions = { binary, args: ["--automation", "--enable-media-stream=true"] };
  const wanted = { capabilities: { alwaysMatch: { "webkitgtk:browserOptions": browserOptions } } };
  const started = Date.now();
  while (!session) {
    session = await send("", wanted).then(
      ({ sessionId }) => `/${sessionId}`,
      async (error) => {
        if (Date.now() - started > 20_000) throw error;
        await new Promise((resolve) => setTimeout(resolve, 300));
        return "";
      },
    );
  }
  await send("/window/rect", { width: 390, height: 900 }).catch(() => {});
  await send("/timeouts", { script: 60_000 });
  const script = `const done = arguments[arguments.length - 1];
    Promise.resolve().then(() => (CODE)(...arguments[0])).then((value) => done({ value }), (error) => done({ error: String(error) }));`;
  /** @param {string} text */
  const type = async (text) => {
    const actions = [...text].flatMap((value) => [
      { type: "keyDown", value },
      { type: "keyUp", value },
    ]);
    await send("/actions", { actions: [{ type: "key", id: "keys", actions }] });
  };
  return {
    open: (url) => send("/url", { url }),
    run: async (code, ...given) => {
      const { value, error } = await send("/execute/async", {
        script: script.replace("CODE", () => String(code)),
        args: [given],
      });
      if (error) throw new Error(error);
      return value;
    },
    tap: async (x, y) => {
      const actions = [
        { type: "pointerMove", x: Math.round(x), y: Math.round(y) },
        { type: "pointerDown", button: 0 },
        { type: "pointerUp", button: 0 },
      ];
      await send("/actions", { actions: [{ type: "pointer", id: "finger", actions }] });
    },
    type,
    pressDown: () => type("\uE015"),
    picture: () => send("/screenshot", undefined, "GET"),
    close: async () => {
      await send("", undefined, "DELETE").catch(() => {});
      driver.kill();
    },
  };
}
