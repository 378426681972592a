/*
 * Describes four games as GLSL text and hands the chosen one to the tracer with its camera and
 * light. Every text begins with SURFACES and defines the same two functions: `things` measures the
 * distance from a point to the objects and passes it to `put` with a number, and `matter` turns
 * such a number and a point into a surface. Numbers, offsets and turns therefore have to agree
 * between the two. A piece moved in one function alone would lose its markings or take those of
 * another.
 */
import { SURFACES } from "../stage/surfaces.mjs";
import { photograph } from "../stage/tracer.mjs";

/**
 * The ball has radius 0.8 and its centre at height 0.8, so it rests on the floor at y = 0. Grooves
 * and grain are added only within 0.05 of its surface, where they matter. `matter` repeats the
 * offset, the turns and the seam formula, which keeps the dark lines inside the grooves. On the
 * floor, the line and the blue area share one centre and the radius 5.2, so a change to either
 * needs the same change in the other.
 */
const BASKETBALL = `${SURFACES}
void things(vec3 p) {
  put(p.y, 1);
  vec3 q = p - vec3(.1, .8, 0);
  q.xy *= turn(.5);
  q.yz *= turn(.4);
  float seams = min(min(abs(q.x), abs(q.y)), abs(length(q.yz * vec2(1., 1.)) - .52 - .35 * q.x * q.x));
  float d = ball(q, .8);
  if (d < .05) d += .014 * smoothstep(.022, .008, seams) - .0025 * smoothstep(.3, .7, noise(q * 75.));
  put(d * .8, 2);
}
Matter matter(int what, vec3 p) {
  if (what == 2) {
    vec3 q = p - vec3(.1, .8, 0);
    q.xy *= turn(.5);
    q.yz *= turn(.4);
    float seams = min(min(abs(q.x), abs(q.y)), abs(length(q.yz) - .52 - .35 * q.x * q.x));
    return glossy(mix(vec3(.02), vec3(.72, .2, .035) * (.85 + .2 * noise(q * 9.)), smoothstep(.012, .02, seams)), .5);
  }
  vec3 floor_ = wood(p.xz * vec2(1.6, .9), vec3(.5, .25, .09), vec3(.8, .5, .22));
  float line = min(abs(p.x + p.z * .25 + 1.5), abs(length(p.xz - vec2(-1.6, -7.)) - 5.2));
  floor_ = mix(floor_, vec3(.05, .12, .4), step(length(p.xz - vec2(-1.6, -7.)), 5.2));
  return glossy(mix(vec3(.9), floor_, smoothstep(.07, .075, line)), .12);
}
`;

/**
 * SPOTS holds a column and a place in its stack. Column -5 lands at (-5 - 0.5) * 0.36 = -1.98, the
 * middle of a point as `matter` draws it, because both use the width 0.36. `side` flips x while z
 * is taken as an absolute value, so one list serves both players, turned half round, with 2 or 3
 * as their number. Higher places lie closer to the middle of the board. A die finds its face by
 * the largest coordinate: four pips on y, one on x, two on z.
 */
