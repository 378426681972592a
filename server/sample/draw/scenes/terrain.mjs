/*
 * Renders landscapes by following rays over a height function. `LAND` declares `height` and `soil`
 * without bodies; `MOUNTAINS` and `DUNES` begin with it and supply them, together with a `picture`
 * that places the eye and calls `view`. There a ray ends at the ground, at the water plane if that
 * is nearer, or in the sky; ground is lit and coloured by `soil`, then ground and water fade into
 * haze. The exports only choose uniforms and call `paint`.
 */
import { paint } from "../stage/shader.mjs";
import { hour, SKY } from "../stage/sky.mjs";

/** Follows each ray until it meets the ground. A kind of land adds `height`, `soil` and `picture`. */
const LAND = `${SKY}
uniform float thickness, water;
float height(vec2 p, int octaves);
vec3 soil(vec3 p, float flatness);

float march(vec3 o, vec3 d, float far) {
  float t = .05 * random(), last = 0., above = 0.;
  for (int i = 0; i < 260; i++) {
    vec3 p = o + d * t;
    float gap = p.y - height(p.xz, t < 12. ? 8 : 6);
    if (gap < .0006 * t) return t - (t - last) * clamp(-gap / max(above - gap, 1e-4), 0., 1.);
    last = t; above = gap;
    t += max(.004, gap * .42 + .0008 * t);
    if (t > far || (d.y > 0. && p.y > 4.5)) break;
  }
  return -1.;
}
vec3 lit(vec3 p, float t) {
  float e = max(.0015, .0011 * t);
  float h = height(p.xz, 11);
  vec3 n = normalize(vec3(h - height(p.xz + vec2(e, 0), 11), e, h - height(p.xz + vec2(0, e), 11)));
  float shadow = 1.;
  for (float s = .03; s < 4.; s *= 1.4) {
    vec3 q = p + sun * s;
    shadow = min(shadow, clamp(.5 + 9. * (q.y - height(q.xz, 6)) / s, 0., 1.));
  }
  vec3 light = sunlight * max(dot(n, sun), 0.) * shadow + (zenith * .9 + horizon * .3) * (.55 + .45 * n.y)
    + horizon * .25 * max(dot(n, normalize(vec3(-sun.x, .2, -sun.z))), 0.);
  return soil(p, n.y) * light;
}
vec3 aired(vec3 c, vec3 o, vec3 d, float t) {
  float low = exp(-max(o.y + d.y * t * .6, 0.) * 1.2);
  float air = 1. - exp(-pow(t * thickness, 1.3) * (.35 + low));
  return mix(c, haze + sunlight * .12 * pow(max(dot(d, sun), 0.), 6.), air);
}
vec3 seen(vec3 o, vec3 d) {
  float t = march(o, d, 34.);
  return t < 0. ? heaven(d) : aired(lit(o + d * t, t), o, d, t);
}
vec3 view(vec3 o, vec3 d) {
  float t = march(o, d, 34.);
  float surface = d.y < 0. ? (water - o.y) / d.y : -1.;
  if (surface > 0. && (t < 0. || surface < t)) {
    vec3 p = o + d * surface;
    vec2 q = p.xz * vec2(9., 26.);
    vec2 ripple = (vec2(clouds(q, 4), clouds(q + 31., 4)) - .47) * .035 * smoothstep(0., .6, surface);
    vec3 n = normalize(vec3(ripple.x, 1, ripple.y));
    float mirror = .08 + .92 * pow(1. - max(dot(n, -d), 0.), 4.);
    vec3 r = reflect(d, n);
    r.y = abs(r.y);
    vec3 deep = zenith * .25 + haze * .08;
    return aired(mix(deep, seen(p + vec3(0, .002, 0), r), mirror), o, d, surface * .6);
  }
  return t < 0. ? heaven(d) : aired(lit(o + d * t, t), o, d, t);
}
`;

/**
 * Each octave is damped by the slope gathered so far: a slope of length 1 divides it by 1.9, so
 * steep flanks stay smoother than flat ground. A winding valley keeps the land low near the eye,
 * scaling the noise by 0.35 in its middle and 1.45 from 2.6 away. The eye stands 0.42 above the
 * ground but at least 0.22 above `water`, so a high lake can't drown it.
 */
