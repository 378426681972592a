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
import { text } from "./first-texts";
import { UserSuggestions } from "./user-suggestions";

/** The posts of those whom the user follows, and users to follow as well. */
export class HomeFeed {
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
    const page = await loadHomeFeed(url);
    if (page.ok) {
      if (isFirst) this.suggestions.begin(withoutTemplate(page.value.links.user_suggests));
      const { items, more } = toPostPage(page.value);
      // A feed that is opened by a repost begins with it.
      const made = this.posts.state.value.isLoaded ? null : postMade.value;
      return succeeded({ items: made ? [made, ...items] : items, more });
    }
    // What the feed began with when it last had a connection.
    const kept = isFirst && !this.posts.state.value.isLoaded && (await keptHomeFeed());
    if (!kept || kept.posts.length === 0) return page;
    showFailure(page);
    return succeeded({ items: filterBlockedPageAndPost(kept.posts), more: kept.links.more });
  }
}
