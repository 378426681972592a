/*
 * Holds small shader scenes for product pictures, one per thing, and hands the chosen one to the
 * tracer with its camera and light settings. In each scene, things() reports the distance from a
 * point to each part together with a kind number, and matter() turns the kind at a point into a
 * surface. The two are tied by those numbers: a kind that is put must be answered in matter(),
 * where the last return takes what the earlier tests leave. Kind 1 is the paper in each scene.
 * Where matter() needs a part's own coordinates, it repeats the shifts and turns made in things(),
 * so both have to change together.
 */
import { SURFACES } from "../stage/surfaces.mjs";
import { photograph } from "../stage/tracer.mjs";

/** The seamless paper that things for sale stand on; its kind is 1. */
const PAPER = `${SURFACES}
uniform vec3 paper;
void ground(vec3 p) { put(melt(p.y, p.z + 3.2, 2.4), 1); }
`;

/**
 * The wall is an outer ball with a slightly higher, smaller one carved out, leaving 0.11 at the
 * bottom; a plane with a faint threefold wave cuts the rim near 0.98, and a ring at radius 0.4
 * forms the foot. In matter(), the inside test uses 1.062 rather than the carved 1.05, so that
 * points on the inner face count as inside. Glaze covers the inside and, outside, whatever lies
 * above a wavy line around 0.56; the rest is bare clay. Factors such as .9 shorten distances, a
 * usual guard against a marched ray overshooting a bent field.
 */
const BOWL = `${PAPER}
void things(vec3 p) {
  ground(p);
  float r = length(p.xz);
  float out_ = ball(p - vec3(0, 1.12, 0), 1.12), in_ = ball(p - vec3(0, 1.16, 0), 1.05);
  float bowl = carve(max(out_, p.y - .98 - .012 * sin(atan(p.z, p.x) * 3.)), in_, .04);
  put(melt(bowl, max(abs(r - .4) - .05, abs(p.y - .05) - .06), .08) * .9, 2);
}
Matter matter(int what, vec3 p) {
  if (what == 1) return matt(paper);
  float r = length(p.xz), a = atan(p.z, p.x), inside = step(length(p - vec3(0, 1.16, 0)), 1.062);
  float dip = smoothstep(-.02, .02, p.y - .56 - .05 * sin(a * 5.) - .03 * sin(a * 13.));
  vec3 clay = mix(vec3(.62, .38, .24), vec3(.4, .2, .1), step(.74, noise(p * 55.)));
  vec3 glaze = mix(vec3(.02, .22, .3), vec3(.08, .48, .5), clouds(p * 4., 4)) * (.8 + .4 * noise(p * 70.));
  return glossy(mix(clay, glaze, max(dip, inside)), mix(.7, .07, max(dip, inside)));
}
`;

/**
 * Kind 2 is the flat rug, 3 the rolled one and 4 the tassels. Tassels repeat 16 to a unit through
 * fract, and dividing by 16 brings that distance back to scene units. The rug's half sizes, 1.75
 * and 1.15, are given to carpet() again so that the pattern ends at the edge. On the roll, the
 * angle times 0.36 serves as length, so half a turn gives 1.13, the half size passed there. Its
 * ends get a spiral: one turn of the angle shifts the stripes by exactly one layer, 1/11 of a
 * unit.
 */
const RUG = `${PAPER}
void things(vec3 p) {
  ground(p);
  vec3 q = p;
  q.xz *= turn(.42);
  float wave = .03 + .02 * sin(q.x * 2.) * sin(q.z * 2.3);
  put(max(box(q - vec3(0, wave, 0), vec3(1.75, .03, 1.15), .01), -1.) * .8, 2);
  vec2 tassel = vec2(abs(q.x) - 1.84, fract(q.z * 16.) - .5);
  put(max(max(abs(tassel.x) - .12, abs(tassel.y) / 16. - .016), max(abs(q.z) - 1.14, abs(q.y - .03) - .014)) * .7, 4);
  vec3 roll = p - vec3(-.2, .36, -1.75);
  roll.xz *= turn(.42);
  put(max(length(roll.yz) - .34 - .01 * sin(atan(roll.z, roll.y)), abs(roll.x) - 1.3) - .01, 3);
}
Matter matter(int what, vec3 p) {
  if (what == 1) return matt(paper);
  if (what == 4) return matt(vec3(.8, .72, .56));
  vec3 q = p;
  q.xz *= turn(.42);
  if (what == 2) return matt(carpet(q.xz, vec2(1.75, 1.15), vec3(.5, .03, .035), vec3(.02, .06, .19), vec3(.8, .7, .5), vec3(.72, .4, .1)));
  vec3 roll = p - vec3(-.2, .36, -1.75);
  roll.xz *= turn(.42);
  if (abs(roll.x) > 1.29) return matt(mix(vec3(.7, .6, .45), vec3(.1, .2, .2), step(.5, fract(length(roll.yz) * 11. + atan(roll.z, roll.y) / TAU))));
  return matt(carpet(vec2(roll.x, atan(roll.z, roll.y) * .36), vec2(1.3, 1.13), vec3(.02, .2, .2), vec3(.4, .05, .05), vec3(.8, .7, .5), vec3(.72, .45, .15)));
}
`;

