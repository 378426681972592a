import IconPhotoPlus from "@tabler/icons-react/icons/IconPhotoPlus";
import { useEffect, useRef, useState } from "react";
import { PagedList } from "~/core/paged-list";
import { type Sticker, stickersFor } from "~/data/creation/stickers";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { RemoteImage } from "~/ui/image/remote-image";
import { useFurtherPages } from "~/ui/lists/use-further-pages";
import { FailureNotice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { openSheet, SheetHandle } from "~/ui/sheets/sheet";
import { SearchField } from "~/ui/text/search-field";
import { PaintingView } from "../../canvas/painted";
import { text } from "../../texts";
import { type Block, fitted } from "../../things/cards/blocks";
import { timeOf } from "../../things/clock";
import { datesOf } from "../../things/date";
import { kindOf, paintingOf, type Thing } from "../../things/things";
import styles from "./stickers.module.css";

/** A picture of the user's own, one of the network's stickers, or something that is drawn here. */
export type Choice = "own" | Sticker | Thing;

export type StickerSet = Parameters<typeof stickersFor>[0];

export const chooseSticker = (set: StickerSet): Promise<Choice | undefined> =>
  openSheet<Choice>(({ close }) => <StickerSheet set={set} onChoose={close} />, {
    label: text("Stickers"),
    height: "80dvh",
  }).closed;

/** Only stories tell when they were made. */
const momentIn = (set: StickerSet, now: Date): readonly Thing[] =>
  set === "story"
    ? [
        { kind: "clock", content: timeOf(now) },
        ...datesOf(now).map((content) => ({ kind: "date", content }) as const),
      ]
    : [];

function StickerSheet({ set, onChoose }: { set: StickerSet; onChoose: (choice: Choice) => void }) {
  const list = useOwn(() => new PagedList(stickersFor(set)));
  const { items, isLoaded, hasMore, busy, failure } = useNotifier(list.state);
  const [moment] = useState(() => momentIn(set, new Date()));
  const [sought, setSought] = useState("");
  const wanted = sought.trim().toLowerCase();
  const found = items.filter(({ name }) => (name ?? "").toLowerCase().includes(wanted));
  const end = useRef<HTMLDivElement>(null);
  useFurtherPages(list, end);
  return (
    <>
      <SheetHandle />
      <h2 className={styles.title}>{text("Stickers")}</h2>
      <SearchField hint={text("Find a sticker")} value={sought} onChange={setSought} />
      <div className={styles.choices}>
        {!wanted && (
          <div className={styles.own}>
            <button type="button" onClick={() => onChoose("own")}>
              <IconPhotoPlus size={26} />
              {text("Your photo")}
            </button>
            {moment.map((thing) => (
              <ThingButton key={kindOf(thing).nameOf(thing.content)} thing={thing} onChoose={onChoose} />
            ))}
          </div>
        )}
        <div className={styles.grid}>
          {found.map((sticker) => (
            <button
              key={list.keyOf(sticker)}
              type="button"
              aria-label={sticker.name ?? text("Sticker")}
              onClick={() => onChoose(sticker)}
            >
              <RemoteImage url={sticker.links?.url ?? ""} fit="contain" />
            </button>
          ))}
        </div>
        {isLoaded && !hasMore && found.length === 0 && (
          <p className={styles.none}>{text("No stickers found.")}</p>
        )}
        {failure && (
          <FailureNotice
            failure={failure}
            onRetry={() => void (isLoaded ? list.loadMore() : list.refresh())}
          />
        )}
        <div ref={end} className={styles.end}>
          {busy && <Spinner />}
        </div>
      </div>
    </>
  );
}

/** Shows a thing as it will lie on the canvas. */
function ThingButton({ thing, onChoose }: { thing: Thing; onChoose: (thing: Thing) => void }) {
  const [painting, setPainting] = useState<Block | null>(null);
  useEffect(() => void paintingOf(thing).then(setPainting), [thing]);
  return (
    <button type="button" aria-label={kindOf(thing).nameOf(thing.content)} onClick={() => onChoose(thing)}>
      {painting && <PaintingView painting={fitted(painting, 140)} />}
    </button>
  );
}
