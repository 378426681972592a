import { mapped, type Outcome } from "~/core/outcome";
import { site } from "~/core/server-address";
import { as, request } from "../http/request";
import { type Infer, integer, record, text } from "../record";

const Description = record({ en: text, fa: text });
const PublishedBuild = record({
  build: integer.required(),
  /** An older one has to be replaced. */
  min_build: integer.or(0),
  description: Description,
});
export type PublishedBuild = Infer<typeof PublishedBuild>;

/** The server may tell more, by the store that an app came from. This one comes from no store. */
const Versions = record({ android_local_server: PublishedBuild.required() });

/** The newest build that the server has. */
export const loadPublishedBuild = async (): Promise<Outcome<PublishedBuild>> =>
  mapped(
    await request({ url: site`versions.json`, signal: AbortSignal.timeout(10_000), read: as(Versions) }),
    (versions) => versions.android_local_server,
  );
