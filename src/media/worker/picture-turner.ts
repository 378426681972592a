/*
 * Draws a slideshow on a WebGL canvas, where a fragment shader blends two pictures. Starting
 * uploads each picture as a texture and prepares a program for each transition, so that a later
 * draw only binds two textures, sets the uniforms and covers the canvas with one quad. Pictures
 * and transitions are then named by their index in the arrays given at the start.
 */
import type { Transition } from "~/data/creation/templates";
import { linkProgram } from "../link-program";

/**
 * Corners run from -1 to 1 and uv from 0 to 1: the corner (-1, 1), upper left, gets the uv (0, 1).
 */
const vertexShader = `
attribute vec2 corner;
varying vec2 uv;
void main() {
  uv = corner * 0.5 + 0.5;
  gl_Position = vec4(corner, 0.0, 1.0);
}`;

/** Settings of a transition that stand beside their value: `uniform float size; // = 0.2` */
const setting = /uniform\s+(\w+)\s+(\w+)\s*;\s*\/\/\s*=\s*(?:\w+\()?([^;)\n]+)\)?;?/g;

/** A transition says which colour a point has while one picture turns into another. */
const fragmentShader = (transition: string) => `
precision highp float;
varying vec2 uv;
uniform sampler2D from, to;
uniform float progress, ratio;
vec4 getFromColor(vec2 at) { return texture2D(from, at); }
vec4 getToColor(vec2 at) { return texture2D(to, at); }
${transition.replace(setting, "const $1 $2 = $1($3);")}
void main() { gl_FragColor = transition(uv); }`;

/**
 * Also draws a picture that stands still: with a progress of 0 the mix is the first picture alone.
 */
const fade = "vec4 transition(vec2 at) { return mix(getFromColor(at), getToColor(at), progress); }";

const programOf = (gl: WebGLRenderingContext, transition: string) =>
  linkProgram(gl, vertexShader, fragmentShader(transition));

async function textureOf(gl: WebGLRenderingContext, picture: Blob): Promise<WebGLTexture> {
  // Textures begin at the lower edge.
  const image = await createImageBitmap(picture, { imageOrientation: "flipY" });
  const texture = gl.createTexture();
  gl.bindTexture(gl.TEXTURE_2D, texture);
  gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, image);
  // WebGL 1 samples a texture whose sides aren't powers of two as black, unless it is clamped at
  // both edges and filtered without mipmaps.
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
  image.close();
  return texture;
}

/** Draws pictures, and how one turns into another. */
export class PictureTurner {
  private constructor(
    private readonly gl: WebGLRenderingContext,
    private readonly textures: readonly WebGLTexture[],
    private readonly transitions: readonly Transition[],
    private readonly programs: readonly (WebGLProgram | null)[],
    private readonly fade: WebGLProgram,
  ) {}

  static async start(
    canvas: OffscreenCanvas,
    pictures: readonly Blob[],
    transitions: readonly Transition[],
  ): Promise<PictureTurner> {
    const gl = canvas.getContext("webgl", { alpha: false, antialias: false });
    if (!gl) throw new Error("The browser has no graphics for a worker.");
    // This buffer stays bound, and each draw's vertexAttribPointer reads from it.
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 1, -1, -1, 1, 1, 1]), gl.STATIC_DRAW);
    const textures: WebGLTexture[] = [];
    // One after another, so that a texture's index is its picture's and only one decoded bitmap is
    // held at a time.
    for (const picture of pictures) textures.push(await textureOf(gl, picture));
    const programs = transitions.map(({ openGlCommand }) => programOf(gl, openGlCommand ?? ""));
    return new PictureTurner(gl, textures, transitions, programs, programOf(gl, fade)!);
  }

  /** `share` tells how much of the way is done. Without a transition the first picture stands still. */
  draw(from: number, to: number, transition: number | null, share: number): void {
    const { gl, textures, transitions, programs } = this;
    const isReversed = transition !== null && transitions[transition]!.reverse === true;
    // A transition whose program is null becomes a fade.
    const program = (transition !== null && programs[transition]) || this.fade;
    gl.useProgram(program);
    // A reversed transition swaps the pictures and runs its progress backwards: at a share of 0.25
    // the shader gets 0.75, and still starts with the picture that the caller calls from.
    const pictures = isReversed ? [to, from] : [from, to];
    for (const [unit, picture] of pictures.entries()) {
      gl.activeTexture(gl.TEXTURE0 + unit);
      gl.bindTexture(gl.TEXTURE_2D, textures[picture]!);
    }
    // A uniform that the shader doesn't use has no location, and WebGL ignores a value set for
    // null. So a transition needn't use the ratio.
    const place = (name: string) => gl.getUniformLocation(program, name);
    gl.uniform1i(place("from"), 0);
    gl.uniform1i(place("to"), 1);
    gl.uniform1f(place("progress"), isReversed ? 1 - share : share);
    gl.uniform1f(place("ratio"), gl.drawingBufferWidth / gl.drawingBufferHeight);
    // Each program may give the attribute another location, so it is looked up and pointed at the
    // buffer again.
    const corner = gl.getAttribLocation(program, "corner");
    gl.enableVertexAttribArray(corner);
    gl.vertexAttribPointer(corner, 2, gl.FLOAT, false, 0, 0);
    gl.drawArrays(gl.TRIANGLE_STRIP, 0, 4);
  }
}
