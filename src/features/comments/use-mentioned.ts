import { useEffect } from "react";
import type { PagedList } from "~/core/paged-list";
import type { Comment } from "~/data/posts/post";
import { useNotifier } from "~/ui/hooks/use-notifier";
import type { MentionedComment } from "~/ui/navigation/screens";

const isIt = (meant: MentionedComment) => (comment: Comment) =>
  comment.page?.pageId === meant.pageId &&
  (comment.message === meant.message || String(comment.creationTimestamp) === meant.timestamp);

/** Looks for the comment that the user came for, page by page. Nothing is found where it was deleted. */
export function useMentioned(list: PagedList<Comment>, meant?: MentionedComment): Comment | undefined {
  const { items, hasMore, busy, failure } = useNotifier(list.state);
  const found = meant && items.find(isIt(meant));
  const looksOn = meant && !found && hasMore && !busy && !failure;
  useEffect(() => {
    if (looksOn) void list.loadMore();
  }, [list, looksOn]);
  return found;
}
