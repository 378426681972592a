import { fingersOn } from "./fingers.mjs";
import { answerTo, expect, type Page, test } from "./journey";
import { emma, post, putAway, startAs, takeOut } from "./steps.mjs";

type Kind = "VIDEO" | "PICTURE";
interface Post {
  postId: string;
  staticMetadata: { contents: { content: { contentType: Kind }[] }; contentCount: number };
}

/** Opens the feed, with an album of these kinds in every post and nothing between the posts. */
async function openFeed(page: Page, album: Kind[]): Promise<void> {
  await page.route("**/api/v1/me/feed*", async (route) => {
    const response = await answerTo(route);
    const json = await response.json();
    const posts: Post[] = json.contentMetadataResources.content;
    const samples = posts.flatMap(({ postId, staticMetadata }) =>
      staticMetadata.contents.content.map((content) => ({ postId, content })),
    );
    for (const { postId, staticMetadata } of posts) {
      staticMetadata.contentCount = album.length;
      staticMetadata.contents.content = album.map((kind) => {
        const sample = samples.find(({ content }) => content.contentType === kind)!;
        // Every post has addresses of its own.
        return JSON.parse(JSON.stringify(sample.content).replaceAll(`/${sample.postId}/`, `/${postId}/`));
      });
    }
    json.links = json.links.filter(({ rel }: { rel: string }) => rel !== "user_suggests");
    await route.fulfill({ response, json });
  });
  await startAs(page, emma);
  await page.locator("[data-post]").first().waitFor();
}

const playing = (page: Page) =>
  page.evaluate(() => [...document.querySelectorAll("video")].filter((video) => !video.paused).length);

/** Where in its album a post is. */
const albumPage = (page: Page, id: string | null) =>
  page
    .locator(`[data-post="${id}"]`)
    .getByLabel("Album")
    .locator("> :first-child > :not([aria-hidden=true])")
    .getAttribute("style");

const button = (page: Page, name: string) => post(page).getByRole("button", { name, exact: true }).first();

test("a video plays while it is watched, and waits for a tap after something came between", async ({
  page,
}) => {
  await openFeed(page, ["VIDEO"]);
  await expect.poll(() => playing(page)).toBe(1);

  await button(page, "Menu").click();
  await expect.poll(() => playing(page)).toBe(0);
  // What closes meanwhile can't be dismissed.
  await page.getByRole("button", { name: "Dismiss", disabled: false }).click({ position: { x: 200, y: 50 } });
  await button(page, "Play").click();
  await expect.poll(() => playing(page)).toBe(1);

  await putAway(page);
  await expect.poll(() => playing(page)).toBe(0);
  await expect(button(page, "Play")).toBeVisible();
  await takeOut(page);

  // Who wants the posts to go on by themselves needn't tap the video as well.
  await button(page, "Menu").click();
  await page.getByRole("button", { name: "Turn on slideshow" }).last().click();
  await expect.poll(() => playing(page)).toBe(1);
});

test("rapid swiping leaves one video playing, and no players behind", async ({ page }) => {
  await openFeed(page, ["VIDEO"]);
  await page.evaluate(() => {
    const made: WeakRef<HTMLVideoElement>[] = [];
    const create = document.createElement.bind(document);
    document.createElement = (name: string) => {
      const element = create(name);
      if (element instanceof HTMLVideoElement) made.push(new WeakRef(element));
      return element;
    };
    Object.assign(window, {
      loaded: () => made.filter((video) => video.deref()?.hasAttribute("src")).length,
    });
  });
  await page.mouse.move(150, 300);
  for (let count = 0; count < 30; count++) {
    await page.mouse.wheel(0, count % 10 < 7 ? 500 : -500);
    expect(await page.evaluate("loaded()")).toBeLessThanOrEqual(5);
  }
  await expect.poll(() => playing(page)).toBe(1);
});

test("whoever swipes on and on sees posts all the way, also on a slow phone", async ({ page }) => {
  await openFeed(page, ["PICTURE"]);
  const session = await page.context().newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  await page.evaluate(() => {
    const waits: number[] = [];
    let since = performance.now();
    const look = () => {
      const now = performance.now();
      const isThere = document
        .elementsFromPoint(150, 300)
        .some((element) => element.closest("section[aria-label=Posts] > div > div"));
      if (isThere) since = now;
      waits.push(now - since);
      setTimeout(look, 15);
    };
    look();
    Object.assign(window, { longestWait: () => Math.max(...waits) });
  });
  const touches: Promise<unknown>[] = [];
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", ...places: number[]) => {
    const touchPoints = places.map((y) => ({ x: 200, y }));
    // The finger doesn't wait for the phone.
    touches.push(session.send("Input.dispatchTouchEvent", { type, touchPoints }));
    return page.waitForTimeout(15);
  };
  for (let swipe = 0; swipe < 15; swipe++) {
    await touch("touchStart", 600);
    for (const y of [550, 500, 450, 400, 350]) await touch("touchMove", y);
    await touch("touchEnd");
    await page.waitForTimeout(50);
  }
  await Promise.all(touches);
  await page.waitForTimeout(3000);
  expect(await page.evaluate("longestWait()")).toBeLessThan(500);
});

