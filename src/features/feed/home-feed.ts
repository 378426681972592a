import { Notifier } from "~/core/notifier";
import { type Outcome, succeeded } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { withoutTemplate } from "~/core/server-address";
import { showFailure, showToast } from "~/core/toast";
import { wait } from "~/core/wait";
import { accountEvents } from "~/data/events/account-events";
import { filterBlockedPageAndPost } from "~/data/posts/content-filter";
import { homeFeedUrl, keptHomeFeed, loadHomeFeed } from "~/data/posts/home-feed";
import { type PostPage, postKey, toPostPage } from "~/data/posts/load-posts";
import { postMade } from "~/data/posts/made-posts";
import type { Post } from "~/data/posts/post";
import { text } from "./first-texts";
import { UserSuggestions } from "./user-suggestions";

/** Whoever has waited so long for the first post is shown what there was last time. */
const patienceSeconds = 4;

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
  /** The posts on show are those of last time; the first answer is still on its way. */
  #isOld = false;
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
    void this.#bridge();
  }

  close(): void {
    for (const stop of this.#listening) stop();
    this.posts.close();
  }

  async #bridge(): Promise<void> {
    await wait(patienceSeconds);
    const kept = this.posts.state.value.isLoaded ? null : await this.#kept();
    if (!kept || this.posts.state.value.isLoaded) return;
    this.posts.show(kept);
    this.#isOld = true;
  }

  /** What the feed began with when it last had a connection. */
  async #kept(): Promise<PostPage | null> {
    const kept = await keptHomeFeed();
    if (!kept?.posts.length) return null;
    return { items: filterBlockedPageAndPost(kept.posts), more: kept.links.more };
  }

  async #load(url: string): Promise<Outcome<PostPage>> {
    const isFirst = url === homeFeedUrl();
    const page = await loadHomeFeed(url);
    const { items: shown, isLoaded } = this.posts.state.value;
    const isOld = isFirst && this.#isOld;
    if (isFirst) this.#isOld = false;
    if (page.ok) {
      if (isFirst) this.suggestions.begin(withoutTemplate(page.value.links.user_suggests));
      const { items, more } = toPostPage(page.value);
      // Whoever watches an old post goes on with the new ones.
      if (isOld) {
        const watched = shown.findIndex(({ postId }) => postId === this.inView.value);
        return succeeded({ items: [...shown.slice(0, watched + 1), ...items], more });
      }
      // A feed that is opened by a repost begins with it.
      const made = isLoaded ? null : postMade.value;
      return succeeded({ items: made ? [made, ...items] : items, more });
    }
    const kept = isFirst && !isLoaded ? await this.#kept() : null;
    if (kept || isOld) showFailure(page);
    return kept ? succeeded(kept) : page;
  }
}
