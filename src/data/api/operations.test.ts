import { beforeAll, beforeEach, describe, expect, test, vi } from "vitest";
import { ApiUrl } from "~/core/api-url";
import { connectToSampleNetwork } from "../../../tests/network";
import { UserInteractionItem } from "../models/interaction";
import { Comment } from "../models/post";
import { startSession } from "../session";
import { excludedPosts } from "../store/explore-store";
import { contactRepository } from "./contact-repository";
import { exploreRepository } from "./explore-repository";
import { feedsRepository } from "./feeds-repository";
import { followRepository } from "./follow-repository";
import { inviteCodeRepository } from "./invite-code-repository";
import { loginRepository } from "./login-repository";
import { pageBlockRepository } from "./page-block-repository";
import { postRepository } from "./post-repository";
import { profileRepository } from "./profile-repository";
import { publishRepository } from "./publish-repository";
import { searchRepository } from "./search-repository";
import { storyRepository } from "./story-repository";

let answer: { status: number; body: string };
let sent: { method: string; address: string; body: unknown }[];

beforeAll(async () => {
  await startSession();
  connectToSampleNetwork(async (request) => {
    const { pathname, search } = new URL(request.url);
    const type = request.headers.get("content-type") ?? "";
    const body = type.includes("json") && request.method === "POST" ? await request.text() : "";
    sent.push({ method: request.method, address: pathname + search, body: body && JSON.parse(body) });
    return new Response(answer.body, { status: answer.status });
  });
});

beforeEach(() => {
  answer = { status: 200, body: "{}" };
  sent = [];
});

const like = UserInteractionItem.create({ id: "7", creationTimestampUuid: "u" });

test.each<[what: string, act: () => Promise<unknown>, address: string, body: object | ""]>([
  [
    "a like in the home feed",
    () => postRepository.likeAdd("a/7", "sara?", { env: "FEED" }),
    "/api/v1/me/like/sara%3F/a%2F7",
    { e: "WALL" },
  ],
  [
    "a save in a topic's list",
    () => postRepository.savePost("7", { env: "TOPIC_DAY", envObject: "music" }),
    "/api/v1/me/add_saved_post",
    { postId: "7", e: "TOPIC_DAY", eo: "music" },
  ],
  [
    "a report in the list of all topics",
    () => postRepository.addReportPost("7", "spam", "", { env: "TOPIC_DAY", envObject: "همه" }),
    "/api/v1/me/report_post",
    { category: "spam", description: "", postId: "7", e: "TOPIC_DAY" },
  ],
  [
    "a comment",
    () =>
      postRepository.addComment(Comment.create({ message: "سلام" }), "7", { env: "SIMILAR", envObject: "6" }),
    "/api/v1/me/comment",
    { commentBody: "سلام", postId: "7", e: "SIMILAR", eo: "6" },
  ],
  [
    "undoing a save",
    () => postRepository.removePost(like),
    "/api/v1/me/remove_saved_post",
    { creationTimestampUuid: "u", postId: "7" },
  ],
  [
    "a change of privacy",
    () => postRepository.privatePost("7", true),
    "/api/v1/me/post_change_privacy/to_public/7",
    "",
  ],
  [
    "a search for posts",
    () => searchRepository.getSearchPosts(ApiUrl.searchPostsUrl(), "گل"),
    "/api/v1/search/posts/get_posts_by_title/exact?pageSize=18",
    { fieldValue: "گل", sortFieldName: "creationTimestamp" },
  ],
  [
    "the trending posts",
    () => exploreRepository.getPostsApi(ApiUrl.explore("last_week")),
    "/api/v1/explore/get_hottest_contents/last_week?pageSize=18",
    { postIds: [] },
  ],
  [
    "a code, without a push subscription",
    () => loginRepository.sendCodeMobile("+989120000001", "12345"),
    "/api/v1/auth/login-fetch-activities",
    { mobile: "+989120000001", otp: "12345", firebaseToken: null },
  ],
  [
    "a follow that a suggestion led to",
    () => followRepository.followPage("../sara?", true),
    "/api/v1/me/follow/page/..%2Fsara%3F?env=USER_SUGGESTION",
    "",
  ],
  [
    "undoing a follow that has no record here",
    () => followRepository.unFollowPage("sara", null),
    "/api/v1/me/unfollow/page",
    { creationTimestampUuid: "", id: "sara" },
  ],
  ["a followed hashtag", () => followRepository.followTag("a b"), "/api/v1/me/follow/tag/%23a+b", ""],
  [
    "a report that blocks",
    () => profileRepository.reportPage("sara", 1, "", true),
    "/api/v1/me/report_page?block=true",
    { category: 1, description: "", pageId: "sara" },
  ],
  [
    "signing out without a push subscription",
    () => profileRepository.logOut(),
    "/api/v1/auth/logout",
    { firebaseToken: "" },
  ],
  [
    "an address book",
    () =>
      contactRepository.sendContact([
        { accountType: null, fullName: "Omid", phone: [{ label: "home", value: "+98 21-0" }] },
      ]),
    "/api/v1/me/contacts",
    {
      contactsList: [{ accountType: null, fullName: "Omid", phone: [{ label: "home", value: "+98 21-0" }] }],
    },
  ],
])("%s is sent", async (_, act, address, body) => {
  await act();
  expect(sent).toEqual([{ method: "POST", address, body }]);
});

