/*
 * Draws a city by following one ray for each point through a grid of boxes, all inside a shader.
 * `picture` steps from cell to cell, always over the nearer border, and asks `tall` for each
 * height; the hash gives a cell the same house for every ray, so no list of houses is needed. A
 * ray ends on a box, on the street, where `traffic` adds lights, or, with t still 0, in `behind`,
 * which draws mountains and sky. Distance then mixes haze into the houses and streets. The
 * JavaScript part only merges settings and hands them to `paint`.
 */
import { paint } from "../stage/shader.mjs";
import { hour, SKY } from "../stage/sky.mjs";

/** A city seen from a hill: one house to each cell of a grid, streets with traffic between them. */
const CITY = `${SKY}
uniform float lamps, ridge;
uniform vec3 eye, goal;

float tall(vec2 cell) {
  if (hash(cell * 2.3 + seed) < .1) return .04;
  float centre = exp(-.012 * dot(cell - vec2(3, -22), cell - vec2(3, -22)));
  return .35 + .9 * hash(cell + seed) + (1.2 + 4.5 * pow(hash(cell * 1.7 + seed), 3.)) * centre;
}
float ridgeline(float a) { return ridge * (.035 + .2 * pow(clouds(vec2(a * 3.2 + seed, 2.), 7), 1.4) + .05 * cos(a * 2.)); }
vec3 behind(vec3 d) {
  float a = atan(d.x, -d.z), high = ridgeline(a);
  if (d.y > high) return heaven(d);
  vec2 q = vec2(a * 15. + d.y * 9., d.y * 17. - a * 4.) + seed;
  float fold = abs(2. * clouds(q, 6) - 1.), lee = abs(2. * clouds(q + vec2(.16, .05), 6) - 1.);
  float light = clamp(.5 + 2.6 * (fold - lee) * -sign(sun.x), 0., 1.);
  float snow = smoothstep(.5, .72, d.y / high + .7 * (fold - .3));
  vec3 rock = mix(zenith, haze, .5) * (.45 + .4 * light);
  vec3 c = mix(rock, (horizon * .6 + zenith * .5 + sunlight * .14 * light) * .9, snow);
  return mix(c, mix(haze, horizon, .3), .3 + .7 * exp(-d.y * 11.));
}
vec3 windowsOn(vec2 q, vec2 cell, float t) {
  vec2 pane = floor(q), f = abs(fract(q) - .5);
  float shape = step(f.x, .31) * step(f.y, .3), lit = step(hash(pane + cell * 13.7), (.16 + .4 * hash(cell + 31.)) * lamps + .02);
  float blurred = smoothstep(7., 22., t);
  vec3 warm = mix(vec3(1., .55, .2), vec3(.75, .88, 1.), step(.78, hash(pane * 1.3 + cell)));
  return warm * mix(shape * lit, .15 * lamps, blurred) * (.5 + .9 * hash(pane + cell));
}
vec3 traffic(vec2 p) {
  vec3 c = vec3(0);
  for (int way = 0; way < 2; way++) {
    vec2 q = way == 0 ? p : p.yx;
    float street = floor(q.x + .5), side = q.x + .5 - street - .5, lane = sign(side);
    if (abs(side) > .12) continue;
    float along = q.y * 2. * lane + phase * 4. + hash(vec2(street, way)) * 9.;
    float slot = floor(along), f = fract(along) - .5;
    float there = step(hash(vec2(mod(slot, 4.), street * 3. + lane)), .7);
    float spot = length(vec2(f * .45, (abs(side) - .06) * 1.4));
    vec3 colour = lane > 0. ? vec3(1., .09, .04) : vec3(1., .88, .7);
    c += there * colour * (smoothstep(.05, .01, spot) * 2.5 + .5 * exp(-spot * 22.));
    float post = length(vec2(fract(q.y * 2.) - .5, (abs(side) - .11) * 2.));
    c += vec3(1., .55, .18) * (.3 * exp(-post * 5.) + .07);
  }
  return c * lamps;
}
vec3 picture(vec2 p) {
  vec3 d = look(p, eye, goal, 1.9);
  vec2 cell = floor(eye.xz), step_ = sign(d.xz), delta = abs(1. / d.xz);
  vec2 next = (step_ * (cell + .5 - eye.xz) + .5) * delta;
  vec3 c = vec3(0);
  float t = 0., far = 60.;
  for (int i = 0; i < 96; i++) {
    float leave = min(next.x, next.y), h = tall(cell);
    vec3 low = vec3(cell.x + .15, 0, cell.y + .15), high = vec3(cell.x + .85, h, cell.y + .85);
    if (hash(cell + 55.) > .6) { low.xz += .08; high.xz -= .06; }
    vec3 a = (low - eye) / d, b = (high - eye) / d, near = min(a, b), away = max(a, b);
    float enter = max(near.x, max(near.y, near.z)), exit_ = min(away.x, min(away.y, away.z));
    float ground = d.y < 0. ? -eye.y / d.y : 1e4;
    if (enter < exit_ && enter > 0. && enter < ground) {
      vec3 q = eye + d * enter;
      vec3 n = -sign(d) * step(near.yzx, near.xyz) * step(near.zxy, near.xyz);
      vec3 wall = mix(vec3(.34, .3, .28), vec3(.2, .24, .3), hash(cell + 9.)) * (.6 + .5 * hash(cell));
      if (h < .05) wall = vec3(.05, .12, .05) * (.6 + .8 * noise(q.xz * 30.));
      float corner = .65 + .35 * smoothstep(0., .6, q.y);
      c = wall * corner * (sunlight * max(dot(n, sun), 0.) * .8 + zenith * .7 + horizon * .35);
      if (abs(n.y) < .5) {
        vec2 face = vec2(abs(n.x) > .5 ? q.z : q.x, q.y);
        c += windowsOn(face * vec2(15., 13.), cell, enter) * 1.2;
        c += vec3(1., .5, .16) * .16 * lamps * exp(-q.y * 4.5);
      } else if (h < .05) {
        vec2 lamp = abs(fract(q.xz * 4.) - .5);
        c += vec3(1., .7, .35) * lamps * (.5 * exp(-length(lamp) * 14.));
      } else c += vec3(.9, .1, .06) * 3. * lamps * step(.93, hash(cell + 2.)) * step(length(q.xz - cell - .5), .04);
      t = enter;
      break;
    }
    if (ground < leave) {
      vec2 q = eye.xz + d.xz * ground;
      c = vec3(.05, .052, .06) * (zenith + horizon * .6 + sunlight * .3) + traffic(q);
      t = ground;
      break;
    }
    if (leave > far) break;
    if (next.x < next.y) { next.x += delta.x; cell.x += step_.x; } else { next.y += delta.y; cell.y += step_.y; }
  }
  if (t == 0.) return behind(d);
  vec3 smoke = mix(haze, horizon, .3) + vec3(1., .5, .22) * .05 * lamps;
  return mix(c, smoke, 1. - exp(-pow(t * .022, 1.7)));
}
`;

