import { addressesOf } from "~/data/client/media-address";
import { beginHomeFeed } from "~/data/posts/home-feed";
import { loadPicture } from "~/media/load-picture";

/** Has the first post and its picture on their way before there is a screen for them, and resolves once they are there. */
export async function beginFeed(): Promise<void> {
  const page = await beginHomeFeed();
  const post = page.ok ? page.value.posts[0]?.staticMetadata : null;
  const content = post?.contents[post.preferContent ?? 0];
  if (content) await loadPicture(addressesOf(content).picture);
}
