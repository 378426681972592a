/*
 * Holds the cover music as lists of numbers and plays them on demand. Helpers turn chords and
 * melodies into notes of the form [beat, note, beats, loudness]; the band renders each list into a
 * loop with an instrument, and `finish` mixes the loops. The duration is known at once, while
 * `play` makes a new Band and does the costly work only when called. Notes count in semitones, so
 * adding 12 raises them by an octave. Harmony, tune and drum patterns have to add up to the beats
 * given to `song`, or the repeat falls out of step.
 */
import { Band } from "./band.mjs";
import {
  bass,
  chime,
  chip,
  crackle,
  echo,
  highpass,
  lowpass,
  ney,
  pad,
  piano,
  room,
  santur,
  string,
} from "./synth.mjs";

/** Each chord for the same number of beats. */
const chords = (list, beats) => list.map((notes, i) => [i * beats, notes, beats]);

/** A line of notes one after the other: [note, beats] pairs; null is a rest. */
function line(pairs) {
  // The running position in beats, from which each note gets its start.
  let at = 0;
  return pairs.flatMap(([note, beats, loud]) => {
    const here = at;
    // Moves on for rests as well, so [null, 1], [76, 0.5], [74, 0.5] gives notes at 1 and 1.5. A
    // loudness that is left out stays undefined, and `band.notes` then takes 1.
    at += beats;
    return note === null ? [] : [[here, note, beats, loud]];
  });
}

/** Spreads chords into single notes, `step` beats apart, in the given order. */
const broken = (list, beats, step, order) =>
  list.flatMap((notes, i) =>
    Array.from({ length: beats / step }, (_, k) => [
      i * beats + k * step,
      notes[order[k % order.length] % notes.length],
      step * 2,
      k % 2 ? 0.7 : 1,
    ]),
  );

// The mode of Shur on D, with its low quarter tone.
const SHUR = [62, 63.5, 65, 67, 69, 70, 72, 74, 75.5, 77];

/** `play` gives the finished loop. */
const song = (bpm, beats, play) => ({ duration: (60 / bpm) * beats, play: () => play(new Band(bpm, beats)) });

