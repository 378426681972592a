/**
 * Pictures computed point by point on the graphics card (or its software stand-in).
 * A scene gives the GLSL function `vec3 picture(vec2 p)`: the light seen at `p`, where y goes from -1 (bottom)
 * to 1 (top) and x by the same measure. It is called `samples` times for each point, each time at a slightly
 * different place, and the mean is developed like a photograph.
 */
const PRELUDE = `#version 300 es
precision highp float;
precision highp int;
uniform vec2 size;
uniform float phase;
uniform float seed;
uniform int pass;
out vec4 result;
const float PI = 3.14159265;
const float TAU = 6.2831853;

// The first numbers that a point draws are spread evenly over its passes: that takes far fewer of them.
const float SPREAD[9] = float[9](.929570, .864101, .803243, .746671, .694083, .645199, .599758, .557517, .518252);
uint state;
int drawn;
float random() {
  if (drawn == 9) state += uint(pass) * 26699u;
  state = state * 747796405u + 2891336453u;
  uint word = ((state >> ((state >> 28u) + 4u)) ^ state) * 277803737u;
  float number = float((word >> 22u) ^ word) / 4294967296.0;
  return drawn < 9 ? fract(number + float(pass) * SPREAD[drawn++]) : number;
}
float hash(vec2 p) {
  vec3 q = fract(vec3(p.xyx) * .1031);
  q += dot(q, q.yzx + 33.33);
  return fract((q.x + q.y) * q.z);
}
vec2 hash2(vec2 p) { return vec2(hash(p), hash(p + 71.7)); }
float hash3(vec3 p) {
  p = fract(p * .1031);
  p += dot(p, p.zyx + 31.32);
  return fract((p.x + p.y) * p.z);
}
// Value noise with its slope: x = value, yz = slope.
vec3 noiseSlope(vec2 p) {
  vec2 i = floor(p), f = p - i;
  vec2 u = f * f * f * (f * (f * 6. - 15.) + 10.);
  vec2 du = 30. * f * f * (f * (f - 2.) + 1.);
  float a = hash(i), b = hash(i + vec2(1, 0)), c = hash(i + vec2(0, 1)), d = hash(i + vec2(1, 1));
  float k = a - b - c + d;
  return vec3(a + (b - a) * u.x + (c - a) * u.y + k * u.x * u.y, du * (vec2(b - a, c - a) + k * u.yx));
}
float noise(vec2 p) {
  vec2 i = floor(p), f = p - i;
  f = f * f * (3. - 2. * f);
  return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + vec2(1, 1)), f.x), f.y);
}
float noise(vec3 p) {
  vec3 i = floor(p), f = p - i;
  f = f * f * (3. - 2. * f);
  vec2 o = vec2(0, 1);
  return mix(
    mix(mix(hash3(i), hash3(i + o.yxx), f.x), mix(hash3(i + o.xyx), hash3(i + o.yyx), f.x), f.y),
    mix(mix(hash3(i + o.xxy), hash3(i + o.yxy), f.x), mix(hash3(i + o.xyy), hash3(i + o.yyy), f.x), f.y), f.z);
}
mat2 turn(float a) { float c = cos(a), s = sin(a); return mat2(c, s, -s, c); }
const mat2 OCTAVE = mat2(1.6, 1.2, -1.2, 1.6);
float clouds(vec2 p, int octaves) {
  float sum = 0., weight = .5;
  for (int i = 0; i < octaves; i++) { sum += weight * noise(p); p = OCTAVE * p + 3.7; weight *= .5; }
  return sum;
}
float clouds(vec3 p, int octaves) {
  float sum = 0., weight = .5;
  for (int i = 0; i < octaves; i++) { sum += weight * noise(p); p = p * 2.03 + 7.1; p.xz *= turn(.6); weight *= .5; }
  return sum;
}
// The eye's rays: from 'eye' towards 'goal'; a larger 'zoom' sees less.
vec3 look(vec2 p, vec3 eye, vec3 goal, float zoom) {
  vec3 w = normalize(goal - eye), u = normalize(cross(w, vec3(0, 1, 0))), v = cross(u, w);
  return normalize(p.x * u + p.y * v + zoom * w);
}
float stars(vec3 d, float density) {
  vec3 a = abs(d);
  vec2 q = a.y > max(a.x, a.z) ? d.xz / a.y : a.x > a.z ? d.yz / a.x + 9. : d.xy / a.z + 23.;
  float light = 0.;
  for (int layer = 0; layer < 2; layer++) {
    vec2 grid = q * (layer == 0 ? 70. : 170.);
    vec2 cell = floor(grid), place = hash2(cell + 5.) * .7 + .15;
    float power = hash(cell + 17.);
    float spot = length(grid - cell - place);
    light += step(1. - density, power) * (layer == 0 ? 1.6 : .7) * pow(hash(cell + 3.), 2.) * smoothstep(.11, .0, spot);
  }
  return light;
}
`;