test("a short video whose end is waited for moves nothing once the user has gone on", async ({ page }) => {
  // So slowly that it doesn't end by itself.
  await page.addInitScript(() => {
    const slowDown = ({ target }: Event) => Object.assign(target!, { playbackRate: 0.1 });
    addEventListener("playing", slowDown, { capture: true });
  });
  await openFeed(page, ["VIDEO", "PICTURE"]);
  const fingers = await fingersOn(page);
  const watched = await post(page).getAttribute("data-post");
  const end = () =>
    page.waitForFunction(() => {
      const video = [...document.querySelectorAll("video")].find((video) => !video.paused);
      if (video) Object.defineProperty(video, "duration", { value: 3 });
      return video?.dispatchEvent(new Event("ended"));
    });
  const first = await albumPage(page, watched);
  await end();
  await fingers.drag([150, 500], [150, 200]);
  await expect(post(page)).not.toHaveAttribute("data-post", watched!);
  const next = await post(page).getAttribute("data-post");
  await page.waitForTimeout(2500);
  await expect(post(page)).toHaveAttribute("data-post", next!);
  expect(await albumPage(page, watched)).toBe(first);

  await fingers.drag([150, 200], [150, 500]);
  await expect(post(page)).toHaveAttribute("data-post", watched!);
  await end();
  await expect.poll(() => albumPage(page, watched)).not.toBe(first);
});

test("an album follows a finger that begins on a button or on the caption, which don't take it for a tap", async ({
  page,
}) => {
  await openFeed(page, ["PICTURE", "PICTURE", "PICTURE"]);
  const { drag } = await fingersOn(page);
  const id = await post(page).getAttribute("data-post");
  const heart = button(page, "Like");
  let shown = await albumPage(page, id);
  for (const begin of [heart, post(page).locator("[dir]").last()]) {
    const { x, y, width, height } = (await begin.boundingBox())!;
    const [right, middle] = [x + width / 2, y + height / 2];
    await drag([right, middle], [right - 120, middle]);
    await expect.poll(() => albumPage(page, id)).not.toBe(shown);
    shown = await albumPage(page, id);
  }
  await expect(heart).toHaveAttribute("aria-pressed", "false");
});

test("a video that can't be loaded says so; a tap tries again, and so does a connection", async ({
  page,
}) => {
  await page.route("**/*.mp4/*", (route) => route.abort());
  await openFeed(page, ["VIDEO"]);
  const failure = post(page).getByRole("button", { name: "Something went wrong." });
  await expect(failure).toBeVisible();
  await Promise.all([page.waitForRequest("**/*.mp4/*"), failure.click()]);
  await expect(failure).toBeVisible();
  await page.unroute("**/*.mp4/*");
  await page.evaluate(() => dispatchEvent(new Event("online")));
  await expect.poll(() => playing(page)).toBe(1);
});

test("a post stands though a part of it couldn't be loaded, and that comes by itself", async ({ page }) => {
  const code = "**/built/network-logo*";
  await page.route(code, (route) => route.abort());
  await startAs(page, emma);
  await page.goto("/u/slowkitchen@instagram");
  const missing = page.waitForEvent("requestfailed", (request) => request.url().includes("network-logo"));
  await page.locator("[data-tile]").first().click();
  await missing;
  const logo = post(page).locator(".tabler-icon-brand-instagram");
  await expect(post(page)).toBeVisible();
  await expect(logo).toHaveCount(0);
  await page.unroute(code);
  await expect(logo).toBeVisible();
});

test("two taps like a post, wherever it is shown", async ({ page }) => {
  await openFeed(page, ["PICTURE"]);
  const heart = button(page, "Like");
  await expect(heart).toHaveAttribute("aria-pressed", "false");
  await post(page)
    .getByLabel("Album")
    .dblclick({ position: { x: 150, y: 250 } });
  await expect(heart).toHaveAttribute("aria-pressed", "true");
});
