import { beforeEach, expect, test } from "vitest";
import { box, startSession } from "../session/session";
import { mediaQualitySetting } from "../settings/media-quality";
import { clientMetadata } from "./app-metadata";
import { setBandWidth } from "./bandwidth";
import { builtInMetadata } from "./built-in-metadata";
import { ClientQuality, MediaQualities } from "./client-metadata";
import {
  selectBigTileImageUrl,
  selectFeedImageUrl,
  selectFeedThumbnailUrl,
  selectFeedVideoUrl,
  selectSmallTileImageUrl,
} from "./media-address";

/** The last part of each address is the file's size. */
const links = { high: "/high/400000", medium: "/medium/200000", low: "/low/100000" };

beforeEach(async () => {
  await startSession();
  setBandWidth(1e9);
  clientMetadata.set(builtInMetadata);
});

test.each([
  [1, selectFeedImageUrl, links.low],
  [2, selectFeedImageUrl, links.high],
  [2, selectFeedThumbnailUrl, links.medium],
  [2, selectSmallTileImageUrl, links.low],
  [3, selectFeedVideoUrl, links.high],
  [3, selectSmallTileImageUrl, links.medium],
  [7, selectBigTileImageUrl, links.medium],
])("under the setting %i each place loads its own quality", (setting, select, expected) => {
  box().put(mediaQualitySetting, setting);
  expect(select(links)).toBe(expected);
});

test("by itself the choice heeds the connection and the server", () => {
  box().put(mediaQualitySetting, 2);
  setBandWidth(500_000);
  expect(selectFeedVideoUrl(links)).toBe(links.medium);
  setBandWidth(1e9);
  const singleVideo = ClientQuality.create({ mobile: "low" });
  clientMetadata.set({ ...builtInMetadata, urlSelector: MediaQualities.create({ singleVideo }) });
  expect(selectFeedVideoUrl(links)).toBe(links.low);
  // What the server says nothing about, or nothing sensible.
  expect(selectFeedImageUrl(links)).toBe(links.high);
});

test("where the chosen quality is missing, what there is serves", () => {
  for (const setting of [1, 2, 3]) {
    box().put(mediaQualitySetting, setting);
    expect(selectFeedImageUrl({ high: "/no-size" })).toBe("/no-size");
    expect(selectFeedVideoUrl({ original: "/o" })).toBe("/o");
    expect(selectSmallTileImageUrl(undefined)).toBeNull();
  }
});
