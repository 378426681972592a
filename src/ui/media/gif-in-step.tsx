import { useEffect, useRef, useState } from "react";
import type { Gif } from "~/media/worker/gif";
import { type Clock, useSecond } from "./use-second";

interface GifInStepProps {
  file: Blob;
  clock: Clock;
  /** The second of the clock at which the moving picture begins. */
  begin: number;
}

/** A moving picture that rests and goes on with all else, as it will in what comes out. */
export function GifInStep({ file, clock, begin }: GifInStepProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [gif, setGif] = useState<Gif | null>(null);
  useEffect(() => {
    let isOver = false;
    const read = async () => {
      const { readGif } = await import("~/media/worker/gif");
      const gif = await readGif(file);
      if (!isOver) setGif(gif);
    };
    read().catch(reportError);
    return () => {
      isOver = true;
    };
  }, [file]);

  const shown = useRef<ImageBitmap>(null);
  useSecond(gif && clock, (second) => {
    const picture = gif!.at(Math.max(0, second - begin));
    if (picture === shown.current) return;
    shown.current = picture;
    const { width, height } = picture;
    // Setting the size clears it, too.
    Object.assign(canvas.current!, { width, height });
    canvas.current!.getContext("2d")!.drawImage(picture, 0, 0);
  });
  return <canvas ref={canvas} />;
}
