import { limiter } from "~/core/limiter";
import { Notifier } from "~/core/notifier";
import { done, mapped, type Outcome, succeeded } from "~/core/outcome";
import { api } from "~/core/server-address";
import { Turns } from "~/core/turns";
import { act, interactionsLoaded } from "../account/acts";
import { Interaction } from "../account/interaction";
import { likedPosts, reportedPosts, savedPosts } from "../account/interaction-sets";
import { setInteraction } from "../account/set-interaction";
import { dropFromCopies } from "../http/reply-copies";
import { as, request, sessionRequest } from "../http/request";
import { signedIn } from "../session/session";
import { listInserted } from "./list-insertions";
import { postMade } from "./made-posts";
import { loadOwnLatest } from "./own-latest";
import { Post } from "./post";
import { PostResponse } from "./post-lists";
import { type SeenIn, seenInForServer } from "./seen-in";

/** What can change about a post while it is on show somewhere. */
export interface PostState {
  readonly likeCount: number;
  readonly commentCount: number;
  readonly repostCount: number;
  readonly isLiked: boolean;
  readonly isSaved: boolean;
  readonly isReported: boolean;
  readonly isPublic: boolean;
  readonly isDeleted: boolean;
}

/** What is kept of a post. The user's own like isn't counted here: it counts as long as it stands. */
type Entry = Omit<PostState, "isLiked" | "isSaved" | "isReported" | "likeCount"> & {
  otherLikes: number;
  /** Whether one like of the server's count was taken for the user's own. */
  wasLiked: boolean;
};

const entries = new Map<string, Entry>();
/** The states as views have them; one is made anew when something about it has changed. */
const shown = new Map<string, PostState>();
type Mark = "isLiked" | "isSaved";
/** What the user has asked for last and the server hasn't answered yet. */
const wishes: Record<Mark, Map<string, { isOn: boolean }>> = { isLiked: new Map(), isSaved: new Map() };
const underWay = new Map<string, number>();
const turns = new Turns();

/** Told the id of every post whose state has changed. */
export const postChanged = new Notifier<string>("");

const marksOf = (postId: string) => ({
  isLiked: wishes.isLiked.get(postId)?.isOn ?? likedPosts.has(postId),
  isSaved: wishes.isSaved.get(postId)?.isOn ?? savedPosts.has(postId),
  isReported: reportedPosts.has(postId),
});

function fromReply({ postId, staticMetadata, dynamicMetadata }: Post): Entry {
  const wasLiked = likedPosts.has(postId);
  return {
    otherLikes: (dynamicMetadata?.likeCount ?? 0) - (wasLiked ? 1 : 0),
    wasLiked,
    commentCount: dynamicMetadata?.commentCount ?? 0,
    repostCount: dynamicMetadata?.repostCount ?? 0,
    isPublic: staticMetadata?.isPublic ?? false,
    isDeleted: false,
  };
}

function stateOf(postId: string, { otherLikes, wasLiked: _, ...rest }: Entry): PostState {
  const marks = marksOf(postId);
  return { ...rest, ...marks, likeCount: Math.max(0, otherLikes) + (marks.isLiked ? 1 : 0) };
}

function show(postId: string): void {
  const entry = entries.get(postId);
  if (!entry) return;
  shown.set(postId, stateOf(postId, entry));
  postChanged.set(postId);
}

/** Shows the mark that the user has set, and sends it once what was asked before has its answer. */
async function setMark(
  postId: string,
  mark: Mark,
  isOn: boolean,
  send: Parameters<typeof setInteraction>[3],
): Promise<Outcome> {
  const set = mark === "isLiked" ? likedPosts : savedPosts;
  const wish = { isOn };
  const isLast = () => wishes[mark].get(postId) === wish;
  wishes[mark].set(postId, wish);
  show(postId);
  const outcome = await turns.take(`${mark} ${postId}`, async () =>
    isLast() ? posts.during(postId, () => setInteraction(set, postId, isOn, send)) : done,
  );
  // Whoever has changed their mind since waits for that alone.
  if (!isLast()) return done;
  wishes[mark].delete(postId);
  show(postId);
  return outcome;
}

/** Posts whose repost got no answer and may be there all the same, each with the ids that were known before it. */
const doubtful = new Map<string, ReadonlySet<string>>();

