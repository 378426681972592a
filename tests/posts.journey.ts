import { fingersOn } from "./fingers.mjs";
import { answerTo, expect, type Page, test } from "./journey";
import { emma, post, putAway, startAs } from "./steps.mjs";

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
  const albumPage = (id: string | null) =>
    page
      .locator(`[data-post="${id}"]`)
      .getByLabel("Album")
      .locator("> * > :not([aria-hidden=true])")
      .getAttribute("style");

  const first = await albumPage(watched);
  await end();
  await fingers.drag([150, 500], [150, 200]);
  await expect(post(page)).not.toHaveAttribute("data-post", watched!);
  const next = await post(page).getAttribute("data-post");
  await page.waitForTimeout(2500);
  await expect(post(page)).toHaveAttribute("data-post", next!);
  expect(await albumPage(watched)).toBe(first);

  await fingers.drag([150, 200], [150, 500]);
  await expect(post(page)).toHaveAttribute("data-post", watched!);
  await end();
  await expect.poll(() => albumPage(watched)).not.toBe(first);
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

test("two taps like a post, wherever it is shown", async ({ page }) => {
  await openFeed(page, ["PICTURE"]);
  const heart = button(page, "Like");
  await expect(heart).toHaveAttribute("aria-pressed", "false");
  await post(page)
    .getByLabel("Album")
    .dblclick({ position: { x: 150, y: 250 } });
  await expect(heart).toHaveAttribute("aria-pressed", "true");
});
