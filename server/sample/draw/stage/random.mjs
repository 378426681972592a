/** Seeded random numbers: the same seed always draws the same picture. */
export function seeded(seed) {
  let state = hash(String(seed));
  const random = () => {
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
  return Object.assign(random, {
    between: (low, high) => low + (high - low) * random(),
    whole: (low, high) => Math.floor(low + (high - low + 1) * random()),
    chance: (share) => random() < share,
    pick: (list) => list[Math.floor(random() * list.length)],
    /** Around 0, mostly within ±1. */
    bell: () => (random() + random() + random() + random() - 2) * 0.87,
    shuffle(list) {
      const copy = [...list];
      for (let i = copy.length - 1; i > 0; i--) {
        const j = Math.floor(random() * (i + 1));
        [copy[i], copy[j]] = [copy[j], copy[i]];
      }
      return copy;
    },
  });
}

function hash(text) {
  let h = 2166136261;
  for (const char of text) h = Math.imul(h ^ char.codePointAt(0), 16777619);
  return h | 0;
}

/** Smooth one-dimensional noise between 0 and 1; repeats after `period` steps when that is given. */
function smoothNoise(seed, period = 4096) {
  const random = seeded(`noise ${seed}`);
  const values = Array.from({ length: period }, random);
  return (x) => {
    const cell = Math.floor(x);
    const f = x - cell;
    const at = (i) => values[((i % period) + period) % period];
    return at(cell) + (at(cell + 1) - at(cell)) * f * f * (3 - 2 * f);
  };
}

/** Several octaves of `smoothNoise`: the outline of a ridge, a cloud or a wave. */
export function ridgeNoise(seed, octaves = 5, period = 4096) {
  const layers = Array.from({ length: octaves }, (_, i) => smoothNoise(`${seed} ${i}`, period * 2 ** i));
  return (x) => layers.reduce((sum, layer, i) => sum + layer(x * 2 ** i) * 0.5 ** (i + 1), 0);
}
