import { dateTime, type Infer, integer, list, real, record, text } from "../record";
import { links } from "./links";
import { TopicI18n } from "./translated-name";

/** One tile of the action grid. */
export const FabTiles = record(
  { indexRoute: integer, indexTile: integer, description: text, title: text, color: text, links, type: text },
  43,
);
export type FabTiles = Infer<typeof FabTiles>;

export const FabData = record({ tiles: list(FabTiles, { onBadElement: "fail" }), category: text }, 41);
export type FabData = Infer<typeof FabData>;

/** How the speed of the connection is measured, and what it is weighed with. */
export const BandWidthData = record(
  {
    pingFileUrl: text,
    pingFileSize: integer,
    /** Minutes. */
    pingFrequency: integer,
    videoMultiplierBW: real,
    gridImageMultiplierBW: real,
    singleImageMultiplierBW: real,
  },
  40,
);
export type BandWidthData = Infer<typeof BandWidthData>;

/** For each kind of client the link that it loads; this one reads `mobile`. */
export const SelectorData = record({ webPC: text, webMobile: text, mobile: text }, 45);
export type SelectorData = Infer<typeof SelectorData>;

/** The media quality that each kind of view asks for. */
export const UrlSelector = record(
  {
    singleImage: SelectorData,
    singleVideo: SelectorData,
    singleThumbnail: SelectorData,
    smallTile: SelectorData,
    bigTileVideo: SelectorData,
    bigTileImage: SelectorData,
  },
  46,
);
export type UrlSelector = Infer<typeof UrlSelector>;

/** The tab that each of these lists opens on, such as "hottest". */
export const SelectTabIndex = record({ trendingMusic: text, trendingHashtag: text, newMusic: text }, 47);

/** One cultural label of the explore tab. */
export const LabelContent = record({ label: text, itemI18n: TopicI18n, links }, 50);
export type LabelContent = Infer<typeof LabelContent>;

/** What the server decides about this client. */
export const OpenAppMetadata = record(
  {
    fab: list(FabData, { onBadElement: "fail" }).as("FAB"),
    bandwidth: BandWidthData,
    urlSelector: UrlSelector,
    selectTabIndex: SelectTabIndex,
    culturalLabels: list(LabelContent).as("culturalLables"),
  },
  44,
);
export type OpenAppMetadata = Infer<typeof OpenAppMetadata>;

export const FabObject = record({ storedAt: dateTime, openAppMetadata: OpenAppMetadata }, 42);
export type FabObject = Infer<typeof FabObject>;

const Labels = record({ content: list(LabelContent, { onBadElement: "fail" }) }, undefined, { links });

export const LabelResponse = record({ labels: Labels }, undefined, { links });
export type LabelResponse = Infer<typeof LabelResponse>;
