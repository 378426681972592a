/**
 * Draws the pictures, clips, sounds, faces and products of the sample network into server/sample/media/.
 * `npm run draw` draws everything, which takes a while; `node server/sample/draw/index.mjs p07 c03` only these.
 */
import { mkdir, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { AVATARS } from "./catalogue/avatars.mjs";
import { CLIPS } from "./catalogue/clips.mjs";
import { PICTURES } from "./catalogue/pictures.mjs";
import { PRODUCTS } from "./catalogue/products.mjs";
import { SOUNDS } from "./catalogue/sounds.mjs";
import { film } from "./film.mjs";
import { SONGS } from "./music/songs.mjs";
import { checkTools, develop, ffmpeg, inLanes } from "./studio.mjs";

const MEDIA = fileURLToPath(new URL("../media", import.meta.url));

/**
 * The order of the keys matters as well as their values: `picture` matches files to these entries
 * by position.
 */
const QUALITIES = {
  high: { side: 1080, quality: 0.82, limit: 100_000 },
  medium: { side: 640, quality: 0.78, limit: 38_000 },
  low: { side: 320, quality: 0.74, limit: 11_500 },
};
const FILMS = {
  high: { width: 540, height: 960, limit: 390_000, voice: "48k" },
  low: { width: 360, height: 640, limit: 145_000, voice: "40k" },
};

/**
 * For "clips", "c03" and "mp4" this gives { high: "clips/c03-high.mp4", low: "clips/c03-low.mp4"
 * }. Any other kind gets the three picture qualities. The paths are relative to MEDIA, as they
 * also go into the index.
 */
const inQualities = (folder, id, kind = "webp") =>
  Object.fromEntries(
    Object.keys(kind === "mp4" ? FILMS : QUALITIES).map((quality) => [
      quality,
      `${folder}/${id}-${quality}.${kind}`,
    ]),
  );

/**
 * Pairs by place alone: drawn[i] goes to files[i], so both lists need the same order. For the
 * three qualities this holds because `inQualities` walks the keys of the object whose values are
 * the default here.
 */
async function picture(page, job, files, wanted = Object.values(QUALITIES)) {
  const drawn = await develop(page, job, wanted);
  await Promise.all(files.map((file, i) => writeFile(join(MEDIA, file), drawn[i])));
}

/** For each kind of thing: its entry in the index, and how its files are made. */
const KINDS = {
  pictures: {
    list: PICTURES,
    entry: ({ id, subject, theme, tags, job }) => ({
      id,
      subject,
      theme,
      tags,
      width: job.width,
      height: job.height,
      files: inQualities("pictures", id),
    }),
    make: (page, { job }, { files }) => picture(page, job, Object.values(files)),
  },
  clips: {
    list: CLIPS,
    entry: ({ id, subject, theme, tags, duration, job }) => ({
      id,
      subject,
      theme,
      tags,
      duration,
      width: job.width,
      height: job.height,
      files: inQualities("clips", id, "mp4"),
      still: inQualities("clips", id),
    }),
    // The still is drawn separately at 608 by 1080, so that its height matches the 1080 of the
    // high quality. The spread makes a new job, and the film therefore still gets the clip's own
    // 540 by 960.
    async make(page, clip, { files, still }) {
      await picture(page, { ...clip.job, width: 608, height: 1080 }, Object.values(still));
      await film(
        page,
        clip,
        Object.entries(FILMS).map(([quality, want]) => ({ ...want, path: join(MEDIA, files[quality]) })),
      );
    },
  },
  sounds: {
    list: SOUNDS,
    // The length comes from tempo and beats without playing the song: 48 beats at 126 a minute are
    // 22.857 seconds, stored as 22.86.
    entry: ({ id, name, artist, song }) => ({
      id,
      name,
      artist,
      duration: Math.round(SONGS[song].duration * 100) / 100,
      file: `sounds/${id}.m4a`,
      cover: `sounds/${id}.webp`,
    }),
    // The WAV is only a step on the way to AAC. It lies beside the result as, say, s01.m4a.wav and
    // is removed once ffmpeg has read it.
    async make(page, { song, cover }, { file, cover: coverFile }) {
      await picture(page, cover, [coverFile], [{ side: 300, quality: 0.8, limit: 16_000 }]);
      const wav = join(MEDIA, `${file}.wav`);
      await writeFile(wav, SONGS[song].play().wav());
      await ffmpeg(["-i", wav, "-c:a", "aac", "-b:a", "80k", "-movflags", "+faststart", join(MEDIA, file)]);
      await rm(wav);
    },
  },
  avatars: {
    list: AVATARS,
    entry: ({ id, kind }) => ({ id, kind, file: `avatars/${id}.webp` }),
    make: (page, { job }, { file }) =>
      picture(page, job, [file], [{ side: 200, quality: 0.84, limit: 7800 }]),
  },
  products: {
    list: PRODUCTS,
    entry: ({ id, subject }) => ({ id, subject, file: `products/${id}.webp` }),
    make: (page, { job }, { file }) =>
      picture(page, job, [file], [{ side: 600, quality: 0.84, limit: 48_000 }]),
  },
};

checkTools();
const asked = process.argv.slice(2);
const index = {};
const jobs = [];
// Index entries are worked out from the catalogues for everything, even when only a few ids are
// asked for, so a partial run still writes a complete index.
for (const [name, { list, entry, make }] of Object.entries(KINDS)) {
  await mkdir(join(MEDIA, name), { recursive: true });
  index[name] = list.map(entry);
  // The maker gets the finished entry of its item, so the files it writes are the very ones that
  // the index names.
  jobs.push(...list.map((item, i) => ({ id: item.id, draw: (page) => make(page, item, index[name][i]) })));
}
/**
 * No ids means everything. An id that matches nothing is passed over without a message.
 */
const wanted = jobs.filter(({ id }) => asked.length === 0 || asked.includes(id));
let done = 0;
// The number printed counts finished jobs and says nothing about an item's place in the list.
await inLanes(wanted, async (page, { id, draw }) => {
  await draw(page);
  console.log(`${id} (${++done} of ${wanted.length})`);
});
// Written last, so a drawing error that reaches this point leaves the former index in place.
await writeFile(join(MEDIA, "index.json"), `${JSON.stringify(index, null, 1)}\n`);
