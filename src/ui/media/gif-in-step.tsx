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

  useSecond(gif && clock, (second) => {
    if (!gif!.draw(Math.max(0, second - begin))) return;
    const { width, height } = gif!.canvas;
    // Setting the size clears it, too.
    Object.assign(canvas.current!, { width, height });
    canvas.current!.getContext("2d")!.drawImage(gif!.canvas, 0, 0);
  });
  return <canvas ref={canvas} />;
}
