/*
 * Runs the app's own data layer against the sample network and checks that what one account does
 * is seen, or refused, for another. Before each test the network is connected and a session
 * started; a test then changes accounts with `signIn`, and what follows is sent as the new one.
 * Most requests go through `get`, `post` or the app's stores, while plain `fetch` serves where a
 * test needs its own headers, host or body.
 */
import { readFileSync } from "node:fs";
import { beforeEach, expect, test, vi } from "vitest";
import { api, server } from "~/core/server-address";
import { likedPosts } from "~/data/account/interaction-sets";
import { decryptText, encrypt, messageKey } from "~/data/chat/chat-cipher";
import { chats } from "~/data/chat/chat-requests";
import { getHeader } from "~/data/http/headers";
import { type Reply, send } from "~/data/http/send";
import { activities } from "~/data/people/activity";
import { receivedRequests } from "~/data/people/follows";
import { ProfileResponse } from "~/data/people/profile";
import { relations } from "~/data/people/relations";
import { commentMade, comments } from "~/data/posts/comments";
import { homeFeedUrl } from "~/data/posts/home-feed";
import { loadPosts, type PostPage } from "~/data/posts/load-posts";
import { Post } from "~/data/posts/post";
import { posts } from "~/data/posts/posts";
import { search } from "~/data/search/search";
import { session, startSession } from "~/data/session/session";
import { allOf, keysOf } from "../../tests/lists";
import { connectToSampleNetwork, signIn } from "../../tests/network";

/**
 * The numbers by which `signIn` chooses an account.
 */
const [sara, omid, mahsa, emma] = [1, 2, 3, 4];
const feed = { list: "FEED" } as const;

beforeEach(async () => {
  connectToSampleNetwork();
  await startSession();
});

/**
 * The `!` only quiets the type: if `send` gives no reply, the test fails with a TypeError where it
 * first reads the reply.
 */
const get = async (url: string): Promise<Reply> => (await send("GET", url))!;
/**
 * A form is passed on as it is, because `JSON.stringify` would turn it into "{}" and lose its
 * fields.
 */
const post = async (url: string, body: object = {}): Promise<Reply> =>
  (await send("POST", url, { body: body instanceof FormData ? body : JSON.stringify(body) }))!;

async function postsOf(name: string): Promise<Post[]> {
  const profile = ProfileResponse.fromJson((await get(api`pages/get_latest_contents/${name}`)).json)!;
  return profile.contentMetadataResources!.content;
}

async function feedPage(url = homeFeedUrl()): Promise<PostPage> {
  const page = await loadPosts(url);
  if (!page.ok) throw new Error("The feed is missing.");
  return page.value;
}

/**
 * `nextOffset` goes into the next poll as `lastOffset`, so that nothing told between two polls is
 * missed or told twice.
 */
interface Told {
  nextOffset: number;
  events: { event: string; data: Record<string, string> }[];
}

/** What the signed-in device is told next. It goes on waiting while another account is at work here. */
async function nextEvents(address: string): Promise<Told> {
  // `session()` is called before the first `await` that gives way to others, so a poll started
  // without `await` belongs to the account signed in at that moment, even if the test signs in
  // another one right after.
  const url = new URL(address);
  url.searchParams.set("deviceId", "a device of 15.");
  return (await fetch(url, { headers: await getHeader(url, session()) })).json();
}

test("what one likes, says and saves, the other sees on loading again, and nobody else can undo it", async () => {
  await signIn(emma);
  // Read before the like, because its count is what the new count is compared with further down.
  const before = (await postsOf("omid"))[0]!;
  const { postId } = before;
  expect((await posts.setLiked(before, true, feed)).ok).toBe(true);
  // Taken while Emma is signed in. Omid later sends this very like to `me/unlike` and must get
  // 404, as it isn't his.
  const like = likedPosts.find(postId)!;
  await comments.add(before, "چه سقفی! @omid", feed);
  // The comment is announced through `commentMade`, so the test waits for the value to appear. It
  // carries the `creationTimestampUuid` without which nobody could name the comment to remove it.
  const { comment } = await vi.waitUntil(() => commentMade.value);

  await signIn(omid);
  const { dynamicMetadata } = (await postsOf("omid"))[0]!;
  expect(dynamicMetadata!.likeCount).toBe(before.dynamicMetadata!.likeCount! + 1);
  expect(dynamicMetadata!.comments[0]).toMatchObject({ message: "چه سقفی! @omid", page: { pageId: "emma" } });
  // One comment gives two activities here, one for the comment and one for the mention in it. They
  // come ahead of the older ones, so two are enough, and sorting keeps the check free of which of
  // them is first.
  const told = (await allOf(activities())).slice(0, 2).map(({ type, pageName }) => `${pageName} ${type}`);
  expect(told.sort()).toEqual(["emma COMMENT", "emma MENTION_COMMENT"]);
  expect((await post(api`me/unlike`, like)).status).toBe(404);

  await signIn(sara);
  const { creationTimestampUuid } = comment;
  expect((await post(api`me/uncomment`, { id: postId, creationTimestampUuid })).status).toBe(400);
  expect((await post(api`me/delete_post`, { postId })).status).toBe(400);
});

