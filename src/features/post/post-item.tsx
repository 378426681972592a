import { useSyncExternalStore } from "react";
import { type Place, postRepository } from "~/data/api/post-repository";
import { selectFeedImageUrl, selectFeedThumbnailUrl } from "~/data/media-address";
import type { ContentMetadata } from "~/data/models/post";
import { postChanged, posts } from "~/data/posts";
import { likedPosts } from "~/data/store/interaction-sets";
import styles from "./post-item.module.css";

export interface PostItemProps {
  post: ContentMetadata;
  /** The user watches it. Its neighbours stand ready without that. */
  isInView: boolean;
  /** The list in which it is shown, for what the user does there. */
  place: Place;
  /** Moves the list on to the next post; called at the end of a video or album while the slideshow runs. */
  onEnd: () => void;
}

/** One post over the whole screen. */
export function PostItem({ post, place }: PostItemProps) {
  const { likeCount } = useSyncExternalStore(postChanged.listen, () => posts.of(post));
  const { title, page, contents = [] } = post.staticMetadata ?? {};
  const [content] = contents;
  const picture =
    selectFeedThumbnailUrl(content?.thumbnail?.links) ?? selectFeedImageUrl(content?.links) ?? undefined;

  const like = async () => {
    if (likedPosts.has(post.postId)) return;
    const record = await postRepository.likeAdd(post.postId, page?.pageId ?? "", place);
    if (!record || record === "tooOften") return;
    likedPosts.add({ ...record, id: post.postId });
    posts.change(post.postId, (state) => ({ isLiked: true, likeCount: state.likeCount + 1 }));
  };

  return (
    <article data-post={post.postId} className={styles.post}>
      <img src={picture} alt="" draggable={false} />
      <div>
        <strong>{page?.pageId}</strong>
        <p>{title}</p>
        <button type="button" onClick={() => void like()}>
          ♥ {likeCount}
        </button>
      </div>
    </article>
  );
}