// biome-ignore format: notes stand in bars, a part to each line
export const SONGS = {
  orchard: song(100, 32, (band) => {
    // Places in SHUR, one for each of the 32 beats. They are not notes themselves, so 9 is the
    // highest that can be used.
    const steps = [0, 2, 3, 4, 4, 3, 2, 1, 2, 3, 4, 5, 4, 3, 2, 1, 0, 2, 3, 4, 6, 5, 4, 3, 4, 3, 2, 1, 2, 1, 0, 0];
    // Each beat has the melody an octave up and a softer stroke half a beat later, mostly in the
    // lower octave. The third beat of every four gets two more strokes: at beat 2 the step 3 means
    // 67, which gives 79 at 2, 2.25 and 2.75 and 67 at 2.5.
    const tune = steps.flatMap((s, i) => [[i, SHUR[s] + 12, 1, 0.9], [i + 0.5, SHUR[s] + (i % 4 === 3 ? 12 : 0), 0.5, 0.4], ...(i % 4 === 2 ? [[i + 0.25, SHUR[s] + 12, 0.5, 0.35], [i + 0.75, SHUR[s] + 12, 0.5, 0.35]] : [])]);
    // A low note every two beats. It is 50 except for the last two of each eight, so 48 sounds at
    // beats 12, 14, 28 and 30.
    const low = Array.from({ length: 16 }, (_, i) => [i * 2, i % 8 > 5 ? 48 : 50, 2, 0.8]);
    // Melody and low notes are mixed before the room, so they share one reverb and sound like a
    // single player.
    const santurs = band.notes(tune, (n) => santur(n), { gain: 1.1 }).mix(band.notes(low, (n) => santur(n, 3), { gain: 0.75 })).through(room(1.1, 0.28));
    // Patterns repeat by themselves: at four letters to a beat `tom` lasts two beats, `bak` four
    // and `shaker` one, and all of them fit into 32.
    return band.finish(santurs, band.drums({ tom: ["x..o..x.", 0.5], bak: ["..o..xo.x.o..o.o", 0.4, 0.2], shaker: ["oxox", 0.22, -0.3] }, { step: 0.25 }));
  }),
  rain: song(76, 16, (band) => {
    const harmony = [[50, 57, 60, 64, 65], [55, 59, 62, 65, 69], [48, 55, 59, 62, 64], [45, 52, 55, 60, 64]];
    // The chord is rolled from the bottom, 0.03 beats between notes, so the fifth comes 0.12 beats
    // after the first. It returns at 2.5 shorter and softer.
    const keys = band.notes(chords(harmony, 4).flatMap(([at, notes]) => notes.flatMap((n, i) => [[at + i * 0.03, n + 12, 3], [at + 2.5 + i * 0.02, n + 12, 1, 0.55]])), (n, s) => piano(n, s + 0.8), { gain: 0.3 });
    // The pairs fill four bars of four beats, one for each chord. A changed length has to be made
    // up within its bar, or all later notes slide against the harmony.
    const tune = line([[null, 1], [76, 0.5], [74, 0.5], [72, 1.5], [69, 0.5], [null, 1], [74, 1], [71, 0.5], [67, 1.5], [null, 1], [76, 0.5], [79, 0.5], [76, 1], [74, 1], [72, 1.5], [69, 2.5]]);
    const lead = band.notes(tune, (n, s) => chime(n, s + 0.7, { over: 3 }), { gain: 0.26, pan: 0.2 }).through(echo(band.beat * 0.75, 0.4, 0.35));
    // The first three bars start an octave below the lowest note of their chord, at 38, 43 and 36;
    // the last keeps 45 itself.
    const low = band.notes([[0, 38], [1.5, 38, 0.5], [2.5, 45], [4, 43], [5.5, 43, 0.5], [6.5, 47], [8, 36], [9.5, 36, 0.5], [10.5, 43], [12, 45], [13.5, 45, 0.5], [14.5, 40]], (n, s) => bass(n, s * 0.9, { grit: 0.2 }), { gain: 0.5 });
    // Swing moves every second letter back by 0.3 of a quarter beat, about 0.06 seconds at this
    // tempo.
    const beat = band.drums({ kick: ["x.....x...x.....", 0.9], snare: ["....x.......x..o", 0.5], hat: ["x.o.x.o.x.o.x.oo", 0.22, 0.2] }, { swing: 0.3 });
    // The crackle is made in seconds, not beats, and its 16 repeats the number of beats given to
    // `song`; the two have to change together.
    const dust = band.part().add(crackle(band.beat * 16), 0, { gain: 0.5 });
    return band.finish(keys.through(lowpass(2400)), lead, low, beat.through(lowpass(6500)), dust);
  }),
  tide: song(60, 20, (band) => {
    const harmony = [[48, 55, 64, 67, 71], [45, 52, 60, 64, 71], [53, 57, 60, 64, 69], [50, 57, 60, 65, 69], [55, 59, 62, 65, 72]];
    // Here a note is a whole chord: `band.notes` hands the array on untouched, and `pad` plays it
    // as one sound.
    const carpet = band.notes(chords(harmony, 4), (notes, s) => pad(notes, s, { cut: 700, attack: 1.4, release: 2, sweep: 1 }), { gain: 0.8 });
    // Takes the upper three notes of each chord an octave higher and plays eight of them in four
    // beats. The first chord gives 76, 83, 79, 83, 76, 79, 83, 79.
    const drops = band.notes(broken(harmony.map((c) => c.slice(2).map((n) => n + 12)), 4, 0.5, [0, 2, 1, 2, 0, 1, 2, 1]), (n) => chime(n, 2, { over: 2.76, decay: 2.4 }), { gain: 0.13 });
    // At 60 beats a minute a beat is one second, so the plain 0.75 also means three quarters of a
    // beat.
    return band.finish(carpet, drops.through(echo(0.75, 0.5, 0.5)).through(room(1.5, 0.4)));
  }),
  bazaar: song(112, 32, (band) => {
    const scale = [50, 51, 54, 55, 57, 58, 60, 62, 63, 66];
    const steps = [0, 2, 3, 4, 3, 2, 1, 0, 4, 5, 4, 3, 4, 3, 2, 1, 7, 6, 5, 4, 5, 4, 3, 2, 3, 2, 1, 2, 1, 0, 0, 0];
    // Odd beats get a second, softer stroke of the same note half a beat later. The steps are
    // places in `scale` and are raised by an octave.
    const tune = steps.flatMap((s, i) => [[i, scale[s] + 12, 1], ...(i % 2 ? [[i + 0.5, scale[s] + 12, 0.5, 0.6]] : [])]);
    // The filter picks the notes on every fourth beat and doubles them an octave lower, which
    // marks the start of each bar.
    const oud = band.notes(tune, (n) => string(n, 1.1, { bright: 0.45, hold: 0.993 }), { gain: 2 }).mix(band.notes(tune.filter(([at]) => at % 4 === 0), (n) => string(n - 12, 1.8, { bright: 0.3 }), { gain: 1.3 }));
    const beat = band.drums({ tom: ["x..x..x.x..x..oo", 0.7], bak: ["..x.x..o..x.x.xo", 0.55, 0.25], clap: ["....x.......x...", 0.25, -0.2], shaker: ["xoxo", 0.25, 0.4] });
    // The second note of each pair comes half a beat late, so they fall on 0, 2.5, 4, 6.5 and so
    // on. The last pair of every four moves from 38 up to 39.
    const low = band.notes(Array.from({ length: 16 }, (_, i) => [i * 2 + (i % 2) * 0.5, i % 8 > 5 ? 39 : 38, 0.8]), (n, s) => bass(n, s), { gain: 0.4 });
    return band.finish(oud.through(room(0.8, 0.22)), beat, low);
  }),
  drive: song(108, 32, (band) => {
    const harmony = [[57, 60, 64, 69], [53, 57, 60, 65], [48, 55, 60, 64], [55, 59, 62, 67]];
    // Four chords of four beats fill only 16 of the 32 beats, so the row is played twice.
    const twice = [...harmony, ...harmony];
    const carpet = band.notes(chords(twice, 4), (notes, s) => pad(notes, s, { cut: 1500, attack: 0.1, release: 0.3 }), { gain: 0.5 });
    // Eight notes for each chord, two octaves below its first note, with every fourth an octave
    // up: 57 gives 33, 33, 33, 45 and the same again.
    const low = band.notes(twice.flatMap((c, i) => Array.from({ length: 8 }, (_, k) => [i * 4 + k * 0.5, c[0] - 24 + (k % 4 === 3 ? 12 : 0), 0.45])), (n, s) => bass(n, s, { grit: 0.8 }), { gain: 0.5 });
    // The order has six places but a chord gets 16 notes. It starts afresh with each chord, so it
    // runs twice and breaks off after four.
    const lights = band.notes(broken(twice.map((c) => c.map((n) => n + 12)), 4, 0.25, [0, 1, 2, 3, 2, 1]), (n) => chip(n, 0.2, 0.35), { gain: 0.28 }).through(lowpass(3200)).through(echo(band.beat * 0.75, 0.45, 0.45));
    const beat = band.drums({ kick: ["x...x...x...x..o", 0.95], snare: ["....x.......x...", 0.7], hat: ["o.x.o.x.o.x.o.xo", 0.22], open: ["..............x.", 0.15] });
    return band.finish(carpet, low, lights, beat);
  }),
  breakfast: song(120, 32, (band) => {
    const harmony = [[60, 64, 67, 72], [55, 62, 67, 71], [57, 60, 64, 69], [53, 60, 65, 69]];
    const twice = [...harmony, ...harmony];
    // Each stroke spreads the strings by 0.025 beats. Odd strokes run the other way, with the
    // highest string first, up to 0.075 beats before the mark. The stroke at beat 0 is an even
    // one, so no note gets a time below zero.
    const strum = band.notes(twice.flatMap((c, i) => [0, 1, 1.5, 2.5, 3, 3.5].flatMap((at, k) => c.map((n, j) => [i * 4 + at + j * 0.025 * (k % 2 ? -1 : 1), n, 1, k % 3 ? 0.6 : 1]))), (n) => string(n, 0.9, { bright: 0.5, hold: 0.99 }), { gain: 0.3 });
    const tune = line([[76, 0.5], [79, 0.5], [84, 1], [83, 0.5], [79, 1.5], [74, 0.5], [79, 0.5], [83, 1], [79, 2], [76, 0.5], [72, 0.5], [76, 1], [81, 1], [79, 1], [77, 1], [76, 1], [72, 2], [79, 0.5], [79, 0.5], [84, 1], [88, 1], [86, 1], [83, 1], [79, 1], [74, 2], [76, 1], [81, 1], [79, 0.5], [76, 1.5], [77, 1], [74, 1], [72, 2]]);
    const whistle = band.notes(tune, (n, s) => chime(n, s + 0.3, { over: 2, decay: 2.5 }), { gain: 0.34, pan: 0.15 });
    // The bass plays the root two octaves down and then, two beats later, the fifth above it: 60
    // gives 36 and 43.
    return band.finish(strum, whistle.through(room(0.7, 0.2)), band.notes(twice.flatMap((c, i) => [[i * 4, c[0] - 24], [i * 4 + 2, c[0] - 17]]), (n, s) => bass(n, s * 0.7, { grit: 0.2 }), { gain: 0.45 }), band.drums({ kick: ["x.......x.......", 0.6], clap: ["....x.......x...", 0.35], shaker: ["xoxo", 0.3] }));
  }),
  arcade: song(140, 32, (band) => {
    const harmony = [[57, 60, 64], [53, 57, 60], [55, 59, 62], [52, 56, 59]];
    const twice = [...harmony, ...harmony];
    const tune = line([[76, 0.5], [76, 0.5], [81, 0.5], [76, 0.5], [84, 1], [81, 1], [77, 0.5], [76, 0.5], [77, 0.5], [81, 0.5], [79, 2], [74, 0.5], [74, 0.5], [79, 0.5], [74, 0.5], [83, 1], [79, 1], [76, 0.5], [80, 0.5], [83, 0.5], [80, 0.5], [76, 2]]);
    // The tune lasts 16 beats and comes a second time 16 beats later, with the notes of its first
    // bar an octave higher. Setting `human` to 0 puts every note exactly on its beat, as a machine
    // would play it.
    const lead = band.notes([...tune, ...tune.map(([at, n, ...rest]) => [at + 16, n + (at < 4 ? 12 : 0), ...rest])], (n, s) => chip(n, s * 0.95, 0.25), { gain: 0.5, human: 0 });
    const second = band.notes(broken(twice.map((c) => c.map((n) => n + 12)), 4, 0.25, [0, 1, 2]), (n) => chip(n, 0.1), { gain: 0.22, human: 0, pan: -0.3 });
    // Jumps between two octaves on every half beat: 57 gives 33, 45, 33, 45.
    const low = band.notes(twice.flatMap((c, i) => Array.from({ length: 8 }, (_, k) => [i * 4 + k * 0.5, c[0] - 24 + (k % 2) * 12, 0.4])), (n, s) => chip(n, s, 0.5), { gain: 0.6, human: 0 });
    return band.finish(lead.through(echo(band.beat * 0.5, 0.3, 0.25)), second, low, band.drums({ kick: ["x...x...", 0.7], snare: ["....x.......x.x.", 0.4], hat: ["x.x.", 0.2] }));
  }),
  terrace: song(122, 32, (band) => {
    const harmony = [[53, 60, 64, 67, 69], [52, 59, 62, 67, 71], [50, 57, 60, 64, 65], [55, 59, 62, 65, 69]];
    const twice = [...harmony, ...harmony];
    // Four short chords in each bar, all five notes at once. The one at 0 is loudest, because any
    // other start makes `at` truthy and gives 0.7.
    const stabs = band.notes(twice.flatMap((c, i) => [0, 0.75, 1.5, 2.75].flatMap((at) => c.map((n) => [i * 4 + at, n + 12, 0.5, at ? 0.7 : 1]))), (n, s) => piano(n, s + 0.25, 0.6), { gain: 0.3 });
    // The bass starts only between the beats, where it leaves room for the kick that sounds on
    // each one.
    const low = band.notes(twice.flatMap((c, i) => [0.5, 1.5, 2.5, 3.25, 3.5].map((at) => [i * 4 + at, c[0] - 12, 0.4])), (n, s) => bass(n, s), { gain: 0.5 });
    // Raising the pad and cutting it below 400 keeps it out of the way of the bass.
    const air = band.notes(chords(twice, 4), (notes, s) => pad(notes.map((n) => n + 12), s, { cut: 1300, sweep: 1.5 }), { gain: 0.3 }).through(highpass(400));
    return band.finish(stabs.through(room(0.9, 0.25)), low, air, band.drums({ kick: ["x...", 1], clap: ["....x...", 0.4], open: ["..x.", 0.26], hat: ["oxoo", 0.2], shaker: ["ooxo", 0.2, 0.4] }));
  }),
  waltz: song(126, 48, (band) => {
    const harmony = [[57, 64, 69, 72], [57, 64, 69, 72], [50, 62, 65, 69], [50, 62, 65, 69], [52, 62, 68, 71], [52, 62, 68, 71], [57, 64, 69, 72], [57, 61, 64, 67]];
    // Eight chords played twice are 16 bars, and at three beats each they fill the 48 beats.
    const all = [...harmony, ...harmony];
    // The first beat has the root an octave down, the other two the rest of the chord at half the
    // loudness. The first bar is 45, then 64, 69 and 72 together, twice.
    const left = band.notes(all.flatMap((c, i) => [[i * 3, c[0] - 12, 2], ...[1, 2].flatMap((at) => c.slice(1).map((n) => [i * 3 + at, n, 0.8, 0.5]))]), (n, s) => piano(n, s + 0.5, 0.5), { gain: 0.5, human: 0.02 });
    // Written in threes, with a rest that fills the whole eighth bar. The last 69 is held for five
    // beats and a rest of one completes the 48.
    const tune = line([[76, 2], [77, 0.5], [76, 0.5], [72, 3], [74, 2], [76, 0.5], [74, 0.5], [69, 3], [71, 1], [74, 1], [80, 1], [77, 2], [76, 1], [76, 3], [null, 3], [81, 2], [83, 0.5], [81, 0.5], [76, 3], [77, 2], [81, 0.5], [77, 0.5], [74, 3], [80, 1], [77, 1], [74, 1], [71, 2], [68, 1], [69, 5], [null, 1]]);
    const right = band.notes(tune, (n, s) => piano(n, s + 0.8, 1.2), { gain: 0.75, human: 0.02 });
    return band.finish(left.mix(right).through(room(1.2, 0.3)), band.part().add(crackle(band.beat * 48, 2), 0, { gain: 0.35 }));
  }),
  reed: song(66, 20, (band) => {
    const tune = line([[69, 2], [70, 0.5], [69, 0.5], [67, 1], [69, 2.5], [null, 0.5], [72, 1], [70, 0.5], [69, 0.5], [67, 1], [65, 1], [67, 2], [null, 0.5], [65, 0.5], [63.5, 1], [65, 0.5], [63.5, 0.5], [62, 3], [null, 1]]);
    // Remembers the note before, which works because `band.notes` calls its player in the order of
    // the list. It starts at the first note, so that one has nothing to glide from, and it is set
    // anew each time the song is played.
    let last = 69;
    const flute = band.notes(tune, (n, s) => {
      const from = last;
      last = n;
      // A note less than four semitones away is reached from the one before, so 72 after 69 gets
      // 69 as its start; a wider leap starts 0.6 below its own note. The extra 6 percent of length
      // lets neighbouring notes overlap.
      return ney(n, s * 1.06, Math.abs(from - n) < 4 ? from : n - 0.6);
    }, { gain: 0.7, human: 0.02 });
    const drone = band.notes(chords([[38, 45, 50], [38, 45, 50], [38, 43, 50], [38, 43, 50], [38, 45, 50]], 4), (notes, s) => pad(notes, s, { cut: 420, attack: 1, release: 1.5 }), { gain: 0.8 });
    const strings = band.notes([[0, 62], [0.5, 69], [4, 62], [4.5, 67], [8, 60], [8.5, 67], [12, 62], [12.5, 65], [16, 62], [16.5, 69], [17, 74]], (n) => santur(n, 3.5), { gain: 0.28 });
    // A step of half a beat stretches the eight letters over four beats, so the drum sounds once
    // in each bar.
    return band.finish(flute.through(room(1.6, 0.45)), drone, strings.through(room(1.4, 0.35)), band.drums({ tom: ["x.......", 0.5] }, { step: 0.5 }).through(room(1.4, 0.3)));
  }),
  neon: song(142, 32, (band) => {
    const harmony = [[54, 57, 61], [50, 57, 62], [52, 59, 64], [49, 56, 61]];
    const twice = [...harmony, ...harmony];
    const bells = band.notes(broken(twice.map((c) => c.map((n) => n + 24)), 4, 0.5, [0, 2, 1, 2, 0, 2, 1, 0]), (n) => chime(n, 1.2, { over: 3.5 }), { gain: 0.3 }).through(echo(band.beat * 0.75, 0.4, 0.35)).through(room(1.3, 0.3));
    // Two long notes in each bar, at 0 and 2.5, two octaves below the first note of the chord. The
    // kick has a stroke at 2.5 of its first bar too.
    const low = band.notes(twice.flatMap((c, i) => [[i * 4, c[0] - 24, 1.6], [i * 4 + 2.5, c[0] - 24, 0.9, 0.9]]), (n, s) => bass(n, s, { grit: 0.3 }), { gain: 0.8 });
    // Kick and hat have 32 letters and repeat only after eight beats, the others after four. The
    // clap sounds once in four beats, which makes the fast tempo feel half as fast.
    const beat = band.drums({ kick: ["x.........x.....x.....x...x.....", 0.95], clap: ["........x.......", 0.6], hat: ["x.x.x.x.x.x.xxxxx.x.x.x.x.xxx.x.", 0.24, 0.1], rim: ["......o.......o.", 0.3, -0.4] });
    return band.finish(bells, low, beat);
  }),
  jungle: song(116, 32, (band) => {
    const harmony = [[60, 62, 64, 67, 69], [57, 60, 62, 64, 69], [53, 57, 60, 65, 67], [55, 59, 62, 67, 69]];
    const twice = [...harmony, ...harmony];
    const wood = (n) => chime(n, 0.7, { over: 3.93, decay: 7 });
    const first = band.notes(broken(twice.map((c) => c.map((n) => n + 12)), 4, 0.5, [0, 3, 1, 4, 2, 3, 1, 2]), wood, { gain: 0.5, pan: -0.4 });
    // A step of 0.75 runs against the 0.5 of the first part. Four beats hold 5.33 such steps and
    // the fraction is dropped, so each chord gets five notes, the last at its beat 3, just as many
    // as the order has places.
    const second = band.notes(broken(twice, 4, 0.75, [0, 2, 4, 3, 1]).filter(([at]) => at < 32), wood, { gain: 0.5, pan: 0.4 });
    const low = band.notes(twice.flatMap((c, i) => [[i * 4, c[0] - 24, 1], [i * 4 + 1.5, c[0] - 24, 0.5], [i * 4 + 3, c[0] - 17, 0.8]]), (n, s) => bass(n, s, { grit: 0.2 }), { gain: 0.45 });
    return band.finish(first.mix(second).through(room(0.9, 0.25)), low, band.drums({ tom: ["x..x....x..x..o.", 0.6], rim: ["..x..x....x..x..", 0.4, 0.4], shaker: ["xoxo", 0.35, -0.3], kick: ["x.......", 0.5] }));
  }),
  lullaby: song(84, 24, (band) => {
    const harmony = [[60, 67, 72, 76], [57, 64, 69, 72], [53, 60, 69, 72], [55, 62, 67, 71]];
    const twice = [...harmony, ...harmony];
    // Adds the octave for both the accompaniment and the tune, so their notes are written an
    // octave lower than they sound.
    const box = (n) => chime(n + 12, 2.2, { over: 5.4, decay: 2.2 });
    // Three beats in half steps are six notes, exactly one pass through the order: up the four
    // notes of the chord and down again.
    const under = band.notes(broken(twice, 3, 0.5, [0, 1, 2, 3, 2, 1]), box, { gain: 0.22, human: 0.015 });
    const tune = line([[79, 1.5], [76, 0.5], [79, 1], [81, 1], [79, 2], [77, 1.5], [76, 0.5], [74, 1], [74, 3], [76, 1.5], [79, 0.5], [84, 1], [83, 1], [81, 2], [81, 1], [79, 1], [77, 1], [74, 1], [72, 2]]);
    return band.finish(under.mix(band.notes(tune, box, { gain: 0.42, human: 0.015 })).through(room(1.2, 0.35)), band.notes(chords(twice, 3), (notes, s) => pad(notes, s, { cut: 500, attack: 0.8 }), { gain: 0.35 }));
  }),
  island: song(92, 32, (band) => {
    const harmony = [[57, 61, 64, 69], [62, 66, 69, 74], [64, 68, 71, 76], [62, 66, 69, 74]];
    const twice = [...harmony, ...harmony];
    // Short chords on the second and fourth beat only. The strings follow each other by 0.012
    // beats, too close to hear as single notes, and sound an octave above the harmony.
    const skank = band.notes(twice.flatMap((c, i) => [1, 3].flatMap((at) => c.map((n, j) => [i * 4 + at + j * 0.012, n, 0.3]))), (n) => string(n + 12, 0.28, { bright: 0.7, hold: 0.985 }), { gain: 0.7, pan: 0.3 });
    const organ = band.notes(twice.flatMap((c, i) => [0.5, 1.5, 2.5, 3.5].flatMap((at) => c.slice(1).map((n) => [i * 4 + at, n, 0.25]))), (n, s) => piano(n, s + 0.05, 0.2), { gain: 0.3, pan: -0.3 });
    // Walks root, third, fifth, third: 57 gives 33, 37, 40 and 37.
    const low = band.notes(twice.flatMap((c, i) => [[i * 4, c[0] - 24, 0.9], [i * 4 + 1.5, c[0] - 20, 0.5], [i * 4 + 2, c[0] - 17, 0.9], [i * 4 + 3.5, c[0] - 20, 0.4]]), (n, s) => bass(n, s, { grit: 0.15 }), { gain: 0.75 });
    const tune = line([[null, 2], [81, 0.5], [80, 0.5], [76, 1], [78, 1.5], [76, 0.5], [74, 2], [null, 1], [76, 0.5], [80, 0.5], [83, 1], [81, 1], [78, 1.5], [81, 0.5], [78, 2]]);
    // The tune fills 16 beats, so one copy shifted by 16 completes the song; the rest of each note
    // is passed on unchanged.
    const lead = band.notes([...tune, ...tune.map(([at, ...rest]) => [at + 16, ...rest])], (n, s) => chime(n, s + 0.5, { over: 2, decay: 3 }), { gain: 0.32 }).through(echo(band.beat * 0.75, 0.45, 0.4));
    // Kick and rim leave the first beat empty and meet on the third. Swing only reaches letters at
    // odd places, here the last one of `hat` and the loud ones of `shaker`.
    return band.finish(skank.through(highpass(300)), organ, low, lead, band.drums({ kick: ["........x.......", 0.8], rim: ["........x.......", 0.5], hat: ["x.o.x.oo", 0.22], shaker: ["oxox", 0.2] }, { swing: 0.2 }));
  }),
};
