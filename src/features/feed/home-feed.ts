import { ApiUrl, urlRepair } from "~/core/api-url";
import { PagedListBloc } from "~/core/paged-list";
import { showToast, showToastTimeOut } from "~/core/toast";
import { text } from "~/core/translations";
import { feedsRepository } from "~/data/api/feeds-repository";
import { filterBlockedPageAndPost } from "~/data/content-filter";
import { updateContents } from "~/data/events/update-contents";
import { postMade } from "~/data/made-posts";
import type { ContentMetadata } from "~/data/models/post";
import { type PostPage, postKey, takePage } from "./take-posts";
import { UserSuggestions } from "./user-suggestions";

/** The posts of those whom the user follows, and users to follow as well. */
export class HomeFeed {
  readonly suggestions = new UserSuggestions();
  readonly posts = new PagedListBloc<ContentMetadata>({
    url: ApiUrl.feed(),
    load: (url) => this.#load(url),
    keyOf: postKey,
  });
  readonly #listening = [
    postMade.listen((post) => {
      // Whoever has published a post wants to see it; who repeats one goes on from there.
      if (post) this.#putFirst(post, !post.staticMetadata?.repost);
    }),
    updateContents.listen((event) => {
      if (event?.type !== "po.newPost") return;
      this.#putFirst(event.contentMetadata, false);
      showToast(text("another user create new post with this account"));
    }),
  ];

  close(): void {
    for (const stop of this.#listening) stop();
    this.posts.close();
  }

  #putFirst(post: ContentMetadata, isShown: boolean): void {
    if (this.posts.state.items.some(({ postId }) => postId === post.postId)) return;
    if (isShown) this.posts.begin(post);
    else this.posts.change((others) => [post, ...others]);
  }

  async #load(url: string): Promise<PostPage | null> {
    const page = await feedsRepository.getPostsApi(url);
    const isFirst = url === ApiUrl.feed();
    if (!page) return isFirst && this.posts.state.items.length === 0 ? this.#loadCopy() : null;
    if (isFirst) this.suggestions.begin(urlRepair(page.links.user_suggests));
    return takePage(page);
  }

  /** What the feed began with when it last had a connection. */
  async #loadCopy(): Promise<PostPage | null> {
    const page = await feedsRepository.getPostsDB();
    if (!page || page.contentMetadataList.length === 0) return null;
    showToastTimeOut();
    return { items: filterBlockedPageAndPost(page.contentMetadataList), more: page.links.more };
  }
}
