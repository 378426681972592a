import type { EnvType } from "~/core/enumerations";
import type { ContentMetadata } from "~/data/models/post";
import { ExpandableText } from "~/ui/text/expandable-text";

/** What the author says about the post. */
export function CaptionFeedList({ post, envType }: { post: ContentMetadata; envType: EnvType }) {
  const { title, mentions, tags = [], repost, mainPostId } = post.staticMetadata ?? {};
  if (!title) return null;
  return (
    <ExpandableText
      isCaption
      text={title}
      mentions={mentions?.content ?? []}
      tags={tags}
      envType={envType}
      postId={post.postId}
      mainPostId={repost ? mainPostId : null}
    />
  );
}
