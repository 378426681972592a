import { fingersOn } from "../../tests/fingers.mjs";
import { serveGallery } from "../serve-gallery.mjs";
import { mainThread } from "./main-thread.mjs";

const barePage = `
  <body style="margin: 0; touch-action: none">
    <div id="bare" style="height: 100vh; background: linear-gradient(red, blue); will-change: transform"></div>
    <script>
      onpointermove = ({ clientY }) => { bare.style.transform = "translateY(" + (clientY - 600) + "px)"; };
    </script>`;

/** Each drag starts at the middle of what `on` finds and goes `by` pixels there and half the way back. */
const drags = [
  {
    name: "bare",
    example: "pages",
    prepare: (page) => page.setContent(barePage),
    on: "#bare",
    by: [0, -350],
  },
  { name: "feed", example: "pages", on: "[aria-label=Posts]", by: [0, -350] },
  { name: "album", example: "pages", on: "[aria-label=Album]", by: [-250, 0] },
  { name: "row", example: "swipe-rows", on: "text=A row with two actions", by: [-150, 0] },
  {
    name: "sheet",
    example: "draggable-sheets",
    prepare: (page) => page.getByRole("button", { name: "Long" }).click(),
    on: "[role=dialog] p",
    by: [0, 200],
  },
  {
    name: "zoom",
    example: "pictures",
    prepare: async (page) => {
      await page.getByTestId("viewer").scrollIntoViewIfNeeded();
      for (let step = 0; step < 5; step++) await page.keyboard.press("+");
    },
    on: "[data-testid=viewer]",
    by: [150, 0],
  },
  {
    name: "thing",
    example: "things",
    on: "button[aria-label='Tea or coffee?']",
    by: [-100, 150],
  },
];

const wait = (milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** The finger stays on the screen. */
async function drag({ touch }, [x, y], [byX, byY]) {
  const at = (share) => [[x + byX * share, y + byY * share]];
  await touch("touchStart", at(0));
  for (let share = 0; share < 1.5; share += 0.025) {
    await touch("touchMove", at(Math.min(share, 2 - share)));
    await wait(12);
  }
}

/**
 * How well the app follows a finger: the longest tasks of the page's main thread while something is dragged. "Bare" is a
 * page with nothing but one element that moves: what the browser itself takes just now.
 */
export async function benchDrag(context, address) {
  // The sample network takes the port after the app's.
  const port = Number(new URL(address).port) + 2;
  const gallery = await serveGallery(port);
  try {
    for (const one of drags) {
      const page = await context.browser().newPage({
        viewport: { width: 390, height: 844 },
        hasTouch: true,
        isMobile: true,
      });
      await page.goto(`http://localhost:${port}/src/dev/gallery.html#${one.example}`);
      await page.getByRole("main").waitFor();
      await one.prepare?.(page);
      await wait(1000);
      const fingers = await fingersOn(page);
      // The first time the browser still compiles the code.
      for (const time of ["first", "then"]) {
        const { x, y, width, height } = await page.locator(one.on).first().boundingBox();
        const start = [x + (width - one.by[0]) / 2, y + (height - one.by[1]) / 2];
        const { longest, late } = await mainThread(page, () => drag(fingers, start, one.by));
        await fingers.touch("touchEnd", []);
        console.log(`${one.name.padEnd(6)} ${time.padEnd(6)} longest task ${longest} ms, ${late} over 16 ms`);
        await wait(1500);
      }
      await page.close();
    }
  } finally {
    await gallery.close();
  }
}
