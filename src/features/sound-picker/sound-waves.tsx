import { useEffect, useState } from "react";

const bars = 72;

/** How loud each part of the sound is, from 0 to 1. */
async function loudness(file: Blob): Promise<readonly number[]> {
  const sound = await new OfflineAudioContext(1, 1, 8000).decodeAudioData(await file.arrayBuffer());
  const samples = sound.getChannelData(0);
  const size = Math.floor(samples.length / bars);
  const loud = Array.from({ length: bars }, (_, bar) => {
    let sum = 0;
    for (let index = bar * size; index < (bar + 1) * size; index++) sum += samples[index]! ** 2;
    return Math.sqrt(sum / size);
  });
  const most = Math.max(...loud, 0.001);
  return loud.map((value) => value / most);
}

/** A sound as one sees it: where it is loud and where it is quiet. */
export function SoundWaves({ file }: { file: Blob }) {
  const [loud, setLoud] = useState<readonly number[]>([]);
  useEffect(() => {
    let isShown = true;
    loudness(file).then((loud) => isShown && setLoud(loud), reportError);
    return () => {
      isShown = false;
    };
  }, [file]);
  return (
    <svg
      viewBox={`0 0 ${bars * 3} 60`}
      width="100%"
      height="100%"
      preserveAspectRatio="none"
      aria-hidden="true"
    >
      {loud.map((value, index) => {
        const height = 4 + value * 44;
        return (
          <rect
            key={index}
            x={index * 3 + 0.5}
            y={30 - height / 2}
            width={2}
            height={height}
            rx={1}
            fill="currentColor"
          />
        );
      })}
    </svg>
  );
}