/** `lamps` is how many windows and lamps are lit; `ridge` is the height of the mountains behind. */
export function city(stage) {
  // `stage` is also kept whole, because `paint` receives its other fields further down. The cars
  // move with `phase * 4.` and their pattern repeats after four slots, so phase 1 shows the same
  // traffic as phase 0 and a film can loop. Changing one of these two fours without the other
  // breaks that.
  const { time = "dusk", view } = stage;
  // The eye must stay above the roofs around it, because a box that already holds the eye is never
  // hit. The tall centre lies near cell 3, -22; around the eye its share is almost 0, so houses
  // there reach at most about 1.25, well under 5.4. With `lamps` at 1, a window is lit with a
  // chance between 0.18 and 0.58, depending on its house; with 0 the traffic goes dark but a
  // chance of 0.02 remains for near windows.
  const usual = { lamps: 1, ridge: 1, eye: [0.5, 5.4, 6], goal: [2.2, 3.4, -12] };
  // Later spreads win: `view` may replace any of the usual values, and whatever `hour` returns
  // replaces both. A missing `view` spreads to nothing.
  const uniforms = { ...usual, ...view, ...hour(time, { cover: 0.5 }) };
  // `samples` stands before the spread, so a stage that brings its own number keeps it, while the
  // look and the uniforms come after and cannot be replaced by the stage.
  paint({ samples: 6, ...stage }, CITY, { exposure: 1.15, contrast: 0.4, saturation: 1.2, uniforms });
}
