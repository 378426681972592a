import { useEffect, useState } from "react";
import type { Span } from "~/media/composition";
import { stillsOf } from "~/media/stills";
import { FilePicture } from "~/ui/files/file-picture";
import styles from "./film-strip.module.css";

const count = 8;
/** In pixels of the video, for screens with fine ones. */
const width = 100;

/** What a video shows over some of its seconds, side by side. */
export function FilmStrip({ file, range: [from, to] }: { file: File; range: Span }) {
  const [stills, setStills] = useState<readonly Blob[]>([]);
  useEffect(() => {
    const leaving = new AbortController();
    const { signal } = leaving;
    const seconds = Array.from({ length: count }, (_, index) => from + ((index + 0.5) / count) * (to - from));
    // Without them the strip stays dark, and is of use all the same.
    stillsOf(file, seconds, width, { signal }).then(
      setStills,
      (error) => signal.aborted || reportError(error),
    );
    return () => leaving.abort();
  }, [file, from, to]);
  return (
    <div className={styles.strip}>
      {stills.map((still, index) => (
        <FilePicture key={index} file={still} />
      ))}
    </div>
  );
}