const MOUNTAINS = `${LAND}
uniform float snowline, peak, green, aim;
uniform vec3 meadow, stone;
float height(vec2 p, int octaves) {
  vec2 q = p * .55 + seed * 17.3, slope = vec2(0);
  float sum = 0., weight = 1.;
  for (int i = 0; i < octaves; i++) {
    vec3 n = noiseSlope(q);
    slope += n.yz;
    sum += weight * n.x / (1. + dot(slope, slope) * .9);
    weight *= .48;
    q = OCTAVE * q;
  }
  float valley = smoothstep(.1, 2.6, abs(p.x + .5 * sin(p.y * .5)));
  if (peak > 0.) {
    float away = length((p - vec2(.2, -9.)) * vec2(1., .8));
    return sum * (.35 + .35 * valley) + peak * exp(-.62 * away) * (1. + .22 * sum);
  }
  return sum * (.35 + 1.1 * valley);
}
vec3 soil(vec3 p, float flatness) {
  float patchy = clouds(p.xz * 7., 5);
  vec3 c = stone * (.5 + 1.1 * clouds(vec2(p.y * 14. + patchy * 2., p.x), 3));
  vec3 grass = meadow * (.5 + patchy) * mix(vec3(1), vec3(1.25, 1.05, .7), clouds(p.xz * 1.3, 3));
  c = mix(c, grass, green * smoothstep(.5, .78, flatness + .25 * patchy));
  float snow = smoothstep(0., .18, p.y - snowline + .35 * patchy) * smoothstep(.4, .66, flatness + .2 * patchy);
  return mix(c, vec3(.86, .9, .98), snow);
}
vec3 picture(vec2 p) {
  vec3 eye = vec3(0, max(height(vec2(0), 4) + .42, water + .22), 0);
  return view(eye, look(p, eye, eye + vec3(0, aim, -1), 1.9));
}
`;

/**
 * `crest` climbs over 74% of its period and drops in the remaining 26%, which gives dunes a long
 * and a steep side; it is 0 at both ends, so periods join. The fine ripples appear only above 8
 * octaves. `lit` asks for 11 and `march` for 8 at most, so ripples affect shading without
 * disturbing the search for the ground.
 */
const DUNES = `${LAND}
uniform vec3 sand;
float crest(float x) {
  x = fract(x);
  return x < .74 ? pow(x / .74, 1.5) : 1. - smoothstep(.74, 1., x) ;
}
float height(vec2 p, int octaves) {
  vec2 q = p + seed * 5.7;
  vec2 bend = vec2(clouds(q * .35, 2), clouds(q * .35 + 9., 2)) * 2.6;
  float size = .25 + noise(q * .3 + 4.);
  float h = crest(q.x * .32 + q.y * .22 + bend.x) * .5 * size + crest(q.x * -.2 + q.y * .5 + bend.y) * .16 * size;
  h += .5 * noise(q * .25);
  if (octaves > 8) {
    vec2 r = q * 34. + 7. * bend + 2. * noise(q * 9.);
    h += .0011 * sin(r.y * 1.5 + r.x * .7 + 2.5 * noise(q * 16.));
  }
  return h;
}
vec3 soil(vec3 p, float flatness) {
  return sand * (.85 + .3 * noise(p.xz * 60.) * noise(p.xz * 3.));
}
vec3 picture(vec2 p) {
  vec3 eye = vec3(0, height(vec2(0), 4) + .5, 0);
  return view(eye, look(p, eye, eye + vec3(0, -.12, -1), 1.7));
}
`;

const PRINT = { contrast: 0.45, saturation: 1.15 };

/** `water` is the level of a lake, `peak` the height of one lone summit. */
export function mountains(stage) {
  // "dawn" applies only if `time` is undefined; `light` goes on to `hour` as it is.
  const { time = "dawn", light, land } = stage;
  // A `peak` of 0 selects the plain range. Any positive value adds the summit ahead of the eye and
  // halves the valley walls' full scale, from 1.45 to 0.70.
  const usual = {
    thickness: 0.07,
    water: 0.3,
    snowline: 1,
    peak: 0,
    green: 0.8,
    meadow: "#64763a",
    stone: "#6f625a",
    aim: 0,
  };
  // `land` overrides the defaults, and `hour` has the last word on names they share.
  paint(stage, MOUNTAINS, { ...PRINT, uniforms: { ...usual, ...land, ...hour(time, light) } });
}

export function dunes(stage) {
  // `view` tests for water in every landscape, so the uniform is needed here too. At -9 the plane
  // lies far below the sand, and a ray going down normally meets a dune first.
  const usual = { thickness: 0.05, water: -9, sand: "#d9995c" };
  paint(stage, DUNES, { ...PRINT, uniforms: { ...usual, ...hour(stage.time ?? "golden") } });
}
