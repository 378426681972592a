import IconCamera from "@tabler/icons-react/icons/IconCamera";
import IconCircleDashedPlus from "@tabler/icons-react/icons/IconCircleDashedPlus";
import IconPhotoPlus from "@tabler/icons-react/icons/IconPhotoPlus";
import IconSparkles from "@tabler/icons-react/icons/IconSparkles";
import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { lookForCameras } from "~/media/camera";
import type { DraftItem } from "~/media/draft-item";
import type { SourceMedia } from "~/media/source-media";
import { pickFiles } from "~/platform/pick-files";
import { GlassButton } from "~/ui/buttons/glass-button";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { PageDots } from "~/ui/pager/page-dots";
import { Pager } from "~/ui/pager/pager";
import { PagerController } from "~/ui/pager/pager-controller";
import { CreationFrame } from "../../editor/creation-frame";
import { ItemPreview } from "../../editor/item-preview";
import { type CreateFlow, newItem } from "../create-flow";
import { PlaceInPost } from "../place-in-post";
import { text } from "../texts";
import { album, takeIntoAlbum } from "./album";
import { AlbumGrid } from "./album-grid";
import { chooseMedia } from "./choose-media";
import { mayRemove } from "./may-remove";
import styles from "./picker.module.css";
import { showRefused } from "./show-refused";

interface PickerProps {
  flow: CreateFlow;
  /** Handed over by another app. */
  files: readonly File[];
  onCamera: () => void;
  onStory: () => void;
  onTemplate: () => void;
  onNext: () => void;
}

/** What a post is made of: pictures and videos of the phone, in the order in which they are tapped. */
export function Picker({ flow, files, onCamera, onStory, onTemplate, onNext }: PickerProps) {
  const items = useNotifier(flow.items);
  const media = useNotifier(album.media);
  const arriving = useNotifier(album.arriving);
  const [closing] = useState(() => new AbortController());
  const [pager] = useState(() => new PagerController());
  const isEmpty = media.length === 0 && arriving.length === 0;
  const newest = useMemo(() => media[0] && newItem(media[0]), [media]);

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
  const remove = async (removed: readonly DraftItem[]) => {
    if (await mayRemove(flow, removed)) for (const { id } of removed) flow.remove(id);
  };
  const toggle = (one: SourceMedia) => {
    const chosen = items.filter(({ source }) => source === one);
    void (chosen.length > 0 ? remove(chosen) : choose(one));
  };

  const done = {
    name: text("Next"),
    onClick: onNext,
    isOff: items.length === 0,
    isBusy: arriving.length > 0,
  };
  const doors = [
    { name: text("Add from device"), Icon: IconPhotoPlus, onClick: () => void add() },
    { name: text("Camera"), Icon: IconCamera, onClick: onCamera },
    {
      ...{ name: text("Story"), Icon: IconCircleDashedPlus, onClick: onStory },
      hint: text("Share a moment of your day."),
    },
    {
      ...{ name: text("Template"), Icon: IconSparkles, onClick: onTemplate },
      hint: text("Turn your photos into a video."),
    },
  ];
  const grid = <AlbumGrid doors={doors} chosen={items.map(({ source }) => source)} onTap={toggle} />;
  if (isEmpty) return <CreationFrame title={text("New post")}>{grid}</CreationFrame>;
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
                    <PlaceInPost index={index} count={items.length} />
                    <GlassButton
                      className={styles.remove}
                      name={text("Remove")}
                      onClick={() => void remove([items[index]!])}
                    >
                      <IconTrash size={22} />
                    </GlassButton>
                  </ItemPreview>
                </div>
              )
            }
          >
            {items.length > 1 && (
              <div className={styles.dots}>
                <PageDots controller={pager} pageCount={items.length} />
              </div>
            )}
          </Pager>
        )}
        {items.length === 0 && arriving.length === 0 && newest && (
          <div className={styles.offer}>
            <ItemPreview item={newest} />
            <p>{text("Tap what you want to post.")}</p>
          </div>
        )}
      </div>
      <div className={styles.room}>{grid}</div>
    </CreationFrame>
  );
}
