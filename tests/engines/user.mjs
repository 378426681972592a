/** @typedef {import("./engines.mjs").Engine} Engine */

/** What stands in view and can be used: the names that a screen reader tells, with their middles. */
const inView = () => {
  // Hints that explain something once may come up at any time.
  const hints = /** @type {NodeListOf<HTMLElement>} */ (document.querySelectorAll("[data-hint] button"));
  for (const hint of hints) hint.click();
  const found = [];
  for (const element of document.querySelectorAll("a, button, input, textarea, [role]")) {
    if (element.closest("[inert], [aria-hidden=true], [data-closing], :disabled")) continue;
    const { left, top, width, height } = element.getBoundingClientRect();
    const [x, y] = [left + width / 2, top + height / 2];
    const hit = document.elementFromPoint(x, y);
    if (!hit || !(element.contains(hit) || hit.contains(element))) continue;
    const field = /** @type {HTMLInputElement} */ (element);
    const name =
      element.ariaLabel ?? field.labels?.[0]?.textContent ?? field.placeholder ?? element.textContent;
    found.push({ name: (name ?? "").trim(), x, y });
  }
  return found;
};

/** No driver reaches the phone's camera and its files. From now on one colour is all that is in them. */
const fillPhone = async (/** @type {string} */ color) => {
  const canvas = Object.assign(document.createElement("canvas"), { width: 720, height: 1280 });
  const context = /** @type {CanvasRenderingContext2D} */ (canvas.getContext("2d"));
  const draw = () => {
    context.fillStyle = color;
    context.fillRect(0, 0, canvas.width, canvas.height);
  };
  draw();
  setInterval(draw, 40);
  MediaDevices.prototype.getUserMedia = async () => canvas.captureStream();

  const picture = /** @type {Blob} */ (await new Promise((resolve) => canvas.toBlob(resolve)));
  const chosen = new DataTransfer();
  chosen.items.add(new File([picture], `${color}.png`, { type: picture.type }));
  HTMLInputElement.prototype.click = function () {
    this.files = chosen.files;
    this.dispatchEvent(new Event("change"));
  };
};

/** Whether one of the network's pictures in view has all of these colours. */
const isShown = async (/** @type {readonly number[][]} */ colors) => {
  const context = /** @type {OffscreenCanvasRenderingContext2D} */ (
    new OffscreenCanvas(90, 160).getContext("2d")
  );
  const images = [...document.images].filter(
    (one) => one.naturalWidth > 400 && !one.closest("[inert], [aria-hidden=true]"),
  );
  for (const { src } of images) {
    if (!src.startsWith("http")) continue;
    context.drawImage(await createImageBitmap(await (await fetch(src)).blob()), 0, 0, 90, 160);
    const { data } = context.getImageData(0, 0, 90, 160);
    const has = (/** @type {number[]} */ color) => {
      let alike = 0;
      for (let at = 0; at < data.length; at += 4)
        if (color.every((part, index) => Math.abs(part - data[at + index]) < 40)) alike++;
      return alike > 20;
    };
    if (colors.every(has)) return true;
  }
  return false;
};

/** Does what a user does, in whichever engine. */
export class User {
  /** @param {Engine} engine */
  constructor(engine) {
    this.engine = engine;
  }

  /**
   * Waits until the page answers with something.
   * @template Result
   * @param {string} what
   * @param {() => Promise<Result>} ask
   * @returns {Promise<NonNullable<Result>>}
   */
  async until(what, ask, seconds = 180) {
    const end = Date.now() + seconds * 1000;
    for (;;) {
      const answer = await ask().catch(() => null);
      if (answer) return answer;
      if (Date.now() > end) {
        const names = (await this.engine.run(inView)).map(({ name }) => name.slice(0, 40));
        const page = await this.engine.run(() => document.body.textContent.slice(0, 300));
        throw new Error(`${what} didn't happen. In view: ${names.join(" | ")}\n${page}`);
      }
      await this.pause(0.1);
    }
  }

  /** @param {string} name */
  find(name) {
    return this.until(`"${name}"`, async () =>
      (await this.engine.run(inView)).find((one) => one.name === name),
    );
  }

  /** @param {number} seconds */
  pause = (seconds) => new Promise((resolve) => setTimeout(resolve, seconds * 1000));

  async nextPost() {
    await this.engine.pressDown();
    await this.pause(1);
  }

  /** @param {string} name */
  isThere = async (name) => (await this.engine.run(inView)).some((one) => one.name === name);

  /** @param {string} name */
  async tap(name) {
    await this.find(name);
    // It may still be moving into its place.
    await this.pause(0.8);
    const { x, y } = await this.find(name);
    await this.engine.tap(x, y);
  }

  /** @param {string} name @param {string} text */
  async write(name, text) {
    await this.tap(name);
    await this.engine.type(text);
  }

  /** @param {string} color What the camera sees, and what a file shows that is picked. */
  hasInPhone = (color) => this.engine.run(fillPhone, color);

  /** @param {readonly number[][]} colors Each with its red, green and blue. */
  seesPicture = (colors) => this.until("The picture", () => this.engine.run(isShown, colors));

  /** @param {string} text */
  sees(text) {
    return this.until(`The text "${text}"`, () =>
      this.engine.run((wanted) => document.body.textContent.includes(wanted), text),
    );
  }
}