/** The user's latest repost of a post, unless it was known before. */
const findRepost = async (original: string, known: ReadonlySet<string>): Promise<Outcome<Post | null>> =>
  mapped(
    await loadOwnLatest(),
    ({ posts }) =>
      posts.find(
        ({ postId, staticMetadata }) => staticMetadata?.mainPostId === original && !known.has(postId),
      ) ?? null,
  );

/**
 * Posts by id, and what the user does with them. Lists keep posts as they were loaded; what changes lives here, once,
 * and every view reads a post through it. So a like shows everywhere, and no count moves twice.
 */
export const posts = {
  /** Takes in freshly loaded posts. Where an act is still under way, the entry stays as the user sees it. */
  add(loaded: readonly Post[]): void {
    for (const post of loaded) {
      if (underWay.has(post.postId)) continue;
      entries.set(post.postId, fromReply(post));
      // Nobody shows the others yet.
      if (shown.has(post.postId)) show(post.postId);
    }
  },

  has: (postId: string): boolean => entries.has(postId),

  of(post: Post): PostState {
    const { postId } = post;
    let state = shown.get(postId);
    if (!state) {
      const entry = entries.get(postId) ?? fromReply(post);
      state = stateOf(postId, entry);
      entries.set(postId, entry);
      shown.set(postId, state);
    }
    return state;
  },

  /** Loads a post anew. Refused with 404 when it is no longer there. */
  async load(postId: string, ask = request): Promise<Outcome<Post>> {
    const loaded = await ask({
      url: api`content_metadata/get_metadata/${postId}`,
      read: (reply) => PostResponse.fromJson(reply.json)?.post ?? null,
    });
    if (loaded.ok) posts.add([loaded.value]);
    else if (loaded.status === 404) posts.drop(postId);
    return loaded;
  },

  /** Changes a post that is known here; others are read from the server when they are shown. */
  change(postId: string, change: (state: Entry) => Partial<Entry>): void {
    const entry = entries.get(postId);
    if (!entry) return;
    entries.set(postId, { ...entry, ...change(entry) });
    show(postId);
  },

  /** Notes that a post has been deleted, whoever did it. A start without a connection doesn't bring it back. */
  drop(postId: string): void {
    posts.change(postId, () => ({ isDeleted: true }));
    dropFromCopies(postId);
  },

  /** Keeps replies from overwriting a post until `work` has ended, whatever its end. */
  async during<Result>(postId: string, work: () => Promise<Result>): Promise<Result> {
    underWay.set(postId, (underWay.get(postId) ?? 0) + 1);
    try {
      return await work();
    } finally {
      const left = underWay.get(postId)! - 1;
      if (left > 0) underWay.set(postId, left);
      else underWay.delete(postId);
    }
  },

  /** Likes a post, or takes the like back. The user sees it at once; the server's refusal turns it round again. */
  async setLiked(post: Post, isLiked: boolean, seenIn: SeenIn): Promise<Outcome> {
    const { postId, staticMetadata } = post;
    // Taps in the meantime do nothing: nobody could tell which of them would count.
    if (wishes.isLiked.has(postId)) return done;
    const tooOften = limiter.refuses(post);
    if (tooOften) return tooOften;
    const owner = staticMetadata?.page?.pageId ?? "";
    return setMark(postId, "isLiked", isLiked, async (like) => {
      const answer = await (like
        ? sessionRequest({
            method: "POST",
            url: api`me/unlike`,
            body: { creationTimestampUuid: like.creationTimestampUuid, id: like.id },
            success: [200, 404],
          })
        : sessionRequest({
            method: "POST",
            url: api`me/like/${owner}/${postId}`,
            body: seenInForServer(seenIn),
            read: as(Interaction),
          }));
      if (answer.ok) limiter.count(post);
      return answer;
    });
  },

  /** Puts a post among the saved ones, or takes it off them. */
  async setSaved(post: Post, isSaved: boolean, seenIn: SeenIn): Promise<Outcome> {
    const { postId } = post;
    const wasSaved = savedPosts.has(postId);
    const outcome = await setMark(postId, "isSaved", isSaved, (save) =>
      save
        ? sessionRequest({
            method: "POST",
            url: api`me/remove_saved_post`,
            body: { creationTimestampUuid: save.creationTimestampUuid, postId: save.id },
            success: [200, 404],
          })
        : sessionRequest({
            method: "POST",
            url: api`me/add_saved_post`,
            body: { postId, ...seenInForServer(seenIn) },
            read: as(Interaction),
          }),
    );
    if (isSaved && !wasSaved && savedPosts.has(postId)) listInserted.set({ type: "savedPost", post });
    return outcome;
  },

  /** `category` is the place of the reason in the list that the user chose from. The post is hidden from then on. */
  async report(postId: string, category: number, description: string, seenIn: SeenIn): Promise<Outcome> {
    const body = { category: String(category), description, postId, ...seenInForServer(seenIn) };
    const outcome = await act(() => sessionRequest({ method: "POST", url: api`me/report_post`, body }));
    if (outcome.ok) reportedPosts.add(postId);
    // It may have arrived although the answer was lost.
    return reportedPosts.has(postId) ? done : outcome;
  },

  /** Deletes the user's own post. */
  async remove(post: Post): Promise<Outcome> {
    const { postId, staticMetadata } = post;
    const outcome = await sessionRequest({ method: "POST", url: api`me/delete_post`, body: { postId } });
    if (outcome.ok) posts.drop(postId);
    // It may be gone all the same.
    else await posts.load(postId);
    if (!posts.of(post).isDeleted) return outcome;
    const { repost, mainPostId } = staticMetadata ?? {};
    if (repost && mainPostId) {
      posts.change(mainPostId, ({ repostCount }) => ({ repostCount: Math.max(0, repostCount - 1) }));
    }
    return done;
  },

  /** Shows a post to everybody, or to followers alone. Refused with 417 when it was changed a short time ago. */
  async setPublic(postId: string, isPublic: boolean): Promise<Outcome> {
    const url = isPublic
      ? api`me/post_change_privacy/to_public/${postId}`
      : api`me/post_change_privacy/to_private/${postId}`;
    const outcome = await sessionRequest({ method: "POST", url });
    if (outcome.ok) posts.change(postId, () => ({ isPublic }));
    // It may be so all the same, by an earlier try whose answer was lost.
    else await posts.load(postId);
    return entries.get(postId)?.isPublic === isPublic ? done : outcome;
  },

  /** Repeats a post on the user's own page. Whoever repeats a repost repeats the original. */
  async repost({ postId, staticMetadata }: Post): Promise<Outcome<Post>> {
    const original = (staticMetadata?.repost && staticMetadata.mainPostId) || postId;
    const before = doubtful.get(original);
    const found = before ? await findRepost(original, before) : succeeded(null);
    if (!found.ok) return found;
    const made = found.value
      ? succeeded(found.value)
      : await posts.during(original, () =>
          sessionRequest({ method: "POST", url: api`me/repost/${original}`, read: as(Post) }),
        );
    if (!made.ok) {
      if (made.why === "offline" && !before) doubtful.set(original, new Set(entries.keys()));
      return made;
    }
    doubtful.delete(original);
    posts.add([made.value]);
    posts.change(original, ({ repostCount }) => ({ repostCount: repostCount + 1 }));
    postMade.set(made.value);
    return made;
  },
};

/** The marks of all posts follow what the account has done, whoever learnt of it. */
function readMarks(): void {
  for (const [postId, state] of shown) {
    const { isLiked, isSaved, isReported } = marksOf(postId);
    if (isLiked !== state.isLiked || isSaved !== state.isSaved || isReported !== state.isReported)
      show(postId);
  }
}
for (const { changed } of [likedPosts, savedPosts, reportedPosts]) changed.listen(readMarks);
// What the account had done without an answer may have been counted wrongly until now.
interactionsLoaded.listen(() => {
  for (const [postId, { wasLiked }] of entries) {
    if (wasLiked !== likedPosts.has(postId)) void posts.load(postId);
  }
});
// A guest's posts stay on the screen when they sign in. Until then the account's own likes counted as those of others.
signedIn.listen(() => {
  for (const postId of entries.keys()) {
    if (shown.get(postId)?.isLiked || !likedPosts.has(postId)) continue;
    posts.change(postId, ({ otherLikes }) => ({ otherLikes: otherLikes - 1 }));
  }
  readMarks();
});
