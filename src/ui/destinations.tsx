import type { ComponentType } from "react";
import { ApiUrl, urlRepair } from "~/core/api-url";
import type { EnvType } from "~/core/enumerations";
import type { Links } from "~/data/models/links";
import type { ContentMetadata } from "~/data/models/post";
import { openWhenLoaded } from "./dialogs/with-loading";

/** Where something was tapped; the screen that opens reports it. */
interface Origin {
  envType: EnvType;
  postId?: string;
}

/** The screens that shared views lead to, with what each is given. */
interface Destinations {
  profile: Origin & { pageId: string; pageUrl: string };
  hashtag: Origin & { tagName: string; pageUrl: string };
  /** The posts that an address gives. */
  posts: Origin & { page: string };
  /** Posts that are there already, from the one at `index` on. */
  postList: Origin & { posts: readonly ContentMetadata[]; index: number };
}

type Load<Props> = () => Promise<ComponentType<Props>>;
const loaders: { [Name in keyof Destinations]?: Load<Destinations[Name]> } = {};

/** Tells how a screen is loaded. The features don't know each other; the app introduces them when it starts. */
export function provideScreen<Name extends keyof Destinations>(
  name: Name,
  load: (typeof loaders)[Name],
): void {
  loaders[name] = load;
}

async function go<Name extends keyof Destinations>(name: Name, props: Destinations[Name], overTabs = false) {
  const load = loaders[name] as Load<Destinations[Name]> | undefined;
  if (!load) throw new Error(`No screen for "${name}" was provided.`);
  return openWhenLoaded(
    async () => {
      const Screen = await load();
      return <Screen {...props} />;
    },
    { overTabs },
  );
}

/** Opens the profile of a page as a reply names it. */
export const openProfile = (page: { pageId: string; links?: Links }, origin: Origin) =>
  go("profile", {
    ...origin,
    pageId: page.pageId,
    pageUrl: urlRepair(page.links?.recent) ?? ApiUrl.profile(page.pageId),
  });

/** Opens the posts of a hashtag, named with its "#". */
export const openHashtag = (tag: { tagName: string; links?: Links }, origin: Origin) =>
  go("hashtag", {
    ...origin,
    tagName: tag.tagName,
    pageUrl: urlRepair(tag.links?.recent) ?? ApiUrl.hashtag(tag.tagName.replace(/^#/, "")),
  });

export const openPosts = (page: string, origin: Origin) => go("posts", { ...origin, page });

/** Opens over everything, also over the sheet that shows the posts. */
export const openPostsFrom = (posts: readonly ContentMetadata[], index: number, origin: Origin) =>
  go("postList", { ...origin, posts, index }, true);
