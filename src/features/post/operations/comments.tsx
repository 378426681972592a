import IconMessageCircleFilled from "@tabler/icons-react/icons/IconMessageCircleFilled";
import { openComments } from "../../comments/open-comments";
import type { PostOnShow, SideOperation } from "../post-on-show";

const open = ({ post, place }: PostOnShow) => void openComments(post, place);

/** Pages of other networks, whose names contain an "@", can't be answered. */
export const comments: SideOperation = {
  name: "Comments",
  Icon: () => <IconMessageCircleFilled size={30} />,
  appliesTo: ({ post: { staticMetadata } }) =>
    staticMetadata?.preventComment === false && !staticMetadata.page?.pageId?.includes("@"),
  run: open,
  count: { of: ({ state }) => state.commentCount, open },
};
