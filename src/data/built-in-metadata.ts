/*
 * Builds the two sets of app metadata that need no server. `openAppMetadata` starts with
 * `builtInMetadata`, and `getAppOpenMetadata` turns to `metadataWithoutServer` when there is
 * neither a recent copy nor an answer. Both share the bandwidth and picture-size settings but
 * differ in their tiles and first tabs, and only the first one lists cultures here.
 */
import {
  BandWidthData,
  FabData,
  FabTiles,
  LabelContent,
  OpenAppMetadata,
  SelectorData,
  SelectTabIndex,
  UrlSelector,
} from "./models/app-metadata";
import { TopicI18n } from "./models/translated-name";

const green = "0xff3b9704";
const orange = "0xffFC9032";

/** Caption, shape, what it opens, and colour; a tile with a picture shows that in place of an icon. */
type Tile = [title: string, indexTile: number, indexRoute: number, color: string, imageUrl?: string];

/**
 * The tiles all go into "main"; "music" is created without any. A tile with a picture, such as
 * "Culture", becomes type "Image" with the link, while "Score" becomes "Icon" with empty links.
 */
const grid = (...tiles: Tile[]) => [
  FabData.create({
    category: "main",
    tiles: tiles.map(([title, indexTile, indexRoute, color, imageUrl]) =>
      FabTiles.create({
        ...{ title, indexTile, indexRoute, color, description: "" },
        type: imageUrl ? "Image" : "Icon",
        links: imageUrl ? { imageUrl } : {},
      }),
    ),
  }),
  FabData.create({ category: "music" }),
];

/**
 * All three arguments are plain texts, so a swapped order goes unnoticed by the type checker. For
 * `bigTileVideo`, only `webMobile` gets "low".
 */
const selector = (webPC: string, webMobile: string, mobile: string) =>
  SelectorData.create({ webPC, webMobile, mobile });

const bandwidth = BandWidthData.create({
  pingFileUrl: "/thirdParty/ping2",
  pingFileSize: 8_388_608,
  pingFrequency: 10,
  videoMultiplierBW: 0.2,
  gridImageMultiplierBW: 1.6,
  singleImageMultiplierBW: 0.8,
});

const urlSelector = UrlSelector.create({
  singleImage: selector("high", "medium", "high"),
  singleVideo: selector("high", "medium", "high"),
  singleThumbnail: selector("high", "medium", "medium"),
  smallTile: selector("medium", "low", "low"),
  bigTileVideo: selector("medium", "low", "medium"),
  bigTileImage: selector("medium", "low", "medium"),
});

/**
 * Opens all three lists on the same tab.
 */
const firstTab = (name: "recent" | "hottest") =>
  SelectTabIndex.create({ trendingMusic: name, trendingHashtag: name, newMusic: name });

/**
 * The English key also selects the picture: in lower case it is the fragment in `cultures.svg`, so
 * "Turkish" needs an element with the id "turkish" there.
 */
const cultures = {
  Turkish: "ترکی",
  Gilaki: "گیلکی",
  Kurdish: "کردی",
  Luri: "لری",
  Mazani: "مازنی",
  Mashhadi: "مشهدی",
  Isfahani: "اصفهانی",
  Shirazi: "شیرازی",
  Khuzestani: "خوزستانی",
};

function culture(english: string, persian: string): LabelContent {
  const label = `accent:${persian}`;
  // Only the label is encoded, which turns its colon into %3A. The braces stay as they are: they
  // form a URI template whose parameters are still to be filled in or dropped before a request.
  const posts = (list: string) => `cultural/${list}/${encodeURIComponent(label)}{?topic,pageSize,nextToken}`;
  return LabelContent.create({
    label,
    itemI18n: TopicI18n.create({
      name: label,
      translations: [
        { lang: "fa", value: persian },
        { lang: "en", value: english },
      ],
    }),
    links: {
      hottestLastWeek: posts("get_hottest_contents"),
      recent: posts("get_latest_contents"),
      imageUrl: `/assets/cultures.svg#${english.toLowerCase()}`,
    },
  });
}

/** What holds until the server says otherwise. */
export const builtInMetadata = OpenAppMetadata.create({
  fab: grid(
    ["Culture", 4, 7, green, "/assets/culture-tile.svg"],
    ["Newest Music", 3, 2, green],
    ["Score", 1, 4, orange],
    ["Activity", 2, 6, orange],
    ["Search media", 2, 5, green],
    ["Trending Hashtag", 6, 3, green],
    ["Trending Music", 6, 1, orange, "/assets/music-tile.svg"],
    ["Leader Board", 2, 8, orange],
    ["Search", 2, 9, green],
  ),
  bandwidth,
  urlSelector,
  selectTabIndex: firstTab("recent"),
  culturalLabels: Object.entries(cultures).map(([english, persian]) => culture(english, persian)),
});

/** What holds for this run when the server was asked and gave nothing. */
export const metadataWithoutServer = OpenAppMetadata.create({
  fab: grid(
    ["قومیت", 4, 7, green],
    ["Newest Music", 4, 7, green],
    ["Newest Music", 3, 2, green],
    ["Score", 1, 4, orange],
    ["Activity", 2, 6, orange],
    ["Search media", 2, 5, green],
    ["Trending Hashtag", 6, 3, green],
    ["Trending Music", 6, 1, green, "/assets/music-tile.svg"],
  ),
  bandwidth,
  urlSelector,
  selectTabIndex: firstTab("hottest"),
});
