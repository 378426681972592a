/*
 * Holds shader programs for flat ornaments and runs them through `paint` with colours as uniforms.
 * Each program defines `picture`, which turns a place into a colour; the tile programs share one
 * `picture` and add only the functions it calls. The keys of the uniform objects have to match the
 * names declared in the shader text. Marble and wheel read `phase` through whole turns or whole
 * petals, so their loops close.
 */
import { paint } from "../stage/shader.mjs";
import { SURFACES } from "../stage/surfaces.mjs";

/** Glazed tiles in low relief; a pattern gives `high` (its height) and `paint` (its colour). */
const RELIEF = `
uniform vec3 one, two, three, line;
uniform float zoom;
float high(vec2 p);
vec3 paint(vec2 p, float h);
vec3 picture(vec2 p) {
  vec2 q = p * zoom * turn(.12) + seed;
  float e = .004 * zoom, h = high(q);
  vec3 n = normalize(vec3(h - high(q + vec2(e, 0)), h - high(q + vec2(0, e)), e * 7.));
  n.xy += .05 * (vec2(noise(q * 9.), noise(q * 9. + 5.)) - .5);
  vec3 lamp = normalize(vec3(-.55 - .2 * p.x, .65 - .2 * p.y, .75)), eye = normalize(vec3(-p * .4, 1.6));
  float shadow = 0.;
  for (int i = 1; i < 7; i++) shadow += clamp((high(q + lamp.xy * e * float(i) * 2.2) - h) * 2., 0., 1.) / 6.;
  vec3 c = paint(q, h) * (.25 + 1.15 * max(dot(n, lamp), 0.) * (1. - .8 * shadow));
  float shine = pow(max(dot(normalize(lamp + eye), normalize(n)), 0.), 60.);
  return c * (1.15 - .35 * length(p - vec2(-.5, .6))) + shine * vec3(1., .93, .8) * .5;
}
// How far p is inside a star with 'points' tips: the meeting of lines at distance r around the middle.
float star(vec2 p, float points, float r, float start) {
  float k = TAU / points, a = mod(atan(p.y, p.x) + start, k) - k * .5;
  vec2 q = length(p) * vec2(cos(a), abs(sin(a)));
  float lean = k * 1.02;
  return r - dot(q, vec2(cos(lean), sin(lean)));
}
`;

/**
 * The shared relief calls `high` nine times per sample: once for the height, twice for the slope
 * and six times toward the lamp for the shadow, so work added here counts ninefold. `parts` gives
 * signed distances, positive inside, to a large star in the middle of a cell and a small one on
 * its corners, then the distance to the diagonals and a shade per cell. `strap` takes the nearest
 * line; diagonals count only outside both stars. Raised lines and their colour both come from
 * `strap`, so they stay aligned.
 */
const EIGHT = `${RELIEF}
vec4 parts(vec2 p) {
  vec2 cell = floor(p), f = p - cell - .5, g = fract(p + .5) - .5;
  float big = star(f, 8., .3, 0.), small = star(g, 8., .125, 0.);
  float cross_ = min(abs(abs(f.x) - abs(f.y)), 1.) * .7;
  return vec4(big, small, cross_, big > 0. ? hash(cell) : .6);
}
float strap(vec2 p) {
  vec4 k = parts(p);
  float d = min(abs(k.x), abs(k.y));
  if (k.x < 0. && k.y < 0.) d = min(d, k.z);
  vec2 f = fract(p) - .5;
  return min(d, abs(length(f) - .13) + .008);
}
float high(vec2 p) { return .05 * smoothstep(.034, .018, strap(p)) + .012 * smoothstep(.0, .12, strap(p)); }
vec3 paint(vec2 p, float h) {
  vec4 k = parts(p);
  vec2 f = fract(p) - .5;
  if (strap(p) < .024) return line;
  vec3 c = k.x > 0. ? (length(f) < .13 ? three : one) : k.y > 0. ? three : two;
  return c * (.72 + .45 * k.w) * (.85 + .3 * noise(p * 24.));
}
`;

/**
 * `middle` compares two grids of 1 by the root of 3, shifted by half a cell, and returns the
 * offset from the nearer centre, which gives a honeycomb of rosettes. The inner star is turned by
 * PI / 12, half the step between its tips. Beyond .33 each sixth gets two leaning lines, .08 from
 * its axis at distance .5. In `paint`, `p - f` is the centre itself, so one rosette has one shade.
 */
