import { listenToAll, Notifier } from "~/core/notifier";
import { mapped, type Outcome, refused } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { withoutTemplate } from "~/core/server-address";
import { followedPages } from "~/data/account/interaction-sets";
import { accountEvents } from "~/data/events/account-events";
import { newNotification, notificationDot } from "~/data/notifications/notifications";
import { ownPageChanged } from "~/data/people/own-page";
import {
  changeKeptProfile,
  keptProfile,
  loadOwnPage,
  loadProfile,
  loadProfilePosts,
  type ProfileResponse,
  type ProfileStatics,
  profileUrl,
} from "~/data/people/profile";
import { followerChanged, type LoadedPage, relationChanged, relations } from "~/data/people/relations";
import { type PostPage, postKey } from "~/data/posts/load-posts";
import { postMade, storyMade } from "~/data/posts/made-posts";
import type { Post } from "~/data/posts/post";
import { postChanged, posts } from "~/data/posts/posts";
import { session, signedIn } from "~/data/session/session";
import { stories } from "~/data/stories/stories";
import type { StoryMetadata } from "~/data/stories/story";
import { startWithKept } from "~/ui/lists/start-with-kept";
import { PageBlock } from "~/ui/people/page-block";

interface ProfileState {
  /** Null until it has come. */
  page: ProfileStatics | null;
  stories: readonly StoryMetadata[];
}

type Access = "friend" | "stranger" | "blocked";
type Count = "postsCount" | "followersCount";

/** A page as it is now: what it tells about itself, its stories and its posts. */
export class Profile {
  readonly state = new Notifier<ProfileState>({ page: null, stories: [] });
  readonly posts: PagedList<Post>;
  /** What the user is to the page is read by this. */
  readonly named: LoadedPage;
  readonly block: PageBlock;
  /** Whether the followers on show include the user. */
  #isCounted = false;
  /** The latest question for the page alone; the answer to an earlier one comes too late. */
  #asked: object | null = null;
  /** Posts that were made while the first page was on its way: it may not know of them. */
  #madeSince: Post[] = [];
  /** What the posts on show were loaded with. */
  #access: Access = "friend";
  #listening: (() => void)[] = [];

  constructor(
    readonly pageId: string,
    /** The page's own link, where a reply has named it. */
    url?: string | null,
  ) {
    this.named = { pageId, hasBlockedByUser: false };
    this.block = new PageBlock(this.named);
    const first = withoutTemplate(url) || profileUrl(pageId);
    this.posts = new PagedList({
      url: first,
      load: (next) => (next === first ? this.#loadFirst(first) : loadProfilePosts(pageId, next)),
      keyOf: postKey,
    });
  }

  get isOwn(): boolean {
    return session().hasToken && session().userName === this.pageId;
  }

  /** A private page shows itself to those who follow it. */
  get mayWatch(): boolean {
    const { isFollowing, isBlocked } = relations.of(this.named);
    return !isBlocked && (this.isOwn || isFollowing || this.state.value.page?.isPublic !== false);
  }

  get #accessNow(): Access {
    if (relations.of(this.named).isBlocked) return "blocked";
    return this.mayWatch ? "friend" : "stranger";
  }

