import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { storageKey } from "~/core/storage-keys";
import { database } from "~/platform/database";
import { keptAppMetadata } from "../account/account-values";
import { Interaction } from "../account/interaction";
import { ChatMessage, Conversation } from "../chat/chat-records";
import { Page } from "../people/page";
import { KeptInsight } from "../posts/insight";
import { list } from "../record";
import { UserTracking } from "../reports/tracking";
import { storedScore, storedWeekRewards } from "../score/score";
import { AccountData } from "../session/accounts";
import { themeSetting } from "../session/session";
import { Box, type Entry, entry } from "./box";

const storedAt = new Date("2026-01-02T03:04:05.678Z");
const links = { more: "/next", similarImages: "/alike", user_suggests: null };
const sara = Page.create({
  pageId: "sara",
  title: "سارا",
  links,
  score: 2.5,
  isPublic: true,
  followStatus: 2,
});
const itemI18n = { name: "music", translations: [{ lang: "fa", value: "موسیقی" }] };
const metaData = {
  contentType: "replyStory" as const,
  metadata: { name: "a.jpg", time: "5", height: "1080", width: "720", thumbnail: "/t", storyId: "3" },
};
const selector = { webPC: "high", webMobile: "medium", mobile: "low" };

const held = <T>(thing: Entry<T>, value: T) => ({ thing, value });

/** A record of every type that the store knows. */
const values = [
  held(themeSetting, "light"),
  held(entry(storageKey("dbKeyListAccounts"), list(AccountData), []), [
    { userName: "sara", profilePicture: "/sara", dbName: "box" },
  ]),
  held(entry(storageKey("dBKeysLikedPost"), list(Interaction), []), [
    { id: "7", creationTimestampUuid: "u", status: 1 },
  ]),
  held(entry(storageKey("dBKeyTrackingList"), list(UserTracking), []), [
    UserTracking.create({ action: "POST_VIEW", object: "7", timestamp: "1700000000000" }),
  ]),
  held(entry("sara", list(ChatMessage), []), [
    ChatMessage.create({ creationTimestamp: 1_700_000_000_000, encryptedBody: "e", metadata: metaData }),
  ]),
  held(entry(storageKey("dbKeyDirectChat"), list(Conversation), []), [
    Conversation.create({ peer: sara, unreadCount: 2, links, metaData }),
  ]),
  held(storedWeekRewards, { storedAt, pageResponse: { pageResources: { content: [sara], links }, links } }),
  held(storedScore, {
    storedAt,
    scoreResponse: {
      username: "sara",
      score: 12,
      scoreTotal: 99.5,
      details: { content: [{ type: "DAILY", total: 9.5, weekly: 3, links }], links },
      userRewardTypeI18n: { content: [{ item: "DAILY", itemI18n, links }], links },
    },
  }),
  held(entry(storageKey("dBKeysPostInsightList"), list(KeptInsight), []), [
    {
      storedAt,
      postId: "7",
      insightsPost: {
        amountByAction: { share: 1, save: 2, view: 3 },
        viewByContext: { tag: 1, explore: 2, similar: 3, musicTag: 4, wall: 5, notImportant: 6, other: 7 },
        viewByUser: { loggedIn: 1, unknown: 2 },
      },
    },
  ]),
  held(keptAppMetadata, {
    storedAt,
    clientMetadata: {
      fab: [
        {
          category: "main",
          tiles: [
            {
              indexRoute: 7,
              indexTile: 4,
              description: "",
              title: "Culture",
              color: "0xff3b9704",
              links,
              type: "Icon",
            },
          ],
        },
      ],
      bandwidth: {
        pingFileUrl: "/ping",
        pingFileSize: 8,
        pingFrequency: 10,
        videoMultiplierBW: 0.2,
        gridImageMultiplierBW: 1.6,
        singleImageMultiplierBW: 0.8,
      },
      urlSelector: {
        singleImage: selector,
        singleVideo: selector,
        singleThumbnail: selector,
        smallTile: selector,
        bigTileVideo: selector,
        bigTileImage: selector,
      },
      selectTabIndex: { trendingMusic: "hottest", trendingHashtag: "recent", newMusic: "recent" },
      culturalLabels: [{ label: "accent:لری", itemI18n, links }],
    },
  }),
];

/** The bytes that an early build stored, by key. They stay as they are; a build that stores more adds its own. */
const file = new URL("early-box.json", import.meta.url);

test("a box that an early build has written reads in full", async () => {
  const db = await database();
  const stored: Record<string, string> = JSON.parse(readFileSync(file, "utf8"));
  for (const [key, bytes] of Object.entries(stored)) {
    await db.put("boxes", new Uint8Array(Buffer.from(bytes, "base64")), ["kept", key]);
  }
  const box = await Box.open("kept");
  for (const { thing, value } of values) {
    expect({ value: box.get(thing as Entry<unknown>) }).toMatchObject({ value });
  }
});
