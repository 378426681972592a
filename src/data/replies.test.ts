/*
 * Feeds hand-written server replies to the declared record types and compares what comes out. The
 * first table holds replies that must be read, often with damaged or absent parts; the second
 * holds replies that must give nothing. Between them they fix where damage stops: at one element,
 * at one part, or at the whole reply. The last two tests cover the steps after reading, which turn
 * records into soundtracks and named data into server events.
 */
import { describe, expect, test } from "vitest";
import { LoginResponse } from "./account/login";
import { ChatsResponse, MessagesResponse } from "./chat/chat-records";
import { ClientMetadata } from "./client/client-metadata";
import { EffectCategoriesResponse } from "./creation/camera-effects";
import { ColorFiltersResponse } from "./creation/color-filters";
import { SoundtracksResponse, toSoundtracks } from "./creation/soundtracks";
import { TemplatesResponse } from "./creation/templates";
import { readServerEvent } from "./events/server-event";
import { HashtagTrendingResponse } from "./hashtags/hashtag";
import { NewestSounds, SavedSounds, SoundPageResponse } from "./music/music";
import { FollowRequestResponse, FollowsResponse } from "./people/follows";
import { ProfileResponse, UserSuggestionResponse } from "./people/profile";
import { InsightsPost } from "./posts/insight";
import { LikesResponse } from "./posts/likers";
import { CommentsResponse, PostsResponse } from "./posts/post-lists";
import { ProductResponse } from "./posts/product";
import type { Field } from "./record";
import { ScoreResponse, WheelResponse } from "./score/score";
import { StoryResponse } from "./stories/story";

/**
 * Links arrive as a list of rel and href; most records here are expected to hold them as an object
 * keyed by rel, which is the form of `next`. The address template in braces stays unexpanded.
 */
const more = [{ rel: "more", href: "/next{?nextToken}" }];
const next = { more: "/next{?nextToken}" };
const page = { pageId: "sara", title: "سارا", links: [] };
const post = { postId: "7", links: [] };
/**
 * The content type is "SOUND" even for the cover, so only the position in the list tells the two
 * files apart. The "original" link carries the name, to show which file was picked.
 */
const file = (name: string) => ({
  contentType: "SOUND",
  links: [
    { rel: "self", href: "/self" },
    { rel: "original", href: `/${name}` },
  ],
});
/**
 * The order of the contents matters: the sound comes first and the cover second.
 */
const sound = {
  musicId: "5",
  musicName: "Baran",
  artistName: "Omid",
  duration: 30.5,
  contents: { content: [file("sound"), file("cover")], links: [] },
  links: [],
};
/**
 * Here `links` is a single object instead of a list, and it must be read as such.
 */
const cover = { name: "a.png", md5: "0f", links: { rel: "self", href: "/a.png" } };
/**
 * The odd spellings are the reply's own keys: numberOFInput, ffmpeg_command and openGL_command
 * come out as numberOfInput, ffmpegCommand and openGlCommand. The frame has a number as
 * mainFrame_md5 and no mainFrame; it must still be kept, with mainFrame null.
 */
const template = {
  templateName: "Spring",
  numberOFInput: 2,
  music: cover,
  cover,
  coverImage: cover,
  frames: [{ userInput: 1, ffmpeg_command: "-i 1.png", mainFrame_md5: 5 }],
  transitions: [
    {
      transition: "fade",
      reverse: false,
      numberOfImages: 2,
      openGL_command: "fade",
      progress: 1,
      link: {},
      md5: "",
    },
  ],
};

/**
 * `what` becomes the test's title through "%s"; `found` names only the properties that matter to
 * the case.
 */
type Case = [what: string, type: Field<unknown>, reply: object, found: object];

