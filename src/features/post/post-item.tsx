import {
  memo,
  useCallback,
  useDeferredValue,
  useEffect,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
} from "react";
import { text } from "~/core/translations";
import type { Place } from "~/data/api/post-repository";
import type { Content, ContentMetadata } from "~/data/models/post";
import { relationChanged, relations } from "~/data/relations";
import { slideShow } from "~/data/slide-show";
import { useIsInView } from "~/ui/navigation";
import { PreloadPageController } from "~/ui/pager/preload-page-controller";
import { PreloadPageView } from "~/ui/pager/preload-page-view";
import { ScrollingPageIndicator } from "~/ui/pager/scrolling-page-indicator";
import { usePost } from "~/ui/posts/use-post";
import { CaptionFeedList } from "./caption-feed-list";
import { DoubleTapLike } from "./double-tap-like";
import { ImagePostItem } from "./image-post-item";
import { addressesOf, loadPicture } from "./media-addresses";
import { PostBar } from "./post-bar";
import styles from "./post-item.module.css";
import type { PostOnShow } from "./post-on-show";
import { ProductTags } from "./product-tags";
import { ReportedNotice } from "./reported-notice";
import { SideColumn } from "./side-column";
import { trackView } from "./track-view";
import { useOtherDevices } from "./use-other-devices";
import { VideoPostItem } from "./video-post-item";

export interface PostItemProps {
  post: ContentMetadata;
  /** The user watches it. Its neighbours in the list may be drawn meanwhile, so that a swipe finds them ready. */
  isInView: boolean;
  /** The posts after and before it, the likelier first. Their media load while it is watched. */
  neighbours: readonly ContentMetadata[];
  /** The list in which it is shown, for what the user does there. */
  place: Place;
  /** Moves the list on to the next post; called at the end of a video or album while the slideshow runs. */
  onEnd: () => void;
}

const noContents: readonly Content[] = [];

/** One post over the whole screen. */
export function PostItem({ isInView, ...shown }: PostItemProps) {
  // Drawn in small steps, so that the swipe that brings it into view doesn't falter.
  const isWatched = useDeferredValue(useIsInView() && isInView);
  return <Post {...shown} isWatched={isWatched} />;
}

type PostProps = Omit<PostItemProps, "isInView"> & { isWatched: boolean };

const Post = memo(function Post({ post, isWatched, neighbours, place, onEnd }: PostProps) {
  const { contents = noContents, preferContent, shopTags } = post.staticMetadata ?? {};
  const state = usePost(post);
  const isHidden = useIsOfBlockedPage(post) || state.isReported;
  const [showsProducts, setShowsProducts] = useState(false);
  const [album] = useState(
    () => new PreloadPageController(contents[preferContent ?? 0] ? (preferContent ?? 0) : 0),
  );
  const [albumPage, setAlbumPage] = useState(album.initialPage);
  const toggleProducts = () => setShowsProducts(!showsProducts);
  const shown: PostOnShow = { post, state, place, isWatched, albumPage, showsProducts, toggleProducts };

  useOtherDevices(post.postId, isWatched);
  useEffect(() => {
    if (isWatched) trackView(post.postId, place);
  }, [isWatched, post, place]);

  const next = useMemo(() => {
    const firsts = neighbours.map(({ staticMetadata }) => staticMetadata?.contents[0]);
    const around = [contents[albumPage + 1], ...firsts, contents[albumPage - 1]];
    return around.flatMap((content) => (content ? addressesOf(content) : []));
  }, [neighbours, contents, albumPage]);
  const nextVideos = useMemo(() => next.flatMap(({ video }) => video ?? []), [next]);
  useEffect(() => {
    if (isWatched) for (const { picture } of next) loadPicture(picture);
  }, [isWatched, next]);

  const hasRestarted = useRef(false);
  const showNext = useCallback(() => {
    const page = Math.round(album.moved.value) + 1;
    if (page < contents.length) void album.animateToPage(page, 500);
    else if (slideShow.isRunning) onEnd();
    else if (!hasRestarted.current) {
      hasRestarted.current = true;
      void album.animateToPage(0, 100);
    }
  }, [album, contents, onEnd]);

  const buildPage = (index: number) => {
    const content = contents[index]!;
    const page = { content, nextVideos, isWatched: isWatched && index === albumPage, onNext: showNext };
    if (content.contentType === "VIDEO" && !isHidden) {
      return <VideoPostItem {...page} isInAlbum={contents.length > 1} />;
    }
    const tags = shopTags?.content ?? [];
    return (
      <ImagePostItem {...page} hasProducts={tags.length > 0}>
        {showsProducts && <ProductTags tags={tags} />}
      </ImagePostItem>
    );
  };

  return (
    <article data-post={post.postId} className={styles.post}>
      <div className={styles.content} data-hidden={isHidden} inert={isHidden}>
        <DoubleTapLike shown={shown}>
          <PreloadPageView
            label={text("Album")}
            controller={album}
            pageCount={contents.length}
            pageBuilder={buildPage}
            onPageChanged={setAlbumPage}
            preloadCount={1}
          />
        </DoubleTapLike>
        {contents.length > 1 && (
          <div className={styles.pages}>
            <ScrollingPageIndicator controller={album} pageCount={contents.length} />
          </div>
        )}
        <div className={styles.caption}>
          <CaptionFeedList post={post} envType={place.env} />
        </div>
        <SideColumn {...shown} />
        <PostBar {...shown} />
      </div>
      {isHidden && <ReportedNotice />}
    </article>
  );
});

function useIsOfBlockedPage({ staticMetadata }: ContentMetadata): boolean {
  const page = staticMetadata?.page;
  return useSyncExternalStore(relationChanged.listen, () => page != null && relations.of(page).isBlocked);
}
