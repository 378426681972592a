// Walks the main ways through the app in Firefox and in WebKit, which Safari is built on. Run by hand after a build:
// on Debian `apt-get install firefox-esr webkit2gtk-driver xvfb`, then `xvfb-run npm run test:engines`.
import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdirSync, writeFileSync } from "node:fs";
import { startFirefox, startWebKit } from "./engines.mjs";
import { User } from "./user.mjs";

const port = Number(process.env.PORT ?? 8180);

async function startServer() {
  const env = { ...process.env, PORT: String(port), SAMPLE_CODE: "12345" };
  const server = spawn("node", ["dist/server/main.js"], { env, stdio: ["ignore", "pipe", "inherit"] });
  process.on("exit", () => server.kill());
  await new Promise((resolve) => server.stdout.once("data", resolve));
  return server;
}

/** The video that plays, as far as it tells. */
const playing = () => {
  const video = [...document.querySelectorAll("video")].find(
    (one) => !one.paused && !one.closest("[inert], [aria-hidden=true]"),
  );
  return video && { url: video.src, isMuted: video.muted };
};

/** @param {User} user @param {string} mobile */
async function signIn(user, mobile) {
  await user.write("Mobile number", mobile);
  await user.tap("Request code");
  await user.tap("OK");
  await user.write("Enter code", "12345");
}

const [green, purple, yellow] = [
  [0, 128, 0],
  [128, 0, 128],
  [255, 255, 0],
];
/** Of the app's palette, and of the hearts that an effect scatters. */
const [blue, hearts] = [
  [33, 150, 243],
  [245, 40, 88],
];

/** Puts a text in a blue box on a photo. @param {User} user */
async function writeOnIt(user) {
  await user.tap("Text");
  await user.write("Text on the photo or video", "سلام");
  await user.tap("Box");
  await user.tap("Blue");
  await user.tap("Done");
}

