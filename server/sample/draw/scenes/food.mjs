/*
 * Holds still lifes of food as GLSL source and hands the chosen one to photograph with its camera
 * settings. In each scene, things reports the distance from a point to every object through put or
 * putGlass, along with a material number, and matter turns that number back into a surface for the
 * point that was hit. The two functions must therefore agree on the numbers, and where a pattern
 * follows an object, on its position and turn as well. Taking the max of two distances intersects
 * shapes, the min joins them, and factors below 1 shorten distances that are not exact, so that
 * steps do not overshoot.
 */
import { SURFACES } from "../stage/surfaces.mjs";
import { photograph } from "../stage/tracer.mjs";

/**
 * SURFACES comes first because the scene code builds on its helpers, and each scene starts with
 * this text in turn. The dish is a sheet 0.032 thick whose middle height climbs from 0.05 to 0.17
 * between 45% of the radius and the rim. For the tea saucer of radius 0.74 the climb starts at
 * about 0.33. The second term of max cuts the sheet off at the radius.
 */
const DISH = `${SURFACES}
float dish(vec3 p, float radius) {
  float r = length(p.xz);
  return max(abs(p.y - .05 - .12 * smoothstep(.45, 1., r / radius)) - .016, r - radius) * .8;
}
`;

/**
 * The tea is a solid body up to 0.84 that fills the whole waist, and thin glass is modelled only
 * above it, from 0.86 to 1.14; the small gap keeps the two apart. Material 2 serves both saucers,
 * so matter has to find out which one was hit. The rear one spans z from -2.44 to -0.96 and the
 * front one starts at -0.74, so -0.9 separates them, and adding (1.25, 1.7) centres the painted
 * pattern again. Moving the second glass means changing both places.
 */
const TEA = `${DISH}
float waist(float y) { return .3 + .07 * cos(y * 5.4 - .2) + .05 * y; }
void estekan(vec3 p) {
  put(dish(p, .74), 2);
  vec3 q = p - vec3(0, .09, 0);
  float wall = length(q.xz) - waist(q.y);
  putGlass(max(max(wall, -q.y), q.y - .84) * .75, 4);
  putGlass(max(abs(wall + .012) - .01, abs(q.y - 1.) - .14) * .75, 3);
}
void things(vec3 p) {
  put(p.y, 1);
  estekan(p);
  estekan(p - vec3(-1.25, 0, -1.7));
  vec3 s = p - vec3(.66, .1, .95);
  for (int i = 0; i < 3; i++) {
    vec3 q = s - vec3(float(i) * .2 - .1, .0, float(i % 2) * .2);
    q.xz *= turn(float(i) * 1.1 + .4);
    put(box(q, vec3(.085), .02), 5);
  }
}
Matter matter(int what, vec3 p) {
  if (what == 1) return glossy(wood(p.xz, vec3(.06, .022, .012), vec3(.26, .11, .05)), .4);
  if (what == 2) {
    vec2 q = p.z < -.9 ? p.xz + vec2(1.25, 1.7) : p.xz;
    return glossy(painted(q, .74, vec3(.84, .85, .82), vec3(.02, .11, .42), vec3(.72, .45, .1)), .1);
  }
  if (what == 3) return glass(vec3(.96), 1.3);
  if (what == 4) return glass(vec3(.93, .2, .015), 1.33);
  return matt(vec3(.9, .88, .82));
}
`;

/**
 * seeds visits the four grid points around q and shifts each seed by up to 0.21 of a cell, so the
 * rows look grown. The test on wall leaves six thin gaps between the chambers. The cut fruit is a
 * ball kept below its own tilted plane, and its seeds are worked out only within 0.2 of the shell,
 * which saves the loop elsewhere. For material 3, matter undoes only the shift by HALF, not the
 * turns, because length is the same after a rotation: beyond 0.535 of the 0.55 radius it is skin,
 * inside it is pale flesh.
 */
