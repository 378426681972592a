export const plain = "color = camera(uv);";

export const overlay =
  "vec4 over = texture(picture, cover(uv)); color = vec4(mix(camera(uv).rgb, over.rgb, over.a), 1);";

export const background = `
  float person = smoothstep(.35, .75, texture(mask, vec2(uv.x, 1. - uv.y)).a);
  color = mix(texture(picture, cover(uv)), camera(uv), person);`;

export const tinted = `
  vec3 seen = camera(uv).rgb;
  float light = grey(seen);
  color = vec4(mix(vec3(light), seen, .35) * .45 + tint * light * .9, 1);`;

/** "Magic 1" to "Magic 10". */
export const magic: readonly string[] = [
  // Black and white
  "color = vec4(vec3(grey(camera(uv).rgb)), 1);",
  // Colours drift apart
  `vec2 drift = vec2(.012 * sin(time * 3.), 0);
   color = vec4(camera(uv + drift).r, camera(uv).g, camera(uv - drift).b, 1);`,
  // Two halves
  "color = camera(vec2(abs(uv.x - .5) + .5, uv.y));",
  // A large nose
  "vec2 at = uv - .5; color = camera(.5 + at * mix(.55, 1., smoothstep(0., .35, length(at * vec2(shape, 1)))));",
  // A whirl
  `vec2 at = uv - .5;
   float turn = 3. * pow(max(0., 1. - length(at * vec2(shape, 1)) / .4), 2.) * sin(time);
   color = camera(.5 + mat2(cos(turn), sin(turn), -sin(turn), cos(turn)) * at);`,
  // Mosaic
  "vec2 tiles = vec2(128. * shape, 128); color = camera((floor(uv * tiles) + .5) / tiles);",
  // Four of me
  "color = camera(fract(uv * 2.));",
  // A poster
  "color = vec4(floor(camera(uv).rgb * 5.) / 4., 1);",
  // Under water
  "color = camera(uv + .012 * vec2(sin(uv.y * 30. + time * 4.), cos(uv.x * 30. + time * 4.)));",
  // Neon
  `vec3 seen = camera(uv).rgb, edge = abs(seen - camera(uv + vec2(.004, .002)).rgb);
   color = vec4(edge * 9. * vec3(.3, 1, .9) + seen * .25, 1);`,
];

export const flat = {
  vertex: `#version 300 es
in vec2 at;
out vec2 uv;
void main() { uv = at * .5 + .5; gl_Position = vec4(at, 0, 1); }`,
  fragment: (shader: string) => `#version 300 es
precision highp float;
in vec2 uv;
out vec4 color;
uniform sampler2D video, picture, mask;
uniform vec4 seen;
uniform vec3 tint;
uniform vec2 pictureShare;
uniform float time, shape;
vec4 camera(vec2 at) { return texture(video, seen.xy + clamp(at, 0., 1.) * seen.zw); }
vec2 cover(vec2 at) { return (at - .5) * pictureShare + .5; }
float grey(vec3 color) { return dot(color, vec3(.3, .59, .11)); }
void main() { ${shader} }`,
};

export const face = {
  vertex: `#version 300 es
in vec3 at;
in vec2 on;
out vec2 uv;
uniform mat4 place;
void main() { uv = vec2(on.x, 1. - on.y); gl_Position = place * vec4(at, 1); }`,
  fragment: `#version 300 es
precision mediump float;
in vec2 uv;
out vec4 color;
uniform sampler2D paint;
uniform bool isHidden;
void main() {
  color = isHidden ? vec4(0) : texture(paint, uv);
  if (!isHidden && color.a < .02) discard;
}`,
};
