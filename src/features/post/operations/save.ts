import IconBookmark from "@tabler/icons-react/icons/IconBookmark";
import { showToast, showToastTimeOut } from "~/core/toast";
import { text } from "~/core/translations";
import { postRepository } from "~/data/api/post-repository";
import { listInserted } from "~/data/list-insertions";
import { posts } from "~/data/posts";
import { savedPosts } from "~/data/store/interaction-sets";
import { ensureSignedIn } from "~/ui/sign-in-gate";
import type { MenuOperation, PostOnShow } from "../post-on-show";
import { reportAction } from "../report-action";

const underWay = new Map<string, Promise<void>>();

async function toggleSave({ post, place, state }: PostOnShow): Promise<void> {
  const { postId } = post;
  if (!(await ensureSignedIn())) return;
  // Whoever changes their mind before the answer is heard after it.
  await underWay.get(postId);
  const saved = savedPosts.find(postId);
  // Whoever has just signed in may have saved it before.
  if ((saved !== null) !== state.isSaved) return;
  const show = (isSaved: boolean) => posts.change(postId, () => ({ isSaved }));

  show(!saved);
  const work = posts.during(postId, async () => {
    const answer = saved
      ? await postRepository.removePost(saved)
      : await postRepository.savePost(postId, place);
    if (!answer) {
      show(saved !== null);
      showToastTimeOut();
    } else if (answer === true) savedPosts.remove(postId);
    else {
      savedPosts.add({ ...answer, id: postId });
      listInserted.set({ type: "savedPost", post });
      reportAction("save_post");
      showToast(text("Post Saved"), { place: "bottom" });
    }
  });
  underWay.set(postId, work);
  await work.finally(() => underWay.delete(postId));
}

export const save: MenuOperation = {
  title: ({ state }) => text(state.isSaved ? "delete Saved Post" : "Save Post"),
  icon: IconBookmark,
  run: (shown) => void toggleSave(shown),
};
