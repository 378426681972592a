import IconColumns2 from "@tabler/icons-react/icons/IconColumns2";
import { showToast } from "~/core/toast";
import { text } from "~/core/translations";
import { ComingSoon } from "~/ui/coming-soon";
import { openScreen } from "~/ui/navigation";
import type { MenuOperation } from "../post-on-show";
import { reportAction } from "../report-action";

/** Records a video beside the post's own. */
export const duet: MenuOperation = {
  title: () => text("Duet"),
  icon: IconColumns2,
  run({ post }) {
    reportAction("duet");
    const first = post.staticMetadata?.contents[0]?.contentType;
    if (first === "VIDEO") openScreen(<ComingSoon title={text("Duet")} />, { overTabs: true });
    else showToast(text("Only a video can be answered with a duet."), { place: "top" });
  },
};
