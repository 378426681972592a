import { memo } from "react";
import type { Post } from "~/data/posts/post";
import type { SeenIn } from "~/data/posts/seen-in";
import { ExpandableText } from "~/ui/text/expandable-text";

/** What the author says about the post. */
export const PostCaption = memo(({ post, seenIn }: { post: Post; seenIn: SeenIn }) => {
  const { title, mentions, tags = [], repost, mainPostId } = post.staticMetadata ?? {};
  if (!title) return null;
  return (
    <ExpandableText
      isCaption
      text={title}
      mentions={mentions?.content}
      tags={tags}
      seenIn={seenIn}
      postId={post.postId}
      mainPostId={repost ? mainPostId : null}
    />
  );
});
