import { seeded } from "../stage/random.mjs";
import { balance, DRUMS, Loop } from "./synth.mjs";

/** A band in one tempo: everything is placed by beats. */
export class Band {
  constructor(bpm, beats) {
    this.beat = 60 / bpm;
    this.beats = beats;
  }

  part() {
    return new Loop(this.beat * this.beats);
  }

  /** Drums as text: one letter for each `step` of a beat, "x" loud, "o" soft, anything else silent. */
  drums(patterns, { step = 0.25, swing = 0 } = {}) {
    const part = this.part();
    for (const [name, [pattern, level, pan = 0]] of Object.entries(patterns)) {
      const hit = DRUMS[name]();
      for (let i = 0; i < this.beats / step; i++) {
        const mark = pattern[i % pattern.length];
        const late = i % 2 ? swing * step : 0;
        if (mark === "x" || mark === "o")
          part.add(hit, (i * step + late) * this.beat, {
            gain: level * (mark === "x" ? 1 : 0.45),
            pan,
          });
      }
    }
    return part;
  }

  /** Notes as [beat, note, length in beats, loudness]; `play` gets the note and its seconds. */
  notes(list, play, { gain = 1, pan = 0, human = 0.006 } = {}) {
    const part = this.part();
    const random = seeded(`hands ${list.length}`);
    for (const [at, note, beats = 1, loud = 1] of list) {
      part.add(play(note, beats * this.beat), at * this.beat + random() * human, {
        gain: gain * loud,
        pan: pan + random.bell() * 0.12,
      });
    }
    return part;
  }

  finish(...parts) {
    const whole = this.part();
    for (const part of parts) whole.mix(part);
    return whole.through(balance).finish();
  }
}
