import { limiter } from "~/core/limiter";
import { done, type Outcome } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { session } from "~/data/account/session";
import { accountEvents } from "~/data/events/account-events";
import { Page } from "~/data/people/page";
import { commentMade, comments } from "~/data/posts/comments";
import { Comment, type Post } from "~/data/posts/post";
import { posts } from "~/data/posts/posts";
import type { SeenIn } from "~/data/posts/seen-in";

type Change = (comments: readonly Comment[]) => readonly Comment[];

/** The comments of a post, and what the user does with them. Made anew each time that they are opened. */
export class PostComments {
  readonly list: PagedList<Comment>;
  /** What has changed while a page was on its way; it may not know of that. */
  #sinceRequest: Change[] = [];
  readonly #stops: (() => void)[] = [];

  constructor(
    readonly post: Post,
    readonly seenIn: SeenIn,
  ) {
    const source = comments.of(post);
    this.list = new PagedList({
      ...source,
      load: async (url) => {
        this.#sinceRequest = [];
        const page = await source.load(url);
        if (!page.ok) return page;
        const items = this.#sinceRequest.reduce((all, change) => change(all), page.value.items);
        return { ok: true, value: { ...page.value, items } };
      },
    });
  }

  start(): void {
    this.list.start();
    const { postId } = this.post;
    const stopMade = commentMade.listen((made) => made?.postId === postId && this.#include(made.comment));
    const stopEvents = accountEvents.listen((event) => {
      if (event?.type === "po.newComment" && event.postId === postId) {
        const { body: message, creationTimestamp, creationTimestampUuid } = event;
        // Written with this account on another device.
        const page = Page.create({ pageId: session().userName });
        this.#include(Comment.create({ message, creationTimestamp, creationTimestampUuid, page }));
      }
      if (event?.type === "po.removeComment" && event.postId === postId) {
        this.#exclude(event.creationTimestampUuid);
      }
    });
    this.#stops.push(stopMade, stopEvents);
  }

  close(): void {
    for (const stop of this.#stops) stop();
    this.list.close();
  }

  /** The answer to the request and an event may both bring a comment, in either order. */
  #include(comment: Comment): void {
    const { keyOf, state } = this.list;
    const isThere = (all: readonly Comment[]) => all.some((other) => keyOf(other) === keyOf(comment));
    if (isThere(state.value.items)) return;
    this.#sinceRequest.push((all) => (isThere(all) ? all : [comment, ...all]));
    this.list.begin(comment);
  }

  #exclude(uuid: string | null): void {
    const change: Change = (all) => all.filter(({ creationTimestampUuid }) => creationTimestampUuid !== uuid);
    limiter.count(this);
    this.#sinceRequest.push(change);
    this.list.change(change);
  }

  /** From then on it is on its way, whatever becomes of the connection. */
  async add(message: string): Promise<Outcome> {
    const tooOften = limiter.refuses(this);
    if (tooOften) return tooOften;
    limiter.count(this);
    await comments.add(this.post, message, this.seenIn);
    return done;
  }

  async delete({ creationTimestampUuid }: Comment): Promise<Outcome> {
    const removed = await comments.remove(this.post.postId, creationTimestampUuid ?? "");
    if (removed.ok) this.#exclude(creationTimestampUuid);
    else {
      // Others may have changed the list meanwhile, and a lost answer may have been a yes.
      void this.list.refresh();
      void posts.load(this.post.postId);
    }
    return removed;
  }

  /** The owner of the post may delete every comment, others their own. */
  canDelete({ page, creationTimestampUuid }: Comment): boolean {
    const { userName } = session();
    const owners = [this.post.staticMetadata?.page?.pageId, page?.pageId];
    return userName !== "" && creationTimestampUuid !== null && owners.includes(userName);
  }
}
