import { type Upload, uploads } from "~/data/uploads/uploads";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { text } from "./texts";
import styles from "./upload-progress.module.css";
import { UploadStopped } from "./upload-stopped";
import { UploadingPostProgress } from "./uploading-post-progress";
import { UploadingStoryProgress } from "./uploading-story-progress";

/** Each kind shows in its own way how far it is, and says in its own words why it doesn't go on. */
const kinds = {
  post: {
    Progress: UploadingPostProgress,
    offline: () => text("You’re offline. Your post will be published as soon as you’re connected again."),
    unusable: () => text("These files can’t be posted. Please choose others."),
    refused: () => text("Your post couldn’t be published."),
    discard: () => text("Discard post"),
  },
  story: {
    Progress: UploadingStoryProgress,
    offline: () => text("You’re offline. Your story will be published as soon as you’re connected again."),
    unusable: () => text("These files can’t be used for a story. Please choose others."),
    refused: () => text("Your story couldn’t be published."),
    discard: () => text("Discard story"),
  },
};

type Kind = keyof typeof kinds;

/** How far the user's new post and story are. */
export const UploadProgress = () => (
  <div className={styles.uploads}>
    <LatestUpload kind="post" />
    <LatestUpload kind="story" />
  </div>
);

function LatestUpload({ kind }: { kind: Kind }) {
  const upload = useNotifier(uploads[kind]);
  return upload && <UploadOnShow key={upload.id} kind={kind} upload={upload} />;
}

function UploadOnShow({ kind, upload }: { kind: Kind; upload: Upload }) {
  const state = useNotifier(upload.state);
  const { Progress, discard, ...messages } = kinds[kind];
  if (state.type === "done") return null;
  if ("progress" in state) return <Progress upload={upload} {...state} />;
  const reason = state.type === "offline" ? "offline" : state.reason;
  return <UploadStopped upload={upload} reason={reason} message={messages[reason]()} discard={discard()} />;
}
