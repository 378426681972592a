import type { Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { box } from "../account/session";
import { as, request } from "../http/request";
import { hrefAt } from "../links";
import { Field, type Infer, integer, list, object, real, record, text } from "../record";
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

/** One object for each filter: its name, and how long it runs. The last one for a name counts. */
const durations = entry(storageKey("dBKeysFilterData"), list(object), []);

const NextPage = record({ moreLink: text.or(""), timestamp: integer });
const nextPage = entry(storageKey("dBKeysFiltersMoreLink"), list(object), []);

export const colorFilters = {
  firstUrl: (): string => api`filters/`,
  /** A page: the first one, or that of `nextPage`. */
  load: (url: string): Promise<Outcome<ColorFiltersResponse>> =>
    request({ url, read: as(ColorFiltersResponse) }),

  /** Seconds that a filter runs. */
  durationOf(name: string): number {
    const found = box()
      .get(durations)
      .findLast((known) => Object.hasOwn(known, name));
    return typeof found?.[name] === "number" ? found[name] : 1;
  },

  keepDuration: (name: string, duration: number): void =>
    box().update(durations, (all) => [
      ...all.filter((known) => !Object.hasOwn(known, name)),
      { [name]: duration },
    ]),

  /** The address of the next page, and when the last one was fetched. */
  get nextPage() {
    return NextPage.fromJson(box().get(nextPage)[0] ?? {});
  },

  keepNextPage: (moreLink: string, timestamp: number): void => box().put(nextPage, [{ moreLink, timestamp }]),
};
