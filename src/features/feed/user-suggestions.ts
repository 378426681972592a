import { Notifier } from "~/core/notifier";
import type { ProfileResponseSuggestion } from "~/data/people/profile";
import { relations } from "~/data/people/relations";
import { loadUserSuggestions, suggestedUsers } from "~/data/posts/home-feed";
import type { Post } from "~/data/posts/post";
import { box } from "~/data/session/session";
import { type FeedItem, pageOf, type SuggestedUsers } from "./feed-item";

const nameOf = ({ pageStatisticsResource }: ProfileResponseSuggestion): string =>
  pageStatisticsResource?.name ?? "";

/** `count` users come together at every place of the feed that is a multiple of `period`. */
interface Suggested {
  count: number;
  period: number;
  users: SuggestedUsers;
}

/** Puts the users between the posts, as long as there are enough for a group. None stands first or last. */
export function withSuggestions(
  posts: readonly Post[],
  { count, period, users }: Suggested,
): readonly FeedItem[] {
  if (count < 1 || period < 1) return posts;
  const items: FeedItem[] = [];
  let used = 0;
  for (const post of posts) {
    while (items.length > 0 && items.length % period === 0 && used + count <= users.length) {
      items.push(users.slice(used, used + count));
      used += count;
    }
    items.push(post);
  }
  return items;
}

/** The users that the server offers to follow, and which of them were on the screen. */
export class UserSuggestions {
  readonly held = new Notifier<Suggested>({ count: 0, period: 0, users: [] });
  /** Where to ask for more; null when the server has no more to offer. */
  #url: string | null = null;
  #isLoading = false;
  #showedIndex = -1;

  /** The feed begins anew: those who were shown leave it. */
  begin(url: string | null): void {
    const { held } = this;
    this.#url = url;
    if (this.#showedIndex >= 0) {
      held.set({ ...held.value, users: held.value.users.slice(this.#showedIndex + 1) });
      this.#showedIndex = -1;
    }
    if (held.value.users.length < Math.max(1, held.value.count)) void this.#loadMore();
  }

  /** Told of each user who comes onto the screen; the next ones are asked for in time. */
  wasShown = (user: ProfileResponseSuggestion): void => {
    const { count, users } = this.held.value;
    this.#showedIndex = Math.max(this.#showedIndex, users.indexOf(user));
    if (this.#showedIndex + count >= users.length) void this.#loadMore();
  };

  async #loadMore(): Promise<void> {
    if (!this.#url || this.#isLoading) return;
    this.#isLoading = true;
    const reply = await loadUserSuggestions(this.#url);
    this.#isLoading = false;
    if (!reply.ok) return;
    const { count, period, userSuggestListResponseResources } = reply.value;
    const held = this.held.value.users;
    const known = new Set(held.map(nameOf));
    const users = userSuggestListResponseResources.content.filter((user) => !known.has(nameOf(user)));
    if (users.length === 0) {
      this.#url = null;
      return;
    }
    relations.add(users.map(pageOf));
    box().update(suggestedUsers, (names) => [...new Set([...names, ...users.map(nameOf)])]);
    this.held.set({ count, period, users: [...held, ...users] });
  }
}
