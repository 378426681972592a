import { useEffect, useState } from "react";

interface Shown {
  url: string;
  views: number;
}

/** All views of a file share its address, so that the browser decodes a picture once. */
const shown = new Map<Blob, Shown>();

/** The next screen may show it, too. */
const keptMs = 2000;

function show(file: Blob): Shown {
  const one = shown.get(file) ?? { url: URL.createObjectURL(file), views: 0 };
  shown.set(file, one);
  one.views++;
  return one;
}

function leave(file: Blob, one: Shown): void {
  one.views--;
  setTimeout(() => {
    if (one.views > 0 || shown.get(file) !== one) return;
    shown.delete(file);
    URL.revokeObjectURL(one.url);
  }, keptMs);
}

/** The address of a file on the device, for as long as it is shown. */
export function useFileUrl(file: Blob | null): string | null {
  const [last, draw] = useState<Shown | null>(null);
  useEffect(() => {
    if (!file) return;
    const one = show(file);
    draw(one);
    return () => leave(file, one);
  }, [file]);
  // The last one stays until the next is there: nothing blinks.
  return file && ((shown.get(file) ?? last)?.url ?? null);
}
