/*
 * Loads the app in a new page for each run, taps a story in the strip and then the button for the
 * next one, and prints the median work from tap to picture. The second tap needs the viewer that
 * the first has opened.
 */
import { workUntil } from "./main-thread.mjs";

const wait = (milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds));

const runs = 5;

async function measure(context, address) {
  const page = await context.newPage();
  await page.goto(address);
  const strip = page.getByRole("region", { name: "Stories" });
  await strip.getByRole("listitem").first().waitFor();
  // The first stories load ahead.
  await wait(3000);
  const viewer = "section[aria-label=Stories] > div";
  // Nothing is looked up until the tap, so this may be set before the viewer is open. It passes
  // over parts that are hidden from assistive technology, whose buttons have the same name.
  const next = page
    .locator(`${viewer} > :not([aria-hidden=true])`)
    .getByRole("button", { name: "Next story" });
  const first = await workUntil(
    `${viewer} article img`,
    strip.getByRole("listitem").getByRole("button").nth(1),
  );
  await wait(2000);
  const second = await workUntil(`${viewer} article[aria-label^="Story 2"] img`, next);
  await wait(1000);
  await page.close();
  return { first, second };
}

/** What the page has to do until the picture of a story stands that was loaded ahead. */
export async function benchStories(context, address) {
  const results = [];
  for (let each = 0; each < runs; each++) results.push(await measure(context, address));
  // Of five sorted results, index 5 >> 1 = 2 is the middle one.
  const median = (name) => results.map((result) => result[name]).sort((a, b) => a - b)[runs >> 1];
  console.log(`tap to a story's picture      ${median("first")} ms`);
  console.log(`tap to the next story         ${median("second")} ms`);
}
