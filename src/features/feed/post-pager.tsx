import {
  memo,
  type ReactNode,
  useCallback,
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useState,
  useSyncExternalStore,
} from "react";
import type { Notifier } from "~/core/notifier";
import type { PagedList } from "~/core/paged-list";
import { showToast } from "~/core/toast";
import { accountEvents } from "~/data/events/account-events";
import type { ProfileResponseSuggestion } from "~/data/people/profile";
import type { Post } from "~/data/posts/post";
import type { SeenIn } from "~/data/posts/seen-in";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { useIsInView, useJumpTopOfList } from "~/ui/navigation/navigation";
import { Pager } from "~/ui/pager/pager";
import { PagerController } from "~/ui/pager/pager-controller";
import { Told } from "~/ui/text/told";
import { PostItem, type PostItemProps } from "../post/post-item";
import { type FeedItem, isPost, isSuggestion, itemKey } from "./feed-item";
import { text } from "./first-texts";
import { NextPost } from "./next-post";
import { PullDown } from "./pull-down";
import { Suggestions } from "./suggestions";
import { useFirstPage } from "./use-first-page";

/** The next posts are asked for when only so many are left. */
const reserve = 4;
/** A feed begins with at least so many, however few the server gives at once. */
const fewest = 18;
/** The way back to the top passes no more posts than these. */
const longestWay = 10;

interface PostPagerProps {
  /** What is shown of the list, and what stands between its posts. At least one. */
  items: readonly FeedItem[];
  list: PagedList<Post>;
  /** Where a post counts as seen by its place in the list, for what the user does there. */
  seenAt: (index: number) => SeenIn;
  /** Names the post that the user watches. */
  inView: Notifier<string>;
  startIndex?: number;
  /** Without it the list can't be pulled down. */
  onRefresh?: () => void;
  /** Told of every suggested user who comes onto the screen. */
  onUserShown?: (user: ProfileResponseSuggestion) => void;
  /** Lies over the posts. */
  children?: ReactNode;
}

/** Posts one above the other, each over the whole screen. */
export function PostPager(props: PostPagerProps) {
  const { items, list, seenAt, inView, startIndex = 0, onRefresh, onUserShown } = props;
  const { hasMore, busy, failure, round } = useNotifier(list.state);
  const [controller] = useState(() => new PagerController(startIndex));
  const firstPage = useFirstPage(items, round, inView);

  const watch = useCallback(
    (page: number) => {
      const key = itemKey(items[page - firstPage]);
      if (key !== inView.value) inView.set(key);
    },
    [items, firstPage, inView],
  );
  useLayoutEffect(() => watch(Math.round(controller.moved.value)), [controller, watch]);

  const isNearEnd = useSyncExternalStore(
    inView.listen,
    () => items.length < Math.max(fewest, controller.moved.value - firstPage + 1 + reserve),
  );
  useEffect(() => {
    if (isNearEnd && hasMore && !busy && !failure) void list.loadMore();
  }, [list, isNearEnd, hasMore, busy, failure]);

  const isOnScreen = useIsInView();
  const isHere = useEffectEvent(
    (postId: string | null) => isOnScreen && items.some((item) => itemKey(item) === postId),
  );
  useEffect(
    () =>
      accountEvents.listen((event) => {
        if (event?.type !== "po.deleted" || !isHere(event.postId)) return;
        showToast(text("You deleted a post on another device."));
      }),
    [],
  );

  useJumpTopOfList(() => {
    const isFar = controller.moved.value - firstPage > longestWay;
    if (isFar) controller.jumpToPage(firstPage + longestWay);
    void controller.animateToPage(firstPage, isFar ? 3000 : 1000);
  });

  const buildPage = useMemo(() => {
    const goOn = () => {
      // Suggested users would hold it up for good.
      const next = items.findIndex(
        (item, index) => isPost(item) && firstPage + index > controller.moved.value,
      );
      void controller.animateToPage(firstPage + Math.max(0, next), 500);
    };
    return (page: number) => {
      const index = page - firstPage;
      const item = items[index];
      if (!item) return <NextPost failure={failure} onRetry={() => void list.loadMore()} />;
      if (isSuggestion(item)) return <Suggestions suggestions={item} onShown={onUserShown} />;
      return (
        <FeedPost
          key={item.postId}
          post={item}
          neighbours={[items[index + 1], items[index - 1]].filter(isPost)}
          seenIn={seenAt(index)}
          inView={inView}
          onEnd={goOn}
        />
      );
    };
  }, [items, firstPage, controller, seenAt, inView, list, failure, onUserShown]);

  const pages = (
    <Pager
      label={text("Posts")}
      direction="vertical"
      controller={controller}
      pageCount={items.length + (hasMore ? 1 : 0)}
      firstPage={firstPage}
      renderPage={buildPage}
      onChange={watch}
      pagesAhead={1}
      steps={{ next: text("Next post"), previous: text("Previous post") }}
    >
      <InView items={items} inView={inView} />
      {props.children}
    </Pager>
  );
  if (!onRefresh) return pages;
  return (
    <PullDown
      controller={controller}
      firstPage={firstPage}
      isRefreshing={busy === "refreshing"}
      onRefresh={onRefresh}
    >
      {pages}
    </PullDown>
  );
}

type FeedPostProps = Omit<PostItemProps, "isInView"> & { inView: Notifier<string> };

/** The pager builds its pages anew with every swipe; most of the time nothing about a post has changed. */
const SteadyPost = memo(
  PostItem,
  (last, next) =>
    last.post === next.post &&
    last.isInView === next.isInView &&
    last.onEnd === next.onEnd &&
    last.seenIn.list === next.seenIn.list &&
    last.seenIn.about === next.seenIn.about &&
    last.neighbours.length === next.neighbours.length &&
    last.neighbours.every((neighbour, index) => neighbour === next.neighbours[index]),
);

/**
 * Drawn anew when it comes into view or leaves it, not with every post that does, and in the pauses of the swipe that
 * moves it.
 */
function FeedPost({ inView, ...item }: FeedPostProps) {
  const isInView = useSyncExternalStore(inView.listen, () => inView.value === item.post.postId);
  // A new one waits, too: who is back at the last post before that has heard of it would wait for its video for good.
  return <SteadyPost {...item} isInView={useDeferredValue(isInView, false)} />;
}

/** Says whose post has come into view, and what they say. */
function InView({ items, inView }: Pick<PostPagerProps, "items" | "inView">) {
  const key = useSyncExternalStore(inView.listen, () => inView.value);
  const item = useDeferredValue(items.find((item) => itemKey(item) === key));
  const { page, title } = (item && isPost(item) && item.staticMetadata) || {};
  return (
    <Told>
      {page?.pageId} {title}
    </Told>
  );
}