/**
 * stand() moves a point into the headset's own tilted frame. Taking abs(q.x) mirrors space, so one
 * arm and one cup are written and two appear. The band is a ring cut off below its centre by
 * -up.y. Swapping x and y for the cup turns shapes built along y to face sideways; there, positive
 * y points outwards, which puts the metal disc (0.175) outside and the cushion (-0.1) towards the
 * head.
 */
const HEADPHONES = `${PAPER}
vec3 stand(vec3 p) {
  p -= vec3(0, .62, 0);
  p.xz *= turn(.55);
  p.yz *= turn(-.16);
  return p;
}
void things(vec3 p) {
  ground(p);
  vec3 q = stand(p);
  vec3 up = q - vec3(0, .38, 0);
  float band = max(length(vec2(max(abs(length(up.xy * vec2(1., .92)) - .98) - .03, 0.), max(abs(up.z) - .12, 0.))) - .035, -up.y);
  put(band * .9, 2);
  vec3 s = vec3(abs(q.x), q.yz);
  put(rod(s, vec3(1.0, .42, 0), vec3(1.03, .1, 0), .045), 4);
  vec3 cup = s - vec3(.95, 0, 0);
  cup.xy *= turn(-.1);
  vec3 lying = cup.yxz * vec3(.85, 1, 1);
  put(drum(lying - vec3(0, .08, 0), .47, .09, .06) * .85, 3);
  put(drum(lying - vec3(0, .175, 0), .32, .012, .01) * .85, 4);
  put(max(hoop(lying - vec3(0, -.1, 0), .34, .13), -1.) * .85, 5);
}
Matter matter(int what, vec3 p) {
  if (what == 1) return matt(paper);
  if (what == 4) return metal(vec3(.85, .6, .4), .22);
  if (what == 5) return glossy(vec3(.05, .03, .028), .55);
  return glossy(what == 2 ? vec3(.78, .74, .68) : vec3(.8, .76, .7), .35);
}
`;

/**
 * Each shoe takes two kinds, the sole at the number passed in and the upper one above it: 2 and 3
 * for the first, 4 and 5 for the second. That is why matter() picks the foot by what < 4, and why
 * laces, shared by both as 6, are answered before it. The toe points along positive x. Tread
 * grooves apply only below 0.08. The four laces sit at x -0.02, 0.12, 0.26 and 0.4, sinking from
 * 0.785 to 0.695, and the 1.9 z squared term drops their ends by about 0.055 to arch them over the
 * instep.
 */