test.each<[what: string, status: number, body: object, act: () => Promise<unknown>, result: unknown]>([
  [
    "a like",
    200,
    { id: "7", creationTimestampUuid: "u" },
    () => postRepository.likeAdd("7", "sara", { env: "FEED" }),
    like,
  ],
  ["undoing an unknown like", 404, {}, () => postRepository.likeRemove(like), 404],
  ["undoing a like in vain", 500, {}, () => postRepository.likeRemove(like), null],
  ["a change of privacy too soon", 417, {}, () => postRepository.privatePost("7", false), 417],
  ["a post that is gone", 404, {}, () => feedsRepository.getDataPost(ApiUrl.getMetadata("7")), "notFound"],
  [
    "a search without results",
    404,
    {},
    () => searchRepository.getSearchUser("nobody"),
    { pageStatisticsResource: [], links: {} },
  ],
  ["a failed search", 400, {}, () => searchRepository.getSearchUser("nobody"), null],
  ["suggestions", 200, ["sara", "saman"], () => searchRepository.getSuggestPage("sa"), ["sara", "saman"]],
  ["sounds without an answer", 400, {}, () => publishRepository.getHottestSounds(), []],
  [
    "a request to a private page",
    200,
    { id: "sara", creationTimestampUuid: "u", followStatus: 1 },
    () => followRepository.followPage("sara"),
    { ...like, id: "sara", status: 1 },
  ],
  ["a refused unfollow", 400, {}, () => followRepository.unFollowPage("sara", like), null],
  ["a follower who has gone", 404, {}, () => followRepository.removeFollower("sara"), "gone"],
  ["a refused block", 401, {}, () => pageBlockRepository.blockUser("sara"), false],
  ["a profile that is gone", 404, {}, () => profileRepository.getProfileRecent("/x", true), "notFound"],
  ["a profile of another shape", 200, {}, () => profileRepository.getProfileRecent("/x", true), "failed"],
  [
    "a new invitation",
    202,
    { inviteCode: "A" },
    () => profileRepository.sendCode("a"),
    { inviteCode: "A", isNew: true },
  ],
  ["an unknown invitation", 420, {}, () => profileRepository.sendCode("a"), "invalid"],
  ["a page closed twice in a week", 417, {}, () => profileRepository.changeType(false, true), "tooSoon"],
  ["signing out twice", 403, {}, () => profileRepository.logOut(), true],
  ["a refused picture", 400, {}, () => profileRepository.sendProfilePicture(new File([""], "a.jpg")), ""],
  ["a score that is refused", 404, {}, () => profileRepository.getScore(), 404],
  [
    "a wheel that rests",
    409,
    { lastTurnTimestamp: 1, denyUntilTimestamp: 5 },
    () => profileRepository.turnWheel(),
    { isTurned: false, lastTurn: { lastTurnTimestamp: 1, denyUntilTimestamp: 5, result: null } },
  ],
  ["a story that is gone", 404, {}, () => storyRepository.getSeenStory("/x"), "notFound"],
  ["a story that stays", 400, {}, () => storyRepository.deleteStory("7"), false],
  ["a campaign without a code", 200, {}, () => inviteCodeRepository.getInviteCode(), null],
  ["a wrong code", 401, {}, async () => (await loginRepository.sendCodeMobile("1", "2"))?.status, 401],
])("%s: status %i gives %o", async (_, status, body, act, result) => {
  answer = { status, body: JSON.stringify(body) };
  expect(await act()).toEqual(result);
});

describe("a reply is kept for later", () => {
  const page = (name: string) =>
    JSON.stringify({ name, contentMetadataResources: { content: [] }, links: [] });

  test("only when it could be read, and the newest one counts", async () => {
    for (const body of [page("first"), page("second"), '{"error":"busy"}']) {
      answer = { status: 200, body };
      await feedsRepository.getPostsApi(ApiUrl.feed());
    }
    answer = { status: 404, body: page("refused") };
    await feedsRepository.getPostsApi(ApiUrl.feed());
    answer = { status: 200, body: page("further") };
    await feedsRepository.getPostsApi(`${ApiUrl.feed()}?nextToken=2`);
    expect(await feedsRepository.getPostsDB()).toMatchObject({ name: "second" });
  });

  test("and spares a request until it is an hour old", async () => {
    answer.body = JSON.stringify({ assetsResources: { content: [], links: [] }, links: [] });
    const start = Date.now();
    const clock = vi.spyOn(Date, "now");
    for (const age of [0, 3_600_000, 3_600_001]) {
      clock.mockReturnValue(start + age);
      expect(await publishRepository.getPostStickers()).not.toBeNull();
    }
    clock.mockRestore();
    expect(sent).toHaveLength(2);
  });
});

test("posts to leave out are forgotten once the server knows them, but not those that came meanwhile", async () => {
  excludedPosts.add("1", "2");
  answer = { status: 404, body: "{}" };
  await exploreRepository.getPostsApi(ApiUrl.explore("last_day"));
  answer = { status: 200, body: '{"links":[]}' };
  const asking = exploreRepository.getPostsApi(ApiUrl.explore("last_day"));
  excludedPosts.add("2", "3");
  expect(await asking).toMatchObject({ contentMetadataList: [], body: '{"links":[]}' });
  expect(sent.map(({ body }) => body)).toEqual([{ postIds: ["1", "2"] }, { postIds: ["1", "2"] }]);
  expect(excludedPosts.get()).toEqual(["3"]);
});
