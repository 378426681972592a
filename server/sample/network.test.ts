import { readFileSync } from "node:fs";
import { beforeEach, expect, test } from "vitest";
import { ApiUrl } from "~/core/api-url";
import { exploreRepository } from "~/data/api/explore-repository";
import { feedsRepository } from "~/data/api/feeds-repository";
import { followRepository } from "~/data/api/follow-repository";
import { postRepository } from "~/data/api/post-repository";
import { build_secretKey, decryptText, encrypt } from "~/data/chat-cipher";
import { getHeader } from "~/data/http/headers";
import { HttpWrapper } from "~/data/http/http-wrapper";
import { ContentActivityResponse } from "~/data/models/activity";
import { ChatsResponse } from "~/data/models/chat";
import { type Comment, ContentMetadata } from "~/data/models/post";
import { ProfileResponse } from "~/data/models/profile";
import { session, startSession } from "~/data/session";
import { connectToSampleNetwork, signIn } from "../../tests/network";

const [sara, omid, mahsa, emma] = [1, 2, 3, 4];
const feed = { env: "FEED" } as const;

beforeEach(async () => {
  connectToSampleNetwork();
  await startSession();
});

const get = async (url: string) => (await HttpWrapper.get(url, {}))!;
const post = async (url: string, body: object | FormData = {}) =>
  (await HttpWrapper.post(url, { body: body instanceof FormData ? body : JSON.stringify(body) }))!;

const profileOf = async (name: string) => ProfileResponse.fromJson((await get(ApiUrl.profile(name))).json)!;
const postsOf = async (name: string) => (await profileOf(name)).contentMetadataResources!.content;

interface Told {
  events: { event: string; data: Record<string, string> }[];
}

/** What the signed-in device is told next. It goes on waiting while another account is at work here. */
async function nextEvents(address: string): Promise<Told> {
  const url = new URL(address);
  url.searchParams.set("deviceId", "a device of 15.");
  return (await fetch(url, { headers: getHeader(url, session()) })).json();
}

test("what one likes, says and saves, the other sees on loading again, and nobody else can undo it", async () => {
  await signIn(emma);
  const before = (await postsOf("omid"))[0]!;
  const like = await postRepository.likeAdd(before.postId, "omid", feed);
  const comment = { message: "چه سقفی! @omid", page: before.staticMetadata!.page } as Comment;
  const said = await postRepository.addComment(comment, before.postId, feed);

  await signIn(omid);
  const { dynamicMetadata } = (await postsOf("omid"))[0]!;
  expect(dynamicMetadata!.likeCount).toBe(before.dynamicMetadata!.likeCount! + 1);
  expect(dynamicMetadata!.comments[0]).toMatchObject({ message: "چه سقفی! @omid", page: { pageId: "emma" } });
  const told = ContentActivityResponse.fromJson((await get(ApiUrl.getActivity())).json)!.activities;
  expect(
    told
      .slice(0, 2)
      .map(({ type, pageName }) => `${pageName} ${type}`)
      .sort(),
  ).toEqual(["emma COMMENT", "emma MENTION_COMMENT"]);
  expect(await postRepository.likeRemove(like as Exclude<typeof like, "tooOften" | null>)).toBe(404);

  await signIn(sara);
  expect(await postRepository.deleteComment(before.postId, said!.creationTimestampUuid!)).toBe(400);
  expect(await postRepository.deletePost(before.postId)).toBe(400);
});

test("a private page is asked first, and both sides hear how it goes", async () => {
  await signIn(emma);
  expect(await postsOf("mahsa.k")).toEqual([]);
  expect(await followRepository.followPage("mahsa.k")).toMatchObject({ id: "mahsa.k", status: 1 });
  const emmaHears = nextEvents(ApiUrl.event());

  await signIn(mahsa);
  const requests = (await get(ApiUrl.getFollowRequest("mahsa.k"))).body;
  expect(requests).toContain('"pageId":"emma"');
  await post(ApiUrl.acceptFollowRequest("emma"));
  expect((await emmaHears).events[0]).toMatchObject({
    event: "pg.followPage",
    data: { pageId: "mahsa.k", acceptFollowRequest: true },
  });

  await signIn(emma);
  expect((await postsOf("mahsa.k")).length).toBeGreaterThan(0);
});

test("a message reaches the other one's poll, and both can read the chat", async () => {
  await signIn(omid);
  const omidHears = nextEvents(ApiUrl.eventChat(true));

  await signIn(sara);
  const key = await build_secretKey("sara", "omid,sara");
  const encryptedBody = await encrypt({ type: "text", content: "رسیدم" }, key);
  expect((await post(ApiUrl.deleteChat("omid"), { encryptedBody })).status).toBe(200);
  const [heard] = (await omidHears).events;
  expect(heard).toMatchObject({ event: "dc.newMessage", data: { sender: "sara", chatId: "omid,sara" } });
  expect(JSON.parse(await decryptText(heard!.data.body!, key)).content).toBe("رسیدم");

  const chats = ChatsResponse.fromJson((await get(ApiUrl.getDirectChats())).json)!.messages!.messages;
  expect(chats.length).toBeGreaterThan(2);
  for (const { lastMessage, lastMessageBy, chatId } of chats) {
    const plain = await decryptText(lastMessage!, await build_secretKey(lastMessageBy!, chatId!));
    expect(JSON.parse(plain).content).toMatch(/\S/);
  }
});

