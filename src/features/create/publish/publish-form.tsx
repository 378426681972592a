import IconDownload from "@tabler/icons-react/icons/IconDownload";
import IconLock from "@tabler/icons-react/icons/IconLock";
import IconMessageCircle from "@tabler/icons-react/icons/IconMessageCircle";
import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import IconRepeat from "@tabler/icons-react/icons/IconRepeat";
import { useState } from "react";
import { hasAcceptedPostAgreement } from "~/data/account/account-values";
import type { PostDetails } from "~/data/uploads/publish";
import { ToggleRow } from "~/ui/controls/toggle-row";
import { agreeToPost } from "~/ui/dialogs/agreement-dialogs";
import { useIsSignedIn } from "~/ui/hooks/use-is-signed-in";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { closeAll, selectTab } from "~/ui/navigation/navigation";
import { CreationFrame } from "../../editor/creation-frame";
import { ItemPreview } from "../../editor/item-preview";
import type { CreateFlow } from "../create-flow";
import { PlaceInPost } from "../place-in-post";
import { text } from "../texts";
import { CaptionField } from "./caption-field";
import { FilesInTheMaking } from "./files-in-the-making";
import { mayPublish } from "./may-publish";
import styles from "./publish-form.module.css";
import { sendPost } from "./send-post";

/** The last step: what the author says about the post, who sees it and what others may do with it. */
export function PublishForm({ flow }: { flow: CreateFlow }) {
  useNotifier(flow.details);
  useIsSignedIn();
  const details = flow.postDetails;
  const items = flow.items.value;
  const [isSending, setIsSending] = useState(false);
  const set = (part: Partial<PostDetails>) => flow.details.set({ ...flow.details.value, ...part });
  const files = useOwn(() => new FilesInTheMaking(items));

  const send = async () => {
    setIsSending(true);
    if (await mayPublish(hasAcceptedPostAgreement, () => agreeToPost(flow.postDetails.isPrivate))) {
      await sendPost(flow, items, files.take());
      closeAll();
      // Whoever answers a video or a song isn't at the feed, which shows how far the post is.
      if (items.some(({ stage, edits }) => stage || edits.sound)) selectTab("feed");
    }
    setIsSending(false);
  };
  return (
    <CreationFrame
      title={text("New post")}
      done={{ name: text("Publish"), onClick: () => void send(), isBusy: isSending }}
    >
      <div className={styles.form}>
        <CaptionField value={details.title} onChange={(title) => set({ title })}>
          <div className={styles.preview}>
            <ItemPreview item={items[0]!} isStill>
              <PlaceInPost index={0} count={items.length} />
              {items.length === 1 && items[0]!.source.kind === "video" && (
                <IconPlayerPlayFilled className={styles.video} size={16} />
              )}
            </ItemPreview>
          </div>
        </CaptionField>
        <ToggleRow
          Icon={IconLock}
          name={text("Private post")}
          detail={text("Only your followers see it.")}
          isOn={details.isPrivate}
          onChange={(isPrivate) => set({ isPrivate })}
        />
        <ToggleRow
          Icon={IconMessageCircle}
          name={text("Turn off commenting")}
          isOn={details.preventComment}
          onChange={(preventComment) => set({ preventComment })}
        />
        <ToggleRow
          Icon={IconRepeat}
          name={text("Turn off reposting")}
          isOn={details.preventRepost}
          onChange={(preventRepost) => set({ preventRepost })}
        />
        <ToggleRow
          Icon={IconDownload}
          name={text("Turn off saving to gallery")}
          isOn={details.preventSave}
          onChange={(preventSave) => set({ preventSave })}
        />
      </div>
    </CreationFrame>
  );
}
