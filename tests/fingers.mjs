// Fingers on a page, for journeys and measurements. They keep a time of their own, so that how fast a drag is released
// doesn't depend on how busy the machine is.

/** @typedef {[x: number, y: number]} Place */

/** @param {import("@playwright/test").Page} page */
export async function fingersOn(page) {
  const session = await page.context().newCDPSession(page);
  let clock = 0;

  /**
   * @param {"touchStart" | "touchMove" | "touchEnd"} type
   * @param {Place[]} places One for each finger on the screen.
   * @param {number} later Milliseconds since the last touch.
   */
  const touch = (type, places, later = 16) => {
    clock = Math.max(clock + later, type === "touchStart" ? Date.now() : 0);
    const touchPoints = places.map(([x, y], id) => ({ x, y, id }));
    return session.send("Input.dispatchTouchEvent", { type, timestamp: clock / 1000, touchPoints });
  };

  return {
    touch,
    /**
     * @param {Place} from
     * @param {Place} to
     * @param {{ steps?: number; rest?: number }} options The finger rests so many milliseconds before it lets go.
     */
    async drag(from, to, { steps = 10, rest = 16 } = {}) {
      await touch("touchStart", [from]);
      for (let step = 1; step <= steps; step++) {
        const share = step / steps;
        await touch("touchMove", [
          [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share],
        ]);
      }
      await touch("touchEnd", [], rest);
    },
  };
}
