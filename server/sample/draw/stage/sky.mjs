/** The sky above every landscape: GLSL for the light coming from a direction, and the hours of the day. */
export const SKY = `
uniform vec3 sun, sunlight, zenith, horizon, haze;
uniform float starlight, cover, disc, aurora;

// Curtains of light: the ray climbs through thin layers, and each is bright along a wandering line.
vec3 curtains(vec3 d) {
  vec3 sum = vec3(0);
  vec2 sway = vec2(cos(TAU * phase), sin(TAU * phase));
  float start = random();
  for (int i = 0; i < 26; i++) {
    float rise = (float(i) + start) / 26.;
    vec2 q = d.xz / (d.y + .05) * (.75 + rise * .75) + seed * 2.3;
    float bend = noise(vec3(q * .55, 3.) + vec3(sway * .18, 0)) * 2.6;
    float line = abs(fract(q.x * .28 + bend) - .5) * 2.;
    float rays = .35 + noise(vec3(q * vec2(7., 2.5) + bend * 6., 1.) + vec3(sway.yx * .7, 0));
    float foot = smoothstep(0., .06, rise) * exp(-rise * 3.4);
    sum += mix(vec3(.12, 1., .45), vec3(.55, .16, .95), smoothstep(.1, .75, rise)) * foot * rays * exp(-line * line * 90.);
  }
  return sum * smoothstep(.02, .3, d.y) * .42;
}
// The band of our galaxy across the sky.
vec3 galaxy(vec3 d) {
  vec3 pole = normalize(vec3(.86, .42, .09));
  float off = dot(d, pole);
  vec3 q = d * 3.5 + seed;
  float cloud = clouds(q, 6), dust = clouds(q * 2.1 + 5., 5);
  float band = exp(-off * off * 26.) * smoothstep(.25, .75, cloud) * 1.1;
  vec3 c = mix(vec3(.32, .4, .75), vec3(.95, .68, .5), exp(-off * off * 130.)) * band;
  c *= 1. - .85 * smoothstep(.42, .62, dust) * exp(-off * off * 90.);
  return (c * .55 + (.3 + 2.5 * band) * stars(d.yzx * 1.3, .75) * .4) * smoothstep(0., .35, d.y);
}

vec3 heaven(vec3 d) {
  float up = max(d.y, 0.), s = max(dot(d, sun), 0.);
  vec3 c = mix(horizon, zenith, 1. - exp(-up * 4.5));
  c += sunlight * (.05 * pow(s, 5.) + .16 * pow(s, 70.));
  float veil = 0.;
  if (up > 0.) {
    vec2 q = d.xz / (d.y + .14) * vec2(.7, 1.5) + seed * 3.1;
    float thick = clouds(q + .5 * clouds(q * 1.7, 3), 6);
    float lee = clouds(q + .5 * clouds(q * 1.7, 3) + sun.xz * .25, 4);
    veil = smoothstep(.62 - cover * .4, .95 - cover * .3, thick) * smoothstep(0., .2, up);
    vec3 bank = mix(horizon, zenith, .35) * .75 + sunlight * (.12 + .45 * pow(s, 4.)) * clamp(1. + 4. * (thick - lee), .15, 2.);
    c = mix(c, bank, veil * .85);
  }
  float face = smoothstep(disc, disc + (1. - disc) * .35, dot(d, sun));
  c += (1. - .9 * veil) * (face * sunlight * 2.2 + starlight * stars(d, .35) * smoothstep(0., .3, up));
  if (starlight > 2.) c += galaxy(d) * (1. - veil);
  if (aurora > 0. && d.y > 0.) c += aurora * curtains(d);
  return c;
}
`;

/** `at` is the sun's place: sideways and upwards as seen by an eye looking straight ahead, behind it if `back`. */
export function hour(name, { at, back, cover, ...changes } = {}) {
  // `at` is split off because the shader has no such uniform; it only serves to work out `sun`. A
  // name that is not in HOURS throws here.
  const { at: usual, ...light } = HOURS[name];
  const [side, up] = at ?? usual;
  // The sun is taken to stand one unit ahead, so `side` and `up` are slopes, not angles: an `up`
  // of 1 with no `side` is 45 degrees high.
  const length = Math.hypot(side, up, 1);
  // Must have length 1, because `heaven` compares its dot product with a ray directly with `disc`.
  // Ahead is negative z. For dusk, [-0.2, 0.07] has length 1.022 and gives about [-0.196, 0.068,
  // -0.978]; with `back` only the last sign flips.
  const sun = [side / length, up / length, (back ? 1 : -1) / length];
  // Later entries win: general defaults, then the hour, then the caller's changes. `sun` comes
  // last, so it can be moved only through `at` and `back`. `cover` uses `??` so that a 0 counts:
  // night stays cloudless instead of falling back to 0.5. The keys have to be the names of the
  // uniforms in SKY.
  return {
    starlight: 0,
    disc: 0.9994,
    aurora: 0,
    ...light,
    cover: cover ?? light.cover ?? 0.5,
    ...changes,
    sun,
  };
}

/**
 * Colours are "#rrggbb" or a pair with a strength, the forms that `set` in shader.mjs turns into
 * light. `starlight` above 2 also brings out the galaxy, so night with 2.4 shows it and moon with
 * 1.6 does not. A higher `cover` lowers the thickness at which clouds begin: from 0.62 at cover 0
 * to 0.38 at 0.6. Dawn names no cover and gets 0.5.
 */
const HOURS = {
  dawn: {
    at: [0.14, 0.2],
    sunlight: ["#ff9a52", 2.6],
    zenith: "#3f5f9c",
    horizon: ["#ffb48a", 0.95],
    haze: "#d99a8c",
  },
  morning: {
    at: [-0.9, 0.7],
    sunlight: ["#ffe2b8", 2.5],
    zenith: "#3a7ac4",
    horizon: "#bfdcec",
    haze: "#a9c8dc",
    cover: 0.45,
  },
  noon: {
    at: [0.8, 1.3],
    sunlight: ["#fff3dd", 2.9],
    zenith: "#1f63b8",
    horizon: "#a9d3ee",
    haze: "#9fc4dd",
    cover: 0.4,
  },
  golden: {
    at: [-0.75, 0.34],
    sunlight: ["#ffb45e", 3.2],
    zenith: "#5482b5",
    horizon: ["#ffdca8", 0.9],
    haze: "#e2b48c",
    cover: 0.4,
  },
  dusk: {
    at: [-0.2, 0.07],
    sunlight: ["#ff7f50", 1.7],
    zenith: "#2b3470",
    horizon: ["#f59a7c", 0.8],
    haze: "#8d6284",
    starlight: 0.25,
    cover: 0.6,
  },
  moon: {
    at: [0.22, 0.42],
    sunlight: ["#a9c4ff", 0.75],
    zenith: "#0a1533",
    horizon: "#28406e",
    haze: "#20355c",
    starlight: 1.6,
    cover: 0.3,
    disc: 0.99965,
  },
  night: {
    at: [0.9, 0.8],
    sunlight: ["#a9bcff", 0.62],
    zenith: "#081030",
    horizon: "#2a4474",
    haze: "#15243f",
    starlight: 2.4,
    cover: 0,
    disc: 1,
  },
};
