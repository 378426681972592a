import { limiter } from "~/core/limiter";
import { done, type Outcome } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { accountEvents } from "~/data/events/account-events";
import { Page } from "~/data/people/page";
import { commentMade, comments } from "~/data/posts/comments";
import { Comment, type Post } from "~/data/posts/post";
import { posts } from "~/data/posts/posts";
import type { SeenIn } from "~/data/posts/seen-in";
import { session } from "~/data/session/session";

/** The comments of a post, and what the user does with them. Made anew each time that they are opened. */
export class PostComments {
  readonly list: PagedList<Comment>;
  readonly #stops: (() => void)[] = [];

  constructor(
    readonly post: Post,
    readonly seenIn: SeenIn,
  ) {
    this.list = new PagedList(comments.of(post));
  }

  start(): void {
    this.list.start();
    const { postId } = this.post;
    // The answer to the request and an event may both bring a comment, in either order.
    const stopMade = commentMade.listen(
      (made) => made?.postId === postId && this.list.add(made.comment, true),
    );
    const stopEvents = accountEvents.listen((event) => {
      if (event?.type === "po.newComment" && event.postId === postId) {
        const { body: message, creationTimestamp, creationTimestampUuid } = event;
        // Written with this account on another device.
        const page = Page.create({ pageId: session().userName });
        this.list.add(Comment.create({ message, creationTimestamp, creationTimestampUuid, page }), true);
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

  #exclude(uuid: string | null): void {
    limiter.count(this);
    this.list.change((all) => all.filter(({ creationTimestampUuid }) => creationTimestampUuid !== uuid));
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
