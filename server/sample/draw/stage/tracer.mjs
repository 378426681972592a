/*
 * Renders solid shapes by following light rays at random and averaging many of them. `march` walks
 * along a ray by the distances that the scene's `things` reports, `matter` tells what was hit, and
 * `trace` then mirrors, bends or scatters the ray or sends it to the lamp. `photograph` adds the
 * studio's values, has `shade` compute the picture and copies it to the stage. The GLSL functions
 * share globals: each `map` call resets `nearest` and `kind`, so `trace` must save `kind` after
 * `march`, before `normalAt` measures again.
 */
import { shade } from "./shader.mjs";

/**
 * Things on a table, lit like in a photographer's studio: light is followed from the eye through glass, over glossy
 * and matt surfaces, until it leaves the scene. A scene gives in GLSL:
 *   void things(vec3 p)             calls put(distance, kind) for each thing near p
 *   Matter matter(int kind, vec3 p) what that kind is made of, at p
 */
const TRACER = `
uniform vec3 eye, goal, lamp, lampLight, backdrop, ceiling;
uniform float zoom, aperture, lampSize, windows, sparkle, rest;

struct Matter { vec3 colour; float rough; float coat; float metal; float glass; vec3 shine; };
Matter matt(vec3 colour) { return Matter(colour, 1., 0., 0., 0., vec3(0)); }
Matter glossy(vec3 colour, float rough) { return Matter(colour, rough, 1., 0., 0., vec3(0)); }
Matter metal(vec3 colour, float rough) { return Matter(colour, rough, 0., 1., 0., vec3(0)); }
// 'colour' is what one unit of thickness lets through.
Matter glass(vec3 colour, float bend) { return Matter(colour, 0., 0., 0., bend, vec3(0)); }
Matter pane(vec3 colour) { return Matter(colour, 0., 0., 0., 1., vec3(0)); }
// Lit from a lamp nearby that is not itself in the scene.
Matter warmed(Matter m, vec3 light) { m.shine = m.colour * light; return m; }
Matter shining(vec3 light) { return Matter(vec3(0), 1., 0., 0., 0., light); }

float nearest;
int kind;
bool skipGlass = false, inGlass = false;
void put(float distance, int what) { if (distance < nearest) { nearest = distance; kind = what; } }
// A glass thing is met again on the way out, and other things may lie within it.
void putGlass(float distance, int what) { if (!skipGlass) put(inGlass ? abs(distance) : distance, what); }
void things(vec3 p);
Matter matter(int what, vec3 p);
float map(vec3 p) { nearest = 1e3; kind = 0; things(p); return nearest; }

float ball(vec3 p, float r) { return length(p) - r; }
float egg(vec3 p, vec3 r) { float k = length(p / r); return k * (k - 1.) / max(length(p / (r * r)), 1e-4); }
float box(vec3 p, vec3 half_, float round_) {
  vec3 q = abs(p) - half_ + round_;
  return length(max(q, 0.)) + min(max(q.x, max(q.y, q.z)), 0.) - round_;
}
float drum(vec3 p, float r, float half_, float round_) {
  vec2 q = vec2(length(p.xz) - r, abs(p.y) - half_) + round_;
  return length(max(q, 0.)) + min(max(q.x, q.y), 0.) - round_;
}
float rod(vec3 p, vec3 a, vec3 b, float r) {
  vec3 q = p - a, w = b - a;
  return length(q - w * clamp(dot(q, w) / dot(w, w), 0., 1.)) - r;
}
float hoop(vec3 p, float r, float thick) { return length(vec2(length(p.xz) - r, p.y)) - thick; }
float melt(float a, float b, float k) {
  float h = max(k - abs(a - b), 0.) / k;
  return min(a, b) - h * h * k * .25;
}
float carve(float a, float b, float k) { return -melt(-a, b, k); }

vec3 surroundings(vec3 d) {
  vec3 c = mix(backdrop, ceiling, smoothstep(-.1, .9, d.y));
  vec3 side = normalize(vec3(lamp.x, .35, lamp.z));
  float pane = smoothstep(.62, .66, dot(d, side));
  vec3 across = normalize(cross(side, vec3(0, 1, 0)));
  pane *= smoothstep(.012, .02, abs(dot(d, across))) * smoothstep(.012, .02, abs(d.y - .36));
  if (sparkle > 0.) {
    vec2 q = vec2(atan(d.x, -d.z), d.y) * 9., cell = floor(q);
    float spot = length(q - cell - .5 - .22 * (hash2(cell) - .5));
    vec3 tint = .5 + .5 * cos(vec3(0, 1.2, 2.4) + hash(cell + 4.) * 2.2);
    c += sparkle * tint * step(.45, hash(cell + 9.)) * (smoothstep(.27, .24, spot) + .35 * smoothstep(.03, .0, abs(spot - .25)));
  }
  return c + windows * pane * lampLight;
}
vec3 normalAt(vec3 p, float e) {
  vec3 n = vec3(0);
  for (int i = min(pass, 0); i < 4; i++) {
    vec3 w = .5773 * (2. * vec3((((i + 3) >> 1) & 1), ((i >> 1) & 1), (i & 1)) - 1.);
    n += w * map(p + w * e);
  }
  return normalize(n);
}
float march(vec3 o, vec3 d, float far) {
  float t = 0.;
  for (int i = min(pass, 0); i < 150; i++) {
    float gap = abs(map(o + d * t));
    if (gap < .0004 + .0002 * t) return t;
    t += gap * .9;
    if (t > far) break;
  }
  return -1.;
}
vec3 anywhere() {
  float z = 2. * random() - 1., a = TAU * random(), r = sqrt(1. - z * z);
  return vec3(r * cos(a), r * sin(a), z);
}
vec3 trace(vec3 o, vec3 d) {
  vec3 light = vec3(0), carry = vec3(1), shadowCarry = vec3(1), from = vec3(0), goldenRay = vec3(0);
  bool asking = false;
  int turns = 0;
  skipGlass = inGlass = false;
  for (int step_ = min(pass, 0); step_ < 16; step_++) {
    float t = march(o, d, 24.);
    if (t < 0.) {
      if (asking) { light += shadowCarry; asking = false; skipGlass = false; o = from; d = goldenRay; continue; }
      light += carry * surroundings(d);
      break;
    }
    int what = kind;
    vec3 p = o + d * t;
    Matter m = matter(what, p);
    // A ray on its way to the lamp only wants to know whether something is in between.
    if (asking) {
      if (m.glass > 0.) {
        shadowCarry *= m.glass > 1. ? mix(vec3(.8), m.colour, .35) : m.colour;
        skipGlass = true;
        o = p;
        continue;
      }
      asking = false; skipGlass = false; o = from; d = goldenRay; continue;
    }
    if (m.glass == 1.) { carry *= m.colour; o = p + d * .05; continue; }
    bool inside = inGlass;
    inGlass = false;
    skipGlass = m.glass == 0.;
    vec3 n = normalAt(p, .0006 + .0003 * t);
    skipGlass = false;
    light += carry * m.shine;
    if (m.colour == vec3(0)) break;
    if (m.glass > 0.) {
      if (inside) carry *= pow(max(m.colour, vec3(.001)), vec3(t));
      if (dot(n, d) > 0.) n = -n;
      float ratio = inside ? m.glass : 1. / m.glass, facing = -dot(n, d);
      float push = .003 + .0008 * t;
      float r0 = pow((1. - m.glass) / (1. + m.glass), 2.);
      vec3 through = refract(d, n, ratio);
      float back = r0 + (1. - r0) * pow(1. - facing, 5.);
      if (dot(through, through) < .5 || random() < back) { d = reflect(d, n); o = p + n * push; }
      else { d = through; o = p - n * push; inside = !inside; }
      inGlass = inside;
      continue;
    }
    o = p + n * .0015;
    float mirror = m.metal > 0. ? 1. : m.coat * (.04 + .96 * pow(1. - max(-dot(n, d), 0.), 5.) * (1. - m.rough));
    if (random() < mirror) {
      d = normalize(reflect(d, n) + m.rough * m.rough * anywhere());
      if (dot(d, n) < 0.) d = reflect(d, n);
      if (m.metal > 0.) carry *= m.colour;
      continue;
    }
    carry *= m.colour;
    // After two turns the rest of the light is much the same everywhere.
    if (++turns > 1 || max(carry.r, max(carry.g, carry.b)) < .03) { light += carry * (ceiling + backdrop) * rest; break; }
    goldenRay = normalize(n + anywhere() * .999);
    from = o;
    vec3 toLamp = normalize(lamp + lampSize * anywhere());
    float facing = dot(n, toLamp);
    if (facing > 0.) { asking = true; shadowCarry = carry * lampLight * facing; d = toLamp; }
    else d = goldenRay;
  }
  return min(light, vec3(4));
}
vec3 picture(vec2 p) {
  vec3 d = look(p, eye, goal, zoom);
  vec3 w = normalize(goal - eye), u = normalize(cross(w, vec3(0, 1, 0)));
  vec3 focus = eye + d * length(goal - eye) / dot(d, w);
  float a = TAU * random(), r = aperture * sqrt(random());
  vec3 o = eye + r * (cos(a) * u + sin(a) * cross(u, w));
  return trace(o, normalize(focus - o));
}
`;