  start(): void {
    this.#listening = [
      relationChanged.listen((pageId) => pageId === this.pageId && this.#followRelation()),
      listenToAll(followedPages.changed, followerChanged)(() => void this.#loadOwn()),
      notificationDot.listen(({ hasNewNotification }) => {
        // Of new followers nothing else tells. Several notifications may have come before the user sees them.
        if (!hasNewNotification || newNotification.value?.type === "FOLLOW") void this.#loadOwn();
      }),
      // What was loaded for a guest may lack something.
      signedIn.listen(() => void this.posts.refresh()),
      postMade.listen((post) => post && this.#addPost(post)),
      accountEvents.listen((event) => {
        if (event?.type === "po.newPost") this.#addPost(event.contentMetadata);
        // The event doesn't tell all of it.
        if (event?.type === "pg.profileUpdated") void this.#loadOwn();
      }),
      postChanged.listen((postId) => this.#dropDeleted(postId)),
      storyMade.listen((story) => {
        if (story && this.isOwn) this.#set({ stories: [story, ...this.state.value.stories] });
      }),
      ownPageChanged.listen((change) => {
        if (!this.isOwn) return;
        this.#changePage(change);
        // Its posts may have become private or public along with it.
        if ("isPublic" in change) void this.posts.refresh();
      }),
    ];
    this.#listening.push(startWithKept(this.posts, () => this.#kept()));
  }

  close(): void {
    for (const stop of this.#listening) stop();
    this.#asked = null;
    this.posts.close();
  }

  /** The own page as it was last. */
  async #kept(): Promise<PostPage | null> {
    const pages = this.isOwn ? await keptProfile() : [];
    const [first] = pages;
    if (!first?.pageStatisticsResource || this.posts.state.value.isLoaded) return null;
    this.#take(first);
    const items = pages.flatMap(({ contentMetadataResources }) => contentMetadataResources?.content ?? []);
    return { items, more: pages.at(-1)!.links.more };
  }

  async #loadFirst(url: string): Promise<Outcome<PostPage>> {
    this.#madeSince = [];
    const loaded = await loadProfile(this.pageId, url);
    if (loaded.ok && !loaded.value.pageStatisticsResource?.name) return refused(200);
    return mapped(loaded, (profile) => {
      this.#take(profile);
      const items = profile.contentMetadataResources?.content ?? [];
      const missing = this.#madeSince.filter((made) => !items.some(({ postId }) => postId === made.postId));
      this.#count("postsCount", missing.length);
      return { items, more: profile.links.more };
    });
  }

  #take({ pageStatisticsResource: page, storyResources }: ProfileResponse): void {
    this.#isCounted = relations.of(this.named).isFollowing;
    this.#set({ page, stories: stories.add(this.pageId, storyResources?.content ?? []) });
    this.#access = this.#accessNow;
  }

  #followRelation(): void {
    const { isFollowing } = relations.of(this.named);
    if (isFollowing !== this.#isCounted) this.#count("followersCount", isFollowing ? 1 : -1);
    this.#isCounted = isFollowing;
    const access = this.#accessNow;
    if (access === this.#access) return;
    this.#access = access;
    if (access === "stranger") {
      this.posts.clear();
      this.#set({ stories: [] });
    }
    // The server knows what a stranger may see.
    if (access !== "blocked") void this.posts.refresh();
  }

  /** Whether the counts of the user's own page include what another device tells of, only the server knows. */
  async #loadOwn(): Promise<void> {
    if (!this.isOwn) return;
    const request = {};
    this.#asked = request;
    const page = await loadOwnPage();
    if (page.ok && this.#asked === request) this.#changePage(page.value);
  }

  #addPost(post: Post): void {
    if (post.staticMetadata?.page?.pageId !== this.pageId) return;
    this.#madeSince.push(post);
    if (this.posts.add(post)) this.#count("postsCount", 1);
  }

  #dropDeleted(postId: string): void {
    const isGone = (post: Post) => post.postId === postId && posts.of(post).isDeleted;
    if (!this.posts.state.value.items.some(isGone)) return;
    this.posts.change((items) => items.filter((post) => !isGone(post)));
    this.#count("postsCount", -1);
  }

  #count(name: Count, added: number): void {
    const count = this.state.value.page?.[name];
    if (added && typeof count === "number") this.#changePage({ [name]: Math.max(0, count + added) });
  }

  #changePage(change: Partial<ProfileStatics>): void {
    const { page } = this.state.value;
    if (page) this.#set({ page: { ...page, ...change } });
    if (this.isOwn) changeKeptProfile(change);
  }

  #set(part: Partial<ProfileState>): void {
    this.state.set({ ...this.state.value, ...part });
  }
}
