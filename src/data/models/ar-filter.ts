import { enumeration, type Infer, integer, list, record, text } from "../record";

const Rel = enumeration({ MORE: "more", SELF: "self", THUMBNAIL: "thumbnail" });

const ArLink = record({ rel: Rel, href: text });
const arLinks = list(ArLink.required(), { onBadElement: "fail" });

const Asset = record({ name: text, md5: text, links: arLinks });
const assets = list(Asset.required(), { onBadElement: "fail" });
export type Asset = Infer<typeof Asset>;

/** One effect of the camera with its files. */
export const Filter = record({
  name: text,
  id: integer,
  type: text,
  assets,
  models: assets,
  textures: assets,
  links: arLinks,
});
export type Filter = Infer<typeof Filter>;

/** One category of effects, or a page of it. */
export const FiltersCategory = record({
  id: integer,
  name: text,
  filters: list(Filter.required(), { onBadElement: "fail" }),
  links: arLinks,
});
export type FiltersCategory = Infer<typeof FiltersCategory>;

export const ArFiltersResponse = record({
  filtersCategories: list(FiltersCategory.required(), { onBadElement: "fail" }).as("filters_categories"),
});
export type ArFiltersResponse = Infer<typeof ArFiltersResponse>;