test("a private page is asked first, and both sides hear how it goes", async () => {
  await signIn(emma);
  expect(await postsOf("mahsa.k")).toEqual([]);
  expect(await relations.follow("mahsa.k")).toMatchObject({ value: "requested" });
  const { events, nextOffset } = await nextEvents(api`me/events`);
  // The request is Emma's own doing and still reaches her poll, because the one that did something
  // is told as well.
  expect(events).toMatchObject([{ event: "pg.requestFollowPage", deviceId: "a device of 15." }]);
  // Not awaited yet: from `nextOffset` on there is nothing to tell until Mahsa accepts. Awaiting
  // here would only let the poll run out of patience. It must also start before the next `signIn`,
  // or it would ask for Mahsa's events.
  const emmaHears = nextEvents(api`me/events?lastOffset=${nextOffset}`);

  await signIn(mahsa);
  expect(await keysOf(receivedRequests.list())).toContain("emma");
  await receivedRequests.accept("emma");
  expect((await emmaHears).events[0]).toMatchObject({
    event: "pg.followPage",
    data: { pageId: "mahsa.k", acceptFollowRequest: true },
  });

  await signIn(emma);
  expect((await postsOf("mahsa.k")).length).toBeGreaterThan(0);
});

test("a message reaches the other one's poll, and both can read the chat", async () => {
  await signIn(omid);
  // Starts while Omid is signed in and stays open until Sara's message comes in.
  const omidHears = nextEvents(api`me/direct-chat/events?isRealTime=true`);

  await signIn(sara);
  // The key is made from the sender and the chat, not from the reader, so the same one opens the
  // message for both sides.
  const key = await messageKey("sara", "omid,sara");
  const encryptedBody = await encrypt({ type: "text", content: "رسیدم" }, key);
  expect((await chats.send("omid", encryptedBody)).ok).toBe(true);
  const [heard] = (await omidHears).events;
  expect(heard).toMatchObject({ event: "dc.newMessage", data: { sender: "sara", chatId: "omid,sara" } });
  expect(JSON.parse(await decryptText(heard!.data.body!, key)).content).toBe("رسیدم");

  const loaded = await chats.load();
  // A failed load becomes an empty list, which the count below then catches. Without that count
  // the loop would pass with nothing to check.
  const conversations = loaded.ok ? loaded.value.messages!.messages : [];
  expect(conversations.length).toBeGreaterThan(2);
  for (const { lastMessage, lastMessageBy, chatId } of conversations) {
    // The last message may be from either side, so its key needs `lastMessageBy`, not the
    // signed-in name.
    const plain = await decryptText(lastMessage!, await messageKey(lastMessageBy!, chatId!));
    expect(JSON.parse(plain).content).toMatch(/\S/);
  }
});

test("a new post comes to its followers' feeds with its media", async () => {
  await signIn(omid);
  const folder = "server/sample/extras";
  const [still, picture] = ["card-journey.jpg", "card-friends.jpg"].map((name) =>
    readFileSync(`${folder}/${name}`),
  );
  // Sixteen bytes: four, then "ftypisom" at offsets 4 to 11, then four more. The range request at
  // the end cuts out just these eight letters.
  const clip = new Uint8Array([0, 0, 0, 24, ...Buffer.from("ftypisom"), 1, 2, 3, 4]);
  const form = new FormData();
  // One entry for each file, matched by position: 720 for the still, 720 for the clip and 1080 for
  // the picture. Keep it in step with the files appended below.
  const sizes = [720, 720, 1080].map((width) => ({ commandName: null, ratio: { width, height: 1280 } }));
  const flags = { preventComment: "false", preventSave: "true", preventRepost: "false", isPublic: "true" };
  const fields = {
    title: "در چوبی #تهران",
    filterArguments: JSON.stringify(sizes),
    ...flags,
    shopTags: "[]",
  };
  for (const [name, value] of Object.entries(fields)) form.append(name, value);
  for (const [name, bytes] of Object.entries({ "1.jpeg": still!, "2.mp4": clip, "3.jpg": picture! })) {
    // Each file claims to be plain bytes, so the "VIDEO" expected below can't come from the
    // declared type.
    form.append("contents", new File([new Uint8Array(bytes)], name, { type: "application/octet-stream" }));
  }
  const { postId } = Post.fromJson((await post(api`me/new_post`, form)).json)!;

  await signIn(sara);
  const [first] = (await feedPage()).items;
  expect(first).toMatchObject({ postId, staticMetadata: { contentType: "ALBUM", preventSave: true } });
  // The clip comes first although its still was sent before it: the still is no content of its own
  // at the head of the album.
  const [shownClip, shownPicture] = first!.staticMetadata!.contents;
  expect(shownClip).toMatchObject({ contentType: "VIDEO", displayWidth: 720, size: clip.length });
  // A media address ends with the size of its file, which shows here that the picture was kept
  // whole.
  expect(shownPicture!.links.high).toMatch(new RegExp(`/${picture!.length}$`));
  const part = await fetch(shownClip!.links.original!, { headers: { range: "bytes=4-11" } });
  expect([part.status, part.headers.get("content-range"), await part.text()]).toEqual([
    206,
    `bytes 4-11/${clip.length}`,
    "ftypisom",
  ]);
});

