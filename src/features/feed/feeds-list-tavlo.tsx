import {
  memo,
  useCallback,
  useDeferredValue,
  useEffect,
  useLayoutEffect,
  useMemo,
  useState,
  useSyncExternalStore,
} from "react";
import type { Notifier } from "~/core/notifier";
import type { PagedListBloc } from "~/core/paged-list";
import { showToast } from "~/core/toast";
import { text } from "~/core/translations";
import type { Place } from "~/data/api/post-repository";
import { updateContents } from "~/data/events/update-contents";
import type { ContentMetadata } from "~/data/models/post";
import type { ProfileResponseSuggestion } from "~/data/models/profile";
import { useIsInView, useJumpTopOfList } from "~/ui/navigation";
import { PreloadPageController } from "~/ui/pager/preload-page-controller";
import { PreloadPageView } from "~/ui/pager/preload-page-view";
import { useBloc } from "~/ui/use-notifier";
import { PostItem, type PostItemProps } from "../post/post-item";
import { type FeedItem, isPost, isSuggestion, itemKey } from "./feed-item";
import { NextPost } from "./next-post";
import { PullDown } from "./pull-down";
import { SuggestionFeed } from "./suggestion-feed";
import { useFirstPage } from "./use-first-page";

/** The next posts are asked for when only so many are left. */
const reserve = 4;
/** A feed begins with at least so many, however few the server gives at once. */
const fewest = 18;
/** The way back to the top passes no more posts than these. */
const longestWay = 10;

interface FeedsListTavloProps {
  /** What is shown of the list, and what stands between its posts. At least one. */
  items: readonly FeedItem[];
  list: PagedListBloc<ContentMetadata>;
  /** How the list names itself at one of its places, for what the user does there. */
  placeOf: (index: number) => Place;
  /** Names the post that the user watches. */
  inView: Notifier<string>;
  startIndex?: number;
  /** Without it the list can't be pulled down. */
  onRefresh?: () => void;
  /** Told of every suggested user who comes onto the screen. */
  onUserShown?: (user: ProfileResponseSuggestion) => void;
}

/** Posts one above the other, each over the whole screen. */
export function FeedsListTavlo(props: FeedsListTavloProps) {
  const { items, list, placeOf, inView, startIndex = 0, onRefresh, onUserShown } = props;
  const { hasMore, busy, moreFailed, round } = useBloc(list);
  const [controller] = useState(() => new PreloadPageController(startIndex));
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
  const loadMore = useCallback(() => list.add({ type: "LoadMore" }), [list]);
  useEffect(() => {
    if (isNearEnd && hasMore && !busy && !moreFailed) loadMore();
  }, [loadMore, isNearEnd, hasMore, busy, moreFailed]);

  const isOnScreen = useIsInView();
  useEffect(() => {
    if (!isOnScreen) return;
    return updateContents.listen((event) => {
      const isHere = event?.type === "po.deleted" && items.some((item) => itemKey(item) === event.postId);
      if (isHere) showToast(text("another user delete post with this account"));
    });
  }, [items, isOnScreen]);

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
      if (!item) return <NextPost hasFailed={moreFailed} onRetry={loadMore} />;
      if (isSuggestion(item)) return <SuggestionFeed suggestions={item} onShown={onUserShown} />;
      return (
        <FeedPost
          key={item.postId}
          post={item}
          neighbours={[items[index + 1], items[index - 1]].filter(isPost)}
          place={placeOf(index)}
          inView={inView}
          onEnd={goOn}
        />
      );
    };
  }, [items, firstPage, controller, placeOf, inView, moreFailed, loadMore, onUserShown]);

  const pages = (
    <PreloadPageView
      label={text("Posts")}
      scrollDirection="vertical"
      controller={controller}
      pageCount={items.length + (hasMore ? 1 : 0)}
      firstPage={firstPage}
      pageBuilder={buildPage}
      onPageChanged={watch}
      preloadCount={1}
    />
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
    last.place.env === next.place.env &&
    last.place.envObject === next.place.envObject &&
    last.neighbours.length === next.neighbours.length &&
    last.neighbours.every((neighbour, index) => neighbour === next.neighbours[index]),
);

/**
 * Drawn anew when it comes into view or leaves it, not with every post that does, and in the pauses of the swipe that
 * moves it.
 */
function FeedPost({ inView, ...item }: FeedPostProps) {
  const isInView = useSyncExternalStore(inView.listen, () => inView.value === item.post.postId);
  return <SteadyPost {...item} isInView={useDeferredValue(isInView)} />;
}
