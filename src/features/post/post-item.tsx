import { useCallback, useMemo, useRef, useState } from "react";
import { text } from "~/core/translations";
import type { Place } from "~/data/api/post-repository";
import type { ContentMetadata } from "~/data/models/post";
import { slideShow } from "~/data/slide-show";
import { useIsInView } from "~/ui/navigation";
import { PreloadPageController } from "~/ui/pager/preload-page-controller";
import { PreloadPageView } from "~/ui/pager/preload-page-view";
import { ScrollingPageIndicator } from "~/ui/pager/scrolling-page-indicator";
import { usePost } from "~/ui/posts/use-post";
import { ExpandableText } from "~/ui/text/expandable-text";
import { ImagePostItem } from "./image-post-item";
import { addressesOf } from "./media-addresses";
import styles from "./post-item.module.css";
import { SideColumn } from "./side-column";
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

/** One post over the whole screen. */
export function PostItem({ post, isInView, neighbours, place, onEnd }: PostItemProps) {
  const isWatched = useIsInView() && isInView;
  const state = usePost(post);
  const {
    title,
    contents = [],
    preferContent,
    tags = [],
    mentions,
    mainPostId,
    repost,
  } = post.staticMetadata ?? {};
  const [album] = useState(
    () => new PreloadPageController(contents[preferContent ?? 0] ? (preferContent ?? 0) : 0),
  );
  const [albumPage, setAlbumPage] = useState(album.initialPage);
  const shown = { post, state, place, albumPage };

  const nextVideos = useMemo(() => {
    const firsts = neighbours.map(({ staticMetadata }) => staticMetadata?.contents[0]);
    return [contents[albumPage + 1], ...firsts, contents[albumPage - 1]].flatMap((content) =>
      content?.contentType === "VIDEO" ? (addressesOf(content).video ?? []) : [],
    );
  }, [neighbours, contents, albumPage]);

  const hasRestarted = useRef(false);
  const showNext = useCallback(() => {
    const next = Math.round(album.moved.value) + 1;
    if (next < contents.length) void album.animateToPage(next, 500);
    else if (slideShow.isRunning) onEnd();
    else if (!hasRestarted.current) {
      hasRestarted.current = true;
      void album.animateToPage(0, 100);
    }
  }, [album, contents, onEnd]);

  const buildPage = (index: number) => {
    const content = contents[index]!;
    const page = { content, nextVideos, isWatched: isWatched && index === albumPage, onNext: showNext };
    return content.contentType === "VIDEO" ? (
      <VideoPostItem {...page} isInAlbum={contents.length > 1} />
    ) : (
      <ImagePostItem {...page} />
    );
  };

  return (
    <article data-post={post.postId} className={styles.post}>
      <PreloadPageView
        label={text("Album")}
        controller={album}
        pageCount={contents.length}
        pageBuilder={buildPage}
        onPageChanged={setAlbumPage}
        preloadCount={1}
      />
      {contents.length > 1 && (
        <div className={styles.pages}>
          <ScrollingPageIndicator controller={album} pageCount={contents.length} />
        </div>
      )}
      {title && (
        <div className={styles.caption}>
          <ExpandableText
            isCaption
            text={title}
            mentions={mentions?.content ?? []}
            tags={tags}
            envType={place.env}
            postId={post.postId}
            mainPostId={repost ? mainPostId : null}
          />
        </div>
      )}
      <SideColumn {...shown} />
    </article>
  );
}
