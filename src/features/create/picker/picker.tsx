import IconCamera from "@tabler/icons-react/icons/IconCamera";
import IconCircleDashedPlus from "@tabler/icons-react/icons/IconCircleDashedPlus";
import IconPhotoPlus from "@tabler/icons-react/icons/IconPhotoPlus";
import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { useEffect, useEffectEvent, useState } from "react";
import { localDigits } from "~/core/translations";
import { lookForCameras } from "~/media/camera";
import type { SourceMedia } from "~/media/source-media";
import { pickFiles } from "~/platform/pick-files";
import { GlassButton } from "~/ui/buttons/glass-button";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { PercentRing } from "~/ui/loading/percent-ring";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { Pager } from "~/ui/pager/pager";
import { PagerController } from "~/ui/pager/pager-controller";
import { CreationFrame } from "../../editor/creation-frame";
import { ItemPreview } from "../../editor/item-preview";
import type { CreateFlow } from "../create-flow";
import { text } from "../texts";
import { album, takeIntoAlbum } from "./album";
import { chooseMedia } from "./choose-media";
import styles from "./picker.module.css";
import { showRefused } from "./show-refused";
import { Thumbnail } from "./thumbnail";

interface PickerProps {
  flow: CreateFlow;
  /** Handed over by another app. */
  files: readonly File[];
  onCamera: () => void;
  onStory: () => void;
  onNext: () => void;
}

/** What a post is made of: pictures and videos of the phone, in the order in which they are tapped. */
export function Picker({ flow, files, onCamera, onStory, onNext }: PickerProps) {
  const items = useNotifier(flow.items);
  const media = useNotifier(album.media);
  const arriving = useNotifier(album.arriving);
  const [closing] = useState(() => new AbortController());
  const [pager] = useState(() => new PagerController());
  const isEmpty = media.length === 0 && arriving.length === 0;

  const choose = async (media: SourceMedia) => {
    await chooseMedia(flow, media);
    // Its page is there once the view has been drawn.
    requestAnimationFrame(() => pager.page !== null && pager.jumpToPage(flow.items.value.length - 1));
  };
  const take = async (files: readonly File[]) => {
    showRefused(await takeIntoAlbum(files, choose, { signal: closing.signal }));
  };
  useLeaveQuestion(() => flow.isEdited && flow.isUnkept);
  const takeHandedOver = useEffectEvent((files: readonly File[]) => void take(files));
  useEffect(() => takeHandedOver(files), [files]);
  useEffect(() => {
    lookForCameras();
    return () => closing.abort();
  }, [closing]);

  const add = async () => take(await pickFiles("image/*,video/*", { several: true }));
  const toggle = (one: SourceMedia) => {
    const chosen = items.filter(({ source }) => source === one);
    if (chosen.length === 0) return void choose(one);
    for (const { id } of chosen) flow.remove(id);
  };

  const done = {
    name: text("Next"),
    onClick: onNext,
    isOff: items.length === 0,
    isBusy: arriving.length > 0,
  };
  if (isEmpty) {
    return (
      <CreationFrame title={text("New post")}>
        <div className={styles.empty}>
          <button type="button" onClick={() => void add()}>
            <IconPhotoPlus size={40} stroke={1.5} />
            {text("Add from device")}
          </button>
          <button type="button" onClick={onCamera}>
            <IconCamera size={40} stroke={1.5} />
            {text("Camera")}
          </button>
          <button type="button" onClick={onStory}>
            <IconCircleDashedPlus size={40} stroke={1.5} />
            {text("Story")}
          </button>
        </div>
      </CreationFrame>
    );
  }
  return (
    <CreationFrame title={text("New post")} done={done}>
      <div className={styles.stage}>
        {items.length > 0 && (
          <Pager
            label={text("Chosen for the post")}
            pageCount={items.length}
            controller={pager}
            renderPage={(index) =>
              items[index] && (
                <div className={styles.page}>
                  <ItemPreview item={items[index]}>
                    <GlassButton
                      className={styles.remove}
                      name={text("Remove")}
                      onClick={() => flow.remove(items[index]!.id)}
                    >
                      <IconTrash size={22} />
                    </GlassButton>
                  </ItemPreview>
                </div>
              )
            }
          />
        )}
        {items.length === 0 && arriving.length === 0 && <p>{text("Tap what you want to post.")}</p>}
      </div>
      <div className={styles.album}>
        <button type="button" className={styles.action} onClick={onCamera}>
          <IconCamera size={28} />
          {text("Camera")}
        </button>
        <button type="button" className={styles.action} onClick={() => void add()}>
          <IconPhotoPlus size={28} />
          {text("Add from device")}
        </button>
        <button type="button" className={styles.action} onClick={onStory}>
          <IconCircleDashedPlus size={28} />
          {text("Story")}
        </button>
        {arriving.map(({ file, progress }, index) => (
          <div key={`${file.name} ${index}`} className={styles.arriving}>
            <PercentRing value={progress} size={40} lineWidth={4} track="rgb(255 255 255 / 20%)" />
          </div>
        ))}
        {media.map((one, index) => {
          const place = items.findIndex(({ source }) => source === one);
          return (
            <button
              key={media.length - index}
              type="button"
              className={styles.tile}
              aria-pressed={place >= 0}
              aria-label={one.file.name}
              onClick={() => toggle(one)}
            >
              <Thumbnail media={one} />
              <span className={styles.place}>{place >= 0 && localDigits(place + 1)}</span>
            </button>
          );
        })}
      </div>
    </CreationFrame>
  );
}
