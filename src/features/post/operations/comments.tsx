import IconMessageCircleFilled from "@tabler/icons-react/icons/IconMessageCircleFilled";
import { text } from "~/core/translations";
import { ComingSoon } from "~/ui/coming-soon";
import { openScreen } from "~/ui/navigation";
import type { SideOperation } from "../post-on-show";

const openComments = () => void openScreen(<ComingSoon title={text("Comments")} />);

/** Pages of other networks, whose names contain an "@", can't be answered. */
export const comments: SideOperation = {
  name: "Comments",
  Icon: () => <IconMessageCircleFilled size={30} />,
  appliesTo: ({ post: { staticMetadata } }) =>
    staticMetadata?.preventComment === false && !staticMetadata.page?.pageId?.includes("@"),
  run: openComments,
  count: { of: ({ state }) => state.commentCount, open: openComments },
};
