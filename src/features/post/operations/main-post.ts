import IconArrowBackUp from "@tabler/icons-react/icons/IconArrowBackUp";
import { go } from "~/ui/navigation/screens";
import type { PostOperation } from "../post-on-show";
import { text } from "../texts";

/** Leads from a repost to the post that was reposted. */
export const mainPost: PostOperation = {
  name: () => text("Show original post"),
  icon: IconArrowBackUp,
  appliesTo: ({ post }) => post.staticMetadata?.repost === true && post.staticMetadata.mainPostId !== null,
  run: ({ post }) => void go("post", { postId: post.staticMetadata!.mainPostId! }),
};
