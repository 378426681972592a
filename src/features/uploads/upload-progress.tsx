import { onTheirWay } from "~/data/outbox/on-their-way";
import type { Upload } from "~/data/uploads/uploads";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { text } from "./texts";
import styles from "./upload-progress.module.css";
import { UploadStopped } from "./upload-stopped";
import { UploadingPostProgress } from "./uploading-post-progress";

/** Each kind shows in its own way how far it is, and says in its own words why it doesn't go on. */
const kinds = {
  post: {
    Progress: UploadingPostProgress,
    offline: () => text("You’re offline. Your post will be published as soon as you’re connected again."),
    unusable: () => text("These files can’t be posted. Please choose others."),
    refused: () => text("Your post couldn’t be published."),
    discard: () => text("Your post hasn’t been published yet. Discard it?"),
    doubtful: () => text("Your post may be on your profile already. Please check."),
    unwanted: () => text("The post you discarded may be on your profile all the same. Please check."),
    crashed: () => text("Tavlo has closed several times while preparing your post."),
    outdated: () => text("Tavlo has a new version. Your post will be published once you’ve updated it."),
  },
  story: {
    // It shows among the stories.
    Progress: null,
    offline: () => text("You’re offline. Your story will be published as soon as you’re connected again."),
    unusable: () => text("These files can’t be used for a story. Please choose others."),
    refused: () => text("Your story couldn’t be published."),
    discard: () => text("Your story hasn’t been published yet. Discard it?"),
    doubtful: () => text("Your story may be there already. Please check."),
    unwanted: () => text("The story you discarded may be there all the same. Please check."),
    crashed: () => text("Tavlo has closed several times while preparing your story."),
    outdated: () => text("Tavlo has a new version. Your story will be published once you’ve updated it."),
  },
};

/** How far the user's new posts and stories are. */
export function UploadProgress() {
  const all = useNotifier(onTheirWay);
  return (
    <div className={styles.uploads}>
      {all.map((one) => one.kind.name in kinds && <UploadOnShow key={one.id} upload={one as Upload} />)}
    </div>
  );
}

function UploadOnShow({ upload }: { upload: Upload }) {
  const state = useNotifier(upload.state);
  const { Progress, discard, ...messages } = kinds[upload.kind.name as keyof typeof kinds];
  if (state.type === "done" || state.type === "waiting") return null;
  if ("progress" in state) return Progress && <Progress upload={upload} {...state} />;
  const reason = state.type === "offline" ? "offline" : state.reason;
  return <UploadStopped upload={upload} reason={reason} message={messages[reason]()} discard={discard()} />;
}
