import { seeded } from "../stage/random.mjs";

export const RATE = 44100;

/** The frequency of a note: 69 is the A of 440 Hz; halves of a semitone give the quarter tones of Persian modes. */
const pitch = (note) => 440 * 2 ** ((note - 69) / 12);

/**
 * Sound that goes round: what rings on after the end is heard again at the beginning, so a loop has no seam.
 */
export class Loop {
  constructor(seconds) {
    this.length = Math.round(seconds * RATE);
    this.left = new Float32Array(this.length);
    this.right = new Float32Array(this.length);
  }

  /** Adds samples at a time; `pan` goes from -1 (left) to 1 (right). */
  add(samples, at, { gain = 1, pan = 0 } = {}) {
    const [left, right] = [gain * Math.sqrt((1 - pan) / 2), gain * Math.sqrt((1 + pan) / 2)];
    let place = (((Math.round(at * RATE) % this.length) + this.length) % this.length) - 1;
    for (const sample of samples) {
      if (++place === this.length) place = 0;
      this.left[place] += sample * left;
      this.right[place] += sample * right;
    }
    return this;
  }

  mix(other, gain = 1) {
    for (let i = 0; i < this.length; i++) {
      this.left[i] += other.left[i] * gain;
      this.right[i] += other.right[i] * gain;
    }
    return this;
  }

  /** Sends each side through `make()`, twice, so that the beginning already hears the end. */
  through(make) {
    for (const side of ["left", "right"]) {
      const effect = make(side);
      const source = this[side].slice();
      for (let i = 0; i < this.length; i++) effect(source[i]);
      for (let i = 0; i < this.length; i++) this[side][i] = effect(source[i]);
    }
    return this;
  }

  /** Brings the loudest place to `peak`, with gentle saturation before it. */
  finish(peak = 0.84, drive = 1.4) {
    let top = 1e-6;
    for (let i = 0; i < this.length; i++)
      top = Math.max(top, Math.abs(this.left[i]), Math.abs(this.right[i]));
    const full = Math.tanh(drive);
    for (const side of [this.left, this.right]) {
      for (let i = 0; i < this.length; i++) side[i] = (peak * Math.tanh((side[i] / top) * drive)) / full;
    }
    return this;
  }

  /** A WAV file with 16 bits. */
  wav() {
    const file = Buffer.alloc(44 + this.length * 4);
    file.write("RIFF", 0);
    file.writeUInt32LE(36 + this.length * 4, 4);
    file.write("WAVEfmt ", 8);
    file.writeUInt32LE(16, 16);
    file.writeUInt16LE(1, 20);
    file.writeUInt16LE(2, 22);
    file.writeUInt32LE(RATE, 24);
    file.writeUInt32LE(RATE * 4, 28);
    file.writeUInt16LE(4, 32);
    file.writeUInt16LE(16, 34);
    file.write("data", 36);
    file.writeUInt32LE(this.length * 4, 40);
    for (let i = 0; i < this.length; i++) {
      file.writeInt16LE(Math.round(this.left[i] * 32767), 44 + i * 4);
      file.writeInt16LE(Math.round(this.right[i] * 32767), 46 + i * 4);
    }
    return file;
  }
}

export const lowpass = (frequency) => () => {
  const share = 1 - Math.exp((-2 * Math.PI * frequency) / RATE);
  let [a, b] = [0, 0];
  return (x) => {
    a += share * (x - a);
    b += share * (a - b);
    return b;
  };
};

export const highpass = (frequency) => () => {
  const low = lowpass(frequency)();
  return (x) => x - low(x);
};

/** Takes weight from the bass and opens the top: small loudspeakers play only what lies above. */
export const balance = () => {
  const [low, high] = [lowpass(190)(), highpass(2400)()];
  return (x) => x - 0.6 * low(x) + 0.7 * high(x);
};

/** Echoes every `seconds`. */
export const echo =
  (seconds, feedback = 0.4, share = 0.35) =>
  () => {
    const line = new Float32Array(Math.round(seconds * RATE));
    let place = 0;
    return (x) => {
      const late = line[place];
      line[place] = x + late * feedback;
      place = (place + 1) % line.length;
      return x + late * share;
    };
  };

