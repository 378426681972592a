import IconArrowBackUp from "@tabler/icons-react/icons/IconArrowBackUp";
import { ApiUrl } from "~/core/api-url";
import { text } from "~/core/translations";
import { openPosts } from "~/ui/destinations";
import type { MenuOperation } from "../post-on-show";

/** Leads from a repost to the post that was reposted. */
export const mainPost: MenuOperation = {
  title: () => text("Show Main Post"),
  icon: IconArrowBackUp,
  appliesTo: ({ post }) => post.staticMetadata?.repost === true && post.staticMetadata.mainPostId !== null,
  run: ({ post }) => void openPosts(ApiUrl.getMetadata(post.staticMetadata!.mainPostId!), { envType: "URL" }),
};
