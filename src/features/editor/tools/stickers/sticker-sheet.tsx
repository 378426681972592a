import IconPhotoPlus from "@tabler/icons-react/icons/IconPhotoPlus";
import { Loading } from "~/core/loading";
import { loadStickers } from "~/data/creation/stickers";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { RemoteImage } from "~/ui/image/remote-image";
import { FailureNotice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { openSheet, SheetHandle } from "~/ui/sheets/sheet";
import { text } from "../../texts";
import styles from "./stickers.module.css";

export interface StickerPicture {
  name: string;
  url: string;
}

/** A picture of the user's own, one of the stickers, or nothing. */
type Choice = StickerPicture | "own";

type StickerSet = Parameters<typeof loadStickers>[0];

export const chooseSticker = (set: StickerSet): Promise<Choice | undefined> =>
  openSheet<Choice>(({ close }) => <StickerSheet set={set} onChoose={close} />, {
    label: text("Stickers"),
    height: "80dvh",
  }).closed;

function StickerSheet({ set, onChoose }: { set: StickerSet; onChoose: (choice: Choice) => void }) {
  const loading = useOwn(() => new Loading(() => loadStickers(set)));
  const { value, isBusy, failure } = useNotifier(loading.state);
  const stickers = value?.assetsResources.content ?? [];
  return (
    <>
      <SheetHandle />
      <h2 className={styles.title}>{text("Stickers")}</h2>
      <div className={styles.grid}>
        <button type="button" className={styles.own} onClick={() => onChoose("own")}>
          <IconPhotoPlus size={30} />
          {text("Your photo")}
        </button>
        {stickers.map(({ name, links }) => {
          const url = links?.url;
          if (!url) return null;
          const sticker = { name: name ?? text("Sticker"), url };
          return (
            <button key={url} type="button" aria-label={sticker.name} onClick={() => onChoose(sticker)}>
              <RemoteImage url={url} fit="contain" />
            </button>
          );
        })}
      </div>
      {failure && <FailureNotice failure={failure} onRetry={() => void loading.refresh()} />}
      {isBusy && !value && (
        <div className={styles.wait}>
          <Spinner />
        </div>
      )}
    </>
  );
}