test("a list is paged to its end without a gap or a repetition, though posts come and go meanwhile", async () => {
  await signIn(omid);
  const own = await postsOf("omid");
  await signIn(sara);
  const seen: string[] = [];
  for (let url: string | null | undefined = homeFeedUrl(); url; ) {
    const { items, more }: PostPage = await feedPage(url);
    seen.push(...items.map(({ postId }) => postId));
    url = more;
    // Changes the feed in the middle of paging. This happens only when exactly 18 posts have been
    // read, so the page sizes must add up to 18 on the way, as pages of 6, 9 or 18 do.
    if (seen.length === 18) await posts.repost(own.at(-1)!);
  }
  expect(seen.length).toBeGreaterThan(36);
  // A repeated post would make the set smaller than the list.
  expect(new Set(seen).size).toBe(seen.length);

  const trending = api`explore/get_hottest_contents/last_day`;
  // The ids are picked out of the raw text, wherever in the reply they stand. Sent back as
  // `postIds`, they name what was seen already, and the second reply must hold none of them.
  const postIds = [...(await post(trending, { postIds: [] })).body.matchAll(/"postId":"(\w+)"/g)].map(
    ([, id]) => id,
  );
  expect(postIds.length).toBeGreaterThan(0);
  const others = await post(trending, { postIds });
  for (const id of postIds) expect(others.body).not.toContain(`"postId":"${id}"`);
});

test("a topic shows no picture twice", async () => {
  await signIn(sara);
  const { items } = await feedPage(api`topics/get_latest_contents/${"خوراک"}?pageSize=100`);
  // The last part of the address is the size and the one before it the file's name:
  // ".../7-high.webp/5120" gives "7-high.webp". Two posts with the same picture thus give the same
  // text.
  const pictures = items.map(({ staticMetadata }) =>
    staticMetadata!.contents[0]!.links.high!.split("/").at(-2),
  );
  expect(pictures.length).toBeGreaterThan(8);
  expect(new Set(pictures).size).toBe(pictures.length);
});

test("a text is found however its letters and digits are written", async () => {
  await signIn(sara);
  const found = async (text: string) => keysOf(search.posts(text));
  // Two empty lists would be equal as well, so something must be found before the comparison means
  // anything.
  expect((await found("۱۲")).length).toBeGreaterThan(0);
  expect(await found("12")).toEqual(await found("۱۲"));

  const tagged = async (tag: string) =>
    (await feedPage(api`tags/get_latest_contents/${tag}`)).items.map(({ postId }) => postId);
  expect((await tagged("#یزد")).length).toBeGreaterThan(0);
  // The two words look alike but begin with different letters: the Arabic yeh here, the Persian
  // one in the line above.
  expect(await tagged("#يزد")).toEqual(await tagged("#یزد"));
});

test("a name under localhost has a network of its own, all other addresses share one", async () => {
  await signIn(emma);
  const profile = new URL(api`pages/get_latest_contents/omid`);
  const headers = await getHeader(profile, session());
  const followStatusAt = async (host: string) => {
    // Assigning `host` calls the setter of a fresh URL, so `profile` itself stays as it was for
    // the next call.
    const reply = await fetch(Object.assign(new URL(profile), { host }), { headers });
    return (await reply.json()).pageStatisticsResource.followStatus;
  };
  await post(api`me/follow/page/omid`);
  // An address that doesn't end in ".localhost" gets the usual network, where Emma's follow was
  // made. The other name gets a newly settled one that knows nothing of it.
  expect(await followStatusAt("192.168.1.20")).toBe(2);
  expect(await followStatusAt("t1.localhost")).toBeNull();
});

test("guests may read what is open, and are asked to sign in for the rest", async () => {
  session().deleteTokens();
  const open = ["pages/get_latest_contents/omid", "trending/get_trending_tags", "cultural/get_labels"];
  // The path is added outside the template, so its slashes stay as they are.
  for (const path of open) expect((await get(api`` + path)).status).toBe(200);
  for (const path of ["me/feed", "me/direct-chat", "score/user_rewards"]) {
    expect((await get(api`` + path)).status).toBe(401);
  }
});

