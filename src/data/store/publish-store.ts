import { foreignKey, storageKey } from "~/core/storage-keys";
import { ArFiltersResponse, FiltersCategory } from "../models/ar-filter";
import { StickersResponse } from "../models/sticker";
import { TemplatesResponse } from "../models/template";
import { integer, list, object, record, text } from "../record";
import { box } from "../session";
import { entry } from "./box";
import { replyCopy } from "./reply-copies";

const hour = 3_600_000;

export const templatesCopy = replyCopy(storageKey("dBKeysTemplatesData"), TemplatesResponse, {
  since: storageKey("dBKeysTemplateTimestamp"),
  milliseconds: 24 * hour,
});
export const postStickersCopy = replyCopy(storageKey("dBKeysPostStickersData"), StickersResponse, {
  since: storageKey("dBKeysPostStickersTimestamp"),
  milliseconds: hour,
});
export const storyStickersCopy = replyCopy(storageKey("dBKeysStoryStickersData"), StickersResponse, {
  since: storageKey("dBKeysStoryStickersTimestamp"),
  milliseconds: hour,
});

export const arFiltersCopy = replyCopy(storageKey("dBKeysArFilterData"), ArFiltersResponse);
/** A page of one category of camera effects, by the category's name or by the page's own link. */
export const arFilterPageCopy = (nameOrLink: string) =>
  replyCopy(foreignKey(`dBKeys${nameOrLink}`), FiltersCategory);

/** One object for each filter: its name, and how long it runs. The last one for a name counts. */
const filterDurations = entry(storageKey("dBKeysFilterData"), list(object), []);

export function getFilterDuration(name: string): number {
  const found = box()
    .get(filterDurations)
    .findLast((durations) => Object.hasOwn(durations, name));
  return typeof found?.[name] === "number" ? found[name] : 1;
}

export const putFilterDuration = (name: string, duration: number): void =>
  box().update(filterDurations, (all) => [
    ...all.filter((durations) => !Object.hasOwn(durations, name)),
    { [name]: duration },
  ]);

const FiltersPage = record({ moreLink: text.or(""), timestamp: integer });
const filtersPage = entry(storageKey("dBKeysFiltersMoreLink"), list(object), []);

/** The address of the next page of colour filters, and when the last one was fetched. */
export const nextFiltersPage = {
  get: () => FiltersPage.fromJson(box().get(filtersPage)[0] ?? {}),
  put: (moreLink: string, timestamp: number): void => box().put(filtersPage, [{ moreLink, timestamp }]),
};