/** @type {Record<string, (user: User) => Promise<unknown>>} */
const steps = {
  "sign in": async (user) => {
    await user.engine.open(`http://localhost:${port}/`);
    await user.tap("Skip");
    await signIn(user, "9120000001");
    await user.find("Home");
  },
  "swipe with sound": async (user) => {
    let last = "";
    const nextVideo = () =>
      user.until("Another video", async () => {
        await user.find("Home");
        const video = await user.engine.run(playing);
        await user.pause(1);
        // On a slow machine the next post may still be on its way.
        const stays = (await user.engine.run(playing))?.url === video?.url;
        if (video && video.url !== last && stays) return video;
        await user.nextPost();
      });
    // On a slow machine a key that was pressed before may move on once more.
    while (!(await user.isThere("Sound"))) last = (await nextVideo()).url;
    await user.tap("Sound");
    for (let videos = 0; videos < 4; videos++) {
      const video = await nextVideo();
      if (video.isMuted) throw new Error("The sound turned itself off.");
      last = video.url;
    }
  },
  "save a picture and a played video": async (user) => {
    const saved = new Set();
    while (saved.size < 2) {
      // Between the posts are pages to follow.
      while (!(await user.isThere("Menu"))) await user.nextPost();
      const isVideo = Boolean(await user.engine.run(playing));
      await user.tap("Menu");
      await user.find("Share");
      // Each saved file takes some of the window's height for good.
      if (!saved.has(isVideo) && (await user.isThere("Save to gallery"))) {
        await user.tap("Save to gallery");
        await user.sees("Saved to your phone");
        saved.add(isVideo);
      } else {
        // Beside the menu.
        await user.engine.tap(200, 60);
      }
      await user.pause(4);
      await user.nextPost();
    }
  },
  "like and comment": async (user) => {
    while (!(await user.isThere("Like"))) await user.nextPost();
    await user.tap("Like");
    await user.tap("Comments");
    await user.write("Write a comment…", "Seen from another browser");
    await user.tap("Send");
    await user.sees("Seen from another browser");
    await user.tap("Back");
  },
  "post a photo with an effect, a sticker and a text": async (user) => {
    await user.hasInPhone("green");
    await user.tap("Create");
    await user.tap("Camera");
    await user.tap("Filters");
    await user.tap("Frames");
    await user.tap("Hearts");
    await user.tap("Take a photo");
    await user.hasInPhone("yellow");
    await user.tap("Stickers");
    await user.tap("Your photo");
    await user.tap("Done");
    await writeOnIt(user);
    await user.tap("Done");
    await user.tap("Next");
    await user.write("Describe your post…", "Made in another browser");
    await user.tap("Publish");
    await user.tap("OK");
    await user.sees("Made in another browser");
    await user.seesPicture([green, hearts, yellow, blue]);
  },
  "publish a story": async (user) => {
    await user.hasInPhone("purple");
    await user.tap("Create");
    await user.tap("Story");
    await user.tap("Add from device");
    await writeOnIt(user);
    await user.tap("Publish");
    await user.tap("OK");
    await user.tap("Profile");
    await user.tap("Story 5");
    await user.seesPicture([purple, blue]);
    // It may have ended by itself meanwhile.
    await user.engine.open(`http://localhost:${port}/`);
  },
  "answer a story": async (user) => {
    await user.tap("leila_shirini");
    await user.write("Message…", "So much light!");
    await user.tap("Send");
    await user.sees("Message sent");
    await user.tap("Close");
  },
  "chat with somebody who answers": async (user) => {
    await user.engine.open(`http://localhost:${port}/u/silkroad_sam`);
    await user.tap("Message");
    await user.write("Message…", "Are you there?");
    await user.tap("Send");
    await user.until("An answer", () =>
      user.engine.run(() => {
        const texts = [...document.querySelectorAll("[data-message]")].map((row) => row.textContent ?? "");
        const own = texts.findLastIndex((text) => text.includes("Are you there?"));
        return own >= 0 && own < texts.length - 1;
      }),
    );
    await user.tap("Back");
    await user.tap("Back");
  },
  "leave and come back": async (user) => {
    // Browsers freeze a page that is left, with all that it had just begun.
    for (let visits = 0; visits < 5; visits++) {
      await user.engine.open(`http://localhost:${port}/u/omid`);
      await user.find("Home");
    }
    await user.find("Message");
    await user.tap("Back");
  },
  "switch the account": async (user) => {
    await user.tap("Profile");
    await user.tap("Accounts");
    await user.tap("Add a Tavlo account");
    await signIn(user, "9120000002");
    await user.find("Home");
    await user.tap("Profile");
    await user.tap("Accounts");
    await user.tap("sara");
    // The page starts anew for her.
    await user.pause(3);
    await user.find("Home");
  },
};

/** The app starts without its server, with what it has kept. @param {User} user */
async function startOffline(user) {
  await user.engine.open(`http://localhost:${port}/`);
  await user.find("Like");
}

// Browsers and servers end with the walk, however it ends.
for (const signal of ["SIGINT", "SIGTERM"]) process.on(signal, () => process.exit(1));

let failures = 0;
const [only] = process.argv.slice(2);
for (const [name, start] of Object.entries({ Firefox: startFirefox, WebKit: startWebKit })) {
  if (only && only !== name) continue;
  const server = await startServer();
  const engine = await start();
  try {
    for (const [step, walk] of Object.entries(steps)) {
      await walk(new User(engine));
      console.log(`${name}: ${step}`);
    }
    server.kill();
    await once(server, "exit");
    await startOffline(new User(engine));
    console.log(`${name}: start offline`);
  } catch (error) {
    failures++;
    console.error(`${name}: ${error}`);
    // One that has crashed shows nothing more.
    const picture = await engine.picture().catch(() => null);
    if (picture) {
      mkdirSync("test-results", { recursive: true });
      writeFileSync(`test-results/${name}.png`, picture, "base64");
      console.error(`test-results/${name}.png shows where.`);
    }
  }
  await engine.close();
  server.kill();
}
process.exit(failures);