const SHOES = `${PAPER}
vec3 foot(vec3 p, int i) {
  p -= i == 0 ? vec3(.1, 0, .55) : vec3(-.05, 0, -.62);
  p.xz *= turn(i == 0 ? .35 : .12);
  return p;
}
float outline(vec2 p, float grow) {
  p.y += .06 * sin(p.x * 1.6);
  float half_ = .36 + .05 * sin(p.x * 2.3 + .2) + grow;
  return length(vec2(max(abs(p.x) - .78, 0.), p.y * .98)) - half_;
}
void shoe(vec3 p, int what) {
  float lift = .05 * smoothstep(.6, 1.3, p.x);
  vec3 q = p - vec3(0, lift, 0);
  float sole = max(outline(q.xz, .03), abs(q.y - .1) - .1 - .03 * smoothstep(.2, -1., q.x));
  put((sole - .012 + .006 * smoothstep(.3, -.3, sin(q.x * 60.)) * step(q.y, .08)) * .8, what);
  float toe = egg(q - vec3(.62, .2, 0), vec3(.56, .3, .38));
  float heel = egg(q - vec3(-.66, .36, 0), vec3(.46, .52, .34));
  float instep = egg(q - vec3(-.02, .34, 0), vec3(.72, .42, .34));
  float upper = melt(melt(toe, instep, .25), heel, .25);
  vec3 mouth = q - vec3(-.55, .86, 0);
  mouth.xy *= turn(.25);
  upper = carve(upper, egg(mouth, vec3(.44, .42, .23)), .06);
  put(max(upper, .12 - q.y) * .8, what + 1);
  for (int i = min(pass, 0); i < 4; i++) {
    vec3 l = q - vec3(-.02 + .14 * float(i), .785 - .01 * float(i * i), 0);
    put(rod(vec3(l.x, l.y + 1.9 * l.z * l.z, l.z), vec3(0, 0, -.17), vec3(.02, 0, .17), .028) * .8, 6);
  }
}
void things(vec3 p) {
  ground(p);
  shoe(foot(p, 0), 2);
  shoe(foot(p, 1), 4);
}
Matter matter(int what, vec3 p) {
  if (what == 1) return matt(paper);
  if (what == 6) return matt(vec3(.9, .88, .82));
  vec3 q = foot(p, what < 4 ? 0 : 1);
  if (what == 2 || what == 4) return glossy(q.y < .05 ? vec3(.75, .3, .12) : vec3(.88, .86, .8), .6);
  float swoop = q.y - .3 - .22 * sin(q.x * 2.6 + 2.6);
  vec3 c = vec3(.04, .2, .19) * (.85 + .2 * noise(q * 90.));
  c = mix(c, vec3(.88, .5, .12), step(abs(swoop), .035) * step(abs(q.x + .1), .55));
  c = mix(c, vec3(.86, .84, .78), step(.72, q.x + .2 * q.y) + step(q.x, -.93 + .1 * q.y));
  return glossy(c, .65);
}
`;

/**
 * The shade is a thin cone around the axis, its radius falling from about 0.98 at height 1.24 to
 * 0.58 at 2.2; both rims carry a metal ring, found at once through the nested abs. The shade
 * itself is given to shining(), brightest at height 1.65 with a factor of 1.52 and down to about
 * 0.82 at the lower rim, while 70 shallow waves around it suggest pleats.
 */
const LAMP = `${PAPER}
void things(vec3 p) {
  ground(p);
  float r = length(p.xz);
  float base = melt(egg(p - vec3(0, .52, 0), vec3(.5, .52, .5)), max(r - .12, abs(p.y - 1.05) - .2), .2);
  put(max(base + .012 * sin(atan(p.z, p.x) * 22.), -p.y) * .8, 2);
  float cone = .98 - .42 * (p.y - 1.25);
  put(max(abs(r - cone) - .012, abs(p.y - 1.72) - .48) * .85, 3);
  put(max(abs(r - cone) - .022, abs(abs(p.y - 1.72) - .48) - .016) * .85, 4);
}
Matter matter(int what, vec3 p) {
  if (what == 1) return matt(paper);
  if (what == 2) return glossy(vec3(.5, .16, .08) * (.9 + .2 * noise(p * 30.)), .16);
  if (what == 4) return metal(vec3(.8, .55, .25), .25);
  float heart = exp(-6. * pow(p.y - 1.65, 2.));
  float fold = .93 + .07 * sin(atan(p.z, p.x) * 70.);
  return shining(vec3(1.9, 1.02, .42) * (.42 + 1.1 * heart) * fold);
}
`;

/**
 * A bowl's radius widens with the square root of height: 0.16 at the foot, 0.28 at a quarter of
 * the way up, 0.4 at the rim; the tea is a thin disc at 0.32. On the pot, the handle is cut away
 * where it would enter the body, and the lid's groove is a narrow ring that the added 9 switches
 * off up to height 1. matter() finds the vessel from the point's position, so its centres must
 * match those in things(). Nine flowers go round; a whole number makes the pattern meet itself at
 * the back.
 */
