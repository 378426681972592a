/*
 * Describes two halls as GLSL distance scenes and has the chosen one traced: a room beside a row
 * of coloured windows, and a tiled dome behind a pool. `things` measures the objects and gives
 * each a number, and `matter` chooses the surface by that number, so the two change together. Rows
 * are made with `mod`: one window bay of 1.9 is measured and stands for all of them, and `matter`
 * needs the same period and offsets to put the panes in place. In the dome scene, the absolute
 * value of x mirrors the wings and towers.
 */
import { SURFACES } from "../stage/surfaces.mjs";
import { photograph } from "../stage/tracer.mjs";

/**
 * Shared by both halls. Above `spring`, each side of the arch is part of a circle centred 0.55 of
 * the half width beyond the middle, with a radius of 1.55 half widths. At `spring` itself this
 * gives exactly the half width, so the curve meets the straight side without a step. A window with
 * half width 0.72 and spring 2.2 comes to its point at about 3.24. Callers negate the result to
 * cut the opening out of a wall. In `glassTint`, a shift of n by a whole number gives the same
 * colour.
 */
const ARCH = `${SURFACES}
// Below 0 inside an opening with a pointed top, as wide as 2 * half_ and straight up to 'spring'.
float arch(vec2 p, float half_, float spring) {
  p.x = abs(p.x);
  if (p.y < spring) return p.x - half_;
  return length(p - vec2(-half_ * .55, spring)) - half_ * 1.55;
}
vec3 glassTint(float n) { return pow(.5 + .5 * cos(TAU * (n + vec3(0, .36, .68))), vec3(1.6)) * .88 + .07; }
`;

/** A hall whose coloured windows paint the floor. */
const WINDOWS = `${ARCH}
void things(vec3 p) {
  put(p.y, 1);
  put(max(4.6 - p.y, -2.4 - p.x), 4);
  put(2.6 - p.x, 4);
  put(7. + p.z, 4);
  float bay = mod(p.z, 1.9) - .95;
  float opening = arch(vec2(bay, p.y), .72, 2.2);
  float wall = p.x + 2.2;
  put(max(abs(wall) - .16, -max(opening, .35 - p.y)) * .9, 2);
  putGlass(max(max(abs(wall + .06) - .015, opening + .01), .36 - p.y), 3);
  vec2 bars = abs(vec2(mod(bay + .12, .24) - .12, mod(p.y, .3) - .15)) - .012;
  float ring = abs(length(vec2(bay, p.y - 2.35)) - .42) - .012;
  put(max(max(min(min(bars.x, bars.y), ring), abs(wall + .06) - .03), max(opening, .35 - p.y)), 5);
  vec2 post = vec2(p.x + 1.1, mod(p.z + .95, 3.8) - 1.9);
  float shaft = length(post) - .17 - .012 * cos(12. * atan(post.y, post.x) + p.y * 9.);
  float block = max(max(abs(post.x), abs(post.y)) - .26, 1.7 - abs(p.y - 1.9));
  put(min(shaft, block) * .7, 6);
}
Matter matter(int what, vec3 p) {
  if (what == 1) {
    vec2 q = vec2(p.x - .2, mod(p.z + 1.5, 3.4) - 1.7);
    if (abs(q.x) < 1.2 && abs(q.y) < 1.6) return matt(carpet(q.yx, vec2(1.6, 1.2), vec3(.42, .06, .05), vec3(.05, .07, .16), vec3(.75, .66, .5), vec3(.6, .36, .12)));
    return glossy(vec3(.5, .42, .34) * (.8 + .2 * noise(p.xz * 4.)), .2);
  }
  if (what == 3) {
    vec2 q = vec2(mod(p.z, 1.9) - .95, p.y);
    vec2 cell = floor(vec2((q.x + .12) / .24, q.y / .3));
    float n = length(q - vec2(0, 2.35)) < .42 ? floor((atan(q.x, q.y - 2.35) / TAU + .5) * 8.) * .37 : hash(abs(cell + .5) + 3.);
    return pane(glassTint(n));
  }
  if (what == 5) return matt(vec3(.05, .03, .02));
  vec2 q = vec2(p.z, p.y) * 2.4;
  vec2 cell = fract(q) - .5;
  float flower = length(cell) - .3 - .09 * cos(6. * atan(cell.y, cell.x));
  vec3 tile = mix(vec3(.72, .58, .45), vec3(.65, .22, .25), smoothstep(.02, -.02, flower) * .7);
  return glossy(mix(tile, vec3(.1, .3, .42), .7 * step(p.y, 1.) * step(.5, p.y)), .3);
}
`;