const POMEGRANATES = `${DISH}
const vec3 HALF = vec3(.72, .5, .75);
void seeds(vec2 q, float y, int what) {
  vec2 cell = floor(q / .115 + .5);
  for (int i = 0; i < 4; i++) {
    vec2 c = cell + vec2(i & 1, i >> 1) - .5 + .5 * sign(q / .115 - cell) - vec2(.5) + .5;
    vec2 middle = (floor(c) + .42 * (hash2(floor(c)) - .5)) * .115;
    float r = length(middle), a = atan(middle.y, middle.x) + .3;
    float wall = abs(fract(a / TAU * 6.) - .5) * r;
    if (r < .47 && wall < .44 * r && r > .05) put(egg(vec3(q - middle, y + .015).xzy, vec3(.058, .062, .058)), what);
  }
}
void fruit(vec3 p, float r) {
  float a = atan(p.z, p.x), up = length(p.xz);
  float d = ball(p * vec3(1, 1.06, 1), r * (1. + .02 * cos(a * 5.)));
  float crown = max(abs(up - .1 - .22 * max(p.y - r, 0.)) - .018, abs(p.y - r * 1.02) - .1 - .05 * cos(a * 6.));
  put(melt(d, crown * .7, .09) * .9, 2);
}
void things(vec3 p) {
  put(p.y, 1);
  vec3 q = p - vec3(-.62, .57, -.1);
  q.xy *= turn(-.35);
  fruit(q, .6);
  q = p - vec3(.45, .52, -1.05);
  q.yz *= turn(.5);
  fruit(q, .55);
  q = p - HALF;
  q.yz *= turn(.8);
  q.xy *= turn(.2);
  float shell = max(ball(q, .55), q.y);
  put(shell, 3);
  if (shell < .2) seeds(q.xz, q.y, 4);
  vec3 loose = p - vec3(-.35, .05, 1.1);
  if (p.y < .3 && length(loose.xz) < .8) {
    vec2 cell = floor(loose.xz / .2);
    vec2 middle = (cell + .5 + .45 * (hash2(cell) - .5)) * .2;
    if (hash(cell + 8.) > .45 && length(middle) < .6) put(egg(vec3(loose.xz - middle, loose.y).xzy, vec3(.06, .05, .05)), 4);
  }
}
Matter matter(int what, vec3 p) {
  if (what == 1) return matt(cloth(p.xz, vec3(.04, .13, .15)));
  if (what == 4) return glossy(vec3(.62, .012, .035), .06);
  if (what == 3) {
    vec3 q = p - HALF;
    return glossy(length(q) > .535 ? vec3(.5, .05, .05) : vec3(.86, .68, .42), .5);
  }
  float blush = clouds(p * 3., 4), freckle = noise(p * 40.);
  return glossy(mix(vec3(.55, .02, .03), vec3(.75, .2, .07), smoothstep(.45, .8, blush + .15 * freckle)), .28);
}
`;

/**
 * grains returns the distance to the nearest grain centre and leaves that grain's random number in
 * the global kernel. matter calls it again before reading kernel, since the value left over may
 * belong to another point. Squeezing z by 0.42 against 1.15 makes grains about 2.7 times as long
 * as wide, and two layers turned differently hide the grid. The heap adds grains only closer than
 * 0.12. High up, where saffron passes 0.5, a kernel above 0.86 becomes a red piece and one below
 * 0.07 a green one.
 */
