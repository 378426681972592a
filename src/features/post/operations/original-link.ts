import IconExternalLink from "@tabler/icons-react/icons/IconExternalLink";
import { showToast } from "~/core/toast";
import { openOutside } from "~/platform/open-outside";
import type { PostOperation } from "../post-on-show";
import { text } from "../texts";

/** Networks that posts are taken from, by the server's names for them. */
const networks = new Map([
  ["instagram", () => text("Instagram")],
  ["telegram", () => text("Telegram")],
  ["tiktok", () => text("TikTok")],
  ["twitter", () => text("Twitter")],
  ["youtube", () => text("YouTube")],
]);

/** Leads to the post on the network that it was taken from. */
export const originalLink: PostOperation = {
  name({ post }) {
    const source = post.staticMetadata?.source;
    if (!source) return text("Original link");
    return text("{network} link", { network: networks.get(source)?.() ?? source });
  },
  icon: IconExternalLink,
  appliesTo: ({ post }) => Boolean(post.staticMetadata?.originalLink),
  run({ post }) {
    if (!openOutside(post.staticMetadata!.originalLink!)) showToast(text("This link can’t be opened."));
  },
};