/**
 * The first two random numbers shift the spot by up to half a point, which smooths edges once the
 * passes are averaged. Each pass writes alpha 1, so after 4 added passes alpha holds 4, and
 * DEVELOP divides by it. A NaN becomes black, as it would otherwise spoil the whole sum, and the
 * limit of 24 keeps one glaring sample from outweighing the others.
 */
const ENTRY = `
void main() {
  uvec2 place = uvec2(gl_FragCoord.xy);
  drawn = 0;
  state = (place.x * 1973u + place.y * 9277u) * 2654435769u + 1u;
  vec2 spot = gl_FragCoord.xy + vec2(random(), random()) - .5;
  vec3 light = picture((2. * spot - size) / size.y);
  result = vec4(any(isnan(light)) ? vec3(0) : clamp(light, 0., 24.), 1);
}`;

/**
 * Turns the summed light into a colour for the screen. With exposure 1, a mean light of 1 becomes
 * 1.09 / 1.62 = 0.67 on the tone curve and 0.84 after gamma; white is reached at about 1.83.
 * `calm` is measured on these printed colours: a neighbour that differs by just `calm` keeps about
 * 37% of the weight its distance gives it. The grain, at most half a step of 255, breaks up bands
 * in smooth areas.
 */
const DEVELOP = `#version 300 es
precision highp float;
uniform sampler2D film;
uniform float exposure;
uniform float contrast;
uniform float saturation;
uniform float calm;
out vec4 result;
vec3 print(ivec2 at) {
  vec4 sum = texelFetch(film, clamp(at, ivec2(0), textureSize(film, 0) - 1), 0);
  vec3 c = sum.rgb / sum.a * exposure;
  c = c * (1. + c * .09) / (1. + c * .62);
  return pow(clamp(c, 0., 1.), vec3(1. / 2.2));
}
void main() {
  ivec2 place = ivec2(gl_FragCoord.xy);
  vec3 c = print(place);
  // Neighbours of nearly the same colour are evened out: that takes the noise and leaves the edges.
  if (calm > 0.) {
    vec4 sum = vec4(c, 1);
    for (int y = -3; y <= 3; y++) {
      for (int x = -3; x <= 3; x++) {
        vec3 other = print(place + ivec2(x, y)), apart = other - c;
        sum += vec4(other, 1) * exp(-float(x * x + y * y) * .16 - dot(apart, apart) / (calm * calm));
      }
    }
    c = sum.rgb / sum.a;
  }
  c = mix(c, c * c * (3. - 2. * c), contrast);
  c = mix(vec3(dot(c, vec3(.25, .65, .1))), c, saturation);
  float grain = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(.0671, .00584)))) - .5;
  result = vec4(c + grain / 255., 1);
}`;

/**
 * The corners land at (-1, -1), (3, -1) and (-1, 3): one triangle that covers the whole view,
 * without a vertex buffer.
 */
const CORNERS = `#version 300 es
void main() { gl_Position = vec4(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1, 0, 1); }`;

let gl;
let film;
/**
 * Linked programs by their full GLSL text. They are kept, so a value that changes from frame to
 * frame belongs in a uniform: written into the source, it would compile a new program each time.
 */
const programs = new Map();

/** Paints a picture and returns the canvas it is on; that canvas is used again by the next call. */
export function shade(source, options) {
  const { width, height, phase = 0, seed = 1, samples = 4, uniforms = {} } = options;
  const { exposure = 1, contrast = 0.25, saturation = 1.08, calm = 0 } = options;
  gl ??= open();
  if (gl.canvas.width !== width || gl.canvas.height !== height || !film) film = load(width, height);

  // `#version` must open the text, and `picture` must be declared before `main` calls it, which
  // fixes this order.
  const program = compile(PRELUDE + source + ENTRY);
  gl.bindFramebuffer(gl.FRAMEBUFFER, film.frame);
  gl.viewport(0, 0, width, height);
  // The film may still hold the sum of the last picture, and alpha has to count from 0.
  gl.clearColor(0, 0, 0, 0);
  gl.clear(gl.COLOR_BUFFER_BIT);
  gl.useProgram(program);
  // Needs the program in use. The scene's own uniforms come last and win over these three.
  set(program, { size: [width, height], phase, seed, ...uniforms });
  gl.enable(gl.BLEND);
  gl.blendFunc(gl.ONE, gl.ONE);
  for (let pass = 0; pass < samples; pass++) {
    // `pass` is an int in GLSL, which the `uniform1f` in `set` could not fill.
    gl.uniform1i(gl.getUniformLocation(program, "pass"), pass);
    gl.drawArrays(gl.TRIANGLES, 0, 3);
    gl.finish();
  }
  // The canvas keeps its last picture, so with blending on the new one would be added to it.
  gl.disable(gl.BLEND);

  const development = compile(DEVELOP);
  // Back to the canvas: the film cannot be read while it is also the target.
  gl.bindFramebuffer(gl.FRAMEBUFFER, null);
  gl.useProgram(development);
  // The sampler `film` is never set: it stays at its default, unit 0, where this binds the
  // texture.
  gl.bindTexture(gl.TEXTURE_2D, film.texture);
  set(development, { exposure, contrast, saturation, calm });
  gl.drawArrays(gl.TRIANGLES, 0, 3);
  return gl.canvas;
}