const RICE = `${DISH}
float kernel;
float grains(vec3 p) {
  float best = 9.;
  for (int layer = min(pass, 0); layer < 2; layer++) {
    vec3 q = p * 18. + float(layer) * 5.5;
    q.xz *= turn(layer == 0 ? .5 : -1.1);
    q.xy *= turn(layer == 0 ? .3 : -.4);
    q *= vec3(1.15, 1.15, .42);
    vec3 cell = floor(q);
    for (int i = 0; i < 8; i++) {
      vec3 c = cell + vec3(i & 1, (i >> 1) & 1, i >> 2) - step(fract(q), vec3(.5));
      vec3 middle = c + .5 + .5 * (vec3(hash3(c), hash3(c + 3.), hash3(c + 6.)) - .5);
      float d = length(q - middle);
      if (d < best) { best = d; kernel = hash3(c + 11.); }
    }
  }
  return best;
}
void things(vec3 p) {
  put(p.y, 1);
  put(dish(p, 1.5), 2);
  float heap = egg(p - vec3(0, .05, 0), vec3(1.08, .68, 1.08));
  if (heap < .12) heap = (heap + .075 * (grains(p) - .35) * .75) * .55;
  put(heap, 3);
  vec3 q = p - vec3(1.05, .2, .65);
  q.xz *= turn(.8);
  for (int i = 0; i < 2; i++) put(max(box(q - vec3(0, .02, float(i) * .24 - .1), vec3(.22, .1, .1), .07), -1.), 5);
  put(ball(p - vec3(-1.75, .2, 1.25), .24), 6);
}
Matter matter(int what, vec3 p) {
  if (what == 1) return matt(cloth(p.xz, mix(vec3(.42, .05, .05), vec3(.75, .6, .4), step(.93, max(fract(p.x * .9), fract(p.z * .9))))));
  if (what == 2) return glossy(painted(p.xz, 1.5, vec3(.82, .85, .84), vec3(.03, .25, .4), vec3(.7, .45, .12)), .1);
  if (what == 5) return glossy(mix(vec3(.32, .1, .03), vec3(.62, .3, .07), clouds(p * 9., 4)), .4);
  if (what == 6) return glossy(vec3(.85, .6, .06) * (.9 + .1 * noise(p * 60.)), .35);
  grains(p);
  float saffron = smoothstep(.42, .5, p.y + .4 * clouds(p.xz * 2., 3) - .12);
  vec3 c = mix(vec3(.86, .83, .74), vec3(.92, .5, .03), saffron);
  if (saffron > .5 && kernel > .86) return glossy(vec3(.5, .01, .02), .2);
  if (saffron > .5 && kernel < .07) return glossy(vec3(.25, .45, .08), .5);
  return glossy(c, .45);
}
`;

/**
 * lattice turns the tray into diamond cells, and middle is its exact inverse for a cell's centre:
 * cell (0, 0) gives (0.28, 0). The factors 0.28 and 1.24 follow from 0.56 and 0.62, so change them
 * together. Pieces stop at 0.43 of a cell, which leaves gaps between them. Where a cell's centre
 * is 1.38 or more from the middle, number 9 only reports a distance between 0.08 and 0.19. It
 * never reaches zero, so it is no surface, but it keeps steps short enough not to jump over a
 * neighbouring piece.
 */
const SWEETS = `${DISH}
vec2 lattice(vec2 p) { return vec2(p.x + p.y * .62, p.x - p.y * .62) / .56; }
void things(vec3 p) {
  put(p.y, 1);
  put(max(drum(p - vec3(0, .08, 0), 1.75, .06, .05), -drum(p - vec3(0, .16, 0), 1.66, .07, .04)), 2);
  vec2 q = lattice(p.xz), cell = floor(q);
  vec2 f = abs(q - cell - .5);
  vec2 middle = vec2((cell.x + cell.y + 1.) * .28, (cell.x - cell.y) * .56 / 1.24);
  if (length(middle) < 1.38) {
    float lift = .04 * hash(cell);
    vec2 w = vec2((max(f.x, f.y) - .43) * .46, abs(p.y - .24 - lift) - .14) + .03;
    put((length(max(w, 0.)) + min(max(w.x, w.y), 0.) - .03 + .012 * noise(p.xz * 7.)) * .8, 3);
    vec3 c = p - vec3(middle.x, .385 + lift, middle.y);
    put((ball(c * vec3(1, 1.8, 1), .1) + .04 * noise(c * 42.)) * .45, 4);
  } else put((.46 - max(f.x, f.y)) * .2 + .09, 9);
}
Matter matter(int what, vec3 p) {
  if (what == 1) return glossy(marble(p.xz), .2);
  if (what == 2) return metal(vec3(.82, .5, .28), .28);
  if (what == 4) return matt(mix(vec3(.2, .34, .05), vec3(.5, .6, .16), noise(p * 35.)));
  float leaf = .75 + .25 * sin(p.y * 160. + 3. * noise(p.xz * 9.));
  vec3 crust = mix(vec3(.8, .4, .08), vec3(.5, .17, .03), clouds(p.xz * 4., 4));
  return glossy(p.y > .35 ? crust : crust * leaf * 1.2, .16);
}
`;

