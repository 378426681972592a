import { TranslatedName } from "../translated-name";
import {
  BandwidthSettings,
  ClientMetadata,
  ClientQuality,
  FirstTabs,
  LabelContent,
  MediaQualities,
  ShortcutGroup,
  ShortcutTile,
} from "./client-metadata";

// White texts stand out on each of them, and all go with the pictures' own colours.
const green = "0xff2f7a03";
const teal = "0xff12696e";
const blue = "0xff1d4a75";
const amber = "0xffa85a00";

/** Caption, shape, what it opens, and colour; a tile with a picture shows that in place of an icon. */
type Tile = [title: string, indexTile: number, indexRoute: number, color: string, imageUrl?: string];

const grid = (...tiles: Tile[]) => [
  ShortcutGroup.create({
    category: "main",
    tiles: tiles.map(([title, indexTile, indexRoute, color, imageUrl]) =>
      ShortcutTile.create({
        ...{ title, indexTile, indexRoute, color, description: "" },
        type: imageUrl ? "Image" : "Icon",
        links: imageUrl ? { imageUrl } : {},
      }),
    ),
  }),
  ShortcutGroup.create({ category: "music" }),
];

const quality = (webPC: string, webMobile: string, mobile: string) =>
  ClientQuality.create({ webPC, webMobile, mobile });

const bandwidth = BandwidthSettings.create({
  pingFileUrl: "/thirdParty/ping2",
  pingFileSize: 8_388_608,
  pingFrequency: 10,
  videoMultiplierBW: 0.2,
  gridImageMultiplierBW: 1.6,
  singleImageMultiplierBW: 0.8,
});

const urlSelector = MediaQualities.create({
  singleImage: quality("high", "medium", "high"),
  singleVideo: quality("high", "medium", "high"),
  singleThumbnail: quality("high", "medium", "medium"),
  smallTile: quality("medium", "low", "low"),
  bigTileVideo: quality("medium", "low", "medium"),
  bigTileImage: quality("medium", "low", "medium"),
});

const firstTab = (name: "recent" | "hottest") =>
  FirstTabs.create({ trendingMusic: name, trendingHashtag: name, newMusic: name });

const cultures = {
  Azerbaijani: "ترکی",
  Gilaki: "گیلکی",
  Kurdish: "کردی",
  Luri: "لری",
  Mazandarani: "مازنی",
  Mashhadi: "مشهدی",
  Isfahani: "اصفهانی",
  Shirazi: "شیرازی",
  Khuzestani: "خوزستانی",
};

function culture(english: string, persian: string): LabelContent {
  const label = `accent:${persian}`;
  const posts = (list: string) => `cultural/${list}/${encodeURIComponent(label)}{?topic,pageSize,nextToken}`;
  return LabelContent.create({
    label,
    itemI18n: TranslatedName.create({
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
export const builtInMetadata = ClientMetadata.create({
  fab: grid(
    ["Culture", 4, 7, green, "/assets/culture-tile.svg"],
    ["Newest Music", 3, 2, teal],
    ["Score", 1, 4, amber],
    ["Activity", 2, 6, blue],
    ["Search media", 2, 5, green],
    ["Trending Hashtag", 6, 3, green],
    ["Trending Music", 6, 1, amber, "/assets/music-tile.svg"],
    ["Leader Board", 2, 8, amber],
    ["Search", 2, 9, blue],
  ),
  bandwidth,
  urlSelector,
  selectTabIndex: firstTab("recent"),
  culturalLabels: Object.entries(cultures).map(([english, persian]) => culture(english, persian)),
});

/** What holds for this run when the server was asked and gave nothing. */
export const metadataWithoutServer = ClientMetadata.create({
  fab: builtInMetadata.fab,
  bandwidth,
  urlSelector,
  selectTabIndex: firstTab("hottest"),
});
