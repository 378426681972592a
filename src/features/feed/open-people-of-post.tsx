/*
 * Opens the lists of who liked or reposted a post. Each screen's module is imported only when its
 * list is asked for, inside the callback given to `openWhenLoaded`.
 */
import type { ContentMetadata } from "~/data/models/post";
import { posts } from "~/data/posts";
import { openWhenLoaded } from "~/ui/dialogs/with-loading";

export const openLikers = (post: ContentMetadata) =>
  openWhenLoaded(async () => {
    const { LikeList } = await import("./like-list");
    // A post without this count is treated as having no likes on reposts.
    const repostLikeCount = post.dynamicMetadata?.repostLikeCount ?? 0;
    return (
      <LikeList postId={post.postId} likeCount={posts.of(post).likeCount} repostLikeCount={repostLikeCount} />
    );
  });

export const openReposters = ({ postId }: ContentMetadata) =>
  openWhenLoaded(async () => {
    const { RepostScreen } = await import("./repost-screen");
    return <RepostScreen postId={postId} />;
  });
