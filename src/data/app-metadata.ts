import { ApiUrl } from "~/core/api-url";
import { Notifier } from "~/core/notifier";
import { builtInMetadata, metadataWithoutServer } from "./built-in-metadata";
import { request } from "./http/request";
import { OpenAppMetadata } from "./models/app-metadata";
import { box } from "./session";
import { keptAppMetadata } from "./store/account-values";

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

/** What the account was told within the last day. A copy that can't be read counts as none. */
function keptToday(): OpenAppMetadata | null {
  try {
    const kept = box().get(keptAppMetadata);
    const hours = Math.trunc((Date.now() - (kept?.storedAt?.getTime() ?? 0)) / 3_600_000);
    return hours < 24 ? (kept?.openAppMetadata ?? null) : null;
  } catch {
    return null;
  }
}

/** Brings `openAppMetadata` up to date; the server is asked once a day. */
export async function getAppOpenMetadata(): Promise<void> {
  openAppMetadata.set(keptToday() ?? (await getMetadata()) ?? metadataWithoutServer);
}
