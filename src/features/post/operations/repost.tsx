import IconRepeat from "@tabler/icons-react/icons/IconRepeat";
import { text } from "~/core/translations";
import { ComingSoon } from "~/ui/coming-soon";
import { openScreen } from "~/ui/navigation";
import { openReposters } from "../../feed/open-people-of-post";
import type { SideOperation } from "../post-on-show";

export const repost: SideOperation = {
  name: "Repost",
  Icon: () => <IconRepeat size={28} stroke={2.5} />,
  appliesTo: ({ post, state }) => post.staticMetadata?.preventRepost === false && state.isPublic,
  run: () => void openScreen(<ComingSoon title={text("Repost")} />),
  count: { of: ({ state }) => state.repostCount, open: ({ post }) => void openReposters(post) },
};
