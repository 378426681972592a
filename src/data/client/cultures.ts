import { mapped, type Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { as, request } from "../http/request";
import { list, record } from "../record";
import { LabelContent } from "./client-metadata";

const CulturesResponse = record({ labels: list(LabelContent, { wrapped: true, required: true }) });

/** The cultures whose posts the explore tab offers. */
export const loadCultures = async (): Promise<Outcome<readonly LabelContent[]>> =>
  mapped(
    await request({ url: api`cultural/get_labels`, read: as(CulturesResponse) }),
    ({ labels }) => labels,
  );
