/*
 * Lays one of each thing on a canvas and can show them drawn into a picture. `things` lists what
 * needs no loading; `onCanvas` adds two pictures, turns scales and positions into matrices and
 * builds a `ThingsOnItem`. `Things` waits for that object and gives it to the layer, the bin and
 * the editor. The button swaps the live layer for the picture drawn from the same object, and
 * back.
 */
import { useEffect, useState } from "react";
import { DeleteTarget } from "~/features/editor/canvas/delete-target";
import type { Matrix } from "~/features/editor/canvas/matrix";
import { pictureOf } from "~/features/editor/canvas/painting";
import { placedPicture } from "~/features/editor/canvas/placed-picture";
import { ItemFrame } from "~/features/editor/item-preview";
import { plainText } from "~/features/editor/styled-text/styled-text";
import { datesOf } from "~/features/editor/things/date";
import type { Thing } from "~/features/editor/things/things";
import { ThingEditor, ThingsLayer } from "~/features/editor/things/things-layer";
import { ThingsOnItem } from "~/features/editor/things/things-on-item";
import { type DraftItem, noEdits } from "~/media/draft-item";
import { FilePicture } from "~/ui/files/file-picture";
import gallery from "../gallery.module.css";
import { picture } from "../samples";
import styles from "./things.module.css";

const frame = { width: 812, height: 1440 };
/**
 * A stand-alone item with an empty file and an empty blob. Its width and height come from `frame`,
 * which also gives the preview its ratio.
 */
const item: DraftItem = {
  id: "things",
  source: {
    ...frame,
    kind: "picture",
    file: new File([], ""),
    shown: new Blob(),
    seconds: null,
    hasSound: false,
  },
  edits: noEdits,
};

/**
 * Months count from 0, so this is 25 December 2026. The first two results are taken by position,
 * and the list below relies on both being there.
 */
const [date, persianDate] = datesOf(new Date(2026, 11, 25));

/** Each with how large it is, and where its middle lies, from the middle of the canvas. */
const things: [thing: Thing, scale: number, x: number, y: number][] = [
  [
    { kind: "question", content: { title: "از من هر چه می‌خواهید بپرسید", paper: "#ffffff" } },
    0.5,
    -110,
    -255,
  ],
  [
    {
      kind: "poll",
      content: { title: "Tea or coffee?", options: ["", "Coffee", "Both, please"], paper: "#ff4081" },
    },
    ...([0.5, 95, -240] as const),
  ],
  [
    {
      kind: "quiz",
      content: { title: "", options: ["آبی", "Green", "Yellow"], paper: "#673ab7", answer: 1 },
    },
    ...([0.5, -105, -75] as const),
  ],
  [{ kind: "slider", content: { title: "How hot?", paper: "#ffffff", emoji: "🔥" } }, 0.5, 100, -85],
  [
    { kind: "countdown", content: { title: "نوروز", paper: "#ffffff", end: Date.now() + 2.2 * 86_400_000 } },
    ...([0.6, -95, 75] as const),
  ],
  [{ kind: "clock", content: { hour: "09", minute: "46" } }, 0.6, 100, 10],
  [{ kind: "date", content: date! }, 0.5, 95, 65],
  [{ kind: "date", content: persianDate! }, 0.5, 95, 100],
  [{ kind: "chip", content: { sign: "hashtag", text: "#نوروز", look: 0 } }, 0.6, -120, 185],
  [{ kind: "chip", content: { sign: "mention", text: "@sara", look: 1 } }, 0.6, 0, 185],
  [{ kind: "chip", content: { sign: "link", text: "tavlo.example/nowruz", look: 1 } }, 0.4, 120, 185],
  [
    { kind: "lettering", content: { ...plainText, text: "سلام ۴۶", size: 40, box: "#2196f3" } },
    0.6,
    100,
    290,
  ],
];

/**
 * Reads `canvas`, which is declared further down. That works because the function first runs in an
 * effect, after the whole module has been evaluated.
 */
async function onCanvas(): Promise<ThingsOnItem> {
  const photo = Object.assign(new Image(), { src: picture(3) });
  // The photo has to be decoded before it is drawn, as its size and pixels aren't there earlier.
  // If decoding fails, the promise rejects and `Things` goes on showing nothing.
  await photo.decode();
  const file = await pictureOf(photo, photo, (context) => context.drawImage(photo, 0, 0));
  // One placed picture serves twice below: as an own photo in the shape of a heart, and as a
  // sticker.
  const own = await placedPicture(file, { width: 150, height: 150 });
  const pictures: typeof things = [
    [{ kind: "picture", content: { ...own, shape: "heart", name: "Photo", isOwn: true } }, 0.7, -120, 270],
    [{ kind: "picture", content: { ...own, name: "Sticker", isOwn: false } }, 0.5, 0, 270],
  ];
  // Scaling alone would pull a thing towards the top left corner. The offset of (1 - scale) *
  // width / 2 keeps the middle in place, and x is added to that. With scale 0.5 and x -110, the
  // offset is width / 4 - 110, so the middle at width / 2 goes to width / 4 + width / 4 - 110,
  // which is 110 left of where it was.
  const placed = [...things, ...pictures].map(([content, scale, x, y]) => {
    const { width, height } = canvas;
    const transform: Matrix = [
      scale,
      0,
      0,
      scale,
      ((1 - scale) * width) / 2 + x,
      ((1 - scale) * height) / 2 + y,
    ];
    return { content, transform };
  });
  return new ThingsOnItem(item, { tool: "things" }, placed);
}
/**
 * This object is made only to learn the size of the canvas, which the matrices need before the
 * real one can be built.
 */
const { canvas } = new ThingsOnItem(item, { tool: "things" });

/** One of each thing that can lie on a canvas: drag, tap, edit, and look at the file that comes of them. */
export default function Things() {
  const [things, setThings] = useState<ThingsOnItem | null>(null);
  const [file, setFile] = useState<Blob | null>(null);
  // Runs once per mount; `void` keeps the promise from being returned as a cleanup.
  useEffect(() => void onCanvas().then(setThings), []);
  // Comes after the hooks, since React needs them to be called in the same order on every render.
  if (!things) return null;
  const showFile = async () => {
    // A second press drops the picture, which brings the layer back. The next press draws again,
    // so the picture includes what was changed in between.
    if (file) return setFile(null);
    const start = performance.now();
    const drawn = await things.drawnOn(item);
    console.info(`Drawn in ${Math.round(performance.now() - start)} ms`);
    // Takes the picture of the first overlay and relies on there being one, which the things
    // placed at the start are for.
    setFile(drawn.edits.overlays[0]!.picture);
  };
  return (
    <div className={styles.room}>
      <div className={gallery.choices}>
        <button type="button" aria-pressed={file !== null} onClick={() => void showFile()}>
          As a file
        </button>
      </div>
      <div className={styles.stage} data-theme="dark">
        <ItemFrame ratio={frame.width / frame.height}>
          <div className={styles.canvas} data-testid="canvas">
            {file ? <FilePicture file={file} /> : <ThingsLayer things={things} />}
          </div>
        </ItemFrame>
        <DeleteTarget zone={things.items.deleteZone} />
        <ThingEditor things={things} />
      </div>
    </div>
  );
}