const TEASET = `${PAPER}
void bowl(vec3 p, int what) {
  float r = length(p.xz);
  float side = .16 + .24 * sqrt(clamp(p.y / .42, 0., 1.));
  put(max(max(abs(r - side) - .02, p.y - .42), -p.y) * .7, what);
  put(max(r - side, abs(p.y - .32) - .01) * .7, 3);
}
void things(vec3 p) {
  ground(p);
  vec3 q = p - vec3(-.35, 0, -.25);
  float body = egg(q - vec3(0, .62, 0), vec3(.78, .62, .78));
  vec3 s = q - vec3(.72, .55, 0);
  float spout = rod(vec3(s.x, s.y - .18 * sin(s.x * 5. - 1.), s.z), vec3(-.1, -.1, 0), vec3(.52, .42, 0), .11 - .07 * clamp(s.x, 0., .6));
  spout = max(spout, q.y - 1.04);
  float handle = hoop((q - vec3(-.84, .68, 0)).xzy, .33, .055);
  float pot = melt(melt(body, spout, .1), max(handle, -body), .05);
  pot = max(pot, -q.y);
  pot = carve(pot, abs(length(q.xz) - .36) - .008 + step(q.y, 1.) * 9., .02);
  put(melt(pot, ball(q - vec3(0, 1.31, 0), .09), .08) * .75, 2);
  bowl(p - vec3(.62, 0, .95), 2);
  bowl(p - vec3(-.45, 0, 1.15), 2);
}
Matter matter(int what, vec3 p) {
  if (what == 1) return matt(paper);
  if (what == 3) return glossy(vec3(.45, .13, .02), .05);
  vec3 q = p - (p.z > .5 ? vec3(p.x > .1 ? .62 : -.45, 0, p.x > .1 ? .95 : 1.15) : vec3(-.35, 0, -.25));
  float a = atan(q.z, q.x) / TAU, high = p.z > .5 ? .2 : .62;
  vec2 f = vec2(fract(a * 9.) - .5, (q.y - high) * (p.z > .5 ? 5. : 3.2));
  float w = atan(f.y, f.x), flower = length(f) - .3 - .1 * cos(5. * w);
  vec3 c = mix(vec3(.86, .87, .84), vec3(.03, .13, .45), step(flower, 0.));
  c = mix(c, vec3(.8, .45, .08), step(length(f), .1));
  c = mix(c, vec3(.03, .13, .45), step(abs(abs(f.y) - .62), .035) + .6 * step(abs(abs(f.y) - .75), .02));
  return glossy(c, .08);
}
`;

/**
 * Pocket and lid share kind 3, straps are 4 and buckles 5. The main box narrows with height, from
 * a half width of 0.72 at the base to about 0.54 at 1.9, with a little noise to crease it. The
 * shoulder straps are one hoop mirrored by abs(q.x), of which max with w.z keeps only the half
 * behind the back. Stitches are dashes, 22 to a unit, on thin lines repeating every 0.71 of
 * height.
 */
const BACKPACK = `${PAPER}
void things(vec3 p) {
  ground(p);
  vec3 q = p;
  q.xz *= turn(-.45);
  q.yz *= turn(.06);
  float main = box(q - vec3(0, .98, 0), vec3(.72 - .05 * q.y * q.y, .96, .38), .3);
  put((main + .01 * noise(q * 5.)) * .85, 2);
  put(box(q - vec3(0, .55, .42), vec3(.55, .42, .16), .13), 3);
  float lid = box(q - vec3(0, 1.52, .2), vec3(.7, .34, .34), .24);
  put(lid, 3);
  for (int i = -1; i < 2; i += 2) {
    vec3 s = q - vec3(.3 * float(i), 1.0, .0);
    put(box(s - vec3(0, .05, .575), vec3(.05, .46, .02), .01), 4);
    put(box(s - vec3(0, -.12, .6), vec3(.085, .075, .025), .02), 5);
  }
  put(max(hoop((q - vec3(0, 1.92, -.05)).xzy, .16, .035), -1.), 4);
  vec3 w = vec3(abs(q.x) - .5, q.y - .95, q.z + .45);
  put(max(hoop(w.yxz, .62, .05), w.z) * .8, 4);
}
Matter matter(int what, vec3 p) {
  if (what == 1) return matt(paper);
  if (what == 5) return metal(vec3(.85, .6, .3), .2);
  if (what == 4) return glossy(vec3(.28, .1, .035) * (.85 + .25 * noise(p * 25.)), .45);
  vec3 q = p;
  q.xz *= turn(-.45);
  float stitch = step(.5, fract(q.x * 22.)) * step(abs(fract(q.y * 1.4) - .5), .006);
  return matt(cloth(q.xy, what == 2 ? vec3(.72, .36, .04) : vec3(.78, .42, .06)) + .25 * stitch);
}
`;

