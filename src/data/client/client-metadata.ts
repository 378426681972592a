import { links } from "../links";
import { dateTime, type Infer, integer, list, real, record, text } from "../record";
import { TranslatedName } from "../translated-name";

/** One tile of the action grid. */
export const ShortcutTile = record(
  { indexRoute: integer, indexTile: integer, description: text, title: text, color: text, links, type: text },
  43,
);
export type ShortcutTile = Infer<typeof ShortcutTile>;

export const ShortcutGroup = record({ tiles: list(ShortcutTile, { required: true }), category: text }, 41);

/** How the speed of the connection is measured, and what it is weighed with. */
export const BandwidthSettings = record(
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
export type BandwidthSettings = Infer<typeof BandwidthSettings>;

/** For each kind of client the link that it loads; this one reads `mobile`. */
export const ClientQuality = record({ webPC: text, webMobile: text, mobile: text }, 45);

/** The media quality that each kind of view asks for. */
export const MediaQualities = record(
  {
    singleImage: ClientQuality,
    singleVideo: ClientQuality,
    singleThumbnail: ClientQuality,
    smallTile: ClientQuality,
    bigTileVideo: ClientQuality,
    bigTileImage: ClientQuality,
  },
  46,
);
export type MediaQualities = Infer<typeof MediaQualities>;

/** The tab that each of these lists opens on, such as "hottest". */
export const FirstTabs = record({ trendingMusic: text, trendingHashtag: text, newMusic: text }, 47);

/** One cultural label of the explore tab. */
export const LabelContent = record({ label: text, itemI18n: TranslatedName, links }, 50);
export type LabelContent = Infer<typeof LabelContent>;

/** What the server decides about this client. */
export const ClientMetadata = record(
  {
    fab: list(ShortcutGroup, { required: true }).as("FAB"),
    bandwidth: BandwidthSettings,
    urlSelector: MediaQualities,
    selectTabIndex: FirstTabs,
    culturalLabels: list(LabelContent).as("culturalLables"),
  },
  44,
);
export type ClientMetadata = Infer<typeof ClientMetadata>;

export const KeptClientMetadata = record({ storedAt: dateTime, clientMetadata: ClientMetadata }, 42);
