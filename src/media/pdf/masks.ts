type Context = OffscreenCanvasRenderingContext2D;

/** How much of what lies under it a pixel of a mask lets through, from 0 to 255. */
type Reading = (red: number, green: number, blue: number, alpha: number) => number;

const readings = new Map<string, Reading>();

/** A mask may change the strength that it was drawn with, by a table. */
function named(reading: Reading, table: readonly number[] | null): string {
  const name = `mask ${readings.size}`;
  readings.set(name, table ? (...pixel) => table[Math.round(reading(...pixel))]! : reading);
  return name;
}

/** The package reads masks with filters of the page, which a worker doesn't have: here their names stand for our own. */
export class MaskFactory {
  addLuminosityFilter = (table: readonly number[] | null = null): string =>
    named((red, green, blue) => 0.3 * red + 0.59 * green + 0.11 * blue, table);
  addAlphaFilter = (table: readonly number[] | null): string => named((...pixel) => pixel[3], table);
  addFilter = (): string => "none";
  addHCMFilter = (): string => "none";
  addHighlightHCMFilter = (): string => "none";
  destroy(): void {
    readings.clear();
  }
}

type Place = readonly [x: number, y: number, width: number, height: number];

function readMask(mask: OffscreenCanvas, [x, y, width, height]: Place, reading: Reading): OffscreenCanvas {
  const image = mask.getContext("2d")!.getImageData(x, y, width, height);
  const { data } = image;
  for (let at = 0; at < data.length; at += 4) {
    data[at + 3] = reading(data[at]!, data[at + 1]!, data[at + 2]!, data[at + 3]!);
  }
  const read = new OffscreenCanvas(width, height);
  read.getContext("2d")!.putImageData(image, 0, 0);
  return read;
}

/** Lets a context read the masks that are drawn onto it. */
function readMasks(context: Context): Context {
  let reading: Reading | undefined;
  Object.defineProperty(context, "filter", {
    get: () => "none",
    set(name: string) {
      reading = readings.get(name);
    },
  });
  const draw = context.drawImage.bind(context) as (image: CanvasImageSource, ...place: number[]) => void;
  context.drawImage = (image: CanvasImageSource, ...place: number[]) => {
    if (!reading) return draw(image, ...place);
    const [x = 0, y = 0, width = 0, height = 0, ...to] = place;
    draw(readMask(image as OffscreenCanvas, [x, y, width, height], reading), ...to);
    reading = undefined;
  };
  return context;
}

interface Drawn {
  canvas: OffscreenCanvas;
  context: Context;
}

export class CanvasFactory {
  create(width: number, height: number): Drawn {
    const canvas = new OffscreenCanvas(width, height);
    return { canvas, context: readMasks(canvas.getContext("2d", { willReadFrequently: true })!) };
  }

  reset({ canvas }: Drawn, width: number, height: number): void {
    Object.assign(canvas, { width, height });
  }

  destroy({ canvas }: Drawn): void {
    Object.assign(canvas, { width: 0, height: 0 });
  }
}