test("a new post comes to its followers' feeds with its media", async () => {
  await signIn(omid);
  const folder = "server/sample/extras";
  const [still, picture] = ["card-journey.jpg", "card-friends.jpg"].map((name) =>
    readFileSync(`${folder}/${name}`),
  );
  const clip = new Uint8Array([0, 0, 0, 24, ...Buffer.from("ftypisom"), 1, 2, 3, 4]);
  const form = new FormData();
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
    form.append("contents", new File([new Uint8Array(bytes)], name, { type: "application/octet-stream" }));
  }
  const { postId } = ContentMetadata.fromJson((await post(ApiUrl.newpost(), form)).json)!;

  await signIn(sara);
  const [first] = (await feedsRepository.getPostsApi(ApiUrl.feed()))!.contentMetadataList;
  expect(first).toMatchObject({ postId, staticMetadata: { contentType: "ALBUM", preventSave: true } });
  const [shownClip, shownPicture] = first!.staticMetadata!.contents;
  expect(shownClip).toMatchObject({ contentType: "VIDEO", displayWidth: 720, size: clip.length });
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
  for (let url: string | null | undefined = ApiUrl.feed(); url; ) {
    const page: Awaited<ReturnType<typeof feedsRepository.getPostsApi>> =
      await feedsRepository.getPostsApi(url);
    seen.push(...page!.contentMetadataList.map((shown) => shown.postId));
    url = page!.links.more;
    if (seen.length === 18) await feedsRepository.rePost(own.at(-1)!.postId);
  }
  expect(seen.length).toBeGreaterThan(36);
  expect(new Set(seen).size).toBe(seen.length);

  const shown = await exploreRepository.getPostsApi(ApiUrl.explore("last_day"));
  const ids = shown!.contentMetadataList.map((one) => one.postId);
  const others = await post(ApiUrl.explore("last_day"), { postIds: ids });
  for (const id of ids) expect(others.body).not.toContain(`"postId":"${id}"`);
});

test("a name under localhost has a network of its own, all other addresses share one", async () => {
  await signIn(emma);
  const profile = new URL(ApiUrl.profile("omid"));
  const headers = getHeader(profile, session());
  const followStatusAt = async (host: string) => {
    const reply = await fetch(Object.assign(new URL(profile), { host }), { headers });
    return (await reply.json()).pageStatisticsResource.followStatus;
  };
  await post(ApiUrl.followPageUrl("omid"));
  expect(await followStatusAt("192.168.1.20")).toBe(2);
  expect(await followStatusAt("t1.localhost")).toBeNull();
});

test("guests may read what is open, and are asked to sign in for the rest", async () => {
  session().deleteTokens();
  const open = [ApiUrl.profile("omid"), ApiUrl.trending_hashtag(), ApiUrl.get_cultural_names()];
  for (const address of open) expect((await get(address)).status).toBe(200);
  for (const address of [ApiUrl.feed(), ApiUrl.getDirectChats(), ApiUrl.getScore()]) {
    expect((await get(address)).status).toBe(401);
  }
});

test.each<[what: string, url: () => string, body: object, status: number]>([
  ["a like without its place", () => ApiUrl.addLike("sara", "1"), {}, 400],
  ["a comment that is a number", () => ApiUrl.addComment(), { commentBody: 5, e: "WALL" }, 400],
  ["a post that is no form", () => ApiUrl.newpost(), { title: "x" }, 400],
  ["a message in the clear", () => ApiUrl.deleteChat("sara"), { encryptedBody: "سلام" }, 400],
  ["a follow of oneself", () => ApiUrl.followPageUrl("emma"), {}, 400],
  ["a report of an unknown kind", () => ApiUrl.reportPageUrl(), { category: 99, pageId: "sara" }, 400],
  ["another page's privacy", () => ApiUrl.changePrivacyProfile("sara"), {}, 400],
  ["an invitation that nobody sent", () => ApiUrl.generateInviteCode(), { inviteCode: "NOPE" }, 420],
  ["a follow of nobody", () => ApiUrl.followPageUrl("nobody"), {}, 404],
])("%s is refused", async (_, url, body, status) => {
  await signIn(emma);
  expect((await post(url(), body)).status).toBe(status);
});

/** All addresses in a reply, one for each kind: names and numbers in a path stand for any other. */
function addressesIn(json: unknown, found: Map<string, string>): void {
  if (typeof json === "string" && /^https?:\/\/localhost/.test(json)) {
    const address = json.split("{")[0]!;
    const kind = new URL(address).pathname.replace(
      /(?<=\/(?:api\/v1\/\w+|[a-z]+_[a-z_]+|week|day|[\w-]*_\w+))\/.+$/,
      "",
    );
    if (!found.has(kind)) found.set(kind, address);
  } else if (typeof json === "object" && json) {
    for (const value of Object.values(json)) addressesIn(value, found);
  }
}

test("every address that a reply names leads somewhere, and a file has the size that its address tells", async () => {
  await signIn(sara);
  const open = new Map(
    [ApiUrl.feed(), ApiUrl.get_app_metadata(), ApiUrl.trending_music(), ApiUrl.trending_hashtag()].map(
      (address) => [address, address],
    ),
  );
  open.set("explore", ApiUrl.explore("last_week"));
  const failed: string[] = [];
  for (const address of open.values()) {
    const isMedia = !address.startsWith(ApiUrl.base);
    let reply = isMedia ? await fetch(address) : await get(address);
    if (reply.status === 404) reply = await post(address, { postIds: [], usernames: [] });
    if (reply.status !== 200) failed.push(`${reply.status} ${address}`);
    else if (reply instanceof Response) {
      const size = (await reply.arrayBuffer()).byteLength;
      if (!address.endsWith(`/${size}`)) failed.push(`${size} bytes ${address}`);
    } else addressesIn(reply.json, open);
  }
  expect(failed).toEqual([]);
  expect(open.size).toBeGreaterThan(30);
}, 20_000);
