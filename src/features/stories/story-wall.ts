import { ageOf } from "~/core/age";
import { Loading } from "~/core/loading";
import { mapped, type Outcome } from "~/core/outcome";
import { storyMade } from "~/data/posts/made-posts";
import { stories } from "~/data/stories/stories";
import type { StoryMetadata } from "~/data/stories/story";
import { onReconnected } from "~/platform/device";
import { onResumed } from "~/platform/life-cycle";

/** What one page has up. */
type Told = readonly StoryMetadata[];

/** Adds a story that the user has just made to the own ones, which stand first. */
function withOwn(pages: readonly Told[], made: StoryMetadata): readonly Told[] {
  const own = pages.find(([first]) => first && stories.isOwn(first)) ?? [];
  if (own.some(({ storyId }) => storyId === made.storyId)) return pages;
  const now = stories.add(made.staticStoryMetadata?.page?.pageId ?? "", [...own, made]);
  return own.length > 0 ? pages.map((told) => (told === own ? now : told)) : [now, ...pages];
}

/** Stories come and go within a day: whoever has been away for longer than this sees the row anew. */
const freshMs = 10 * 60_000;

/** Whose stories are up: a list for each page, of the user and of those whom the user follows. */
export class StoryWall {
  readonly loading = new Loading(() => this.#load());
  /** What was made while the list was on its way: it may not know of them. */
  #madeSince: readonly StoryMetadata[] = [];
  #loadedAt = 0;
  #listening: (() => void)[] = [];

  start(): void {
    this.#listening = [
      storyMade.listen((story) => {
        if (!story) return;
        this.#madeSince = [...this.#madeSince, story];
        this.#change((pages) => withOwn(pages, story));
      }),
      onReconnected(() => {
        if (this.loading.state.value.failure) void this.loading.refresh();
      }),
      onResumed(() => {
        if (ageOf(this.#loadedAt) > freshMs) void this.loading.refresh();
      }),
    ];
    this.loading.start();
  }

  close(): void {
    for (const stop of this.#listening) stop();
    this.loading.close();
  }

  /** Pages without anything new go to the end. */
  sort = (): void =>
    this.#change((pages) => [
      ...pages.filter((told) => !stories.areSeen(told)),
      ...pages.filter((told) => stories.areSeen(told)),
    ]);

  async #load(): Promise<Outcome<readonly Told[]>> {
    this.#madeSince = [];
    this.#loadedAt = Date.now();
    return mapped(await stories.active(), (pages) => this.#madeSince.reduce(withOwn, pages));
  }

  #change(change: (pages: readonly Told[]) => readonly Told[]): void {
    const { value, ...state } = this.loading.state.value;
    this.loading.state.set({ ...state, value: value && change(value) });
  }
}
