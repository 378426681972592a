import { type Outcome, succeeded } from "~/core/outcome";
import { type ListPage, PagedList } from "~/core/paged-list";
import { type ColorFilter, colorFilters } from "~/data/creation/color-filters";
import type { AppliedFilter } from "~/media/draft-item";
import { download } from "~/platform/download";
import { KeptFiles } from "~/platform/kept-files";

/** A colour filter with its clip, ready to lie over a picture. */
export type FilterClip = Omit<AppliedFilter, "shownIn">;

const dayMs = 86_400_000;
const kept = new KeptFiles("color-filters");

const clip = (fileName: string, file: Blob): FilterClip => ({
  name: fileName.split(".", 1)[0]!,
  file,
  seconds: colorFilters.durationOf(fileName),
});

async function keptClips(): Promise<readonly FilterClip[]> {
  const names = await kept.names();
  const files = await Promise.all(names.map((name) => kept.get(name)));
  return names.flatMap((name, index) => (files[index] ? [clip(name, files[index])] : []));
}

/** Null where the clip can't be had. */
async function fetched({ name, url, duration }: ColorFilter): Promise<FilterClip | null> {
  if (!name) return null;
  let file = await kept.get(name);
  if (!file) {
    file = await download(url, { onProgress() {}, signal: AbortSignal.timeout(30_000) });
    if (!file) return null;
    await kept.put(name, file);
  }
  if (duration) colorFilters.keepDuration(name, duration);
  return clip(name, file);
}

/** What was kept serves for a day, and longer where the server can't be asked. */
async function load(url: string): Promise<Outcome<ListPage<FilterClip>>> {
  const isFirst = url === colorFilters.firstUrl();
  const before = isFirst ? await keptClips() : [];
  const next = colorFilters.nextPage;
  const asKept = succeeded({ items: before, more: next?.moreLink });
  if (before.length > 0 && Date.now() - (next?.timestamp ?? 0) <= dayMs) return asKept;
  const page = await colorFilters.load(url);
  if (!page.ok) return before.length > 0 ? asKept : page;
  const { filters } = page.value;
  const clips = await Promise.all(filters.map(fetched));
  const items = clips.filter((clip) => clip !== null);
  if (isFirst && items.length > 0) {
    const gone = (await kept.names()).filter((name) => !filters.some((filter) => filter.name === name));
    for (const name of gone) await kept.remove(name);
  }
  colorFilters.keepNextPage(page.value.moreLink, Date.now());
  return succeeded({ items, more: page.value.moreLink });
}

/** The colour filters that the server offers. All who show them share one list. */
export const filterClips = new PagedList<FilterClip>({
  url: colorFilters.firstUrl(),
  load,
  keyOf: ({ name }) => name,
});
