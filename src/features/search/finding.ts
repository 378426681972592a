import { Notifier } from "~/core/notifier";
import { type ListSource, PagedList } from "~/core/paged-list";
import { sendAnalyticsEvent } from "~/data/reports/analytics";

interface FindingState<Item> {
  typed: string;
  /** Null while nothing is looked for. */
  list: PagedList<Item> | null;
}

/** What one kind of search has found. Each new text begins a new list. */
export class Finding<Item> {
  readonly state = new Notifier<FindingState<Item>>({ typed: "", list: null });

  constructor(
    readonly sourceOf: (typed: string) => ListSource<Item>,
    /** How reports name this kind. */
    readonly kind: string,
  ) {}

  find(typed: string): void {
    this.close();
    const list = typed ? new PagedList(this.sourceOf(typed)) : null;
    this.state.set({ typed, list });
    list?.start();
    if (typed) reportSearch(this.kind);
  }

  /** The same, unless that is on show already. */
  keepUpWith(typed: string): void {
    const { typed: last, list } = this.state.value;
    const found = list?.state.value;
    if (typed !== last || (found && !found.busy && found.items.length === 0)) this.find(typed);
  }

  close(): void {
    this.state.value.list?.close();
  }
}

export const reportSearch = (kind: string): void =>
  sendAnalyticsEvent("search_screen", "search_screen_user_interaction", { search_screen_interaction: kind });