/**
 * The two cut fruits, 4 and 5, are balls kept below a tilted plane. matter repeats their shift and
 * turn to get back into the fruit's own space, so a change to either must be made in both
 * functions. There, points below -0.02 are skin and the rest is the cut face. slice divides that
 * face into ten segments; d is the share of the radius, and beyond 0.95 it shows peel. The loose
 * slice, 6, lies flat and needs only its centre taken away. half is a reserved word in GLSL, hence
 * the underscore.
 */
const CITRUS = `${DISH}
void whole(vec3 p, float r, int what) {
  put(ball(p, r) + .004 * noise(p * 46.), what);
}
void half_(vec3 p, float r, int what) {
  put(max(ball(p, r), p.y - .0) + .004 * noise(p * 30.), what);
}
void things(vec3 p) {
  put(p.y, 1);
  whole(p - vec3(-.75, .5, -.85), .5, 2);
  whole(p - vec3(.85, .48, -1.2), .48, 2);
  whole(p - vec3(1.3, .36, .35) , .36, 3);
  vec3 q = p - vec3(.22, .34, .1);
  q.yz *= turn(-.28);
  half_(q, .5, 4);
  q = p - vec3(-1.05, .28, .55);
  q.yz *= turn(-.2);
  half_(q, .4, 5);
  q = p - vec3(.55, .055, 1.35);
  put(drum(q, .42, .05, .02), 6);
  for (int i = 0; i < 3; i++) {
    vec3 leaf = p - vec3(-.15 + float(i) * .12, .1 + .06 * float(i), -.9 - .3 * float(i));
    leaf.xz *= turn(float(i) * 1.5);
    float bend = leaf.y - .1 * cos(leaf.x * 4.);
    put(max(abs(bend) - .008, length(vec2(leaf.x * .5, abs(leaf.z) + .3)) - .38) * .6, 7);
  }
}
Matter slice(vec2 q, float r, vec3 skin, vec3 flesh) {
  float d = length(q) / r, a = atan(q.y, q.x) / TAU * 10.;
  float wall = abs(fract(a) - .5) * d * 2.;
  float pulp = smoothstep(.86, .84, d) * smoothstep(.93 * d, .9 * d - .02, wall) * smoothstep(.08, .12, d);
  vec3 juice = flesh * (.75 + .5 * noise(vec2(a * 9., d * 5.)));
  return glossy(d > .95 ? skin : mix(vec3(.9, .78, .5), juice, pulp), mix(.6, .12, pulp));
}
Matter matter(int what, vec3 p) {
  vec3 orange = vec3(.93, .3, .02), lemon = vec3(.95, .7, .05);
  if (what == 1) return matt(cloth(p.xz, vec3(.07, .3, .42)));
  if (what == 2) return glossy(orange, .3);
  if (what == 3) return glossy(lemon, .3);
  if (what == 7) return glossy(vec3(.06, .22, .03), .25);
  if (what == 6) return slice(p.xz - vec2(.55, 1.35), .42, orange, vec3(.95, .33, .02));
  vec3 q = p - (what == 4 ? vec3(.22, .34, .1) : vec3(-1.05, .28, .55));
  q.yz *= turn(what == 4 ? -.28 : -.2);
  float r = what == 4 ? .5 : .4;
  vec3 skin = what == 4 ? orange : lemon;
  if (q.y < -.02) return glossy(skin, .3);
  return slice(q.xz, r, skin, what == 4 ? vec3(.95, .3, .02) : vec3(.95, .72, .1));
}
`;