/** Fills the stage of a scene with the picture that `source` computes. */
export function paint({ ctx, width, height, seed, phase, samples }, source, options) {
  // Large seeds would cost 32-bit floats their fine digits where they are added to coordinates, so
  // 1000 becomes 30. The copy is made at once, before another call paints over the shared canvas.
  ctx.drawImage(shade(source, { width, height, phase, seed: seed % 97, samples, ...options }), 0, 0);
}

function open() {
  const context = new OffscreenCanvas(8, 8).getContext("webgl2", {
    preserveDrawingBuffer: true,
    alpha: false,
  });
  // Asking for an extension also switches it on: one allows drawing into float textures, the other
  // blending in 32-bit ones.
  if (!context?.getExtension("EXT_color_buffer_float") || !context.getExtension("EXT_float_blend")) {
    throw new Error("This browser offers no WebGL 2 with float pictures.");
  }
  return context;
}

function load(width, height) {
  // `texStorage2D` fixes the size of a texture, so another size needs a new one.
  if (film) {
    gl.deleteTexture(film.texture);
    gl.deleteFramebuffer(film.frame);
  }
  gl.canvas.width = width;
  gl.canvas.height = height;
  const texture = gl.createTexture();
  gl.bindTexture(gl.TEXTURE_2D, texture);
  gl.texStorage2D(gl.TEXTURE_2D, 1, gl.RGBA32F, width, height);
  // 32-bit float textures cannot be smoothed without a further extension; with a smoothing filter
  // this one would read as black.
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.NEAREST);
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.NEAREST);
  const frame = gl.createFramebuffer();
  gl.bindFramebuffer(gl.FRAMEBUFFER, frame);
  gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, texture, 0);
  return { texture, frame };
}

function compile(source) {
  if (programs.has(source)) return programs.get(source);
  const program = gl.createProgram();
  for (const [kind, text] of [
    [gl.VERTEX_SHADER, CORNERS],
    [gl.FRAGMENT_SHADER, source],
  ]) {
    const shader = gl.createShader(kind);
    gl.shaderSource(shader, text);
    gl.compileShader(shader);
    // A failure throws before the cache is filled, so the same source is tried afresh next time.
    if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS))
      throw new Error(explain(gl.getShaderInfoLog(shader), text));
    gl.attachShader(program, shader);
  }
  gl.linkProgram(program);
  if (!gl.getProgramParameter(program, gl.LINK_STATUS)) throw new Error(gl.getProgramInfoLog(program));
  programs.set(source, program);
  return program;
}

function explain(log, source) {
  const lines = source.split("\n");
  // The log counts lines from 1 over the joined text, not the scene's own, so the line itself is
  // quoted: `0:12` shows `lines[11]`.
  return log.replace(/ERROR: 0:(\d+):.*/g, (message, line) => `${message}\n    ${lines[line - 1]}`);
}

/** Numbers, vectors, colours written as "#rrggbb", and lights written as ["#rrggbb", strength]. */
function set(program, uniforms) {
  for (const [name, value] of Object.entries(uniforms)) {
    // Null for a name the shader does not use; WebGL ignores writes to it, so spare uniforms do no
    // harm.
    const place = gl.getUniformLocation(program, name);
    if (typeof value === "number") gl.uniform1f(place, value);
    else {
      const numbers =
        typeof value === "string" ? light(value) : typeof value[0] === "string" ? light(...value) : value;
      // The length picks the call, 3 numbers giving `uniform3fv`, and must match the type in GLSL.
      gl[`uniform${numbers.length}fv`](place, numbers);
    }
  }
}

/** The amounts of red, green and blue light in a colour written as "#rrggbb". */
function light(colour, strength = 1) {
  // The power 2.2 undoes the gamma of DEVELOP. `["#ff7f50", 1.7]` gives about 1.7, 0.37 and 0.13,
  // so a strength can lift light above 1.
  return [1, 3, 5].map((i) => strength * (Number.parseInt(colour.slice(i, i + 2), 16) / 255) ** 2.2);
}