const TWELVE = `${RELIEF}
vec2 middle(vec2 p) {
  vec2 s = vec2(1, 1.7320508), a = mod(p, s) - s * .5, b = mod(p - s * .5, s) - s * .5;
  return dot(a, a) < dot(b, b) ? a : b;
}
float strap(vec2 p) {
  vec2 f = middle(p);
  float d = min(abs(star(f, 12., .3, 0.)), abs(star(f, 12., .16, PI / 12.)));
  float a = mod(atan(f.y, f.x), TAU / 6.) - TAU / 12.;
  vec2 q = length(f) * vec2(cos(a), sin(a));
  if (length(f) > .33) d = min(d, abs(abs(q.y) - .08 + .3 * (q.x - .5)) * .9);
  return d;
}
float high(vec2 p) { return .05 * smoothstep(.028, .014, strap(p)) + .014 * smoothstep(.0, .1, strap(p)); }
vec3 paint(vec2 p, float h) {
  if (strap(p) < .02) return line;
  vec2 f = middle(p);
  float out_ = star(f, 12., .3, 0.), in_ = star(f, 12., .16, PI / 12.);
  vec3 c = in_ > 0. ? three : out_ > 0. ? one : two;
  return c * (.8 + .35 * noise(p * 20.)) * (.8 + .4 * hash(floor((p - f) * 3.)));
}
`;

/**
 * Quarter circles of radius .5 around the corners of a tile end in the middle of its sides, where
 * those of the next tile go on; `flip` mirrors every second tile like a chessboard. In `shapes`
 * less than 0 means inside the ornament, and the .016 taken off is half the width of a vine.
 * `high` also sinks the joints from .488 outward. In `paint` the later tests win, so ground,
 * vines, flowers and flower centres must keep this order.
 */
const GARDEN = `${RELIEF}
float vines(vec2 p, out vec2 bud) {
  vec2 cell = floor(p);
  float flip = mod(cell.x + cell.y, 2.) * 2. - 1., d = 9.;
  vec2 f = fract(p) - .5;
  bud = f;
  for (int i = 0; i < 4; i++) {
    vec2 q = f * turn(float(i) * PI / 2.);
    q.y *= flip;
    float r = length(q - vec2(.5, .5));
    d = min(d, abs(r - .5));
    vec2 curl = q - vec2(.3, .1);
    d = min(d, max(abs(length(curl) - .115), .02 - curl.x * .4));
  }
  return d;
}
float bloom(vec2 p, float size, float petals) {
  return length(p) - size * (.72 + .28 * cos(petals * atan(p.y, p.x)));
}
float shapes(vec2 p) {
  vec2 bud;
  float d = vines(p, bud) - .016;
  d = min(d, bloom(bud, .2, 8.));
  return min(d, bloom(fract(p + .5) - .5, .15, 5.));
}
float high(vec2 p) {
  vec2 tile = abs(fract(p * 1.) - .5);
  return .04 * smoothstep(.012, -.02, shapes(p)) - .03 * smoothstep(.488, .497, max(tile.x, tile.y));
}
vec3 paint(vec2 p, float h) {
  vec2 f = fract(p) - .5, g = fract(p + .5) - .5;
  vec3 c = one * (.8 + .35 * noise(p * 14.));
  if (shapes(p) < 0.) c = line;
  if (bloom(f, .2, 8.) < 0.) c = mix(three, line, step(bloom(f, .12, 8.), 0.));
  if (length(f) < .04) c = two;
  if (bloom(g, .15, 5.) < 0.) c = mix(two, line, step(length(g), .05));
  return c * (.9 + .2 * noise(p * 50.));
}
`;

/**
 * `land` is the program; the other keys go to it as uniforms. A larger `zoom` gives more and
 * smaller tiles.
 */
const TILES = {
  eight: { land: EIGHT, one: "#0d5a8c", two: "#1c9aa0", three: "#d99a2b", line: "#efe6d2", zoom: 1.5 },
  twelve: { land: TWELVE, one: "#12337a", two: "#b8432f", three: "#e0ac3c", line: "#f1ead9", zoom: 1.25 },
  garden: { land: GARDEN, one: "#0e3f8f", two: "#e9b93c", three: "#3fb6b0", line: "#f2efe4", zoom: 1.3 },
};

export function tiles(stage) {
  // The colours of the stage are spread last and may replace a single value: `{ line: "#000000" }`
  // changes the lines and keeps the rest.
  const { land, ...uniforms } = { ...TILES[stage.tile], ...stage.colours };
  paint(stage, land, { samples: 6, contrast: 0.3, uniforms });
}

/**
 * The carpet fills .93 of the picture each way; outside it lies wood, with the axes swapped to
 * turn its grain. Both are multiplied by the same light, so the shading runs on across the edge.
 */
const CARPET = `${SURFACES}
uniform vec3 ground, ink, cream, gold;
vec3 picture(vec2 p) {
  vec2 wide = vec2(size.x / size.y, 1.) * .93;
  float light = .75 + .35 * noise(p * 2. + 3.) - .25 * length(p + vec2(.3, -.4));
  if (abs(p.x) > wide.x || abs(p.y) > wide.y) return vec3(.3, .17, .09) * wood(p.yx * 2., vec3(.6), vec3(1.4)) * light;
  return carpet(p, wide, ground, ink, cream, gold) * light * 1.5;
}
`;