/**
 * The cup widens from radius 0.42 to 0.58 at height 0.7, and max keeps the root from a negative
 * height. The ear is cut where it would enter the cup, then melted into the wall. The drink is a
 * disc of radius 0.57; at its height the wall runs from about 0.54 to 0.59, so the disc's edge is
 * hidden inside it. If the cup's curve changes, check that radius. The pattern on top is three
 * nested hearts of shrinking size, light, dark and light again, each painted over the one before.
 */
const COFFEE = `${DISH}
float cup(vec3 p) {
  float r = length(p.xz), side = .42 + .16 * sqrt(max(p.y, 0.) / .7);
  float shell = max(abs(r - side) - .025, abs(p.y - .38) - .34);
  shell = min(shell, max(r - side, abs(p.y - .06) - .03));
  vec3 q = p - vec3(.66, .42, 0);
  q = q.xzy;
  float ear = max(hoop(q, .19, .038), side - .02 - r);
  return melt(shell, ear, .05) - .008;
}
void things(vec3 p) {
  put(p.y, 1);
  put(dish(p, 1.), 2);
  put(cup(p - vec3(0, .07, 0)) * .8, 3);
  put(max(length(p.xz) - .57, abs(p.y - .64) - .01), 4);
  for (int i = 0; i < 3; i++) {
    vec3 q = p - vec3(-1.15 + .35 * float(i), .12 + .05 * float(i), 1.2 + .14 * float(i % 2));
    q.xz *= turn(float(i) * 1.3);
    put((ball(q * vec3(1, 1.9, 1), .27) + .012 * noise(q * 16.)) * .5, 5);
  }
  vec3 q = p - vec3(1.35, .1, -1.1);
  q.xz *= turn(.35);
  put(box(q, vec3(.8, .1, 1.05), .02), 6);
}
Matter matter(int what, vec3 p) {
  if (what == 1) return glossy(wood(p.zx, vec3(.2, .1, .05), vec3(.55, .34, .18)), .5);
  if (what == 2 || what == 3) return glossy(vec3(.12, .34, .36) * (1. - .4 * smoothstep(.62, .7, noise(p * 50.))), .12);
  if (what == 5) return matt(mix(vec3(.5, .26, .09), vec3(.12, .04, .02), smoothstep(.62, .7, noise(p * 14.))));
  if (what == 6) return matt(abs(p.y - .1) < .08 && p.x > .0 ? vec3(.8, .76, .66) * (.8 + .2 * sin(p.y * 900.)) : vec3(.5, .1, .08));
  vec2 q = p.xz * turn(-.4) * 2.8;
  q.y = .05 - q.y;
  float heart = 0.;
  for (int i = 0; i < 3; i++) {
    vec2 w = q / (i == 0 ? 1.05 : i == 1 ? .6 : .43);
    w.x *= 1. + .06 * noise(p.xz * 9.);
    float k = dot(w, w) - 1., f = k * k * k - w.x * w.x * w.y * w.y * w.y;
    heart = mix(heart, i == 1 ? 0. : 1., smoothstep(.004, -.004, f));
  }
  return glossy(mix(vec3(.28, .1, .025), vec3(.88, .74, .52), heart), .25);
}
`;

/**
 * lay takes a point into the space of slice i, with the tip at the origin and the thickness along
 * z. Both things and matter go through it, so a slice can be moved in one place. Slice i has
 * material 2 + i, which matter undoes with what - 2. The wedge mirrors x and opens about 28
 * degrees to each side. Seeds appear from r 0.46 to 0.9 and only on the flat faces, where z is
 * beyond 0.1. Ice cubes stand in cells of 0.75, and the length test keeps the middle free of them.
 */