describe("a reply is read", () => {
  // A wrong value costs the nearest record around it. In the story list, the bare 5 is no object,
  // so its read throws, list() turns that into null and filters it out, and story "1" stays. In
  // the insights, WALL is the text "3", so viewByContext becomes null while viewByUser survives.
  // Names go by the reply's exact text: "unknow" is read as the name unknown, whereas "unknown"
  // matches no text and gives null.
  test.each<Case>([
    [
      "a page of posts, without the one that has no id",
      PostsResponse,
      {
        name: "Top",
        contentMetadataResources: { content: [post, { links: [] }, { ...post, postId: "8" }], links: [] },
        topics: { content: [{ topicString: "music", links: [] }], links: [] },
        links: more,
      },
      {
        name: "Top",
        posts: [{ postId: "7" }, { postId: "8" }],
        topics: [{ topicName: "music" }],
        links: next,
      },
    ],
    [
      "templates, without the one that has no music",
      TemplatesResponse,
      { templates: [template, { ...template, music: null }, null] },
      { templates: [{ music: {} }] },
    ],
    ["comments without their list", CommentsResponse, { comments: {}, links: [] }, { comments: [] }],
    [
      "a profile with a damaged story",
      ProfileResponse,
      {
        pageStatisticsResource: { name: "sara", followStatus: 2, businessInfo: {}, links: [] },
        contentMetadataResources: { content: [post], links: more },
        storyResources: { content: [{ storyId: "1", links: [] }, 5], links: [] },
        links: [],
      },
      {
        pageStatisticsResource: { name: "sara", followStatus: 2 },
        contentMetadataResources: { content: [{ postId: "7" }], links: next },
        storyResources: { content: [{ storyId: "1" }] },
      },
    ],
    [
      "suggested users",
      UserSuggestionResponse,
      { count: 3, period: 6, userSuggestListResponseResources: { links: [] }, links: [] },
      { count: 3, period: 6, userSuggestListResponseResources: { content: [] } },
    ],
    [
      "follow lists",
      FollowsResponse,
      { followResources: { content: [{ pageId: "sara", postsCount: 1, links: [] }] }, links: more },
      { followResources: [{ pageId: "sara", postsCount: 1, hasBlockedByUser: false }], links: next },
    ],
    [
      "follow requests, paged by their inner link",
      FollowRequestResponse,
      { followResources: { content: [page], links: more }, links: [] },
      { followResources: { content: [{ pageId: "sara", accepted: false }], links: next } },
    ],
    [
      "trending hashtags without their list",
      HashtagTrendingResponse,
      { trendingTagsItemResponseResources: { links: [] }, links: more },
      { trendingTagsItemResponseResources: { content: [] }, links: next },
    ],
    [
      "a sound's page",
      SoundPageResponse,
      { musicStatisticsResource: { ...sound, musicPostsCount: 4 }, links: [] },
      {
        sound: {
          musicPostsCount: 4,
          tags: [],
          contents: [{ links: { original: "/sound" } }, { links: { original: "/cover" } }],
        },
        posts: [],
      },
    ],
    [
      "saved sounds without a list",
      SavedSounds,
      { savedMusicMetadataResources: { links: [] }, links: [] },
      { sounds: [] },
    ],
    [
      "what the server decides about the client, without labels",
      ClientMetadata,
      {
        FAB: [
          { category: "main", tiles: [{ title: "Music", indexRoute: 2, color: "0xff3b9704", links: [] }] },
        ],
        bandwidth: { pingFrequency: 10, videoMultiplierBW: 1 },
      },
      {
        fab: [{ category: "main", tiles: [{ title: "Music", indexRoute: 2, color: "0xff3b9704" }] }],
        bandwidth: { pingFrequency: 10, videoMultiplierBW: 1 },
        urlSelector: null,
        culturalLabels: [],
      },
    ],
    [
      "a score",
      ScoreResponse,
      {
        username: "sara",
        score: 12.5,
        details: { content: [{ type: "DAILY", weekly: 3, total: 9.5, links: [] }], links: [] },
      },
      { score: 12.5, details: { content: [{ type: "DAILY", weekly: 3, total: 9.5 }] } },
    ],
    [
      "a wheel",
      WheelResponse,
      { wheelData: { items: [5, 10.5], status: "ok" }, links: [] },
      { wheelData: { items: [5, 10.5], status: "ok" } },
    ],
    [
      "insights, where an absent count is 0 and a wrong one costs its part",
      InsightsPost,
      { viewByUser: { LOGGED_IN: 7 }, viewByContext: { TAG: 1, WALL: "3" } },
      { viewByUser: { loggedIn: 7, unknown: 0 }, viewByContext: null },
    ],
    [
      "a product without pictures",
      ProductResponse,
      {
        productResourcesList: {
          content: [{ productId: "1", price: 250000, attributes: { colour: "red", size: 4 }, links: [] }],
        },
        links: [],
      },
      { productResourcesList: [{ price: 250000, attributes: { colour: "red", size: 4 }, contents: [] }] },
    ],
    [
      "the chat list",
      ChatsResponse,
      {
        messages: {
          content: [
            { peer: page, unreadCount: 2, chatId: "omid,sara", links: [] },
            { unreadCount: "2", links: [] },
          ],
          links: [],
        },
        links: more,
      },
      { messages: { messages: [{ peer: { pageId: "sara" }, unreadCount: 2 }] }, links: next },
    ],
    [
      "a conversation, with metadata of an unknown kind and numbers in place of texts",
      MessagesResponse,
      {
        messages: [
          { sender: "sara", metadata: { contentType: "unknow", contentMeta: { height: "1080" } } },
          { sender: "omid", metadata: { contentType: "unknown", contentMeta: { height: 1080 } } },
        ],
        contentUrl: "/media",
        links: [],
      },
      {
        messages: [
          { sender: "sara", metadata: { contentType: "unknown", metadata: { height: "1080" } } },
          { sender: "omid", metadata: { contentType: null, metadata: null } },
        ],
      },
    ],
    [
      "colour filters, one without an address and one named like a path",
      ColorFiltersResponse,
      {
        filters: [
          { filterName: "../../warm", duration: 3.5, links: [{ rel: "file", href: "/warm.gif" }] },
          { filterName: "cold", duration: 1, links: [] },
        ],
        links: [],
      },
      { filters: [{ name: "warm", url: "/warm.gif", duration: 3.5 }], moreLink: "" },
    ],
    [
      "camera effects",
      EffectCategoriesResponse,
      {
        filters_categories: [
          { id: 1, name: "Fun", filters: [], links: [{ rel: "thumbnail", href: "/t" }, { rel: "self" }] },
        ],
      },
      { categories: [{ name: "Fun", links: [{ rel: "THUMBNAIL", href: "/t" }, { rel: "SELF" }] }] },
    ],
    [
      "a template",
      TemplatesResponse,
      { templates: [template] },
      {
        templates: [
          {
            numberOfInput: 2,
            music: { md5: "0f", links: { href: "/a.png" } },
            frames: [{ userInput: 1, ffmpegCommand: "-i 1.png", mainFrame: null }],
            transitions: [{ progress: 1, openGlCommand: "fade" }],
          },
        ],
      },
    ],
    [
      "a sign-in",
      LoginResponse,
      { jwtToken: "a.b.c", likedPosts: [{ id: "7", creationTimestampUuid: "u" }], blockedPosts: ["8"] },
      {
        token: "a.b.c",
        likedPosts: [{ id: "7", creationTimestampUuid: "u", status: 0 }],
        followedPages: [],
        blockedPosts: ["8"],
      },
    ],
  ])("%s", (_, type, reply, found) => {
    // toMatchObject ignores extra properties of a record but compares the length of arrays, so an
    // element that should have been left out fails the case. An expected `{}`, as for a template's
    // music, accepts any object but not null.
    expect(type.rules.read(reply)).toMatchObject(found);
  });
});