/** The sound of a room: combs that ring, then two short smearing lines. */
export const room =
  (size = 1, share = 0.3) =>
  (side) => {
    const spread = side === "right" ? 23 : 0;
    const combs = [1557, 1617, 1491, 1422, 1277, 1356].map((n) => ({
      line: new Float32Array(Math.round((n + spread) * size)),
      place: 0,
      dull: 0,
    }));
    const smears = [225, 556].map((n) => ({ line: new Float32Array(n + spread), place: 0 }));
    return (x) => {
      let wet = 0;
      for (const comb of combs) {
        const late = comb.line[comb.place];
        comb.dull += 0.55 * (late - comb.dull);
        comb.line[comb.place] = x * 0.16 + comb.dull * 0.84;
        comb.place = (comb.place + 1) % comb.line.length;
        wet += late;
      }
      for (const smear of smears) {
        const late = smear.line[smear.place];
        smear.line[smear.place] = wet + late * 0.5;
        smear.place = (smear.place + 1) % smear.line.length;
        wet = late - wet * 0.5;
      }
      return x + wet * share;
    };
  };

function tone(seconds, wave) {
  const samples = new Float32Array(Math.round(seconds * RATE));
  for (let i = 0; i < samples.length; i++) samples[i] = wave(i / RATE, i);
  return samples;
}

const fade = (t, seconds, attack = 0.005, release = 0.03) => Math.min(1, t / attack, (seconds - t) / release);

/** A plucked or hammered string: a burst of noise that goes round and loses its brightness. */
export function string(note, seconds = 2, { bright = 0.5, hold = 0.996, seed = 1 } = {}) {
  const length = RATE / pitch(note);
  const whole = Math.floor(length - 0.5);
  const random = seeded(`string ${note} ${seed}`);
  const line = new Float32Array(whole);
  let soft = 0;
  for (let i = 0; i < whole; i++) {
    soft += (0.15 + 0.85 * bright) * (random() * 2 - 1 - soft);
    line[i] = soft;
  }
  const rest = length - 0.5 - whole;
  const bend = (1 - rest) / (1 + rest);
  let [place, last, input, output] = [0, 0, 0, 0];
  return tone(seconds, (t) => {
    const now = line[place];
    const mean = hold * 0.5 * (now + last);
    last = now;
    output = bend * (mean - output) + input;
    input = mean;
    line[place] = output;
    place = (place + 1) % whole;
    return now * fade(t, seconds, 0.001, 0.1);
  });
}

/** The santur: several strings for each note, hammered, hardly out of tune with each other. */
export function santur(note, seconds = 2.6, seed = 1) {
  const courses = [-0.04, 0.035, 0.01].map((off, i) =>
    string(note + off, seconds, { bright: 0.9, hold: 0.9985, seed: seed + i }),
  );
  return courses[0].map((_, i) => (courses[0][i] + courses[1][i] + courses[2][i]) * 0.5);
}

/** A soft electric piano. */
export function piano(note, seconds = 1.6, bell = 1) {
  const f = 2 * Math.PI * pitch(note);
  return tone(seconds, (t) => {
    const strike = Math.exp(-t * 9) * 1.4 * bell;
    return (
      (Math.sin(f * t + strike * Math.sin(f * 2 * t)) + 0.22 * Math.sin(f * 4.01 * t) * Math.exp(-t * 12)) *
      Math.exp(-t * 1.9) *
      fade(t, seconds, 0.003, 0.12) *
      0.5
    );
  });
}

/** A music box, a marimba or a bell, by the place of its overtone. */
export function chime(note, seconds = 1.6, { over = 4, decay = 3.2 } = {}) {
  const f = 2 * Math.PI * pitch(note);
  return tone(
    seconds,
    (t) =>
      (Math.sin(f * t) * Math.exp(-t * decay) + 0.35 * Math.sin(f * over * t) * Math.exp(-t * decay * 4)) *
      fade(t, seconds, 0.002, 0.05) *
      0.6,
  );
}

/** Several slightly different saws behind a filter: a carpet of sound. */
export function pad(notes, seconds, { cut = 900, attack = 0.5, release = 0.8, sweep = 0 } = {}) {
  const total = seconds + release;
  const voices = notes.flatMap((note) =>
    [-0.08, 0, 0.07].map((off) => ({ step: pitch(note + off) / RATE, at: (note * 0.37 + off * 5 + 9) % 1 })),
  );
  let [a, b] = [0, 0];
  return tone(total, (t) => {
    let sum = 0;
    for (const voice of voices) {
      voice.at = (voice.at + voice.step) % 1;
      sum += voice.at * 2 - 1;
    }
    const share = 1 - Math.exp((-2 * Math.PI * cut * (1 + sweep * Math.sin((Math.PI * t) / total))) / RATE);
    a += share * (sum - a);
    b += share * (a - b);
    return (b / voices.length) * 1.6 * Math.min(1, t / attack, (total - t) / release);
  });
}