const MELON = `${DISH}
void wedge(vec3 p, int what) {
  vec2 w = vec2(abs(p.x), p.y);
  float sides = dot(w, vec2(.885, -.466));
  put(max(max(sides, length(p.xy) - 1.15), abs(p.z) - .13) - .012, what);
}
vec3 lay(vec3 p, int i) {
  float n = float(i);
  p -= vec3(i == 0 ? -.75 : i == 1 ? .62 : .05, .15 + .03 * n, i == 0 ? .25 : i == 1 ? .75 : -1.15);
  p.xz *= turn(i == 0 ? .5 : i == 1 ? -2.5 : -.7);
  return vec3(p.x, p.z + .5, p.y);
}
void things(vec3 p) {
  put(p.y, 1);
  for (int i = 0; i < 3; i++) wedge(lay(p, i), 2 + i);
  vec2 cell = floor(p.xz / .75);
  vec3 q = p - vec3((cell.x + .5) * .75, .11, (cell.y + .5) * .75);
  if (hash(cell + 5.) > .8 && length(cell) > 1.8) {
    q.xz *= turn(hash(cell) * 3.);
    putGlass(box(q, vec3(.11), .035), 8);
  }
}
Matter matter(int what, vec3 p) {
  if (what == 1) return matt(vec3(.06, .5, .52) * (.96 + .05 * noise(p.xz * 50.)));
  if (what == 8) return glass(vec3(.9, .97, .98), 1.25);
  vec3 q = lay(p, what - 2);
  float r = length(q.xy);
  vec3 flesh = vec3(.88, .06, .05) * (.85 + .3 * noise(q * vec3(26., 26., 9.)));
  vec2 polar = vec2(atan(q.x, q.y) * 7.5, r * 6.), cell = floor(polar), f = polar - cell - .5;
  float seed_ = step(length(f * vec2(1.5, .9)), .26) * step(.35, hash(cell + float(what))) * step(abs(r - .68), .22);
  if (seed_ > 0. && abs(q.z) > .1) return glossy(vec3(.02, .012, .01), .1);
  vec3 rind = mix(vec3(.85, .9, .68), vec3(.05, .2, .04), smoothstep(1.08, 1.1, r));
  return glossy(mix(flesh, rind, smoothstep(.96, 1.03, r)), .28);
}
`;

/**
 * The bowl is a ball of radius 0.82 with its centre at 0.82, so it just touches the table, and it
 * is cut flat at 1.24. The four eggs take materials 4 to 7. matter handles 1, 2, 3 and 9 first, so
 * what - 4 is then an egg's index from 0 to 3. It repeats the position and turn from things so
 * that bands and dots follow each egg; egg 1, for example, lies at x 1.05 and z 0.25. Both
 * formulas must stay the same. The last fruit has a dimple that takes 0.05 off its radius at the
 * axis.
 */
