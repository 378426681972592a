import { Notifier } from "~/core/notifier";
import type { Outcome } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { request } from "../http/request";
import { loadPosts, type PostPage, postKey } from "./load-posts";
import type { Post } from "./post";

/** By time, or the liveliest of the week first. */
export type PostOrder = "latest" | "week";

/** The posts of a hashtag or sound in either order, and what the server tells of the hashtag or sound itself. */
export class SubjectPosts<Subject, Page extends PostPage> {
  readonly subject = new Notifier<Subject | null>(null);
  readonly lists: Readonly<Record<PostOrder, PagedList<Post>>>;

  constructor(load: (order: PostOrder) => Promise<Outcome<Page>>, subjectOf: (page: Page) => Subject | null) {
    const listOf = (order: PostOrder) =>
      new PagedList<Post>({
        // Only further pages have an address of their own.
        url: order,
        async load(url) {
          if (url !== order) return loadPosts(url, request);
          const page = await load(order);
          if (page.ok) tell(subjectOf(page.value));
          return page;
        },
        keyOf: postKey,
      });
    const tell = (subject: Subject | null) => subject && this.subject.set(subject);
    this.lists = { latest: listOf("latest"), week: listOf("week") };
  }

  close(): void {
    for (const list of Object.values(this.lists)) list.close();
  }
}
