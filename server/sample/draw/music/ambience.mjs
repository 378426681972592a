/*
 * Builds the background sound of each clip from noise, scattered short sounds and small tunes.
 * AMBIENCE is looked up by the sound name of a clip and called with its seconds; `film` then
 * finishes the loop and stores it as WAV. Tunes and drums count in beats that are stretched to the
 * given seconds, so a clip can change its length without new notes. Parts that are mixed together
 * are all made for the same seconds. Swells are functions of the place in the loop, from 0 to 1,
 * and must end where they began.
 */
import { seeded } from "../stage/random.mjs";
import { Band } from "./band.mjs";
import {
  bass,
  chime,
  DRUMS,
  echo,
  highpass,
  Loop,
  lowpass,
  pad,
  piano,
  RATE,
  room,
  santur,
  string,
} from "./synth.mjs";

/** What one hears in the clips: each of these fills a loop of the given seconds without a seam. */

/** Noise whose loudness follows `swell`, a function of the place in the loop. */
function breeze(seconds, seed, swell, ...filters) {
  const loop = new Loop(seconds);
  for (const side of ["left", "right"]) {
    // The side is part of the seed, so left and right get different noise and the sound spreads
    // out instead of sitting in the middle.
    const random = seeded(`breeze ${seed} ${side}`);
    for (let i = 0; i < loop.length; i++) loop[side][i] = (random() * 2 - 1) * swell(i / loop.length);
  }
  // Filters run over the finished loop in the order given; in `wind` the lowpass comes before the
  // highpass.
  for (const filter of filters) loop.through(filter);
  return loop;
}

/** The same short sound many times, at random places. */
function scatter(seconds, seed, count, make, { gain = [0.1, 0.5] } = {}) {
  const loop = new Loop(seconds);
  const random = seeded(`scatter ${seed}`);
  // The sound is made first, then its place, loudness and side are drawn, all from one random
  // sequence. Changing that order, or how much `make` draws, changes everything after it. The
  // count is fixed, so a longer clip sounds sparser.
  for (let i = 0; i < count; i++)
    loop.add(make(random, i), random() * seconds, {
      gain: random.between(...gain),
      pan: random.between(-0.8, 0.8),
    });
  return loop;
}

/**
 * Swings between 0 and 1, starting at 0 when `start` is 0: wave(1)(0.5) is 1. `start` is measured
 * in turns. Only a whole number of turns brings the end of the loop back to its beginning.
 */
const wave =
  (turns, start = 0) =>
  (t) =>
    0.5 - 0.5 * Math.cos((t * turns + start) * 2 * Math.PI);

/**
 * The phase is added up sample by sample because the pitch moves; multiplying the current pitch by
 * the time would bend it too far. The default shape is 0 at both ends, which avoids clicks.
 */
function sweep(seconds, from, to, shape = (t) => Math.sin(Math.PI * t)) {
  let phase = 0;
  return Float32Array.from({ length: Math.round(seconds * RATE) }, (_, i) => {
    const t = i / (seconds * RATE);
    phase += (2 * Math.PI * (from + (to - from) * t)) / RATE;
    return Math.sin(phase) * shape(t);
  });
}

const birds = (seconds, count = 7) =>
  scatter(
    seconds,
    "birds",
    count,
    (random) => {
      const base = random.between(2600, 4300);
      const song = new Loop(0.62);
      for (let k = 0; k < random.whole(2, 4); k++)
        song.add(sweep(0.09, base * random.between(0.9, 1.1), base * random.between(1, 1.35)), k * 0.13);
      // One channel is enough, as `scatter` gives the whole song its place between left and right.
      return song.left;
    },
    { gain: [0.03, 0.12] },
  ).through(room(1.3, 0.25));

const wind = (seconds) =>
  breeze(
    seconds,
    "wind",
    (t) => 0.25 + 0.5 * wave(1)(t) + 0.2 * wave(3, 0.3)(t),
    lowpass(620),
    highpass(120),
  );

/**
 * The loudness starts at full and falls steeply to nothing within 35 milliseconds. Both pitches
 * are drawn from the same range but the second is raised by half, so most drops glide upwards.
 */
