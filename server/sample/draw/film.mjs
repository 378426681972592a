/*
 * Turns a looping scene into films by way of a temporary folder: numbered JPEG pictures and one
 * sound file go in, and ffmpeg reads them back for each film asked for. The pictures are drawn a
 * single time, so another try at a smaller file costs only the encoding. The folder is removed
 * even when drawing or encoding fails.
 */
import { mkdtemp, rm, stat, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { AMBIENCE } from "./music/ambience.mjs";
import { develop, ffmpeg } from "./studio.mjs";

const FRAMES = 24;

/** Draws a clip picture by picture and writes one H.264 film for each of `wanted` ({ path, width, height, limit }). */
export async function film(page, { job, duration, sound }, wanted) {
  const folder = await mkdtemp(join(tmpdir(), "tavlo-clip-"));
  try {
    const count = duration * FRAMES;
    // The phase stops one step short of 1: a clip of 5 seconds has 120 pictures, the last at
    // 119/120, so the moment where the loop closes is not shown twice.
    for (let i = 0; i < count; i++) {
      const [frame] = await develop(page, { ...job, film: true, phase: i / count }, [
        { side: job.height, type: "image/jpeg", quality: 0.96 },
      ]);
      await writeFile(join(folder, `${String(i).padStart(4, "0")}.jpg`), frame);
    }
    await writeFile(join(folder, "sound.wav"), AMBIENCE[sound](duration).finish(0.7, 1.1).wav());
    for (const want of wanted) await encode(folder, want);
  } finally {
    await rm(folder, { recursive: true });
  }
}

/** Takes a lower quality until the film is small enough: six steps make it about half as large. */
async function encode(folder, { path, width, height, limit, voice }) {
  let quality = 24;
  let size = 0;
  do {
    // In the first round size is 0 and the quality stays 24. A film of 780,000 bytes against a
    // limit of 390,000 then adds 5 and goes to 29. At least 1 is added each time, so the loop
    // ends; from 45 on the film is kept even if it is still too large.
    quality += size && Math.max(1, Math.ceil(5 * Math.log2(size / limit)));
    await ffmpeg(
      ["-framerate", FRAMES, "-i", join(folder, "%04d.jpg"), "-i", join(folder, "sound.wav"), "-shortest"],
      [
        "-vf",
        `scale=${width}:${height}:flags=lanczos:in_range=full:out_range=tv:out_color_matrix=bt709,format=yuv420p`,
      ],
      [
        "-c:v",
        "libx264",
        "-profile:v",
        "main",
        "-level",
        "3.1",
        "-preset",
        "slow",
        "-crf",
        quality,
        "-g",
        FRAMES * 2,
      ],
      ["-colorspace", "bt709", "-color_primaries", "bt709", "-color_trc", "bt709", "-threads", 2],
      ["-c:a", "aac", "-b:a", voice, "-ar", 44100, "-movflags", "+faststart", path],
    );
    size = (await stat(path)).size;
  } while (size > limit && quality < 45);
}
