/*
 * Runs the repositories against the sample network with one account, from signing in to feeds,
 * searches, likes and saved posts. The setup signs in once, and the tests share that account along
 * with the changes that other cases make to it. In the table, a list that hangs on another reply
 * is reached by taking a link or an id from that reply and asking again with it. A case passes
 * only when its final list has at least one entry. The last test follows one post through saving
 * and removing.
 */
import { beforeAll, expect, test } from "vitest";
import { ApiUrl, urlRepair } from "~/core/api-url";
import { connectToSampleNetwork } from "../../../tests/network";
import { getMetadata } from "../app-metadata";
import type { ContentMetadata } from "../models/post";
import { installAccount, startSession } from "../session";
import { fillAccount } from "../store/fill-account";
import { likedPosts } from "../store/interaction-sets";
import { exploreRepository } from "./explore-repository";
import { feedsRepository } from "./feeds-repository";
import { hashtagRepository } from "./hashtag-repository";
import { loginRepository } from "./login-repository";
import { musicRepository } from "./music-repository";
import { postRepository } from "./post-repository";
import { savedPostRepository } from "./saved-post-repository";
import { searchRepository } from "./search-repository";

const mobile = "+989120000001";

// The steps build on each other: the network is connected before anything sends a request, and
// `installAccount` needs the token that the second sign-in step returns.
beforeAll(async () => {
  connectToSampleNetwork();
  // The same code is handed to `sendCodeMobile` below, so the two have to change together.
  process.env.SAMPLE_CODE = "12345";
  await startSession();
  await loginRepository.sendMobileNumber(mobile);
  const login = (await loginRepository.sendCodeMobile(mobile, "12345"))!;
  // An account without a picture is installed with an empty text. The callback fills the account's
  // box from the sign-in reply.
  await installAccount(login.token!, login.profilePicture ?? "", (box) => fillAccount(box, login));
});

/** A post of the feed that has a sound and comments. */
async function feedPost(): Promise<ContentMetadata> {
  const feed = await feedsRepository.getPostsApi(ApiUrl.feed());
  // Takes the first match on the first feed page. If no post there has both a sound and a comment,
  // this gives undefined in spite of its type, and the cases that destructure it throw.
  return feed!.contentMetadataList.find(
    ({ staticMetadata, dynamicMetadata }) =>
      staticMetadata?.musics?.content.length && dynamicMetadata?.comments.length,
  )!;
}

test("a sign-in brings what the account has done", () => {
  expect(likedPosts.all.length).toBeGreaterThan(0);
});

/** Each list is followed through the links of the replies, as the screens do. */
test.each<[what: string, ask: () => Promise<readonly unknown[] | undefined>]>([
  [
    "further posts of the feed",
    async () => {
      // `more` belongs to the page as a whole, while the links for similar posts and comments
      // further down belong to a single post.
      const { links } = (await feedsRepository.getPostsApi(ApiUrl.feed()))!;
      return (await feedsRepository.getPostsApi(urlRepair(links.more!)))?.contentMetadataList;
    },
  ],
  [
    "suggested users",
    async () => {
      const { links } = (await feedsRepository.getPostsApi(ApiUrl.feed()))!;
      const suggestion = await feedsRepository.getUserSuggestion(urlRepair(links.user_suggests!));
      return suggestion?.userSuggestListResponseResources.content;
    },
  ],
  [
    "similar posts",
    async () => {
      const { links } = await feedPost();
      return (await feedsRepository.getSimilarPostsApi(urlRepair(links.similarPosts!)))?.contentMetadataList;
    },
  ],
  [
    "comments",
    async () => {
      const { links } = (await feedPost()).dynamicMetadata!;
      return (await postRepository.getComments(urlRepair(links.comments!)))?.comments;
    },
  ],
  [
    "likers",
    async () => {
      // Nobody else may have liked the newest post yet.
      const { postId, staticMetadata } = await feedPost();
      // The result isn't checked here: a like that failed shows up only if the list of likers then
      // comes back empty.
      await postRepository.likeAdd(postId, staticMetadata!.page!.pageId!, { env: "FEED" });
      return (await postRepository.getLikes(ApiUrl.getLike(postId)))?.likes?.content;
    },
  ],
  [
    "a culture's posts",
    async () => {
      const label = (await exploreRepository.getLabel())!.labels!.content[0]!;
      const posts = await exploreRepository.getEthnicityApi(urlRepair(label.links.hottestLastWeek!));
      return posts?.contentMetadataList;
    },
  ],
  [
    "posts for the user",
    async () => (await exploreRepository.getDataForYouApi(ApiUrl.forYou()))?.contentMetadataList,
  ],
  [
    "posts with a trending hashtag",
    async () => {
      const tags = await hashtagRepository.getTrendingHashtag(ApiUrl.trending_hashtag());
      const { tagName } = tags!.trendingTagsItemResponseResources.content[0]!;
      // The address takes the bare name, so a tag given as "#music" is asked for as "music".
      const page = await hashtagRepository.getHashtag(ApiUrl.hashtag(tagName!.replace("#", "")));
      return page?.contentMetadataResources;
    },
  ],
  [
    "posts with a new sound",
    async () => {
      const sounds = await musicRepository.getDataNew(ApiUrl.new_music());
      const { musicId } = sounds!.newestMusicsItemResponseResources!.content[0]!;
      const page = await musicRepository.getDataRecent(ApiUrl.getRecentMusic(musicId!));
      return page?.contentMetadataResources?.content;
    },
  ],
  [
    "posts like a photo",
    async () => (await searchRepository.getSearchImage(new File(["photo"], "a.jpg")))?.contentMetadataList,
  ],
  ["tiles of the action grid", async () => (await getMetadata())?.fab],
])("the sample network answers with %s", async (_, ask) => {
  // A missing reply fails as well as an empty list, because undefined is not a number that could
  // be greater than 0.
  expect((await ask())?.length).toBeGreaterThan(0);
});

test("what was saved is listed until it is removed", async () => {
  const { postId } = await feedPost();
  const saved = async () => {
    const page = await savedPostRepository.getSavedPost(ApiUrl.getSavePostUrl());
    return page?.contentMetadataResources.map((post) => post.postId);
  };
  // The record from `savePost` is what `removePost` needs, since it sends that record's id and
  // timestamp. Both listings are fetched anew, so they show the server's state.
  const save = await postRepository.savePost(postId, { env: "FEED" });
  expect(await saved()).toContain(postId);
  expect(await postRepository.removePost(save!)).toBe(true);
  expect(await saved()).not.toContain(postId);
});
