import { useEffect, useState } from "react";
import { compose } from "~/media/compose";
import type { DraftItem } from "~/media/draft-item";
import { coverSecond } from "~/media/kept-seconds";

/** An item without anything over it, as small as a tile. Null until it is there. */
export function useSmallPicture(item: DraftItem): Blob | null {
  const [picture, setPicture] = useState<Blob | null>(null);
  const { kind, shown: file } = item.source;
  const crop = item.edits.crop ?? undefined;
  const from = kind === "video" ? (coverSecond(item) ?? 0) : 0;
  useEffect(() => {
    const leaving = new AbortController();
    const { signal } = leaving;
    const size = { width: 160, height: 160, seconds: null, sounds: [] };
    compose({ ...size, layers: [{ file, kind, crop, from }] }, { signal }).then(
      setPicture,
      (error) => signal.aborted || reportError(error),
    );
    return () => leaving.abort();
  }, [file, kind, crop, from]);
  return picture;
}
