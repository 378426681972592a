// Measures how fast an account's box opens and reads in Chromium: node scripts/bench-store.mjs
import { chromium } from "playwright-core";
import { createServer } from "vite";

/**
 * The port has to be free: strictPort makes the server fail on a taken one instead of moving to
 * another, which `address` wouldn't follow.
 */
const port = Number(process.env.PORT ?? 8219);
/**
 * An odd number, so that a sorted list has one middle result: for 7 runs, index 7 >> 1 = 3, the
 * fourth.
 */
const runs = 7;

/** Runs in the page: 10,000 records in sets, chats and reports, and 500 posts in the pages of explore lists. */
async function fill() {
  // Playwright sends only this function's source to the page, where the imports and constants of
  // this script don't exist. So the modules are imported in here, from paths that Vite serves.
  const { Box, entry } = await import("/src/data/store/box.ts");
  const { list, text } = await import("/src/data/record.ts");
  const { UserInteractionItem } = await import("/src/data/models/interaction.ts");
  const { Messages } = await import("/src/data/models/chat.ts");
  const box = await Box.open("bench");
  const uuid = () => crypto.randomUUID();
  for (const key of ["liked", "saved", "followed"]) {
    // Three keys of 2,000 make 6,000 records; the 40 chats of 100 messages below add the other
    // 4,000.
    const items = Array.from({ length: 2000 }, () =>
      UserInteractionItem.create({ id: uuid(), creationTimestampUuid: uuid() }),
    );
    box.put(entry(key, list(UserInteractionItem), []), items);
  }
  for (let chat = 0; chat < 40; chat++) {
    // Each message is a millisecond older than the one before, so a chat's list runs from the
    // newest to the oldest.
    const messages = Array.from({ length: 100 }, (_, at) =>
      Messages.create({
        creationTimestamp: Date.now() - at,
        creationTimestampUuid: uuid(),
        encryptedBody: btoa(uuid() + uuid() + uuid()),
        sender: `user${chat}`,
        type: "TEXT",
      }),
    );
    box.put(entry(`chat${chat}`, list(Messages), []), messages);
  }
  // Made once and shared by all posts, but JSON.stringify writes it out at each of the six places
  // in a post that name it, which gives the bodies much of their length.
  const links = ["self", "recent", "original", "high", "medium", "low"].map((rel) => ({
    rel,
    href: `https://tavlo.example/api/v1/content/${uuid()}/${rel}/123456`,
  }));
  const page = { pageId: "sara", title: "سارا", links };
  const post = () => ({
    postId: uuid(),
    staticMetadata: {
      page,
      title: "ساعت چهار صبح راه افتادیم، با چراغ پیشانی و یه فلاسک چای. ".repeat(4),
      contents: {
        content: [
          { contentType: "VIDEO", thumbnail: { displayWidth: 540, displayHeight: 960, links }, links },
        ],
      },
      links,
    },
    dynamicMetadata: { likeCount: 5, links },
    links,
  });
  // `post` runs anew for each of the 20 items, so that each has its own ID. Five topics of five
  // bodies make 25 × 20 = 500 posts, kept as unparsed text.
  const body = () =>
    JSON.stringify({ contentMetadataResources: { content: Array.from({ length: 20 }, post) }, links });
  const copies = await Box.open("bench.copies");
  for (let topic = 0; topic < 5; topic++) {
    copies.put(entry(`explore${topic}`, list(text), []), Array.from({ length: 5 }, body));
  }
  // The evaluate call waits for this, so the page isn't left for the first measurement before both
  // boxes have closed.
  await Promise.all([box.close(), copies.close()]);
}

/** Runs in a fresh page, as after a start. */
async function measure() {
  const { Box, entry } = await import("/src/data/store/box.ts");
  const { list, text } = await import("/src/data/record.ts");
  const { UserInteractionItem } = await import("/src/data/models/interaction.ts");
  const { ContentsListResponse } = await import("/src/data/models/post-lists.ts");
  const { database } = await import("/src/platform/database.ts");
  // Awaited before any timing, as are the imports, so that neither loading the modules nor this
  // call counts towards opening a box.
  await database();
  // Awaits the result, so it takes both plain and asynchronous functions.
  const timed = async (act) => {
    const start = performance.now();
    await act();
    return performance.now() - start;
  };
  let box;
  let copies;
  const open = await timed(async () => {
    box = await Box.open("bench");
  });
  const openCopies = await timed(async () => {
    copies = await Box.open("bench.copies");
  });
  const liked = entry("liked", list(UserInteractionItem), []);
  // Has to come before the loop below, which reads the same entry again: only here is it new to
  // this box.
  const firstRead = await timed(() => box.get(liked));
  // One read is too short for the page's clock, so many are timed together and divided. 20 ms for
  // 100,000 reads are 0.0002 ms each, which is printed as 0.20 µs.
  const reads = 100_000;
  const read =
    (await timed(() => {
      for (let at = 0; at < reads; at++) box.get(liked);
    })) / reads;
  // One topic holds five bodies of 20 posts, hence 100. The time includes getting the texts from
  // the box and parsing their JSON.
  const posts = await timed(() => {
    for (const body of copies.get(entry("explore0", list(text), [])))
      ContentsListResponse.fromJson(JSON.parse(body));
  });
  return { open, openCopies, firstRead, read, posts };
}

const server = await createServer({ server: { port, strictPort: true }, logLevel: "error" });
await server.listen();
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium" });
try {
  const page = await browser.newPage();
  const address = `http://localhost:${port}/bench`;
  // Answers this one address with an empty document, so no app starts in it. It still has the
  // server's origin, from which the functions above import their modules.
  await page.route(address, (route) => route.fulfill({ contentType: "text/html", body: "<!doctype html>" }));
  await page.goto(address);
  await page.evaluate(fill);
  const session = await page.context().newCDPSession(page);
  for (const slowed of [1, 4]) {
    await session.send("Emulation.setCPUThrottlingRate", { rate: slowed });
    const results = [];
    for (let run = 0; run < runs; run++) {
      // Loading the page again drops its modules and open boxes, while what is stored stays, since
      // the browser context is the same.
      await page.goto(address);
      results.push(await page.evaluate(measure));
    }
    const median = (name) => results.map((result) => result[name]).sort((a, b) => a - b)[runs >> 1];
    console.log(`processor slowed ${slowed}-fold`);
    console.log(`  open an account's box of 10,000 records   ${median("open").toFixed(1)} ms`);
    console.log(`  open its copies of 500 posts              ${median("openCopies").toFixed(1)} ms`);
    console.log(`  first read of a list of 2,000 records     ${median("firstRead").toFixed(1)} ms`);
    console.log(`  every further read                        ${(median("read") * 1000).toFixed(2)} µs`);
    console.log(`  decode 100 of the posts                   ${median("posts").toFixed(1)} ms`);
  }
} finally {
  // Also runs when a measurement throws: a server that still listens would keep the process from
  // ending.
  await browser.close();
  await server.close();
}
