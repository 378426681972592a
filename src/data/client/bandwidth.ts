import { server } from "~/core/server-address";
import { requestTimeout, send } from "../http/send";
import type { Links, LinkType } from "../links";
import { clientMetadata } from "./app-metadata";
import { builtInMetadata } from "./built-in-metadata";
import type { BandwidthSettings } from "./client-metadata";

/** Bits a second. Until the first measurement a middling connection is assumed. */
let bandWidth = 2_000_000;

const setting = <Name extends keyof BandwidthSettings>(name: Name): NonNullable<BandwidthSettings[Name]> =>
  (clientMetadata.value.bandwidth?.[name] ?? builtInMetadata.bandwidth![name])!;

/** A slow connection gets more time for each request. */
export function setBandWidth(bitsPerSecond: number): void {
  bandWidth = bitsPerSecond;
  const seconds = bitsPerSecond >= 3_000_000 ? 5 : bitsPerSecond > 1_000_000 ? 10 : 15;
  requestTimeout.milliseconds = seconds * 1000;
}

/** How fast the best of what has come since the last time was. What the phone had already tells nothing. */
function latestSpeed(): number | null {
  const files = performance.getEntriesByType("resource") as PerformanceResourceTiming[];
  // Browsers note no more than 250, and the line may have changed.
  performance.clearResourceTimings();
  const speeds = files
    .filter(({ transferSize }) => transferSize > 8000)
    .map((file) => (file.transferSize * 8000) / Math.max(1, file.responseEnd - file.responseStart));
  return speeds.length > 0 ? Math.max(...speeds) : null;
}

/**
 * Times the download of a file that the server keeps for this; without a usable answer the estimate stays. On a line that
 * is known to be slow, the file would hold up all else and not come in time.
 */
export async function measureBandWidth(): Promise<number> {
  const size = setting("pingFileSize");
  const speed = latestSpeed();
  // The file has 10 seconds. What has come shared the line with others, often by halves.
  if (speed !== null && speed * 20 < size) return speed;
  const before = Date.now();
  const reply = await send("GET", server.origin + setting("pingFileUrl"), { timeout: 10_000, attempts: 1 });
  const now = Date.now();
  // It would have taken longer.
  if (!reply) return Math.min(bandWidth, size / (Math.max(now - before, 1) / 1000));
  if (reply.status !== 200) return bandWidth;
  // When the server sent it, in seconds, and how long the way there took.
  const sent = Number.parseFloat(reply.headers.get("x-sts") ?? "");
  const roundTrip = Number.parseInt(reply.headers.get("x-rts") ?? "", 10);
  if (Number.isNaN(sent + roundTrip)) return bandWidth;
  const started = Math.floor(sent * 1000);
  const isPlausible = started >= before && started <= now;
  const duration = now - (isPlausible ? started : before) - Math.floor(roundTrip / 2000);
  return size / (Math.max(duration, 1) / 1000);
}

/** Measures soon after the start and then every few minutes. */
export function startBandWidthTimer(): void {
  setTimeout(async () => {
    setBandWidth(await measureBandWidth());
    setInterval(
      async () => setBandWidth((bandWidth + (await measureBandWidth())) / 2),
      setting("pingFrequency") * 60_000,
    );
  }, 10_000);
}

/** What is loaded, by the setting that its size is weighed with. */
const weights = {
  video: "videoMultiplierBW",
  gridImage: "gridImageMultiplierBW",
  singleImage: "singleImageMultiplierBW",
} as const;
export type MediaKind = keyof typeof weights;

/**
 * The best file, up to the wanted quality, that the connection can carry. The last part of a file's address is its
 * size in bytes; one that tells none is taken as it is wanted.
 */
export function carriedLink(kind: MediaKind, wanted: LinkType | null, links: Links): string | null {
  const isCarried = (quality: "high" | "medium") => {
    const bytes = Number(links[quality]?.split("/").at(-1));
    return links[quality] && !(bytes * 8 * setting(weights[kind]) > bandWidth);
  };
  if (wanted === "high" && isCarried("high")) return links.high!;
  if ((wanted === "high" || wanted === "medium") && isCarried("medium")) return links.medium!;
  return links.low ?? null;
}
