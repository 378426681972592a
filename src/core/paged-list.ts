import { isOnline } from "~/platform/device";
import { urlRepair } from "./api-url";
import { Bloc } from "./bloc";
import { showToast, showToastTimeOut } from "./toast";
import { text } from "./translations";

/** One page of a list as a reply brings it, with the address of the next one. */
export interface ListPage<Item> {
  items: readonly Item[];
  more: string | null | undefined;
}

interface PagedListOptions<Item> {
  /** The address of the first page. A list that goes on from another one needs none. */
  url?: string;
  /** What another list has loaded already. */
  start?: ListPage<Item>;
  /** Null when there was no usable answer. */
  load: (url: string) => Promise<ListPage<Item> | null>;
  keyOf: (item: Item) => string;
}

type PagedListEvent =
  /** Loads the first page anew, with nothing to show until then. */
  | { type: "Fetch" }
  /** The same, with the list staying until the answer is there. */
  | { type: "Refresh" }
  | { type: "LoadMore" };

export interface PagedListState<Item> {
  /** "Retry": nothing could be loaded. */
  type: "Loading" | "Loaded" | "Retry";
  items: readonly Item[];
  hasMore: boolean;
  busy: "refreshing" | "loadingMore" | null;
  /** The next page didn't come; it is asked for again only when the reader wants it. */
  moreFailed: boolean;
  /** Another number says that the list has begun anew: it is shown from its first item. */
  round: number;
}

const empty = { items: [], hasMore: false, busy: null, moreFailed: false };

/** A list that comes page by page. What is shown stays, whatever happens to a later page. */
export class PagedListBloc<Item> extends Bloc<PagedListEvent, PagedListState<Item>> {
  readonly keyOf: (item: Item) => string;
  readonly #options: PagedListOptions<Item>;
  #next: string | null = null;

  constructor(options: PagedListOptions<Item>) {
    super({ ...empty, type: "Loading", round: 0 });
    this.#options = options;
    this.keyOf = options.keyOf;
    if (options.start) this.#take(options.start, null, false);
    // Screens make their list while they are drawn, and nothing is asked for meanwhile.
    else queueMicrotask(() => this.add({ type: "Fetch" }));
  }

  /** Changes the list in place, such as when one of its items was deleted. */
  change(change: (items: readonly Item[]) => readonly Item[]): void {
    this.#set({ items: change(this.state.items) });
  }

  /** Puts a new item before the others and shows it. */
  begin(item: Item): void {
    this.#set({ items: [item, ...this.state.items], round: this.state.round + 1 });
  }

  /** Sets a part of the state at once rather than yielding a whole one: `change` may come at any moment. */
  #set(part: Partial<PagedListState<Item>>): void {
    if (!this.isClosed) this.states.set({ ...this.state, ...part });
  }

  // biome-ignore lint/correctness/useYield: states are set as they come about.
  protected async *handle({ type }: PagedListEvent) {
    const isFirst = type === "Fetch" || this.state.type === "Retry";
    const url = type === "LoadMore" ? this.#next : this.#options.url;
    if (!url) return;
    if (isFirst) this.#set({ ...empty, type: "Loading" });
    else if (!isOnline()) {
      showToast(text("Check Internet Connection"), { place: "bottom" });
      return this.#set({ busy: null, moreFailed: type === "LoadMore" });
    } else this.#set({ busy: type === "LoadMore" ? "loadingMore" : "refreshing", moreFailed: false });

    const page = await this.#options.load(url);
    if (page) return this.#take(page, url, type === "LoadMore");
    showToastTimeOut();
    if (isFirst) this.#set({ type: "Retry" });
    else this.#set({ busy: null, moreFailed: type === "LoadMore" });
  }

  #take({ items, more }: ListPage<Item>, url: string | null, isFurther: boolean): void {
    // A page that names itself as the next one is the last.
    const next = urlRepair(more);
    this.#next = next === url ? null : next;
    // An item that is there already, since the list has moved on the server, isn't shown twice.
    const before = isFurther ? this.state.items : [];
    const known = new Set(before.map(this.keyOf));
    const fresh = items.filter((item) => !known.has(this.keyOf(item)) && known.add(this.keyOf(item)));
    this.#set({
      ...empty,
      type: "Loaded",
      items: [...before, ...fresh],
      hasMore: this.#next !== null,
      round: this.state.round + (isFurther ? 0 : 1),
    });
  }
}
