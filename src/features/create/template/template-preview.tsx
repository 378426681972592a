import { useState } from "react";
import { noAnswer, refused } from "~/core/outcome";
import type { Template } from "~/data/creation/templates";
import { isOnline } from "~/platform/device";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { FailureNotice } from "~/ui/loading/notice";
import { PercentRing } from "~/ui/loading/percent-ring";
import { Spinner } from "~/ui/loading/spinner";
import { CreationFrame } from "../../editor/creation-frame";
import { ItemFrame } from "../../editor/item-preview";
import { text } from "../texts";
import { LoopingVideo } from "./looping-video";
import styles from "./template.module.css";
import { filmSize } from "./template-files";
import { TemplateFilm } from "./template-film";

interface TemplatePreviewProps {
  template: Template;
  photos: readonly Blob[];
  onDone: (video: File) => Promise<void>;
  onOtherTemplate: () => void;
}

/** Shows the video while it is made, and then plays it. */
export function TemplatePreview(props: TemplatePreviewProps) {
  const [attempts, setAttempts] = useState(0);
  return <Film key={attempts} {...props} onRetry={() => setAttempts(attempts + 1)} />;
}

interface FilmProps extends TemplatePreviewProps {
  onRetry: () => void;
}

function Film({ template, photos, onDone, onOtherTemplate, onRetry }: FilmProps) {
  const film = useOwn(() => new TemplateFilm(template, photos));
  const { share, video, failed, missing } = useNotifier(film.state);
  const [isLeaving, setLeaving] = useState(false);
  const goOn = async () => {
    setLeaving(true);
    await onDone(video!);
    setLeaving(false);
  };
  if (failed) {
    return (
      <CreationFrame title={text("Template")}>
        <FailureNotice
          failure={missing ?? (isOnline() ? refused(0) : noAnswer)}
          message={
            failed === "files"
              ? text("The template’s files are damaged. Please try again.")
              : text("Your video couldn’t be made. Please try again.")
          }
          onRetry={onRetry}
        />
      </CreationFrame>
    );
  }
  return (
    <CreationFrame
      title={text("Template")}
      done={{ name: text("Next"), isBusy: !video || isLeaving, onClick: () => void goOn() }}
    >
      <div className={styles.film}>
        <ItemFrame ratio={filmSize.width / filmSize.height}>
          <div ref={(place) => void place?.append(film.canvas)} />
          {share === null && <Spinner />}
          {share !== null && !video && <PercentRing value={share} size={56} lineWidth={5} />}
          {video && <LoopingVideo source={video} />}
        </ItemFrame>
      </div>
      <div className={styles.ending}>
        <p role="status">{!video && text("Making your video…")}</p>
        <CornerButton onClick={onOtherTemplate}>{text("Back to templates")}</CornerButton>
      </div>
    </CreationFrame>
  );
}