const NOWRUZ = `${DISH}
void things(vec3 p) {
  put(p.y, 1);
  vec3 q = p - vec3(-.5, .82, -.7);
  float bowl = ball(q, .82);
  putGlass(max(bowl, q.y - .42), 2);
  vec3 f = q - vec3(.1, -.05, .2);
  f.xz *= turn(.5);
  f.y += .03 * sin(f.x * 9.);
  float tail = max(egg(f - vec3(-.34, .02, 0), vec3(.17, .17 + .08 * sin(f.x * 30.), .025)), -1.);
  put(melt(egg(f, vec3(.25, .13, .1)), tail, .08) * .8, 3);
  for (int i = 0; i < 4; i++) {
    vec3 e = p - vec3(i == 3 ? -.2 : .5 + .55 * float(i % 2), .27, i == 3 ? 1.2 : .15 + .6 * float(i >> 1) + .1 * float(i));
    e.xz *= turn(float(i) * 1.9);
    put(egg(e, vec3(.36, .28, .28)), 4 + i);
  }
  q = p - vec3(1.05, .42, -1.25);
  put(ball(q * vec3(1, 1.08, 1), .44 - .05 * exp(-30. * dot(q.xz, q.xz))), 9);
}
Matter matter(int what, vec3 p) {
  if (what == 1) {
    vec2 q = abs(fract(p.xz * .8) - .5);
    float motif = smoothstep(.02, .0, abs(length(q) - .32 - .05 * cos(8. * atan(q.y, q.x))));
    return matt(cloth(p.xz, mix(vec3(.62, .08, .07), vec3(.9, .62, .25), motif * .8)));
  }
  if (what == 2) return glass(vec3(.86, .96, .97), 1.33);
  if (what == 3) return glossy(mix(vec3(.98, .22, .01), vec3(.95, .6, .3), smoothstep(.0, .1, noise(p * 22.) - .6)), .2);
  if (what == 9) return glossy(mix(vec3(.6, .02, .02), vec3(.8, .5, .1), smoothstep(.55, .85, clouds(p * vec3(5., 1., 5.), 3))), .15);
  int i = what - 4;
  vec3 e = p - vec3(i == 3 ? -.2 : .5 + .55 * float(i % 2), .27, i == 3 ? 1.2 : .15 + .6 * float(i >> 1) + .1 * float(i));
  e.xz *= turn(float(i) * 1.9);
  vec3 base = i == 0 ? vec3(.05, .35, .6) : i == 1 ? vec3(.95, .6, .1) : i == 2 ? vec3(.2, .5, .2) : vec3(.75, .15, .35);
  float a = atan(e.z, e.y), band = abs(e.x) - .09 - .03 * cos(a * 8.);
  float dots = length(vec2(fract(a / TAU * 10.) - .5, (abs(e.x) - .2) * 7.));
  float ink = max(smoothstep(.022, .012, abs(band)), smoothstep(.26, .2, dots));
  return glossy(mix(base, vec3(.94, .92, .85), ink), .12);
}
`;

/**
 * The keys are the names a stage may give as its dish. eye and goal use the units of the scene
 * text, where the table is at y 0: melon is seen from steeply above, tea from about 19 degrees.
 * Settings that an entry leaves out, such as aperture or lampSize, are not filled in here.
 */
const SETTINGS = {
  tea: {
    scene: TEA,
    eye: [0.6, 1.9, 4],
    goal: [-0.12, 0.5, 0],
    zoom: 2.85,
    aperture: 0.05,
    backdrop: "#5d4028",
    sparkle: 1.2,
  },
  pomegranates: { scene: POMEGRANATES, eye: [0.3, 2.9, 4.4], goal: [0.05, 0.35, 0.1], zoom: 2.8 },
  rice: { scene: RICE, eye: [0.4, 3.4, 4.2], goal: [0, 0.2, 0.05], zoom: 2.75 },
  sweets: { scene: SWEETS, eye: [0.8, 3.6, 3.6], goal: [0, 0.1, 0.1], zoom: 2.4 },
  citrus: {
    scene: CITRUS,
    eye: [0, 4, 3.6],
    goal: [0.1, 0.1, 0.1],
    zoom: 2.7,
    lampSize: 0.05,
    lampLight: ["#fff0d8", 3.2],
  },
  coffee: { scene: COFFEE, eye: [0.2, 4, 3], goal: [0, 0.2, 0.2], zoom: 2.7 },
  melon: {
    scene: MELON,
    eye: [0, 5, 2.4],
    goal: [0, 0, -0.05],
    zoom: 2.9,
    lampSize: 0.04,
    lampLight: ["#fff0d8", 3.2],
  },
  nowruz: { scene: NOWRUZ, eye: [0.4, 2.4, 4.6], goal: [0.1, 0.5, -0.1], zoom: 2.4 },
};

/** A dish or a drink: one of the names in SETTINGS. */
export function food(stage) {
  // Separates the scene text from the camera settings; the rest object is new, so SETTINGS keeps
  // its scene. An unknown dish gives undefined, and taking it apart throws before anything is
  // drawn.
  const { scene, ...settings } = SETTINGS[stage.dish];
  photograph(stage, scene, settings);
}