test.each<[what: string, path: string, body: object, status: number]>([
  ["a like without its place", "me/like/sara/1", {}, 400],
  ["a comment that is a number", "me/comment", { commentBody: 5, e: "WALL" }, 400],
  ["a post that is no form", "me/new_post", { title: "x" }, 400],
  ["a message in the clear", "me/direct-chat/sara/msg", { encryptedBody: "سلام" }, 400],
  ["a follow of oneself", "me/follow/page/emma", {}, 400],
  ["a report of an unknown kind", "me/report_page", { category: 99, pageId: "sara" }, 400],
  ["another page's privacy", "me/change_privacy/to_private/sara", {}, 400],
  ["an invitation that nobody sent", "me/invite_token", { inviteCode: "NOPE" }, 420],
  ["a follow of nobody", "me/follow/page/nobody", {}, 404],
])("%s is refused", async (_, path, body, status) => {
  // The rows are written for Emma: "oneself" is her page, and "another page" is one that isn't
  // hers.
  await signIn(emma);
  expect((await post(api`` + path, body)).status).toBe(status);
});

test("an upload that is too large is refused before anything of it is read", async () => {
  await signIn(emma);
  const url = new URL(api`me/new_post`);
  const headers = new Headers(await getHeader(url, session()));
  headers.set("content-type", "multipart/form-data; boundary=x");
  // Only the header claims 1.2 GB; the stream below never hands out a byte.
  headers.set("content-length", "1200000000");
  let asked = 0;
  // `pull` counts how often the body is asked for data. With the usual high-water mark of 1 the
  // stream would call it once unasked, and the count of 0 expected below could not hold.
  const body = new ReadableStream({ pull: () => void asked++ }, { highWaterMark: 0 });
  const answer = await fetch(url, { method: "POST", headers, body, duplex: "half" } as RequestInit);
  expect([answer.status, asked]).toEqual([413, 0]);
});

/** All addresses in a reply, one for each kind: names and numbers in a path stand for any other. */
function addressesIn(json: unknown, found: Map<string, string>): void {
  if (typeof json === "string" && /^https?:\/\/localhost/.test(json)) {
    // Cuts the address at the first brace, so that a placeholder in it isn't requested literally.
    const address = json.split("{")[0]!;
    // Drops what follows the first part that tells the kind: "/api/v1/tags/get_latest_contents/x"
    // becomes "/api/v1/tags". A path such as "/sara/pictures/3-high.webp/900" has no such part and
    // stays whole, so each such file counts as a kind of its own.
    const kind = new URL(address).pathname.replace(
      /(?<=\/(?:api\/v1\/\w+|[a-z]+_[a-z_]+|week|day|[\w-]*_\w+))\/.+$/,
      "",
    );
    // The first address of a kind stays and stands for the rest, which keeps the number of
    // requests bounded.
    if (!found.has(kind)) found.set(kind, address);
  } else if (typeof json === "object" && json) {
    // Arrays are walked in the same way, since `Object.values` gives their elements.
    for (const value of Object.values(json)) addressesIn(value, found);
  }
}

test("every address that a reply names leads somewhere, and a file has the size that its address tells", async () => {
  await signIn(sara);
  const starts = ["me/feed", "fab/", "trending/get_trending_musics", "trending/get_trending_tags"];
  const open = new Map(starts.map((path) => [path, api`` + path]));
  open.set("explore", api`explore/get_hottest_contents/last_week`);
  const failed: string[] = [];
  // A Map's loop also visits entries added while it runs. `addressesIn` puts new kinds into
  // `open`, so the loop follows addresses from reply to reply and ends when no new kind turns up.
  for (const address of open.values()) {
    const isMedia = !address.startsWith(server.origin);
    let reply = isMedia ? await fetch(address) : await get(address);
    // An address that answers only to POST gives 404 to a GET, so it gets a second try, with empty
    // lists for the routes that want names or ids.
    if (reply.status === 404) reply = await post(address, { postIds: [], usernames: [] });
    if (reply.status !== 200) failed.push(`${reply.status} ${address}`);
    else if (reply instanceof Response) {
      // Only media comes as a plain `Response`. Its real length must match the number at the end
      // of its address.
      const size = (await reply.arrayBuffer()).byteLength;
      if (!address.endsWith(`/${size}`)) failed.push(`${size} bytes ${address}`);
    } else addressesIn(reply.json, open);
  }
  // Failures are gathered rather than thrown, so one run names every address that leads nowhere.
  expect(failed).toEqual([]);
  // Guards against a walk that ends early and finds no failure because it hardly looked.
  expect(open.size).toBeGreaterThan(30);
}, 20_000);