// Several of these are near twins of replies that are read above, and show which absence is fatal.
// Comments without their list give an empty list, but likers without theirs give nothing; trending
// hashtags may lack the list inside their object, but not the object; the wheel differs from the
// readable one by its missing links.
test.each<[what: string, type: Field<unknown>, reply: object]>([
  ["a page of posts without links", PostsResponse, { contentMetadataResources: { content: [post] } }],
  ["likers without their list", LikesResponse, { likes: { links: [] }, links: [] }],
  ["stories without their list", StoryResponse, { userStoryMetadataResponseResources: {}, links: [] }],
  ["suggested users without a spacing", UserSuggestionResponse, { count: 3, links: [] }],
  ["trending hashtags without their object", HashtagTrendingResponse, { links: [] }],
  [
    "newest sounds without their list",
    NewestSounds,
    { newestMusicsItemResponseResources: { links: [] }, links: [] },
  ],
  ["a wheel without links", WheelResponse, { wheelData: { items: [5], status: "ok" } }],
])("%s give no result", (_, type, reply) => {
  // A reply can fail in two ways. fromJson reads strict fields outside its try block, so a missing
  // required list throws, while another wrong value makes it return null. Starting from null lets
  // both end in the same check.
  let found: unknown = null;
  try {
    found = type.rules.read(reply);
  } catch {
    // A request turns this into no result as well.
  }
  expect(found).toBeNull();
});

test("a sound's file and cover are found by their place; an item without its artist is left out", () => {
  // The second item differs only by its null artist. As the expected array has one entry, the test
  // fails if that item is kept or if it takes the good one with it.
  const reply = { musicStatisticsResources: { content: [sound, { ...sound, artistName: null }] } };
  expect(toSoundtracks(SoundtracksResponse.fromJson(reply)!)).toMatchObject([
    { name: "Baran", artist: "Omid", soundUrl: "/sound", coverUrl: "/cover", duration: 30.5 },
  ]);
});

// The third column is the event without its type, or null where no event may result. A photo
// removal needs no data at all, while one wrong value, such as the number 5 as contentUrl, costs
// the whole event. "toString" is a name that plain objects inherit, so a lookup by event name must
// not mistake it for a known kind.
test.each([
  ["po.newLike", { postId: "7", creationTimestampUuid: "u" }, { postId: "7", creationTimestampUuid: "u" }],
  ["pg.profileUpdated", { title: "Sara" }, { title: "Sara", address: null, info: null, email: null }],
  ["pg.photoRemoved", undefined, {}],
  ["pg.requestFollowPage", { following: "omid", contentUrl: 5 }, null],
  ["po.newComment", { postId: "7", creationTimestamp: "now" }, null],
  ["toString", {}, null],
])("the event %s with %o", (name, data, found) => {
  // toEqual, unlike toMatchObject, also fails on additional defined properties, so the profile
  // update must hold null for address, info and email. An expected `{}` is truthy and becomes an
  // object with just the type; null stays null.
  expect(readServerEvent(name, data)).toEqual(found && { type: name, ...found });
});
