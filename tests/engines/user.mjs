/** @typedef {import("./engines.mjs").Engine} Engine */

/** What stands in view and can be used: the names that a screen reader tells, with their middles. */
const inView = () => {
  const found = [];
  for (const element of document.querySelectorAll("a, button, input, textarea, [role]")) {
    if (element.closest("[inert], [data-closing]")) continue;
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
  async until(what, ask, seconds = 60) {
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

  /** @param {string} text */
  sees(text) {
    return this.until(`The text "${text}"`, () =>
      this.engine.run((wanted) => document.body.textContent.includes(wanted), text),
    );
  }
}
