import { Notifier } from "./notifier";
import { done, type Failure, type Outcome } from "./outcome";
import { withoutTemplate } from "./server-address";

/** One page of a list as a reply brings it, with the address of the next one. */
export interface ListPage<Item> {
  items: readonly Item[];
  more: string | null | undefined;
}

/** Where the pages of a list come from. */
export interface ListSource<Item> {
  /** The address of the first page. A list that goes on from another one needs none. */
  url?: string;
  /** What another list has loaded already. */
  start?: ListPage<Item>;
  load: (url: string) => Promise<Outcome<ListPage<Item>>>;
  keyOf: (item: Item) => string;
}

interface PagedListState<Item> {
  items: readonly Item[];
  /** The first page is there, even where it holds nothing. */
  isLoaded: boolean;
  hasMore: boolean;
  busy: "refreshing" | "loadingMore" | null;
  /** Why the first or the next page didn't come; it is asked for again when the reader wants it. */
  failure: Failure | null;
  /** Another number says that the list has begun anew: it is shown from its first item. */
  round: number;
}

type Change<Item> = (items: readonly Item[]) => readonly Item[];

/** A list that comes page by page. What is shown stays, whatever happens to a later page. */
export class PagedList<Item> {
  readonly state: Notifier<PagedListState<Item>>;
  readonly keyOf: (item: Item) => string;
  readonly #source: ListSource<Item>;
  #next: string | null = null;
  /** The latest request; the answer to an earlier one comes too late. */
  #asked: object | null = null;
  /** What has changed since then: the answer may not know of that. */
  #changes: Change<Item>[] = [];
  /** What is on show was known before the first page came. */
  #isOld = false;

  constructor(source: ListSource<Item>) {
    this.#source = source;
    this.keyOf = source.keyOf;
    this.state = new Notifier<PagedListState<Item>>({
      ...{ items: [], isLoaded: false, hasMore: false, busy: null, failure: null, round: 0 },
    });
    if (source.start) this.#take(source.start, null, false);
  }

  /** The address of the next page, for another list that goes on from here. */
  get more(): string | null {
    return this.#next;
  }

  /** Called when the list is first on show. */
  start(): void {
    const { isLoaded, busy } = this.state.value;
    if (!isLoaded && !busy) void this.refresh();
  }

  /** Shows what is known already, until the first page has come. That leaves the reader where they are. */
  show(known: ListPage<Item>): void {
    const { busy, isLoaded } = this.state.value;
    if (isLoaded) return;
    this.#take(known, null, false);
    this.#isOld = true;
    this.#set({ busy });
  }

  /** Loads the first page anew; the list stays until it is there. */
  async refresh(): Promise<Outcome> {
    const { url } = this.#source;
    return url ? this.#load(url, "refreshing") : done;
  }

  async loadMore(): Promise<Outcome> {
    return this.#next && !this.state.value.busy ? this.#load(this.#next, "loadingMore") : done;
  }

  close(): void {
    this.#asked = null;
  }

  /** Changes the list in place, such as when one of its items was deleted. */
  change(change: Change<Item>): void {
    this.#changes.push(change);
    this.#set({ items: change(this.state.value.items) });
  }

  /** Puts an item before the others; with `isShown` the list is then read from there. False where it is there already. */
  add(item: Item, isShown = false): boolean {
    const isIt = (other: Item) => this.keyOf(other) === this.keyOf(item);
    if (this.state.value.items.some(isIt)) return false;
    this.change((items) => (items.some(isIt) ? items : [item, ...items]));
    if (isShown) this.#set({ round: this.state.value.round + 1 });
    return true;
  }

  /** Drops all items: they are no longer for this reader. */
  clear(): void {
    this.#next = null;
    this.#set({ items: [], hasMore: false });
  }

  #set(part: Partial<PagedListState<Item>>): void {
    this.state.set({ ...this.state.value, ...part });
  }

  async #load(url: string, busy: "refreshing" | "loadingMore"): Promise<Outcome> {
    const request = {};
    this.#asked = request;
    this.#changes = [];
    this.#set({ busy, failure: null });
    const page = await this.#source.load(url);
    if (this.#asked !== request) return done;
    if (page.ok) this.#take(page.value, url, busy === "loadingMore");
    else {
      // What the list is about has gone, or hides from this reader.
      const isGone = busy === "refreshing" && page.status === 404;
      if (isGone) this.clear();
      const isLoaded = this.state.value.isLoaded && !isGone;
      this.#set({ busy: null, isLoaded, failure: busy === "loadingMore" || !isLoaded ? page : null });
    }
    return page.ok ? done : page;
  }

  #take({ items, more }: ListPage<Item>, url: string | null, isFurther: boolean): void {
    // A page that names itself as the next one is the last.
    const next = withoutTemplate(more);
    this.#next = next === url ? null : next;
    const before = isFurther ? this.state.value.items : [];
    const all = this.#changes.reduce<readonly Item[]>(
      (changed, change) => change(changed),
      [...before, ...items],
    );
    const known = new Set<string>();
    this.#set({
      // An item that is there already, since the list has moved on the server, isn't shown twice.
      items: all.filter((item) => !known.has(this.keyOf(item)) && known.add(this.keyOf(item))),
      isLoaded: true,
      hasMore: this.#next !== null,
      busy: null,
      failure: null,
      round: this.state.value.round + (isFurther || this.#isOld ? 0 : 1),
    });
    this.#isOld = false;
  }
}