const BACKGAMMON = `${SURFACES}
const vec2 SPOTS[14] = vec2[14](vec2(-5, 0), vec2(-5, 1), vec2(-5, 2), vec2(-3, 0), vec2(-3, 1), vec2(-1, 0), vec2(-1, 1),
  vec2(-1, 2), vec2(1, 0), vec2(2, 0), vec2(2, 1), vec2(4, 0), vec2(4, 1), vec2(4, 2));
float die(vec3 p) {
  float d = box(p, vec3(.13), .03);
  vec3 a = abs(p);
  vec2 f = a.y > max(a.x, a.z) ? p.xz : a.x > a.z ? p.yz : p.xy;
  float pips = a.y > max(a.x, a.z) ? length(abs(f) - .058) : a.x > a.z ? length(f) : min(length(f - .055), length(f + .055));
  return d + .012 * smoothstep(.026, .018, pips);
}
void things(vec3 p) {
  put(p.y, 1);
  put(max(abs(abs(p.z) - 2.1) - .12, abs(p.y - .2) - .2), 5);
  put(max(abs(p.x) - .05, abs(p.y - .1) - .1), 5);
  float side = sign(p.z);
  for (int i = min(pass, 0); i < 14; i++) {
    vec2 s = SPOTS[i];
    vec3 q = vec3(p.x - (s.x + .5 * sign(s.x + .01)) * .36 * side, p.y - .07, abs(p.z) - 1.78 + s.y * .35);
    put(drum(q, .165, .065, .03) + .012 * smoothstep(.012, .0, abs(length(q.xz) - .1)), side > 0. ? 2 : 3);
  }
  vec3 q = p - vec3(.62, .13, .12);
  q.xz *= turn(.5);
  put(die(q), 4);
  q = p - vec3(1.08, .13, -.18);
  q.xz *= turn(-.25);
  put(die(q.zxy), 4);
}
Matter matter(int what, vec3 p) {
  if (what == 2) return glossy(vec3(.8, .68, .48) * (.85 + .2 * noise(p.xz * vec2(60., 9.))), .15);
  if (what == 3) return glossy(vec3(.13, .035, .015) * (.8 + .5 * noise(p.xz * vec2(60., 9.))), .12);
  if (what == 4) {
    vec3 q = p - (p.x < .85 ? vec3(.62, .13, .12) : vec3(1.08, .13, -.18));
    return glossy(die(p.x < .85 ? (q.xz *= turn(.5), q) : (q.xz *= turn(-.25), q).zxy) > .006 ? vec3(.02) : vec3(.88, .85, .78), .15);
  }
  vec3 dark = wood(p.xz * 1.2, vec3(.09, .03, .015), vec3(.2, .08, .035));
  if (what == 5) {
    vec2 f = fract(p.xz * 7.) - .5;
    float star = max(abs(f.x) + abs(f.y), .0);
    return glossy(mix(dark, vec3(.75, .6, .36), step(star, .4) * step(.16, star)), .15);
  }
  float cell = p.x / .36, f = abs(fract(cell) - .5), along = (2. - abs(p.z)) / 1.45;
  float point = step(f, .46 * (1. - along)) * step(abs(cell), 6.);
  vec3 inlay = mod(floor(cell) + step(0., p.z), 2.) < .5 ? vec3(.72, .5, .26) : vec3(.42, .07, .045);
  return glossy(mix(dark, inlay * (.8 + .3 * noise(p.xz * vec2(70., 6.))), point), .2);
}
`;

/**
 * `profile` gives the radius of a turned body at a height, with a collar at `tall`. Shape 0 gets a
 * ball as head, 1 a cross, 2 a hollow crown with notches, and `melt` joins head and body. Squares
 * are 0.7 wide, so pieces stand in the middle only at odd multiples of 0.35: 1.05 is the centre of
 * the square from 0.7 to 1.4. GLSL's `mod` stays positive for negative cells, so the chequer
 * pattern runs on across zero.
 */
const CHESS = `${SURFACES}
float profile(float y, float tall) {
  float r = .27 - .05 * smoothstep(.05, .16, y) - .1 * smoothstep(.1, .42, y) + .03 * smoothstep(.1, .0, abs(y - .2));
  return r + .09 * smoothstep(.05, .02, abs(y - tall)) + .05 * smoothstep(.5, 1., y / tall);
}
void piece(vec3 p, int what, int shape) {
  float tall = shape == 0 ? .52 : shape == 1 ? .95 : .78;
  float r = length(p.xz), body = max(max(r - profile(p.y, tall), -p.y), p.y - tall - .03) * .55;
  float head = ball(p - vec3(0, tall + .12, 0), .155);
  if (shape == 1) {
    vec3 q = p - vec3(0, tall + .1, 0);
    head = max(abs(q.y) - .12, r - .14 - .4 * q.y * .5) * .8;
    head = min(head, min(box(q - vec3(0, .27, 0), vec3(.035, .13, .035), .01), box(q - vec3(0, .28, 0), vec3(.1, .035, .035), .01)));
  }
  if (shape == 2) head = max(max(r - .2, abs(p.y - tall - .1) - .12), -max(r - .12, tall + .1 - p.y));
  if (shape == 2 && p.y > tall + .12) head = max(head, .06 - abs(mod(atan(p.z, p.x), TAU / 6.) - TAU / 12.) * .3);
  put(melt(body, head, .04), what);
}
void things(vec3 p) {
  put(p.y, 1);
  piece(p - vec3(-.35, 0, .35), 2, 1);
  piece(p - vec3(1.05, 0, -.35), 3, 1);
  piece(p - vec3(.35, 0, 1.05), 2, 0);
  piece(p - vec3(-1.05, 0, -1.05), 2, 2);
  piece(p - vec3(.35, 0, -1.75), 3, 0);
  piece(p - vec3(-.35, 0, -2.45), 3, 2);
  piece(p - vec3(1.75, 0, -2.45), 3, 0);
}
Matter matter(int what, vec3 p) {
  if (what == 2) return glossy(vec3(.82, .66, .42) * (.85 + .25 * noise(p * vec3(9., 40., 9.))), .12);
  if (what == 3) return glossy(vec3(.055, .022, .015), .1);
  vec2 cell = floor(p.xz / .7);
  float odd = mod(cell.x + cell.y, 2.);
  vec3 c = mix(vec3(.75, .56, .33), vec3(.2, .075, .03), odd);
  return glossy(c * (.75 + .4 * noise(p.xz * (odd > .5 ? vec2(60., 5.) : vec2(5., 60.)))), .16);
}
`;

