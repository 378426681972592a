import { ApiUrl, urlRepair } from "~/core/api-url";
import { type ListPage, PagedListBloc } from "~/core/paged-list";
import { showToast, showTopToast } from "~/core/toast";
import { text } from "~/core/translations";
import { type Place, postRepository } from "~/data/api/post-repository";
import { type ContentsEvent, updateContents } from "~/data/events/update-contents";
import { Page } from "~/data/models/page";
import { Comment, type ContentMetadata } from "~/data/models/post";
import { posts } from "~/data/posts";
import { profilePicture } from "~/data/profile-picture";
import { session } from "~/data/session";

type Change = (comments: readonly Comment[]) => readonly Comment[];

/** So many comments may come and go while the list is open; then the user has to wait. */
const mostChanges = 6;

const keyOf = ({ creationTimestampUuid, creationTimestamp, page }: Comment) =>
  creationTimestampUuid ?? `${page?.pageId} ${creationTimestamp}`;

/** A comment that the account has written on another device. */
function ownComment(event: Extract<ContentsEvent, { type: "po.newComment" }>): Comment {
  const { userName } = session();
  const links = { recent: ApiUrl.profile(userName), profilePicture: profilePicture.link || null };
  const { body, creationTimestamp, creationTimestampUuid } = event;
  const page = Page.create({ pageId: userName, links });
  return Comment.create({ message: body, creationTimestamp, creationTimestampUuid, page });
}

/** The comments of a post, and what the user does with them. Made anew each time that they are opened. */
export class PostComments {
  readonly list: PagedListBloc<Comment>;
  #changeCount = 0;
  /** What has changed while a page was on its way; it may not know of that. */
  #sinceRequest: Change[] = [];
  readonly #stopListening = updateContents.listen((event) => {
    if (event?.type === "po.newComment" && event.postId === this.post.postId)
      this.#include(ownComment(event));
    if (event?.type === "po.removeComment" && event.postId === this.post.postId) {
      this.#exclude(event.creationTimestampUuid);
    }
  });

  constructor(
    readonly post: ContentMetadata,
    readonly place: Place,
  ) {
    const { links, comments = [] } = post.dynamicMetadata ?? {};
    const url = urlRepair(links?.comments);
    this.list = new PagedListBloc({
      keyOf,
      load: (url) => this.#load(url),
      ...(url ? { url } : { start: { items: comments, more: null } }),
    });
  }

  close(): void {
    this.#stopListening();
    this.list.close();
  }

  async #load(url: string): Promise<ListPage<Comment> | null> {
    this.#sinceRequest = [];
    const reply = await postRepository.getComments(url);
    if (!reply) return null;
    const items = this.#sinceRequest.reduce<readonly Comment[]>((all, change) => change(all), reply.comments);
    return { items, more: reply.links.more };
  }

  /** The answer to the request and an event may both bring a comment, in either order. */
  #include(comment: Comment): void {
    const isThere = (all: readonly Comment[]) => all.some((other) => keyOf(other) === keyOf(comment));
    if (isThere(this.list.state.items)) return;
    this.#changeCount++;
    this.#sinceRequest.push((all) => (isThere(all) ? all : [comment, ...all]));
    this.list.begin(comment);
  }

  #exclude(uuid: string | null): void {
    const change: Change = (all) => all.filter(({ creationTimestampUuid }) => creationTimestampUuid !== uuid);
    this.#changeCount++;
    this.#sinceRequest.push(change);
    this.list.change(change);
  }

  /** False when the comment isn't there, and its text is still the user's to send. */
  async add(message: string): Promise<boolean> {
    if (this.#changeCount >= mostChanges) {
      showToast(text("Keep Calm and Try Again Later!"));
      return false;
    }
    const { postId, staticMetadata } = this.post;
    const comment = Comment.create({ message, page: staticMetadata?.page });
    const stored = await posts.during(postId, () => postRepository.addComment(comment, postId, this.place));
    if (!stored) {
      showToast(text("Something were Wrong! please try again"));
      return false;
    }
    posts.change(postId, ({ commentCount }) => ({ commentCount: commentCount + 1 }));
    this.#include(stored);
    return true;
  }

  async delete({ creationTimestampUuid }: Comment): Promise<void> {
    const { postId } = this.post;
    const status = await posts.during(postId, () =>
      postRepository.deleteComment(postId, creationTimestampUuid ?? ""),
    );
    if (status === null) return showTopToast("Check your Internet Connection and try again.");
    if (status !== 200) {
      showTopToast("Not Found");
      return this.list.add({ type: "Refresh" });
    }
    posts.change(postId, ({ commentCount }) => ({ commentCount: Math.max(0, commentCount - 1) }));
    this.#exclude(creationTimestampUuid);
    showTopToast("delete comment");
  }

  /** The owner of the post may delete every comment, others their own. */
  canDelete({ page, creationTimestampUuid }: Comment): boolean {
    const { userName } = session();
    const owners = [this.post.staticMetadata?.page?.pageId, page?.pageId];
    return userName !== "" && creationTimestampUuid !== null && owners.includes(userName);
  }
}
