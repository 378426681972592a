import { type KeptPost, keptPosts } from "~/data/uploads/kept-post";
import { type PostDetails, uploadPost, uploadStory } from "~/data/uploads/publish";
import { isUploading } from "~/data/uploads/uploads";
import type { DraftItem } from "~/media/draft-item";
import { PostFiles } from "~/media/post-files";

type OwnPost = KeptPost<readonly DraftItem[]>;

async function bring(post: OwnPost, files: PostFiles): Promise<void> {
  // A phone without room for a copy sends the post all the same.
  const keep = (post: OwnPost) => keptPosts.keep(post).catch(reportError);
  const kept = keep(post);
  await uploadPost(post.details, files.take, {
    before: post.before,
    async keepBefore(before) {
      await kept;
      await keep({ ...post, before });
    },
  });
  await kept;
  await keptPosts.remove(post.id);
}

/** Sends a post, also if the app is closed before it has arrived. `files` may be in the making already. */
export const sendPost = (
  details: PostDetails,
  items: readonly DraftItem[],
  files: PostFiles,
): Promise<void> => bring({ id: crypto.randomUUID(), details, items, before: null, resumed: 0 }, files);

/** The same for a story. */
export async function sendStory(_: readonly DraftItem[], making: PostFiles): Promise<void> {
  void uploadStory(making.take);
}

/** A post that always ends the app would end it at every start. */
const mostResumed = 5;

/** Goes on with what was on its way when the app was closed. */
export async function resumePosts(): Promise<void> {
  for (const post of await keptPosts.all<OwnPost["items"]>()) {
    if (isUploading("post")) return;
    if (post.resumed >= mostResumed) await keptPosts.remove(post.id);
    else await bring({ ...post, resumed: post.resumed + 1 }, new PostFiles(post.items));
  }
}