/**
 * `matter` doubles the offset from the ball's centre, which brings the radius of 0.5 to 1 before
 * the curved seam is worked out. Moving the ball means changing the same centre in both functions.
 * Noise added to the distance from the white line frays its edge.
 */
const TENNIS = `${SURFACES}
void things(vec3 p) {
  put(p.y + .01 * noise(p.xz * 90.) + .025 * noise(p.xz * 5.), 1);
  vec3 q = p - vec3(-.15, .52, .3);
  float d = ball(q, .5);
  if (d < .08) d += .02 * noise(q * 60.);
  put(d * .7, 2);
}
Matter matter(int what, vec3 p) {
  if (what == 2) {
    vec3 q = (p - vec3(-.15, .52, .3)) * 2.;
    q.xy *= turn(.6);
    float seam = abs(q.y - .62 * (q.x * q.x - q.z * q.z) * 1.1);
    return matt(mix(vec3(.85), vec3(.62, .75, .05) * (.8 + .3 * noise(p * 80.)), smoothstep(.05, .08, seam)));
  }
  float line = abs(p.x + .3 * p.z - .9);
  vec3 clay = vec3(.55, .17, .07) * (.75 + .3 * noise(p.xz * 70.) + .25 * noise(p.xz * 4.));
  return matt(mix(vec3(.85, .78, .7) * (.8 + .25 * noise(p.xz * 40.)), clay, smoothstep(.25, .27, line + .02 * noise(p.xz * 20.))));
}
`;

/**
 * `eye` and `goal` use the coordinates of the scene text, so they must follow when objects move:
 * the basketball's centre is (0.1, 0.8, 0) and its goal lies just above. Settings that an entry
 * leaves out are not filled in here.
 */
const GAMES = {
  basketball: {
    scene: BASKETBALL,
    eye: [0.3, 1.5, 5],
    goal: [0, 0.95, 0],
    zoom: 2.4,
    aperture: 0.06,
    backdrop: "#3b4a66",
    sparkle: 1.5,
  },
  backgammon: { scene: BACKGAMMON, eye: [0.7, 3.6, 3.8], goal: [0.1, 0, 0.2], zoom: 2.4, aperture: 0.05 },
  chess: {
    scene: CHESS,
    eye: [-0.6, 1.9, 4.6],
    goal: [0, 0.55, 0],
    zoom: 2.5,
    aperture: 0.09,
    backdrop: "#4b3a30",
  },
  tennis: {
    scene: TENNIS,
    eye: [0.2, 1.7, 4.2],
    goal: [0, 0.45, 0],
    zoom: 2.3,
    aperture: 0.06,
    lampSize: 0.03,
    lampLight: ["#ffe2b8", 3.4],
    lamp: [0.9, 0.45, 0.1],
    backdrop: "#4e7a58",
  },
};

/** A game in close-up: a name in GAMES. */
export function game(stage) {
  // An unknown name such as "darts" gives undefined, and taking it apart throws before anything is
  // drawn.
  const { scene, ...settings } = GAMES[stage.play];
  photograph(stage, scene, settings);
}
