import { uploads } from "~/data/uploads";
import { useNotifier } from "~/ui/use-notifier";
import styles from "./upload-progress.module.css";
import { UploadingPostProgress } from "./uploading-post-progress";
import { UploadingStoryProgress } from "./uploading-story-progress";

/** How far the user's new post and story are. */
export function UploadProgress() {
  const post = useNotifier(uploads.post);
  const story = useNotifier(uploads.story);
  return (
    <div className={styles.uploads}>
      {post && <UploadingPostProgress key={post.id} upload={post} />}
      {story && <UploadingStoryProgress key={story.id} upload={story} />}
    </div>
  );
}
