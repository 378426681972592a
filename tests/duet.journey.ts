import { expect, type Page, test } from "./journey";
import { areasIn, bytesAt, examine, type MadeVideo, makeVideo } from "./made-media";
import { button, post, sara, startAs } from "./steps.mjs";

/** The camera films the video that is played on the screen, and the microphone hears it. */
async function filmTheScreen(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const played = () => document.querySelector<HTMLVideoElement>("video[src^=blob]");
    const listen = () => {
      const context = new AudioContext();
      const heard = context.createMediaStreamDestination();
      // A real one takes its time, too.
      const way = new DelayNode(context, { delayTime: 0.05 });
      way.connect(heard);
      const timer = setInterval(() => {
        const video = played();
        if (!video) return;
        clearInterval(timer);
        context.createMediaElementSource(video).connect(way);
      }, 50);
      return heard.stream;
    };
    const watch = () => {
      const canvas = Object.assign(document.createElement("canvas"), { width: 360, height: 640 });
      const context = canvas.getContext("2d")!;
      const draw = () => {
        context.fillRect(0, 0, 360, 640);
        const video = played();
        if (video) context.drawImage(video, 0, 0, 360, 640);
        requestAnimationFrame(draw);
      };
      draw();
      return canvas.captureStream(30);
    };
    navigator.mediaDevices.getUserMedia = async ({ audio } = {}) => {
      if (!audio) return watch();
      if (!(audio as MediaTrackConstraints).echoCancellation)
        throw new Error("The loudspeaker is heard, too.");
      return listen();
    };
  });
}

test("a duet is recorded with a pause, heard with its author’s own sound, and reaches the server in step", async ({
  page,
}, { outputDir }) => {
  const path = makeVideo(outputDir, "other.mp4", {
    ...{ width: 540, height: 960, seconds: 8, flashAt: 4 },
    // A busy machine films only a few pictures a second.
    flashes: 0.5,
  });
  await filmTheScreen(page);
  await startAs(page, sara);
  await page.route(/\.mp4/, (route) =>
    route.fulfill({ path, headers: { "access-control-allow-origin": "*" } }),
  );
  await page.goto("/u/gabi_skies");
  await button(page, /Nineteen hours on a rock/).click();
  await post(page).getByRole("button", { name: "Menu" }).click();
  await button(page, "Duet").click();

  await button(page, "Record a video").click();
  await expect(page.getByRole("timer")).not.toHaveText(/0:0[678]/);
  await button(page, "Pause").click();
  await page.waitForTimeout(500);
  await button(page, "Continue").click();
  // It ends with the other video, and both play.
  await expect(button(page, "Your sound")).toBeVisible();
  await expect(button(page, "Pause")).toBeVisible();
  await button(page, "Sound of the other video").click();
  await button(page, "Your sound").click();
  await button(page, "Next").click();
  await page.getByPlaceholder("Describe your post…").fill("The two of us");
  await page.unroute(/\.mp4/);
  await button(page, "Publish").click();
  await button(page, "OK").click();

  const video = post(page).filter({ hasText: "The two of us" }).locator("video");
  await expect(video).toHaveAttribute("src", /http/, { timeout: 60_000 });
  const made = examine(await bytesAt(page, (await video.getAttribute("src"))!), outputDir);
  expect(made.video).toMatchObject({ width: 540, height: 960 });
  expect(made.seconds).toBeGreaterThan(7.5);
  const flashAt = made.flashAt!;
  expect(Math.abs(made.beepAt! - flashAt)).toBeLessThan(0.06);
  expect([-0.3, 0.4, 1].map((after) => made.colorAt(flashAt + after, 0.2, 0.2))).toEqual([
    "gray",
    "white",
    "gray",
  ]);
});

const others: Record<string, MadeVideo & { extension?: string }> = {
  upright: { width: 540, height: 960 },
  landscape: { width: 960, height: 540 },
  square: { width: 480, height: 480 },
  silent: { width: 540, height: 960, isSilent: true },
  "odd-sized": {
    ...{ width: 481, height: 853, extension: "webm" },
    codec: ["-c:v", "libvpx-vp9", "-deadline", "realtime", "-cpu-used", "8", "-c:a", "libopus"],
  },
};

for (const [kind, { extension = "mp4", ...video }] of Object.entries(others)) {
  test(`a duet shows both videos whole, in step and as smooth as they are, in each layout: ${kind}`, async ({
    page,
  }, { outputDir }) => {
    const path = makeVideo(outputDir, `other.${extension}`, { ...video, flashAt: 1.3 });
    await page.goto(new URL("media.html", process.env.GALLERY).href);
    await page.waitForFunction(() => "engine" in window);
    await page.setInputFiles("input", path);
    const layouts = await page.evaluate(async () => {
      const { takeIn, layoutsFor, duetStage } = window.engine;
      const taken = await takeIn(document.querySelector("input")!.files![0]!);
      if (!taken.ok) throw new Error(taken.reason);
      return layoutsFor(taken.media).map((layout) => ({ layout, ...duetStage(layout, taken.media) }));
    });
    expect(layouts).toHaveLength(kind === "landscape" ? 3 : 4);

    for (const { layout, width, height, box } of layouts) {
      // The camera films in the shape of its place.
      const side = (length: number) => 2 * Math.round(length / 2);
      const own = { width: side(width * box.width), height: side(height * box.height) };
      const recorded = { ...own, rate: "12", seconds: 1.5, color: "white", flashAt: 0.8 };
      await page.setInputFiles("input", [path, makeVideo(outputDir, "own.mp4", recorded)]);
      const sent = await page.evaluate(async (layout) => {
        const { takeIn, duetStage, sentOf } = window.engine;
        const [other, own] = await Promise.all(
          [...document.querySelector("input")!.files!].map((file) => takeIn(file)),
        );
        if (!other!.ok || !own!.ok) throw new Error("Not taken in");
        return sentOf(own!.media, {}, { ...duetStage(layout, other!.media, 0.5), volume: 1 });
      }, layout);

      const bytes = await bytesAt(page, sent[1]!.url);
      const made = examine(bytes, outputDir);
      expect(made.video!.avg_frame_rate, layout).toBe("30/1");
      expect(made.seconds).toBeCloseTo(1.5, 1);
      // Two beeps of a tenth of a second are heard as one.
      expect(made.beepAt!).toBeCloseTo(0.8, 1);
      expect(made.lastBeepAt! - made.beepAt!).toBeLessThan(0.16);

      const { white, lime, blue } = areasIn(bytes, outputDir);
      expect(white!.width / white!.height / (own.width / own.height), layout).toBeCloseTo(1, 1);
      const whole = {
        width: lime!.left + lime!.width - blue!.left,
        height: blue!.top + blue!.height - lime!.top,
      };
      expect(whole.width / whole.height / (video.width! / video.height!), layout).toBeCloseTo(1, 1);
      expect([whole.width / lime!.width, whole.height / lime!.height].map(Math.round), layout).toEqual([
        4, 4,
      ]);
    }
  });
}
