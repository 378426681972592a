import { mapped, type Outcome, succeeded } from "~/core/outcome";
import { api } from "~/core/server-address";
import { as, sessionRequest } from "../http/request";
import { culturalLabels } from "../posts/explore-store";
import { list, record } from "../record";
import { box } from "../session/session";
import { clientMetadata } from "./app-metadata";
import { LabelContent } from "./client-metadata";

const CulturesResponse = record({ labels: list(LabelContent, { wrapped: true, required: true }) });

/** Asks the server itself. */
export const loadCultures = async (): Promise<Outcome<readonly LabelContent[]>> =>
  mapped(
    await sessionRequest({ url: api`cultural/get_labels`, read: as(CulturesResponse) }),
    ({ labels }) => labels,
  );

/** The cultures whose posts explore offers. Mostly the server has named them with what it decides about the client. */
export async function cultures(): Promise<Outcome<readonly LabelContent[]>> {
  const named = [clientMetadata.value.culturalLabels, box().get(culturalLabels)];
  const known = named.find((labels) => labels.length > 0);
  if (known) return succeeded(known);
  const loaded = await loadCultures();
  if (loaded.ok) box().put(culturalLabels, [...loaded.value]);
  return loaded;
}