const drops = (seconds, count, low = 900, high = 2600) =>
  scatter(
    seconds,
    "drops",
    count,
    (random) => sweep(0.035, random.between(low, high), random.between(low, high) * 1.5, (t) => (1 - t) ** 3),
    { gain: [0.02, 0.16] },
  );

/** A tune in whole beats that fills the loop. */
function tune(seconds, beats, notes, play, gain) {
  // Notes are [beat, note, length in beats]. With 12 beats in 6 seconds a beat lasts 0.5 seconds,
  // so a note at 3 sounds at 1.5. The side follows from the beat and is the same on every run.
  const loop = new Loop(seconds);
  const beat = seconds / beats;
  for (const [at, note, length = 1] of notes)
    loop.add(play(note, length * beat), at * beat, { gain, pan: Math.sin(at * 2) * 0.3 });
  return loop;
}

/**
 * Works out the tempo that makes the band's loop exactly as long as the clip: 12 beats in 6
 * seconds are 120 a minute.
 */
const beat = (seconds, beats, patterns) => new Band((60 * beats) / seconds, beats).drums(patterns);

const chord = (seconds, notes, cut = 600) =>
  new Loop(seconds).add(pad(notes, seconds, { cut, attack: 1, release: 1 }), 0, { gain: 0.5 });

