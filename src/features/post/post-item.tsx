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
import { inNextTask } from "~/core/in-next-task";
import { addressesOf } from "~/data/client/media-address";
import { relationChanged } from "~/data/people/relations";
import { isOfBlockedPage } from "~/data/posts/content-filter";
import type { Content, Post } from "~/data/posts/post";
import type { SeenIn } from "~/data/posts/seen-in";
import { slideShow } from "~/data/settings/slide-show";
import { loadPicture } from "~/media/load-picture";
import { useOtherDevices } from "~/ui/hooks/use-other-devices";
import { useIsInView } from "~/ui/navigation/navigation";
import { PageDots } from "~/ui/pager/page-dots";
import { Pager } from "~/ui/pager/pager";
import { PagerController } from "~/ui/pager/pager-controller";
import { usePost } from "~/ui/posts/use-post";
import { DoubleTapLike } from "./double-tap-like";
import { text } from "./first-texts";
import { messageAboutPost } from "./from-other-devices";
import { ImagePostItem } from "./image-post-item";
import { PostBar } from "./post-bar";
import { PostCaption } from "./post-caption";
import styles from "./post-item.module.css";
import { IsWatched, type PostOnShow } from "./post-on-show";
import { ProductTags } from "./product-tags";
import { ReportedNotice } from "./reported-notice";
import { SideColumn } from "./side-column";
import { trackView } from "./track-view";
import { VideoPostItem } from "./video-post-item";

export interface PostItemProps {
  post: Post;
  /** The user watches it. Its neighbours in the list may be drawn meanwhile, so that a swipe finds them ready. */
  isInView: boolean;
  /** The posts after and before it, the likelier first. Their media load while it is watched. */
  neighbours: readonly Post[];
  /** The list in which it is shown, for what the user does there. */
  seenIn: SeenIn;
  /** Moves the list on to the next post; called at the end of a video or album while the slideshow runs. */
  onEnd: () => void;
}

const noContents: readonly Content[] = [];

/** One post over the whole screen. */
export function PostItem({ isInView, ...shown }: PostItemProps) {
  // Drawn in small steps, so that the swipe that brings it into view doesn't falter.
  const isWatched = useDeferredValue(useIsInView() && isInView);
  return <PostOnScreen {...shown} isWatched={isWatched} />;
}

type PostProps = Omit<PostItemProps, "isInView"> & { isWatched: boolean };

const PostOnScreen = memo(function PostOnScreen({ post, isWatched, neighbours, seenIn, onEnd }: PostProps) {
  const { contents = noContents, preferContent, shopTags } = post.staticMetadata ?? {};
  const state = usePost(post);
  const isOfBlocked = useSyncExternalStore(relationChanged.listen, () => isOfBlockedPage(post));
  const isHidden = isOfBlocked || state.isReported;
  const [showsProducts, setShowsProducts] = useState(false);
  const [album] = useState(
    () => new PagerController(contents[preferContent ?? 0] ? (preferContent ?? 0) : 0),
  );
  const [albumPage, setAlbumPage] = useState(album.initialPage);
  const toggleProducts = useCallback(() => setShowsProducts((shows) => !shows), []);
  const shown: PostOnShow = { post, state, seenIn, albumPage, showsProducts, toggleProducts };

  useOtherDevices(isWatched, (event) => messageAboutPost(post.postId, event));
  useEffect(() => {
    if (isWatched) return inNextTask(() => trackView(post.postId, seenIn));
  }, [isWatched, post, seenIn]);

  const next = useMemo(() => {
    const firsts = neighbours.map(({ staticMetadata }) => staticMetadata?.contents[0]);
    const around = [contents[albumPage + 1], ...firsts, contents[albumPage - 1]];
    return around.flatMap((content) => (content ? addressesOf(content) : []));
  }, [neighbours, contents, albumPage]);
  const nextVideos = useMemo(() => next.flatMap(({ video }) => video ?? []), [next]);
  useEffect(() => {
    if (!isWatched) return;
    return inNextTask(() => {
      for (const { picture } of next) void loadPicture(picture);
    });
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
    const tags = shopTags?.content ?? [];
    return (
      <DoubleTapLike shown={shown}>
        {content.contentType === "VIDEO" && !isHidden ? (
          <VideoPostItem {...page} isInAlbum={contents.length > 1} />
        ) : (
          <ImagePostItem {...page} hasProducts={tags.length > 0}>
            {showsProducts && <ProductTags tags={tags} />}
          </ImagePostItem>
        )}
      </DoubleTapLike>
    );
  };

  return (
    <article data-post={post.postId} className={styles.post}>
      <div className={styles.content} data-hidden={isHidden} inert={isHidden}>
        <Pager
          label={text("Album")}
          controller={album}
          pageCount={contents.length}
          renderPage={buildPage}
          onChange={setAlbumPage}
          pagesAhead={1}
          steps={{ next: text("Next in the album"), previous: text("Back in the album") }}
        >
          {contents.length > 1 && (
            <div className={styles.pages}>
              <PageDots controller={album} pageCount={contents.length} />
            </div>
          )}
          <div className={styles.caption}>
            <PostCaption post={post} seenIn={seenIn} />
          </div>
          <IsWatched value={isWatched}>
            <SideColumn {...shown} />
          </IsWatched>
          <PostBar {...shown} />
        </Pager>
      </div>
      {isHidden && <ReportedNotice />}
    </article>
  );
});
