import { randomBytes } from "node:crypto";
import { Hono } from "hono";
import { refuse, type Sample } from "../access";
import { body } from "../input";
import { base } from "../views/links";
import { culturesView } from "../views/topic";

const green = "0xff2f7a03";
const teal = "0xff12696e";
const blue = "0xff1d4a75";
const amber = "0xffa85a00";

/** The tiles of the action grid: what each is called, its shape, what it opens, and its colour. */
const tiles = [
  ["Culture", 4, 7, green],
  ["Newest Music", 3, 2, teal],
  ["Score", 1, 4, amber],
  ["Activity", 2, 6, blue],
  ["Search media", 2, 5, green],
  ["Trending Hashtag", 6, 3, green],
  ["Trending Music", 6, 1, amber],
  ["Leader Board", 2, 8, amber],
  ["Search", 2, 9, blue],
] as const;

/** One mebibyte that doesn't compress, by which the app measures its connection. */
const ping = randomBytes(1024 * 1024);

const sameFor = (mobile: string, webMobile = mobile) => ({ webPC: mobile, webMobile, mobile });

export const app = new Hono<Sample>()
  .get("/api/v1/routing", (context) =>
    context.json({ androidDomain: base, baseDomain: base, countryCode: "+98" }),
  )
  .get("/api/v1/fab/", (context) => {
    const { reader } = context.var;
    const cultures = culturesView(reader);
    const cover = [...reader.world.sounds.values()][0]?.cover.files.medium;
    const pictures: Record<string, string | undefined> = {
      // Wide enough for its tile; the app brings it.
      Culture: "/assets/culture-tile.svg",
      "Trending Music": cover && `${reader.media}/tiles/${cover.path}/${cover.size}`,
    };
    return context.json({
      FAB: [
        {
          category: "main",
          tiles: tiles.map(([title, indexTile, indexRoute, color]) => ({
            ...{ title, indexTile, indexRoute, color, description: "" },
            type: pictures[title] ? "Image" : "Icon",
            links: pictures[title] ? [{ rel: "imageUrl", href: pictures[title] }] : [],
          })),
        },
        { category: "music", tiles: [] },
      ],
      bandwidth: {
        pingFileUrl: "/thirdParty/ping2",
        pingFileSize: ping.length * 8,
        pingFrequency: 10,
        videoMultiplierBW: 0.2,
        gridImageMultiplierBW: 1.6,
        singleImageMultiplierBW: 0.8,
      },
      urlSelector: {
        singleImage: sameFor("high", "medium"),
        singleVideo: sameFor("high", "medium"),
        singleThumbnail: sameFor("medium"),
        smallTile: sameFor("low"),
        bigTileVideo: sameFor("medium", "low"),
        bigTileImage: sameFor("medium", "low"),
      },
      selectTabIndex: { trendingMusic: "recent", trendingHashtag: "recent", newMusic: "recent" },
      culturalLables: cultures,
    });
  })
  .post("/api/v1/track-me", async (context) => {
    const { data } = await body(context);
    if (!Array.isArray(data)) refuse(400, '"data" must be a list.');
    for (const { action, object } of data) {
      const post = context.var.reader.world.posts.get(object);
      if (post && action === "POST_VIEW") post.views += 1;
      if (post && action === "SHARE") post.shares += 1;
    }
    return context.json({ message: "Noted." });
  })
  .get("/thirdParty/ping2", (context) =>
    context.body(ping, 200, {
      "Content-Type": "application/octet-stream",
      "Cache-Control": "no-store",
      "x-sts": String(Date.now() / 1000),
      "x-rts": "1000",
    }),
  );
