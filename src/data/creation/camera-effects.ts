import type { Outcome } from "~/core/outcome";
import { site } from "~/core/server-address";
import { foreignKey, storageKey } from "~/core/storage-keys";
import { replyCopy } from "../http/reply-copies";
import { sessionRequest } from "../http/request";
import { enumeration, type Infer, integer, list, record, text } from "../record";

const Relation = enumeration({ MORE: "more", SELF: "self", THUMBNAIL: "thumbnail" });

const EffectLink = record({ rel: Relation, href: text });
const links = list(EffectLink.required(), { required: true });

const EffectFile = record({ name: text, md5: text, links });
const files = list(EffectFile.required(), { required: true });
export type EffectFile = Infer<typeof EffectFile>;

/** One effect of the camera with its files. */
export const CameraEffect = record({
  name: text,
  id: integer,
  type: text,
  assets: files,
  models: files,
  textures: files,
  links,
});
export type CameraEffect = Infer<typeof CameraEffect>;

/** One category of effects, or a page of it. */
export const EffectCategory = record({
  id: integer,
  name: text,
  filters: list(CameraEffect.required(), { required: true }),
  links,
});
export type EffectCategory = Infer<typeof EffectCategory>;

export const EffectCategoriesResponse = record({
  categories: list(EffectCategory.required(), { required: true }).as("filters_categories"),
});
type EffectCategoriesResponse = Infer<typeof EffectCategoriesResponse>;

const categoriesCopy = replyCopy(storageKey("dBKeysArFilterData"), EffectCategoriesResponse);
const pageCopy = (nameOrLink: string) => replyCopy(foreignKey(`dBKeys${nameOrLink}`), EffectCategory);

/** What the camera can do to a face or a room. Everything that has come is kept for a start without a connection. */
export const cameraEffects = {
  loadCategories: (): Promise<Outcome<EffectCategoriesResponse>> =>
    sessionRequest({ url: site`filters/categories/`, read: categoriesCopy.keep }),
  keptCategories: categoriesCopy.get,

  /** A page of one category. It is kept under the category's name, a further page under its own link. */
  loadPage: (url: string, nameOrLink: string): Promise<Outcome<EffectCategory>> =>
    sessionRequest({ url, read: pageCopy(nameOrLink).keep }),
  keptPage: (nameOrLink: string) => pageCopy(nameOrLink).get(),
};