/**
 * gem() folds the angle into one eighth of a turn, so a single pair of sloping planes yields all
 * the facets; two more cuts flatten the girdle and the top. The band is widest under the stone, as
 * cos(a) is 1 there. Four prongs come from one rod by folding x and z. The small stones snap to
 * the nearest of four angles, 0.52, 0.72, 0.92 and 1.12, and are mirrored, making eight from a
 * single ball.
 */
const RING = `${PAPER}
float gem(vec3 p, float r) {
  p.xz *= turn(.2);
  float a = atan(p.z, p.x), k = TAU / 8.;
  a = abs(mod(a, k) - k * .5);
  vec2 q = vec2(cos(a), sin(a)) * length(p.xz);
  float d = max(dot(vec2(q.x, p.y), vec2(.74, .67)) - r * .76, dot(vec2(q.x, -p.y), vec2(.72, .69)) - r * .7);
  return max(max(d, q.x - r * .96), p.y - r * .42);
}
void things(vec3 p) {
  ground(p);
  vec3 q = p - vec3(0, .93, 0);
  q.xz *= turn(.5);
  q.yz *= turn(-.12);
  float r = length(q.xy), a = atan(q.x, q.y);
  put(length(vec2(max(abs(r - .8) - .02, 0.), max(abs(q.z) - .07 - .02 * cos(a), 0.))) - .045, 2);
  vec3 top = q - vec3(0, 1.13, 0);
  putGlass(gem(top, .34) * .9, 3);
  vec2 corner = abs(top.xz) - .2;
  put(rod(vec3(corner.x, top.y, corner.y), vec3(-.1, -.32, -.1), vec3(.03, .1, .03), .03), 2);
  float k = .2, w = abs(a) - .42, step_ = floor(clamp(w / k, 0., 3.)) * k + k * .5 + .42;
  vec3 s = vec3(abs(q.x) - sin(step_) * .86, q.y - cos(step_) * .86, q.z);
  put(ball(s, .062), 4);
}
Matter matter(int what, vec3 p) {
  if (what == 1) return matt(paper);
  if (what == 2) return metal(vec3(1., .66, .28), .12);
  if (what == 4) return glossy(vec3(.75, .8, .85), .02);
  return glass(vec3(.4, .97, .8), 1.7);
}
`;

/**
 * Apart from scene, each entry goes to the tracer as settings. The goal lies around the middle of
 * the thing, as with the bowl: 0.48 for a rim at 0.98. Only lamp and ring bring light settings of
 * their own, and ceiling may be a plain colour or a colour with a number.
 */
const PRODUCTS = {
  bowl: { scene: BOWL, paper: "#e8d9c4", eye: [0, 2.6, 4.4], goal: [0, 0.48, 0], zoom: 2.9 },
  rug: { scene: RUG, paper: "#d8cfc0", eye: [0, 3.9, 4.4], goal: [-0.05, 0, -0.3], zoom: 2.35 },
  headphones: { scene: HEADPHONES, paper: "#e9a98a", eye: [0.2, 1.7, 5], goal: [0, 0.85, 0], zoom: 3 },
  shoes: { scene: SHOES, paper: "#f0c66b", eye: [0.9, 2.6, 4.4], goal: [0, 0.3, 0], zoom: 2.7 },
  lamp: {
    scene: LAMP,
    paper: "#54616e",
    eye: [0, 1.7, 5.4],
    goal: [0, 1.08, 0],
    zoom: 3,
    lampLight: ["#9fb4d8", 0.5],
    windows: 0.4,
    ceiling: "#39424f",
    backdrop: "#4a4038",
    exposure: 0.85,
  },
  teaset: { scene: TEASET, paper: "#a9c9bd", eye: [0.4, 2.7, 4.8], goal: [-0.02, 0.45, 0.2], zoom: 2.7 },
  backpack: { scene: BACKPACK, paper: "#9db8c9", eye: [0, 1.9, 5.4], goal: [0, 0.98, 0], zoom: 3 },
  ring: {
    scene: RING,
    paper: "#3a2246",
    eye: [0.2, 2.3, 5],
    goal: [0, 1, 0],
    zoom: 3.1,
    windows: 2.2,
    ceiling: ["#e8ecff", 1.6],
  },
};

/** One thing for sale: a name in PRODUCTS. */
export function product(stage) {
  // A name that is not in PRODUCTS makes this destructuring throw, before photograph is called.
  // The aperture stands ahead of the spread, so an entry could set its own.
  const { scene, ...settings } = PRODUCTS[stage.thing];
  photograph(stage, scene, { aperture: 0.015, ...settings });
}
