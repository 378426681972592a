import { ageOf } from "~/core/age";
import { Notifier } from "~/core/notifier";
import type { Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { keptAppMetadata } from "../account/account-values";
import { as, request } from "../http/request";
import { box } from "../session/session";
import { builtInMetadata, metadataWithoutServer } from "./built-in-metadata";
import { ClientMetadata } from "./client-metadata";

/** What the server decides about this client, as far as it is known. */
export const clientMetadata = new Notifier<ClientMetadata>(builtInMetadata);

/** Asks the server, and keeps the answer with its time. */
export async function loadMetadata(): Promise<Outcome<ClientMetadata>> {
  const loaded = await request({ url: api`fab/`, read: as(ClientMetadata) });
  if (loaded.ok) box().put(keptAppMetadata, { storedAt: new Date(), clientMetadata: loaded.value });
  return loaded;
}

const dayMs = 86_400_000;

/** What the account was told within the last day. A copy that can't be read counts as none. */
function keptToday(): ClientMetadata | null {
  try {
    const kept = box().get(keptAppMetadata);
    return kept && ageOf(kept.storedAt) < dayMs ? kept.clientMetadata : null;
  } catch {
    return null;
  }
}

/** Brings `clientMetadata` up to date; the server is asked once a day. */
export async function refreshClientMetadata(): Promise<void> {
  const kept = keptToday();
  if (kept) return clientMetadata.set(kept);
  const loaded = await loadMetadata();
  clientMetadata.set(loaded.ok ? loaded.value : metadataWithoutServer);
}