// biome-ignore format: notes stand in bars, a sound to each line
export const AMBIENCE = {
  // The foam is shifted by 0.12 of a turn and peaks after the wave, at 0.62 of the loop instead of
  // 0.5. Its fourth power keeps it quiet for most of the time.
  sea: (s) => breeze(s, "sea", (t) => 0.25 + wave(1)(t) ** 2, lowpass(1500)).mix(breeze(s, "foam", (t) => 0.08 + 0.5 * wave(1, -0.12)(t) ** 4, highpass(2200), lowpass(7000)), 0.5),
  rain: (s) => breeze(s, "rain", () => 0.5, highpass(900), lowpass(6500)).mix(drops(s, 150), 1.6).mix(breeze(s, "far", () => 0.4, lowpass(300)), 0.8),
  wood: (s) => wind(s).mix(birds(s), 1.2),
  snow: (s) => wind(s).mix(tune(s, 12, [[0, 76, 4], [3, 79, 4], [6, 74, 4], [9, 71, 4]], (n) => chime(n, 2.4, { over: 5.4, decay: 2 }), 0.25).through(room(1.5, 0.5))),
  night: (s) => scatter(s, "crickets", 34, () => sweep(0.16, 4300, 4300, (t) => Math.sin(Math.PI * t) * (0.5 + 0.5 * Math.sin(t * 40))), { gain: [0.01, 0.05] }).mix(chord(s, [45, 52, 59, 64]), 0.9),
  // Calls `night` through the table itself, which works because these functions run only after
  // AMBIENCE is complete.
  fire: (s) => breeze(s, "fire", () => 0.3, lowpass(420)).mix(scatter(s, "crack", 110, (random) => sweep(0.012, random.between(700, 3200), 300, (t) => (1 - t) ** 2), { gain: [0.05, 0.7] })).mix(AMBIENCE.night(s), 0.5),
  // The tune has 8 beats, so an echo after a sixteenth of the clip comes half a beat later.
  street: (s) => breeze(s, "street", (t) => 0.5 + 0.3 * wave(2)(t), lowpass(380)).mix(chord(s, [41, 48, 55, 60, 64], 800), 0.7).mix(tune(s, 8, [[0, 72, 2], [2.5, 76, 2], [5, 79, 2]], (n, l) => piano(n, l + 1), 0.25).through(echo(s / 16, 0.5, 0.5))),
  pond: (s) => breeze(s, "brook", (t) => 0.35 + 0.1 * wave(4)(t), highpass(500), lowpass(1900)).mix(drops(s, 60, 500, 1300), 2).mix(birds(s, 4)),
  // The note 75.5 lies halfway between two semitones and gives the tune its quarter tone.
  bazaar: (s) => breeze(s, "crowd", (t) => 0.4 + 0.15 * wave(5)(t) + 0.1 * wave(7)(t), highpass(250), lowpass(900)).mix(tune(s, 12, [[0, 74], [1, 75.5], [2, 77], [3, 79, 2], [5, 77], [6, 75.5], [7, 77], [8, 75.5], [9, 74, 3]], (n) => santur(n, 2.2), 0.5).through(room(1.4, 0.35))),
  // Four groups of three beats: each start in [0, 3, 6, 9] takes one bass note and repeats it
  // every 0.75 beats, against a kick on each beat.
  concert: (s) => beat(s, 12, { kick: ["x...", 0.9], clap: ["....x...", 0.5], hat: ["..x.", 0.3] }).mix(tune(s, 12, [0, 3, 6, 9].flatMap((at, i) => [0, 0.75, 1.5, 2.25].map((k) => [at + k, [45, 41, 48, 43][i], 0.6])), (n, l) => bass(n, l, { grit: 0.8 }), 0.5)).mix(breeze(s, "cheer", (t) => 0.3 + 0.25 * wave(2)(t), highpass(700), lowpass(2600)), 0.35).mix(chord(s, [57, 60, 64, 69], 1800), 0.5),
  record: (s) => tune(s, 12, [[0, 50, 3], [0, 65, 2], [0, 69, 2], [3, 55, 3], [3, 65, 2], [3, 71, 2], [6, 48, 3], [6, 64, 2], [6, 71, 2], [9, 57, 3], [9, 61, 2], [9, 67, 2], [1.5, 76], [4.5, 74], [7.5, 79], [10.5, 76]], (n, l) => piano(n, l + 0.6), 0.5).through(lowpass(2600)).mix(beat(s, 12, { kick: ["x.......", 0.5], rim: ["....x...", 0.3], hat: ["x.x.", 0.1] })),
  // Twenty-four beats in a clip of 6 seconds make four notes a second; the figure of eight notes
  // runs three times and so ends with the loop.
  chase: (s) => tune(s, 24, Array.from({ length: 24 }, (_, i) => [i, [57, 64, 60, 64, 55, 62, 59, 62][i % 8], 0.8]), (n) => string(n, 0.5, { bright: 0.5, hold: 0.985 }), 0.9).mix(beat(s, 24, { rim: ["x...", 0.35], shaker: ["x.x.", 0.3], tom: ["x.......", 0.4] })),
  ride: (s) => birds(s, 5).mix(tune(s, 12, [[0, 72], [0.5, 76], [1, 79], [2, 76], [3, 77], [3.5, 81], [4, 84], [5, 81], [6, 79], [6.5, 83], [7, 86], [8, 83], [9, 84, 2], [11, 79]], (n) => string(n, 1, { bright: 0.5, hold: 0.99 }), 0.6)).mix(scatter(s, "freewheel", 60, () => DRUMS.rim(), { gain: [0.01, 0.03] })),
  box: (s) => tune(s, 12, [[0, 84], [1, 79], [2, 76], [3, 81], [4, 77], [5, 74], [6, 83], [7, 79], [8, 74], [9, 84, 2], [10.5, 79]], (n) => chime(n, 2, { over: 5.4, decay: 2.4 }), 0.4).through(room(1.2, 0.35)).mix(breeze(s, "paper sea", (t) => 0.2 + 0.3 * wave(1)(t), lowpass(900)), 0.5),
  // Here the tune has 12 beats, so the same sixteenth of the clip puts the echo three quarters of
  // a beat behind.
  dream: (s) => chord(s, [48, 55, 62, 64, 71], 900).mix(tune(s, 12, [[0, 83, 3], [3, 79, 3], [6, 86, 3], [9, 76, 3]], (n) => chime(n, 2.5, { over: 2.76, decay: 2 }), 0.2).through(echo(s / 16, 0.5, 0.5))),
  tea: (s) => chord(s, [50, 57, 60, 65], 500).mix(tune(s, 12, [[0, 69], [1.5, 72], [3, 74, 2], [6, 72], [7.5, 69], [9, 67, 2]], (n) => string(n, 1.8, { bright: 0.3 }), 0.8).through(room(1, 0.3))).mix(scatter(s, "spoon", 3, () => chime(101, 0.5, { over: 2.3, decay: 12 }), { gain: [0.03, 0.08] })),
};
