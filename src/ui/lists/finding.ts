import { Notifier } from "~/core/notifier";
import { type ListSource, PagedList } from "~/core/paged-list";
import { sendAnalyticsEvent, sendAnalyticsLogSearch } from "~/data/reports/analytics";

interface FindingState<Sought, Item> {
  /** A text or a picture. */
  sought: Sought | null;
  /** Null while nothing is looked for. */
  list: PagedList<Item> | null;
}

/** What one kind of search has found. Each search begins a new list. */
export class Finding<Sought, Item> {
  readonly state = new Notifier<FindingState<Sought, Item>>({ sought: null, list: null });

  constructor(
    readonly sourceOf: (sought: Sought) => ListSource<Item>,
    /** How reports name this kind, where they hear of it. */
    readonly kind: string | null = null,
    /** The same for what was typed and found. */
    readonly origin: Parameters<typeof sendAnalyticsLogSearch>[0] | null = null,
  ) {}

  async find(sought: Sought): Promise<void> {
    this.close();
    const list = sought ? new PagedList(this.sourceOf(sought)) : null;
    this.state.set({ sought, list });
    if (!list) return;
    await list.refresh();
    if (this.kind) reportSearch(this.kind);
    const hasFound = list.state.value.items.length > 0;
    if (this.origin && hasFound) sendAnalyticsLogSearch(this.origin, String(sought));
  }

  /** The same, unless that is on show already. */
  keepUpWith(sought: Sought): void {
    const { sought: last, list } = this.state.value;
    const found = list?.state.value;
    const foundNothing = found && !found.busy && found.items.length === 0;
    if (sought !== last || foundNothing) void this.find(sought);
  }

  close(): void {
    this.state.value.list?.close();
  }
}

export const reportSearch = (kind: string): void =>
  sendAnalyticsEvent("search_screen", "search_screen_user_interaction", { search_screen_interaction: kind });
