import { ageOf } from "~/core/age";
import { noAnswer, type Outcome, succeeded } from "~/core/outcome";
import { type ListPage, PagedList } from "~/core/paged-list";
import { type ColorFilter, colorFilters } from "~/data/creation/color-filters";
import type { AppliedFilter } from "~/media/draft-item";
import { download } from "~/platform/download";
import { KeptFiles } from "~/platform/kept-files";

/** A colour filter with its clip, ready to lie over a picture. */
export type FilterClip = Omit<AppliedFilter, "shownIn">;

const dayMs = 86_400_000;
const kept = new KeptFiles("color-filters");

const clip = (fileName: string, file: Blob, seconds: number): FilterClip => ({
  name: fileName.split(".", 1)[0]!,
  file,
  seconds,
});

async function keptClips(): Promise<readonly FilterClip[]> {
  const clips = [...colorFilters.durations].map(async ([name, seconds]) => {
    const file = await kept.get(name);
    return file && clip(name, file, seconds);
  });
  return (await Promise.all(clips)).filter((clip) => clip !== null);
}

async function fetchFile(name: string, url: string): Promise<Blob | null> {
  const file = await download(url, { signal: AbortSignal.timeout(30_000) });
  // Networks that ask for a sign-in answer everything with a page of their own.
  if (!file || file.type.startsWith("text/")) return null;
  const typed = /\.gif$/i.test(name) ? new Blob([file], { type: "image/gif" }) : file;
  await kept.put(name, typed);
  return typed;
}

/** Null where the clip can't be had. */
async function fetched({ name, url, duration }: ColorFilter): Promise<FilterClip | null> {
  const file = name && ((await kept.get(name)) ?? (await fetchFile(name, url)));
  return file ? clip(name, file, duration ?? 1) : null;
}

/** What was kept serves for a day, and longer where the server can't be asked. */
async function load(url: string): Promise<Outcome<ListPage<FilterClip>>> {
  const isFirst = url === colorFilters.firstUrl();
  const before = isFirst ? await keptClips() : [];
  const { moreLink, timestamp } = colorFilters.nextPage;
  const asKept = succeeded({ items: before, more: moreLink || null });
  const asked = Date.now();
  // Where a clip is missing, all are asked for again at the next start.
  const isWhole = before.length > 0 && before.length === colorFilters.durations.size;
  if (isWhole && ageOf(timestamp, asked) <= dayMs) return asKept;

  const page = await colorFilters.load(url);
  const clips = page.ok ? await Promise.all(page.value.filters.map(fetched)) : [];
  const items = clips.filter((clip) => clip !== null);
  const isFailed = !page.ok || (items.length === 0 && clips.length > 0);
  if (isFailed) return before.length > 0 ? asKept : page.ok ? noAnswer : page;

  const { filters, moreLink: more } = page.value;
  const known = colorFilters.durations;
  const durations = new Map(filters.map(({ name, duration }) => [name ?? "", duration ?? 1]));
  colorFilters.keepDurations(isFirst ? durations : new Map([...known, ...durations]));
  colorFilters.keepNextPage(more, asked);
  const gone = isFirst ? [...known.keys()].filter((name) => !durations.has(name)) : [];
  for (const name of gone) await kept.remove(name);
  return succeeded({ items, more: more || null });
}

/** The colour filters that the server offers. */
export class FilterClips extends PagedList<FilterClip> {
  constructor() {
    super({ url: colorFilters.firstUrl(), load, keyOf: ({ name }) => name });
  }

  /** The app may have been open for days. */
  override start(): void {
    const { isLoaded, busy } = this.state.value;
    if (isLoaded && !busy && ageOf(colorFilters.nextPage.timestamp) > dayMs) void this.refresh();
    else super.start();
  }
}

/** All who show them share one list. */
export const filterClips = new FilterClips();
