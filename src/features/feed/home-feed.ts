import { Notifier } from "~/core/notifier";
import { type Outcome, succeeded } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { withoutTemplate } from "~/core/server-address";
import { showFailure, showToast } from "~/core/toast";
import { accountEvents } from "~/data/events/account-events";
import { filterBlockedPageAndPost } from "~/data/posts/content-filter";
import { homeFeedUrl, keptHomeFeed, loadHomeFeed } from "~/data/posts/home-feed";
import { type PostPage, postKey, toPostPage } from "~/data/posts/load-posts";
import { postMade } from "~/data/posts/made-posts";
import type { Post } from "~/data/posts/post";
import { showIfSlow } from "~/ui/lists/show-if-slow";
import { text } from "./first-texts";
import { UserSuggestions } from "./user-suggestions";

/** The posts of those whom the user follows, and users to follow as well. */
export class HomeFeed {
  /** Names the post that the user watches. */
  readonly inView = new Notifier("");
  readonly suggestions = new UserSuggestions();
  readonly posts = new PagedList<Post>({
    url: homeFeedUrl(),
    load: (url) => this.#load(url),
    keyOf: postKey,
  });
  #listening: (() => void)[] = [];

  start(): void {
    this.#listening = [
      // Whoever has published or repeated a post wants to see it.
      postMade.listen((post) => post && this.posts.add(post, true)),
      accountEvents.listen((event) => {
        if (event?.type !== "po.newPost") return;
        this.posts.add(event.contentMetadata);
        showToast(text("You published a post on another device."));
      }),
    ];
    this.posts.start();
  }

  close(): void {
    for (const stop of this.#listening) stop();
    this.posts.close();
  }

  async #load(url: string): Promise<Outcome<PostPage>> {
    const isFirst = url === homeFeedUrl();
    const isStart = isFirst && !this.posts.state.value.isLoaded;
    if (isStart) void showIfSlow(this.posts, () => this.#kept());
    const page = await loadHomeFeed(url);
    if (!page.ok) {
      const kept = isStart ? await this.#kept() : null;
      if (kept) showFailure(page);
      return kept ? succeeded(kept) : page;
    }
    if (isFirst) this.suggestions.begin(withoutTemplate(page.value.links.user_suggests));
    const { items, more } = toPostPage(page.value);
    return succeeded({ items: isStart ? [...this.#firstOfAll(), ...items] : items, more });
  }

  /** What the feed began with when it last had a connection. */
  async #kept(): Promise<PostPage | null> {
    const kept = await keptHomeFeed();
    if (!kept?.posts.length) return null;
    return { items: filterBlockedPageAndPost(kept.posts), more: kept.links.more };
  }

  /** What stands before the first posts of the server. */
  #firstOfAll(): readonly Post[] {
    const { items, isLoaded } = this.posts.state.value;
    // Whoever watches an old post meanwhile stays there, and goes on with the new ones.
    if (isLoaded) return items.slice(0, 1 + items.findIndex(({ postId }) => postId === this.inView.value));
    // A feed that is opened by a repost begins with it.
    return postMade.value ? [postMade.value] : [];
  }
}
