/** GLSL for what tables, floors and dishes are covered with. */
export const SURFACES = `
vec3 wood(vec2 p, vec3 dark, vec3 light) {
  float plank = floor(p.x * 1.1);
  vec2 q = vec2(p.x * 5. + plank * 3.7, p.y * .45 + plank * 7.);
  float rings = fract((noise(q) + .3 * noise(q * vec2(2.7, 2.)) + .06 * noise(q * 9.)) * 5.5);
  float fibre = noise(p * vec2(150., 4.)) * noise(p * vec2(60., 2.) + 9.);
  vec3 c = mix(dark, light, .3 + .45 * smoothstep(0., .85, rings) * smoothstep(1., .85, rings) + .5 * fibre);
  return c * (.8 + .2 * hash(vec2(plank, 3.))) * smoothstep(0., .01, .5 - abs(fract(p.x * 1.1) - .5));
}
vec3 cloth(vec2 p, vec3 colour) {
  vec2 q = p * 70.;
  float weave = sin(q.x * 3.14) * sin(q.y * 3.14);
  return colour * (.86 + .1 * weave + .12 * noise(q * vec2(.2, 1.)) + .08 * noise(p * 6.));
}
vec3 marble(vec2 p) {
  vec2 q = p * .8 + 1.3 * vec2(clouds(p * 1.3, 5), clouds(p * 1.3 + 8., 5));
  float vein = pow(1. - abs(2. * clouds(q, 5) - 1.), 14.) + .4 * pow(1. - abs(2. * clouds(q * 2.3 + 4., 4) - 1.), 18.);
  return mix(vec3(.86, .85, .83), vec3(.36, .36, .4), min(.85, vein)) * (.92 + .1 * noise(p * 3.));
}
// A knotted carpet lying within 'half_': a medallion, corner pieces and a border of flowers.
vec3 carpet(vec2 p, vec2 half_, vec3 ground, vec3 ink, vec3 cream, vec3 gold) {
  vec2 knot = floor(p * 90.) / 90.;
  p = knot;
  vec2 a = abs(p), gap = half_ - a;
  float edge = min(gap.x, gap.y), along = gap.x < gap.y ? p.y : p.x;
  float scale = min(half_.x, half_.y);
  vec2 q = p / scale, far = (half_ - a) / scale;
  float r = length(q * vec2(.85, 1.)), w = atan(q.y, q.x);
  vec3 c = ground;
  vec2 cell = fract(q * 4.5 + vec2(0, .5 * floor(q.x * 4.5))) - .5;
  float bloom = length(cell) - .2 - .07 * cos(6. * atan(cell.y, cell.x));
  c = mix(c, gold, step(bloom, 0.) * .8);
  c = mix(c, ink, step(bloom, -.12));
  float star = r - .52 - .06 * cos(w * 16.);
  c = mix(c, cream, step(star, 0.));
  c = mix(c, ink, step(star, -.045));
  c = mix(c, gold, step(abs(r - .34 - .05 * cos(w * 8.)), .022));
  c = mix(c, ground, step(r, .2 + .05 * cos(w * 8.)));
  c = mix(c, cream, step(r, .07 + .03 * cos(w * 8.)));
  float spandrel = length(far) - .72 - .04 * cos(16. * atan(far.y, far.x));
  c = mix(c, ink, step(spandrel, 0.));
  c = mix(c, gold, step(abs(spandrel + .05), .015));
  float border = edge / scale;
  if (border < .26) {
    c = ink;
    vec2 f = vec2(fract(along / scale * 5.) - .5, (border - .13) * 5.);
    float flower = length(f) - .27 - .08 * cos(5. * atan(f.y, f.x));
    c = mix(c, cream, step(flower, 0.));
    c = mix(c, ground, step(flower, -.14));
    c = mix(c, gold, step(abs(border - .035), .018) + step(abs(border - .232), .018));
    c = mix(c, ground, step(border, .014));
  }
  return c * (.75 + .35 * hash(knot * 91.)) * (.9 + .2 * noise(vec2(p.x * 3., p.y * 40.)));
}
// A wreath of petals in blue and gold for the rim of a dish of the given radius.
vec3 painted(vec2 p, float radius, vec3 ground, vec3 ink, vec3 gold) {
  float r = length(p) / radius, a = atan(p.y, p.x);
  float petals = smoothstep(.035, .015, abs(r - .86 - .05 * cos(a * 18.)));
  petals = max(petals, smoothstep(.03, .015, length(vec2(fract(a / TAU * 18.) - .5, (r - .77) * 3.))));
  float lines = smoothstep(.012, .006, abs(r - .7)) + smoothstep(.965, .975, r);
  return mix(mix(ground, ink, petals), gold, min(lines, 1.));
}
`;
