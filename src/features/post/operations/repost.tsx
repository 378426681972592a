import IconRepeat from "@tabler/icons-react/icons/IconRepeat";
import { text } from "~/core/translations";
import { ComingSoon } from "~/ui/coming-soon";
import { openScreen } from "~/ui/navigation";
import type { SideOperation } from "../post-on-show";

const openReposts = () => void openScreen(<ComingSoon title={text("Repost")} />);

export const repost: SideOperation = {
  name: "Repost",
  Icon: () => <IconRepeat size={28} stroke={2.5} />,
  appliesTo: ({ post, state }) => post.staticMetadata?.preventRepost === false && state.isPublic,
  run: openReposts,
  count: { of: ({ state }) => state.repostCount, open: openReposts },
};
