import { bareTag } from "~/core/bare-tag";
import { Notifier } from "~/core/notifier";
import { type StorageKey, storageKey } from "~/core/storage-keys";
import { type Field, list, text } from "../record";
import { box } from "../session/session";
import { type Box, type Entry, entry } from "../store/box";
import { Interaction } from "./interaction";
import type { Interactions } from "./login";

/**
 * What the active account has done on the server, one set for each kind, in the order in which it was done. Screens
 * read it at once, and undoing something sends the server's record back.
 */
class InteractionSet<Item> {
  readonly #entry: Entry<NonNullable<Item>[]>;
  /** Told after every change made here. */
  readonly changed = new Notifier<void>(undefined);
  #indexed: { list: unknown; byId: Map<string, NonNullable<Item>> } | null = null;
  /** What has been in it since the app started. */
  readonly #former = new Set<string>();

  constructor(
    key: StorageKey,
    kind: Field<Item>,
    readonly idOf: (item: NonNullable<Item>) => string,
  ) {
    this.#entry = entry(storageKey(key), list(kind), []);
  }

  get all(): readonly NonNullable<Item>[] {
    return box().get(this.#entry);
  }

  find(id: string): NonNullable<Item> | null {
    const { all } = this;
    if (this.#indexed?.list !== all) {
      this.#indexed = { list: all, byId: new Map(all.map((item) => [this.idOf(item), item])) };
    }
    return this.#indexed.byId.get(id) ?? null;
  }

  has = (id: string): boolean => this.find(id) !== null;

  /** Whether it is or was in it. What another device has just added isn't known here yet. */
  hasKnown = (id: string): boolean => this.has(id) || this.#former.has(id);

  /** An item is held once: a newer record of the same thing takes the place of the older. */
  add(item: NonNullable<Item>): void {
    const id = this.idOf(item);
    this.replace([...this.all.filter((other) => this.idOf(other) !== id), item]);
  }

  remove(id: string): void {
    if (this.has(id)) this.replace(this.all.filter((item) => this.idOf(item) !== id));
  }

  replace(items: readonly NonNullable<Item>[], owner: Box = box()): void {
    for (const item of this.all) this.#former.add(this.idOf(item));
    owner.put(this.#entry, [...items]);
    this.changed.notify();
  }
}

const records = (key: StorageKey) => new InteractionSet(key, Interaction, (item) => item.id ?? "");
const names = (key: StorageKey) => new InteractionSet(key, text, (name) => name);

export const likedPosts = records("dBKeysLikedPost");
export const savedPosts = records("dBKeysSavedPage");
export const savedMusics = records("dBKeysSavedMusic");
export const followedPages = records("dBKeysFollowingPage");
/** By the hashtag without "#": whether a record has it is the server's choice, and undoing sends it back as it came. */
export const followedTags = new InteractionSet("dBKeysTagsFollowed", Interaction, ({ id }) =>
  bareTag(id ?? ""),
);
/** Ids of posts that the account reported; they are hidden from it. */
export const reportedPosts = names("dBKeysReportedPost");
/** User names of pages that haven't answered the account's request yet. */
export const followRequests = names("dBKeysFollowingRequest");

const sets = [
  likedPosts,
  savedPosts,
  savedMusics,
  followedPages,
  followedTags,
  reportedPosts,
  followRequests,
] as const;

/** Tells later whether anything has changed since. */
export function watchInteractions(): () => boolean {
  const before = sets.map(({ all }) => all);
  return () => sets.some(({ all }, index) => all !== before[index]);
}

/** Takes over what the server knows the account to have done. */
export function replaceInteractions(known: Interactions, owner: Box = box()): void {
  likedPosts.replace(known.likedPosts, owner);
  savedPosts.replace(known.savedPosts, owner);
  savedMusics.replace(known.savedMusics, owner);
  followedPages.replace(known.followedPages, owner);
  followedTags.replace(known.followedTags, owner);
  reportedPosts.replace(known.blockedPosts, owner);
  const { followingRequests: requests } = known;
  if (Array.isArray(requests)) followRequests.replace(requests.map(String), owner);
}