export function carpet(stage) {
  const usual = { ground: "#a3272a", ink: "#17294f", cream: "#ecdcbc", gold: "#d29a45" };
  paint(stage, CARPET, { samples: 6, uniforms: { ...usual, ...stage.colours } });
}

/** Ink floating on water, drawn into swirls; flows through a closed circle of shapes. */
const MARBLE = `
uniform vec3 one, two, three, line;
vec3 picture(vec2 p) {
  vec3 sway = vec3(cos(TAU * phase), sin(TAU * phase), 0) * .11;
  vec2 q = p * 1.15 + seed;
  vec2 a = vec2(clouds(vec3(q, 0.) + sway, 3), clouds(vec3(q + 5.2, 1.3) + sway.yxz, 3));
  vec2 b = vec2(clouds(vec3(q + 3.2 * a, 2.) - sway, 4), clouds(vec3(q + 3.2 * a + 8.3, 4.) + sway.yxz, 4));
  float f = clouds(vec3(q + 3.4 * b, 6.), 4);
  float bands = abs(fract(f * 7.) - .5) * 2.;
  vec3 c = mix(one, two, smoothstep(.35, .62, f));
  c = mix(c, three, smoothstep(.45, .75, a.y) * .85);
  c = mix(c, line, smoothstep(.82, .95, bands) * smoothstep(.3, .5, b.x));
  float e = .01;
  float slope = clouds(vec3(q + vec2(e, -e) + 3.4 * b, 6.), 4) - f;
  return c * (1. + slope * 9.) * (.7 + .7 * b.y);
}
`;

/**
 * The field is bent twice: `a` shifts the place where `b` is read, and `b` the place where `f` is
 * read, which draws the swirls. `bands` peaks where `f * 7` is whole, and only its top becomes a
 * thin line. The slope is the difference to a second reading .01 away on the diagonal; it must use
 * the same `b` and depth as `f`, or the light would not fit the pattern.
 */
export function marbling(stage) {
  const uniforms = { one: "#0e2a47", two: "#e0583c", three: "#f0b541", line: "#f8efe0", ...stage.colours };
  paint(stage, MARBLE, { exposure: 1.5, uniforms });
}

/** Rings of petals that turn against each other; after one loop every ring has moved on by one petal. */
const WHEEL = `
uniform vec3 one, two, three, line;
uniform float zoom;
vec3 picture(vec2 p) {
  p *= zoom;
  float r = length(p), a = atan(p.y, p.x);
  vec3 c = mix(one, two, .5 + .5 * sin(r * 4.)) * .35;
  for (int i = 9; i >= 0; i--) {
    float n = float(i), petals = 8. + 4. * floor(n * .5), radius = .1 + n * .135;
    float way = mod(n, 2.) * 2. - 1., k = TAU / petals;
    float w = mod(a + way * phase * k + n * .2, k) - k * .5;
    float beat = 1. + .1 * sin(TAU * phase + n * .7);
    vec2 q = r * vec2(cos(w), sin(w)) - vec2(radius, 0);
    float petal = length(q * vec2(1., (1.4 + .1 * n) * (1. + 1.4 * max(q.x, 0.) / radius))) - .13 * beat;
    vec3 tint = i % 3 == 0 ? one : i % 3 == 1 ? two : three;
    c *= 1. - .5 * smoothstep(.09, -.02, petal - .01);
    vec3 face = tint * (.75 + .9 * clamp(-petal * 6., 0., 1.)) + .15 * line * smoothstep(.02, .0, abs(q.y)) * step(petal, -.02);
    face = mix(face, line, smoothstep(.016, .008, abs(petal + .014)) + smoothstep(.022, .016, length(q - vec2(.03, 0))));
    c = mix(c, face, smoothstep(.003, -.003, petal));
  }
  float heart = r - .1;
  return mix(c, line * (1. - r * 3.), smoothstep(.003, -.003, heart)) * (1.1 - .35 * r);
}
`;

/**
 * Rings are laid from the outermost, 9, to 0, so inner petals cover outer ones; each darkens what
 * is below before its own colour goes on. Ring 0 has 8 petals at radius .1, ring 9 has 24 at
 * 1.315. Folding the angle by `k` means one petal is computed per ring, not all of them.
 */
export function wheel(stage) {
  const { zoom = 1 } = stage;
  const uniforms = { zoom, one: "#d8392f", two: "#f2a62b", three: "#157f8c", line: "#fff3dc" };
  paint(stage, WHEEL, { exposure: 1.35, uniforms });
}
