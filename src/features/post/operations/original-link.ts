import IconExternalLink from "@tabler/icons-react/icons/IconExternalLink";
import { showToast } from "~/core/toast";
import { isPersian, nameText, text } from "~/core/translations";
import { openOutside } from "~/platform/open-outside";
import type { MenuOperation } from "../post-on-show";

/** Leads to the post on the network that it was taken from. */
export const originalLink: MenuOperation = {
  title({ post }) {
    const source = post.staticMetadata?.source;
    if (!source) return text("Original Link");
    const words = [nameText(source), text("Link")];
    return (isPersian() ? words.reverse() : words).join(" ");
  },
  icon: IconExternalLink,
  appliesTo: ({ post }) => Boolean(post.staticMetadata?.originalLink),
  run({ post }) {
    if (!openOutside(post.staticMetadata!.originalLink!)) showToast(text("This link can't be opened."));
  },
};
