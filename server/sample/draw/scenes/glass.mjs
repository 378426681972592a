/*
 * Draws a wet window in front of blurred street lamps with a fragment shader. `picture` lets
 * `still` and `running` mark water in `drop`, where later layers replace earlier ones, and returns
 * the plain street if no water was marked. Otherwise it looks the street up again at a bent point,
 * upside down and with smaller, sharper lamps, as a drop would show it. Lamps and running drops go
 * through whole cycles of `phase`, so the loop closes without a jump.
 */
import { paint } from "../stage/shader.mjs";

/** Rain on a window, and the lamps of a street far out of focus behind it. */
const RAIN = `
uniform vec3 dusk, ground, warm, cool;
vec3 street(vec2 p, float sharp) {
  vec3 c = mix(ground, dusk, smoothstep(-.9, .7, p.y));
  for (int i = 0; i < 60; i++) {
    vec2 h = hash2(vec2(float(i), seed));
    vec2 place = vec2(h.x * 2.4 - 1.2, pow(h.y, 1.5) * 1.7 - .75);
    float r = (.07 + .13 * hash(vec2(float(i), 9.))) * sharp, d = length(p - place);
    vec3 tint = mix(warm, cool, smoothstep(.55, .75, hash(vec2(float(i), 4.))));
    if (hash(vec2(float(i), 6.)) > .8) tint = vec3(1., .1, .08);
    float glimmer = .8 + .2 * sin(TAU * (phase * floor(1. + 2. * h.x) + h.y));
    c += tint * glimmer * (smoothstep(r, r - .012 / sharp, d) * (.3 + .3 * smoothstep(r * .7, r, d)) / sharp + .09 * exp(-d * 6.));
  }
  return c;
}
// Adds the drops of one layer: xy bends the view, z is how much of the point is water.
void still(vec2 p, float grid, float share, inout vec3 drop) {
  vec2 cell = floor(p * grid), f = fract(p * grid) - .5;
  vec2 place = (hash2(cell + grid) - .5) * .6;
  float r = .05 + .2 * pow(hash(cell + 7.), 2.), d = length((f - place) * vec2(1., .88));
  if (hash(cell + 13. + seed) < share && d < r) drop = vec3((f - place) / r, smoothstep(r, r * .8, d));
}
void running(vec2 p, float columns, inout vec3 drop) {
  float column = floor(p.x * columns), h = hash(vec2(column, columns + seed));
  float speed = 1. + floor(h * 2.), fall = fract(phase * speed + h * 7.);
  float y = 1.25 - 2.5 * (fall + .02 * sin(fall * TAU * 5.));
  float x = (column + .5 + .25 * sin(p.y * 7. + h * 20.) * .6 + .3 * (h - .5)) / columns;
  vec2 f = vec2(p.x - x, p.y - y) * columns;
  float r = .17 + .1 * h, tail = smoothstep(r * .55, r * .3, abs(f.x)) * step(0., f.y) * smoothstep(9., 0., f.y);
  if (tail > .0 && drop.z < .5) drop = vec3(f.x / r * .6, 0, tail * .7);
  float d = length(f * vec2(1., f.y > 0. ? .62 : 1.));
  if (d < r) drop = vec3(f / r, smoothstep(r, r * .85, d));
}
vec3 picture(vec2 p) {
  vec3 drop = vec3(0);
  still(p, 26., .5, drop);
  still(p, 13., .45, drop);
  still(p + 3., 7., .4, drop);
  running(p, 5., drop);
  running(p + 4.3, 3.5, drop);
  vec3 mist = street(p, 1.) * .85 + .015;
  if (drop.z <= 0.) return mist;
  vec2 bent = p - drop.xy * (.55 + .25 * dot(drop.xy, drop.xy));
  vec3 c = street(vec2(bent.x, -bent.y * .8), .45) * (1.15 - .5 * dot(drop.xy, drop.xy) + .5 * drop.y);
  c += .9 * smoothstep(.3, .1, length(drop.xy - vec2(-.35, .45)));
  return mix(mist, c, drop.z);
}
`;

export function rain(stage) {
  const usual = { dusk: "#1b2b52", ground: "#0d0f1c", warm: "#ffb052", cool: "#7fc8ff" };
  // Colours from the stage replace the usual ones singly, and a stage without `colours` changes
  // nothing. The keys must match the names in the shader's `uniform` line.
  const uniforms = { ...usual, ...stage.colours };
  // `samples` stands before the spread, so a value in `stage` wins over 5.
  paint({ samples: 5, ...stage }, RAIN, { exposure: 1.3, saturation: 1.2, uniforms });
}
