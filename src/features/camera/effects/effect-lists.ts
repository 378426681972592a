/*
 * Loads the categories of effects and gives each a paged list that fetches its own further pages.
 * Both steps ask the server first and turn to the kept copy only when offline; other failures are
 * passed on as they are.
 */
import { Loading } from "~/core/loading";
import { type Outcome, succeeded } from "~/core/outcome";
import { type ListPage, PagedList } from "~/core/paged-list";
import { type CameraEffect, cameraEffects, type EffectCategory } from "~/data/creation/camera-effects";

export interface EffectList {
  readonly name: string;
  readonly list: PagedList<CameraEffect>;
}

const pageOf = ({ filters, links: [link] }: EffectCategory): ListPage<CameraEffect> => ({
  items: filters,
  more: link?.rel === "MORE" ? link.href : null,
});

/** The effects of one category. What has come before is there without a connection. */
function listOf(category: EffectCategory): EffectList {
  const { id, links } = category;
  const name = category.name ?? "";
  const own = links[0]?.rel === "SELF" ? links[0] : links[1];
  const load = async (url: string): Promise<Outcome<ListPage<CameraEffect>>> => {
    // The first page is kept under the category's name, so it is found again even if its address
    // has changed. Later pages go by their address.
    const key = url === own?.href ? name : url;
    const page = await cameraEffects.loadPage(url, key);
    if (page.ok) return succeeded(pageOf(page.value));
    const kept = page.why === "offline" && (await cameraEffects.keptPage(key));
    // With nothing kept, the caller gets the original failure.
    return kept ? succeeded(pageOf(kept)) : page;
  };
  // The first category brings its effects along.
  const source = id === 0 ? { start: pageOf(category) } : { url: own?.href ?? "" };
  // The id alone doesn't tell two effects apart here; the name is part of the key.
  return { name, list: new PagedList({ ...source, load, keyOf: ({ id, name }) => `${id} ${name}` }) };
}

export const createEffectLists = () =>
  new Loading<readonly EffectList[]>(async () => {
    const reply = await cameraEffects.loadCategories();
    if (reply.ok) return succeeded(reply.value.categories.map(listOf));
    const kept = reply.why === "offline" && (await cameraEffects.keptCategories());
    return kept ? succeeded(kept.categories.map(listOf)) : reply;
  });