/**
 * The studio as it is unless a scene changes it; each key is the name of a uniform in TRACER. A
 * `zoom` of 2.6 sees about 21 degrees up and down from the middle. `aperture` is the radius of the
 * lens: things at the depth of `goal` are sharp, others blur more the larger it is. `lamp` is a
 * direction rather than a place, and `lampSize` scatters it, which softens the shadows. `rest`
 * scales the light that a path still gets when it is cut short after its second matt surface.
 */
const STUDIO = {
  eye: [0, 2.2, 4.2],
  goal: [0, 0.5, 0],
  zoom: 2.6,
  aperture: 0.03,
  lamp: [-0.7, 0.75, 0.25],
  lampSize: 0.16,
  lampLight: ["#fff0d8", 2.4],
  backdrop: "#cdb9a0",
  ceiling: "#dfe6ee",
  windows: 1,
  sparkle: 0,
  rest: 0.25,
};

/** Paints the things of a scene onto the stage. */
export function photograph(stage, scene, { samples = 20, exposure = 0.62, ...uniforms }) {
  // `samples` on the stage is not used here, unlike in `paint`: the number comes from the third
  // argument or is 20. Whatever else that argument holds, apart from `exposure`, is passed on as a
  // uniform, so a `contrast` or `calm` given there would not change the developing.
  const { ctx, width, height, seed, phase } = stage;
  // Scales a vector to length 1: the default lamp has length 1.056 and becomes about [-0.663,
  // 0.710, 0.237]. A vector of zeros would give NaN.
  const unit = (v) => v.map((x) => x / Math.hypot(...v));
  // Values are replaced whole, not merged: a `lampLight` given as a bare "#rrggbb" also loses the
  // strength of 2.4 and counts as 1.
  const light = { ...STUDIO, ...uniforms };
  // A little smaller than the sheet: the last sharpness would take half as long again.
  const options = {
    width: Math.round(width * 0.85),
    height: Math.round(height * 0.85),
    phase,
    seed: seed % 97,
    samples,
    exposure,
    contrast: 0.35,
    saturation: 1.1,
    calm: 0.07,
  };
  // TRACER goes first because it declares `things` and `matter`, which the scene then defines with
  // helpers such as `box` and `put`. The lamp is brought to length 1 because `trace` adds
  // `lampSize` times a random unit vector to it: with a longer lamp the same size would give
  // harder shadows.
  const view = shade(TRACER + scene, { ...options, uniforms: { ...light, lamp: unit(light.lamp) } });
  // Matters because the next line enlarges the picture by about 1.18. The setting stays on the
  // context for whatever the scene draws later.
  ctx.imageSmoothingQuality = "high";
  // `view` is the canvas that `shade` uses again, so it is copied before anything else can be
  // painted. For a stage of 1000 by 800 it measures 850 by 680 and is stretched to the full size.
  ctx.drawImage(view, 0, 0, width, height);
}
