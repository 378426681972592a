import type { Links } from "~/data/links";
import type { SeenIn } from "~/data/posts/seen-in";
import type { Opened } from "../navigation/navigation";
import { go } from "../navigation/screens";

interface NamedPage {
  pageId: string | null;
  links: Links;
}

/** Opens the profile of somebody whom a reply has named: in a list, and perhaps with a post. */
export const openPage = (
  { pageId, links }: NamedPage,
  seenIn: SeenIn = { list: "NULL" },
  postId?: string,
): Promise<Opened<void> | undefined> =>
  go("profile", { pageId: pageId ?? "", url: links.recent, seenIn, postId });
