import IconMessageCircleFilled from "@tabler/icons-react/icons/IconMessageCircleFilled";
import { go } from "~/ui/navigation/screens";
import { text } from "../first-texts";
import type { PostOnShow, PostOperation } from "../post-on-show";

const open = ({ post, seenIn }: PostOnShow) => void go("comments", { post, seenIn });

/** Pages of other networks, whose names contain an "@", can't be answered. */
export const comments: PostOperation = {
  name: () => text("Comments"),
  icon: IconMessageCircleFilled,
  appliesTo: ({ post: { staticMetadata } }) =>
    staticMetadata?.preventComment === false && !staticMetadata.page?.pageId?.includes("@"),
  run: open,
  count: {
    of: ({ state }) => state.commentCount,
    name: (count) => (count === 1 ? text("1 comment") : text("{count} comments", { count })),
    open,
  },
};
