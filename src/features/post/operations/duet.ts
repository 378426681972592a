import IconColumns2 from "@tabler/icons-react/icons/IconColumns2";
import { showToast } from "~/core/toast";
import { go } from "~/ui/navigation/screens";
import type { PostOperation } from "../post-on-show";
import { reportAction } from "../report-action";
import { text } from "../texts";

/** Records a video beside the post's own. */
export const duet: PostOperation = {
  name: () => text("Duet"),
  icon: IconColumns2,
  run({ post }) {
    reportAction("duet");
    const first = post.staticMetadata?.contents[0]?.contentType;
    if (first === "VIDEO") void go("duet", { post });
    else showToast(text("Only a video can be answered with a duet."));
  },
};
