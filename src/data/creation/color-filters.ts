import type { Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { as, sessionRequest } from "../http/request";
import { hrefAt } from "../links";
import { Field, type Infer, integer, list, object, real, record, text } from "../record";
import { box } from "../session/session";
import { entry } from "../store/box";

/** The filter's clip is kept under its name, which therefore can't lead to another folder. */
const fileName = new Field<string | null>({
  ...text.rules,
  read: (value) => text.rules.read(value)?.split(/[\\/]/).at(-1) ?? null,
});

/** One colour filter: a clip that lies over a picture for a while. */
export const ColorFilter = record({
  name: fileName.as("filterName"),
  url: hrefAt(0).required(),
  duration: real,
});
export type ColorFilter = Infer<typeof ColorFilter>;

/** A page of colour filters; without a further page `moreLink` is empty. */
export const ColorFiltersResponse = record({
  filters: list(ColorFilter, { required: true }),
  moreLink: hrefAt(0).or(""),
});
export type ColorFiltersResponse = Infer<typeof ColorFiltersResponse>;

/** One object for each filter on the device, in their order: its name, and how long it runs. */
const durations = entry(storageKey("dBKeysFilterData"), list(object), []);

const NextPage = record({ moreLink: text.or(""), timestamp: integer });
const nextPage = entry(storageKey("dBKeysFiltersMoreLink"), list(object), []);

/** File names with their seconds. */
type Durations = ReadonlyMap<string, number>;

export const colorFilters = {
  firstUrl: (): string => api`filters/`,
  /** A page: the first one, or that of `nextPage`. */
  load: (url: string): Promise<Outcome<ColorFiltersResponse>> =>
    sessionRequest({ url, read: as(ColorFiltersResponse) }),

  /** The filters on the device. */
  get durations(): Durations {
    const all = box().get(durations).flatMap(Object.entries);
    return new Map(all.map(([name, seconds]) => [name, typeof seconds === "number" ? seconds : 1]));
  },

  keepDurations: (all: Durations): void =>
    box().put(
      durations,
      [...all].map(([name, seconds]) => ({ [name]: seconds })),
    ),

  /** The address of the next page, and when the last one was fetched. */
  get nextPage() {
    return NextPage.fromJson(box().get(nextPage)[0] ?? {}) ?? { moreLink: "", timestamp: null };
  },

  keepNextPage: (moreLink: string, timestamp: number): void => box().put(nextPage, [{ moreLink, timestamp }]),
};