/** A tiled dome and its towers above a pool. */
const DOME = `${ARCH}
float onion(float y) { return 1.32 * sqrt(max(0., 1. - pow(max(y, 0.) / 1.9, 1.75))) + .09 * sin(clamp(y * 2.2, 0., 3.14)); }
float front(vec3 p) { return max(abs(p.x) - 1.15, abs(p.y - 1.45) - 1.45); }
void things(vec3 p) {
  float pool = max(abs(p.x) - 1.25, abs(p.z - 4.6) - 3.4);
  put(pool < 0. ? p.y + .06 : p.y, pool < 0. ? 2 : 1);
  put(max(max(pool - .14, -pool), abs(p.y) - .06), 1);
  vec3 q = p - vec3(0, 0, -2.4);
  float r = length(q.xz), y = q.y - 3.15;
  put(max(max(r - onion(y), -y), y - 1.9) * .5, 3);
  put(max(r - 1.2, abs(q.y - 2.6) - .56), 4);
  put(rod(q, vec3(0, 5, 0), vec3(0, 5.5, 0), .03), 8);
  put(ball(q - vec3(0, 5.2, 0), .07), 8);
  float deep = arch(vec2(p.x, p.y), .82, 1.5);
  vec3 w = p - vec3(0, 0, -.5);
  put(max(max(front(w), abs(w.z) - .5), -max(deep, -w.z - .25)), 5);
  vec3 s = vec3(abs(p.x) - 3.05, p.y, p.z + 1.1);
  float bay = mod(s.x + .05, .95) - .475;
  float niche = max(arch(vec2(bay, mod(p.y, 1.02) - .1), .33, .45), -s.z + .15);
  put(max(max(max(abs(s.x) - 1.9, abs(s.y - 1.02) - 1.02), abs(s.z) - .5), -niche), 6);
  vec3 m = vec3(abs(p.x) - 1.42, p.y, p.z + .6);
  float t = length(m.xz);
  put(max(t - .17 + .012 * m.y, abs(m.y - 2.3) - 2.3), 7);
  put(max(t - .27, abs(m.y - 4.2) - .06), 7);
  put(max(t - .13, abs(m.y - 4.65) - .1), 7);
  put(egg(m - vec3(0, 4.8, 0), vec3(.16, .24, .16)), 3);
}
vec3 glaze(vec2 q, vec3 ground) {
  vec2 cell = fract(q) - .5;
  float w = atan(cell.y, cell.x), star = length(cell) - .33 - .07 * cos(8. * w);
  vec3 c = mix(ground, vec3(.75, .62, .3), step(abs(star), .035));
  c = mix(c, vec3(.75, .8, .78), step(star, -.17));
  return mix(c, vec3(.02, .06, .25), step(abs(abs(cell.x) - abs(cell.y)), .03) * step(0., star));
}
Matter matter(int what, vec3 p) {
  vec3 blue = vec3(.015, .2, .36), deep = vec3(.01, .07, .26);
  if (what == 1) return glossy(vec3(.55, .46, .36) * (.8 + .25 * noise(p.xz * 3.)) * (.85 + .15 * step(.03, min(fract(p.x * 1.5), fract(p.z * 1.5)))), .35);
  if (what == 2) return metal(vec3(.45, .55, .62), .05);
  if (what == 8) return metal(vec3(1., .7, .3), .15);
  if (what == 3 || what == 4) {
    vec3 q = p - vec3(0, 0, -2.4);
    float a = atan(q.x, q.z) / TAU;
    if (what == 4) return glossy(glaze(vec2(a * 22., q.y * 2.9), deep), .15);
    float y = q.y - 3.15;
    float vine = sin(a * TAU * 12. + sin(y * 8.) * 1.5) * sin(y * 10. + .6);
    vec3 c = mix(blue, vec3(.78, .66, .34), smoothstep(.07, .04, abs(vine - .25)));
    return glossy(mix(c, vec3(.72, .8, .78), smoothstep(.8, .86, vine)), .12);
  }
  if (what == 7) return glossy(glaze(vec2(atan(p.x - 1.42 * sign(p.x), p.z + .6) + p.y * 1.5, p.y * 1.8), blue), .2);
  if (what == 5) {
    float edge = arch(p.xy, .82, 1.5);
    if (edge > -.02 && edge < .06) return glossy(vec3(.75, .6, .25), .2);
    if (p.z < -.2) {
      vec2 q = vec2(p.x * 6. + .5 * mod(floor(p.y * 6.), 2.), p.y * 6.);
      float comb = arch(fract(q) * vec2(1, 1) - vec2(.5, 0), .4, .3);
      vec3 c = mix(vec3(.7, .6, .4), blue + .1, smoothstep(.0, -.06, comb));
      return warmed(glossy(p.y > 1.3 ? c : glaze(p.xy * 4.2, blue), .3), vec3(2.3, 1.35, .6) * exp(-1.1 * length(p.xy - vec2(0, 1.1))));
    }
    return glossy(glaze(p.xy * 4.2, deep), .15);
  }
  float lit = step(p.z, -.72);
  if (lit > .5) return warmed(matt(vec3(.6, .42, .26)), vec3(1.5, .85, .35) * (1.1 - fract(p.y / 1.02)));
  return glossy(mix(vec3(.62, .42, .25), glaze(p.xy * 4.2, blue), step(.8, fract(p.y / 1.02))), .4);
}
`;

