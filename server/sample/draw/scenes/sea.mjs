/*
 * Paints two views of water with fragment shaders: open sea under a sky, and a beach from above.
 * `SEA` follows each ray down to a sum of moving waves and mixes the water's own colour with the
 * mirrored sky, while `BEACH` colours a flat plane by its distance from the waterline. Both
 * exports merge defaults with the stage's own values and hand source and uniforms to `paint`.
 */
import { paint } from "../stage/shader.mjs";
import { hour, SKY } from "../stage/sky.mjs";

/** Open water. Every wave passes a whole number of times in one loop, so that the film has no seam. */
const SEA = `${SKY}
uniform float swell, eyeHeight, aim;
uniform vec3 water, shallow;

float surface(vec2 p, int count) {
  float sum = 0., total = 0., weight = 1., k = .55, angle = seed;
  for (int i = 0; i < count; i++) {
    vec2 way = vec2(cos(angle), sin(angle));
    float rounds = floor(1.5 + 2.6 * sqrt(k));
    float x = dot(way, p) * k + TAU * phase * rounds + float(i) * 1.7;
    float crest = exp(1.25 * (sin(x) - 1.));
    p -= way * crest * cos(x) * weight * .32 / sqrt(k);
    sum += crest * weight;
    total += weight;
    weight *= .81;
    k *= 1.19;
    angle += 2.4 + .3 * sin(float(i) * 5.1);
  }
  return sum / total * swell;
}
vec3 picture(vec2 p) {
  vec3 o = vec3(0, swell + eyeHeight, 0), d = look(p, o, o + vec3(0, aim, -1), 1.6);
  vec3 sky = heaven(vec3(d.x, abs(d.y) + .002, d.z));
  if (d.y >= -.001) return sky;
  float t = (swell - o.y) / d.y, far = -o.y / d.y;
  for (int i = 0; i < 70; i++) {
    float gap = o.y + d.y * t - surface(o.xz + d.xz * t, 14);
    if (gap < .001 * t || t > far) break;
    t += gap * .75 / max(.25, -d.y + .1);
  }
  t = min(t, far);
  vec2 q = o.xz + d.xz * t;
  float e = max(.004, .0016 * t), h = surface(q, 26);
  vec3 n = normalize(vec3(h - surface(q + vec2(e, 0), 26), e, h - surface(q + vec2(0, e), 26)));
  n = normalize(mix(n, vec3(0, 1, 0), .75 * min(1., sqrt(t * .012))));
  float mirror = .03 + .97 * pow(1. - max(dot(n, -d), 0.), 5.);
  vec3 r = reflect(d, n);
  r.y = abs(r.y) + .01;
  vec3 body = water * (.5 + .5 * n.y) * (zenith + horizon * .5);
  float thin = smoothstep(.45, .95, h / swell) * (.35 + .65 * pow(max(dot(d, normalize(vec3(sun.x, 0, sun.z))), 0.), 2.));
  body += shallow * (sunlight * .16 + horizon * .3) * thin;
  vec3 c = mix(body, heaven(normalize(r)), mirror);
  c += sunlight * 1.6 * pow(max(dot(normalize(r), sun), 0.), 420.);
  float foam = smoothstep(.8, 1.02, h / swell + .28 * clouds(q * 5., 4) - .1) * step(.9, swell);
  c = mix(c, (horizon + sunlight * .25) * .8, foam * .6);
  return mix(c, haze * .4 + heaven(normalize(vec3(d.x, .015, d.z))) * .6, 1. - exp(-pow(t * .013, 1.6)));
}
`;

/** A beach from straight above: the water comes up the sand and runs back. */
const BEACH = `
uniform vec3 sand, water, deep;
vec3 picture(vec2 p) {
  vec2 sway = vec2(cos(TAU * phase), sin(TAU * phase));
  float shore = p.y * .55 + p.x * .75 + .25 * (clouds(p * 1.1 + seed, 4) - .5);
  vec3 floor_ = sand * (.82 + .22 * clouds(p * vec2(5., 9.) + seed, 6) + .1 * noise(p * 300.));
  float light = 0., edge = .18 + .13 * sin(TAU * phase) + .14 * noise(vec3(p * 2.2, seed) + vec3(sway * .25, 0));
  vec3 c = floor_ * mix(vec3(1), vec3(.66, .6, .55), smoothstep(.5, .3, shore));
  float depth = edge - shore;
  if (depth > 0.) {
    vec2 q = p * 5. + vec2(noise(vec3(p * 4., 1.) + vec3(sway * .5, 0)), noise(vec3(p * 4., 8.) + vec3(sway.yx * .5, 0))) * 1.6;
    float web = 1. - abs(2. * noise(vec3(q * 1.4, 0.) + vec3(sway * .6, 0)) - 1.);
    web *= 1. - abs(2. * noise(vec3(q * 2.3, 4.) + vec3(sway.yx * .6, 0)) - 1.);
    c = mix(c, water, 1. - exp(-depth * 3.2));
    c = mix(c, deep, smoothstep(.5, 1.9, depth));
    c += vec3(.5, .6, .55) * pow(web, 5.) * .8 * exp(-depth * .7) * smoothstep(0., .25, depth);
  }
  float lace = 0.;
  for (int i = 0; i < 3; i++) {
    float line = edge - shore - float(i) * (.33 + .07 * sin(TAU * phase + float(i)));
    float froth = clouds(p * 15. + float(i) * 9. + sway * .25, 6);
    float width = .03 + .1 * noise(p * 2.7 + float(i) * 5.) * (1. + .4 * sin(TAU * phase + 1.));
    lace = max(lace, smoothstep(.36, .62, froth + .35 * (1. - line / width) * step(0., line)) * smoothstep(width * 2.2, 0., line) * step(0., line));
  }
  c *= 1. - .25 * smoothstep(-.05, .0, depth) * step(depth, 0.);
  return mix(c, vec3(.97, .98, .95), lace);
}
`;

/**
 * `surface` is a weighted mean of crests no higher than 1, times `swell`, so no wave rises above
 * `swell`. Rays can therefore start at that height without missing a crest. The march adds up 14
 * waves and the shading 26, so the finest ones show in the light but not in the outline.
 */
export function open(stage) {
  const { time = "dusk", sea } = stage;
  // `eyeHeight` counts from the highest possible crest, so the eye sits at 0.55 + 0.9 = 1.45; it
  // must stay positive for rays to start in front of it. Foam needs a `swell` of at least 0.9, so
  // this calmer default shows none.
  const usual = { swell: 0.55, eyeHeight: 0.9, aim: -0.06, water: "#0d4a5c", shallow: "#2fb5a0" };
  // Later spreads win: `sea` replaces defaults, and the values of `hour` replace both where names
  // coincide.
  paint(stage, SEA, { contrast: 0.4, uniforms: { ...usual, ...sea, ...hour(time) } });
}

/**
 * The waterline swings with the sine of the phase, around 0.31 at phase 0.25 and 0.05 at 0.75
 * before noise is added. Drifting noise is read along a circle, so it is back at its start when
 * the loop closes.
 */
export function beach(stage) {
  // `stage.colours` may replace some of these and leave the rest. There is no `hour` here because
  // `BEACH` is not built on `SKY`.
  const uniforms = { sand: "#e8c9a0", water: "#4fc4c0", deep: "#0f7fa3", ...stage.colours };
  paint(stage, BEACH, { exposure: 1.35, uniforms });
}