export function bass(note, seconds = 0.4, { grit = 0.4 } = {}) {
  const f = 2 * Math.PI * pitch(note);
  return tone(
    seconds,
    (t) =>
      Math.tanh(
        (Math.sin(f * t) +
          grit * Math.sin(f * 2 * t) * Math.exp(-t * 6) +
          grit * 0.5 * Math.sin(f * 3 * t) * Math.exp(-t * 9)) *
          1.4,
      ) *
      fade(t, seconds, 0.006, 0.05) *
      0.7,
  );
}

/** A lead with the edges of a square, like an old game. */
export function chip(note, seconds = 0.16, duty = 0.5) {
  const step = pitch(note) / RATE;
  return tone(
    seconds,
    (t, i) => ((i * step) % 1 < duty ? 0.3 : -0.3) * Math.exp(-t * 5) * fade(t, seconds, 0.002, 0.02),
  );
}

/** The ney: a reed flute with much breath and a slow vibrato. */
export function ney(note, seconds, from = note) {
  const random = seeded(`ney ${note}`);
  let [phase, breath] = [0, 0];
  return tone(seconds, (t) => {
    const glide = from + (note - from) * Math.min(1, t / 0.14);
    phase +=
      (2 * Math.PI * pitch(glide + 0.22 * Math.sin(t * 31) * Math.min(1, Math.max(0, t - 0.25) * 2))) / RATE;
    breath += 0.22 * (random() * 2 - 1 - breath);
    const air = breath * (0.25 + 0.5 * Math.exp(-t * 14)) * (0.7 + 0.3 * Math.sin(phase));
    return (
      (Math.sin(phase) + 0.32 * Math.sin(phase * 2) + 0.16 * Math.sin(phase * 3) + air) *
      0.42 *
      fade(t, seconds, 0.07, 0.12)
    );
  });
}

const noise = (seed) => {
  const random = seeded(`noise ${seed}`);
  return () => random() * 2 - 1;
};

export const DRUMS = {
  kick: () =>
    tone(
      0.34,
      (t) =>
        Math.sin(2 * Math.PI * (46 * t + 5.2 * (1 - Math.exp(-t * 32)))) *
        Math.exp(-t * 9) *
        fade(t, 0.34, 0.001, 0.05),
    ),
  snare: (hiss = noise("snare")) =>
    tone(
      0.22,
      (t) =>
        (hiss() * 0.6 * Math.exp(-t * 19) + Math.sin(2 * Math.PI * 185 * t) * 0.5 * Math.exp(-t * 26)) *
        fade(t, 0.22, 0.001),
    ),
  clap: (hiss = noise("clap")) =>
    tone(
      0.24,
      (t) =>
        hiss() *
        0.6 *
        (Math.exp(-((t * 95) % 1) * 5) * (t < 0.03 ? 1 : 0) + Math.exp(-t * 17) * (t < 0.03 ? 0.3 : 1)) *
        fade(t, 0.24, 0.001),
    ),
  hat: (hiss = noise("hat")) => {
    const thin = highpass(7500)();
    return tone(0.07, (t) => thin(hiss()) * Math.exp(-t * 70) * 0.8);
  },
  open: (hiss = noise("open")) => {
    const thin = highpass(6500)();
    return tone(0.3, (t) => thin(hiss()) * Math.exp(-t * 11) * 0.6 * fade(t, 0.3, 0.001));
  },
  shaker: (hiss = noise("shaker")) => {
    const thin = highpass(5000)();
    return tone(0.09, (t) => thin(hiss()) * Math.sin((Math.PI * t) / 0.09) * 0.45);
  },
  /** The deep middle and the sharp edge of a goblet or frame drum. */
  tom: () =>
    tone(
      0.5,
      (t) =>
        (Math.sin(2 * Math.PI * (88 * t + 0.7 * (1 - Math.exp(-t * 24)))) +
          0.25 * Math.sin(2 * Math.PI * 202 * t) * Math.exp(-t * 16)) *
        Math.exp(-t * 8) *
        fade(t, 0.5, 0.001),
    ),
  bak: (hiss = noise("bak")) =>
    tone(
      0.14,
      (t) =>
        (Math.sin(2 * Math.PI * 420 * t) * 0.5 + Math.sin(2 * Math.PI * 655 * t) * 0.35 + hiss() * 0.3) *
        Math.exp(-t * 38) *
        0.9,
    ),
  rim: () => tone(0.05, (t) => Math.sin(2 * Math.PI * 1650 * t) * Math.exp(-t * 90) * 0.6),
};

/** The crackle of an old record. */
export function crackle(seconds, seed = 1) {
  const random = seeded(`crackle ${seed}`);
  let level = 0;
  return tone(seconds, () => {
    if (random.chance(0.00022)) level = random.between(-0.5, 0.5);
    level *= 0.86;
    return level + (random() - 0.5) * 0.012;
  });
}
