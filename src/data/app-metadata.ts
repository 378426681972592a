import { ApiUrl } from "~/core/api-url";
import { Notifier } from "~/core/notifier";
import { request } from "./http/request";
import { BandWidthData, OpenAppMetadata, SelectorData, UrlSelector } from "./models/app-metadata";
import { box } from "./session";
import { keptAppMetadata } from "./store/account-values";

const selector = (webPC: string, webMobile: string, mobile: string) =>
  SelectorData.create({ webPC, webMobile, mobile });

/** What holds until the server says otherwise. */
export const builtInMetadata = OpenAppMetadata.create({
  bandwidth: BandWidthData.create({
    pingFileUrl: "/thirdParty/ping2",
    pingFileSize: 8_388_608,
    pingFrequency: 10,
    videoMultiplierBW: 0.2,
    gridImageMultiplierBW: 1.6,
    singleImageMultiplierBW: 0.8,
  }),
  urlSelector: UrlSelector.create({
    singleImage: selector("high", "medium", "high"),
    singleVideo: selector("high", "medium", "high"),
    singleThumbnail: selector("high", "medium", "medium"),
    smallTile: selector("medium", "low", "low"),
    bigTileVideo: selector("medium", "low", "medium"),
    bigTileImage: selector("medium", "low", "medium"),
  }),
});

/** What the server decides about this client, as far as it is known. */
export const openAppMetadata = new Notifier<OpenAppMetadata>(builtInMetadata);

/** Asks the server, and keeps the answer with its time. */
export const getMetadata = () =>
  request({
    url: ApiUrl.get_app_metadata(),
    reportStatus: "never",
    read(reply) {
      const metadata = OpenAppMetadata.fromJson(reply.json);
      if (metadata) box().put(keptAppMetadata, { storedAt: new Date(), openAppMetadata: metadata });
      return metadata;
    },
  });