/** `hall` is "windows" or "dome". */
export function hall(stage) {
  // Positions here depend on the scene texts. The windows are in the wall at x = -2.2 and the
  // opposite wall is at 2.6, so the eye at 0.95 is inside the room, and `lamp` has a negative x,
  // towards the windows. For the dome, the pool runs from z = 1.2 to 8 and the dome is centred at
  // -2.4; an eye at z = 10.4 and x = 0 looks along the middle of the pool at a symmetrical front.
  // `lampLight`, `backdrop` and `ceiling` pair a colour with a strength.
  const settings = {
    windows: {
      scene: WINDOWS,
      eye: [0.95, 1.55, 4.6],
      goal: [-0.5, 1.35, -1],
      zoom: 1.7,
      aperture: 0,
      rest: 0.05,
      samples: 56,
      lamp: [-1, 0.62, 0.12],
      lampSize: 0.02,
      lampLight: ["#ffe9c8", 17],
      backdrop: ["#cfe0f4", 3.4],
      ceiling: ["#cfe0f4", 3.4],
      windows: 0,
    },
    dome: {
      scene: DOME,
      eye: [0, 1.3, 10.4],
      goal: [0, 2.3, 0],
      zoom: 2.35,
      aperture: 0,
      lamp: [-0.8, 0.35, 0.6],
      lampSize: 0.05,
      lampLight: ["#ffb27a", 2.1],
      backdrop: ["#ff9a6c", 0.8],
      ceiling: ["#0a2a9c", 1.1],
      windows: 0,
      exposure: 0.8,
    },
  };
  // `scene` is split off because `photograph` takes it as an argument of its own. A name other
  // than the two keys, such as "attic", gives undefined and throws here.
  const { scene, ...light } = settings[stage.hall];
  // Values in `stage.light` come last and win. The merge is shallow, so a new `lampLight` has to
  // bring both colour and strength. Without `stage.light`, the settings stay as listed above.
  photograph(stage, scene, { ...light, ...stage.light });
}
