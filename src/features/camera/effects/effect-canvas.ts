/*
 * Draws the camera's picture through an effect's shader with WebGL, then whatever a found face
 * wears on top of it. Pictures are handed over with `put`, and each stays bound to its own texture
 * unit, so `draw` only has to choose a program, set its uniforms and fill the buffers. Both
 * buffers are shared: each fill replaces the last, and so must be drawn before the next. `redraw`
 * repeats the latest drawing at another size, with whichever pictures were put last.
 */
import type { Camera, DrawnView } from "~/media/camera";
import { linkProgram } from "~/media/link-program";
import type { Size } from "~/media/sizes";
import type { Effect } from "./effect";
import type { FaceModel } from "./face-model";
import * as shaders from "./shaders";
import type { FoundFace } from "./tracker";

/** What the shaders see, in the order of their texture units. */
const pictures = ["video", "picture", "mask", "paint"] as const;
type Picture = (typeof pictures)[number];

/**
 * Without a face, only the shader's flat picture is drawn.
 */
interface Drawing {
  readonly effect: Effect;
  readonly seen: Camera["seen"];
  readonly face?: FoundFace;
}

/** The canvas on which effects are drawn. */
export class EffectCanvas implements DrawnView {
  readonly element = document.createElement("canvas");
  readonly #gl: WebGL2RenderingContext;
  readonly #programs = new Map<string, WebGLProgram>();
  readonly #textures = new Map<Picture, WebGLTexture>();
  readonly #corners: WebGLBuffer;
  readonly #order: WebGLBuffer;
  #last: Drawing | null = null;

  constructor() {
    const gl = this.element.getContext("webgl2", { antialias: false, alpha: false });
    if (!gl) throw new Error("This browser has no WebGL.");
    this.#gl = gl;
    this.#corners = gl.createBuffer();
    this.#order = gl.createBuffer();
    // Browsers store pictures from the top, textures count from below. Set once, this holds for
    // every later upload in this context.
    gl.pixelStorei(gl.UNPACK_FLIP_Y_WEBGL, true);
  }

  put(name: Picture, source: TexImageSource): void {
    const gl = this.#gl;
    gl.activeTexture(gl.TEXTURE0 + pictures.indexOf(name));
    const known = this.#textures.get(name);
    const texture = known ?? gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, source);
    // Filters and edges belong to the texture object, so they are set only when it is new.
    if (known) return;
    this.#textures.set(name, texture);
    // The default filter for shrinking wants mipmaps. There are none here, and without this the
    // texture would read as black.
    for (const filter of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER])
      gl.texParameteri(gl.TEXTURE_2D, filter, gl.LINEAR);
    for (const side of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T])
      gl.texParameteri(gl.TEXTURE_2D, side, gl.CLAMP_TO_EDGE);
  }

  draw(drawing: Drawing, { width, height }: Size): void {
    const gl = this.#gl;
    // Phones take the graphics away from apps that aren't in view.
    if (gl.isContextLost()) throw new Error("The graphics were lost.");
    // Held by reference: a tint changed in the meantime shows when it is redrawn.
    this.#last = drawing;
    // Setting a size clears the canvas.
    if (this.element.width !== width || this.element.height !== height)
      Object.assign(this.element, { width, height });
    gl.viewport(0, 0, width, height);
    // The face of the previous drawing may have left both on, and the flat picture would then be
    // tested against its depth.
    gl.disable(gl.DEPTH_TEST);
    gl.disable(gl.BLEND);

    const { effect, seen, face } = drawing;
    const { shader, tint = [255, 255, 255], picture } = effect;
    const { at } = this.#use(shaders.flat.vertex, shaders.flat.fragment(shader));
    const { part, isMirrored } = seen;
    // A mirrored picture is read from right to left: a part at 0.25 with a width of 0.5 gives 0.75
    // and -0.5.
    const [left, wide] = isMirrored ? [part.x + part.width, -part.width] : [part.x, part.width];
    // The shader counts from below.
    gl.uniform4f(at("seen"), left, 1 - part.y - part.height, wide, part.height);
    gl.uniform3fv(
      at("tint"),
      tint.map((value) => value / 255),
    );
    // Starts over every 1000 seconds, as a large number would leave a shader's float too few
    // digits for smooth movement.
    gl.uniform1f(at("time"), (performance.now() / 1000) % 1000);
    gl.uniform1f(at("shape"), width / height);
    // How much wider the picture is than the canvas. 1600 × 900 on 900 × 1600 gives 3.16, so 0.32
    // of its width and all of its height are used: it fills the canvas unstretched.
    const relation = picture ? picture.naturalWidth / picture.naturalHeight / (width / height) : 1;
    gl.uniform2f(at("pictureShare"), Math.min(1, 1 / relation), Math.min(1, relation));
    this.#fill({ at: 2 }, new Float32Array([-1, -1, 1, -1, -1, 1, 1, 1]));
    gl.drawArrays(gl.TRIANGLE_STRIP, 0, 4);
    if (face) this.#drawFace(effect.models ?? [], face, width / height);
  }

  redraw(size: Size): void {
    if (this.#last) this.draw(this.#last, size);
  }

  #drawFace(worn: readonly FaceModel[], { points, model, pose }: FoundFace, shape: number): void {
    const gl = this.#gl;
    const { at } = this.#use(shaders.face.vertex, shaders.face.fragment);
    const show = ({ corners, order }: FaceModel, isHidden = false) => {
      gl.uniform1i(at("isHidden"), Number(isHidden));
      this.#fill({ at: 3, on: 2 }, corners);
      gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, this.#order);
      gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, order, gl.STREAM_DRAW);
      gl.drawElements(gl.TRIANGLES, order.length, gl.UNSIGNED_INT, 0);
    };
    gl.enable(gl.BLEND);
    gl.blendFunc(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA);
    // Paint on the skin needs neither pose nor depth: its corners are already where the picture
    // has them.
    if (worn.length === 0) {
      gl.uniformMatrix4fv(at("place"), false, asItIs);
      show({ corners: onSkin(model, points), order: model.order });
      return;
    }
    gl.uniformMatrix4fv(at("place"), false, throughLens(pose, shape));
    gl.enable(gl.DEPTH_TEST);
    // Only the depth is cleared. The flat picture stays, and what the last face left there can't
    // hide this one.
    gl.clear(gl.DEPTH_BUFFER_BIT);
    // The head hides what lies behind it.
    show(model, true);
    // These come after the head, since its depth is what they are tested against.
    for (const thing of worn) show(thing);
  }

  /** Hands the shader numbers for each corner: so many for each of its names. */
  #fill(sizes: Record<string, number>, numbers: Float32Array): void {
    const gl = this.#gl;
    // The names are looked up in the program in use, so `#use` has to come first.
    const program = gl.getParameter(gl.CURRENT_PROGRAM);
    gl.bindBuffer(gl.ARRAY_BUFFER, this.#corners);
    gl.bufferData(gl.ARRAY_BUFFER, numbers, gl.STREAM_DRAW);
    // The numbers of a corner lie together. For `at: 3, on: 2` that is 5, or 20 bytes, and `on`
    // begins at byte 12; the order of the keys must be that of the numbers.
    const all = Object.values(sizes).reduce((sum, size) => sum + size, 0);
    let before = 0;
    for (const [name, size] of Object.entries(sizes)) {
      const place = gl.getAttribLocation(program, name);
      gl.enableVertexAttribArray(place);
      gl.vertexAttribPointer(place, size, gl.FLOAT, false, all * 4, before * 4);
      before += size;
    }
  }

  #use(vertex: string, fragment: string) {
    const gl = this.#gl;
    // Linked once and kept under the fragment shader alone, so a fragment shader must always come
    // with the same vertex shader.
    const program = this.#programs.get(fragment) ?? linkProgram(gl, vertex, fragment);
    if (!program) throw new Error("The effect can't be drawn.");
    this.#programs.set(fragment, program);
    gl.useProgram(program);
    const at = (name: string) => gl.getUniformLocation(program, name);
    // A program that lacks one of these names has a null location for it, which WebGL ignores.
    for (const [unit, name] of pictures.entries()) gl.uniform1i(at(name), unit);
    return { at };
  }
}

const asItIs = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];

/** The corners of the face model where they are in the picture. */
function onSkin({ corners }: FaceModel, points: FoundFace["points"]): Float32Array {
  // A copy, because the model is used again for the next picture. Only the places are replaced;
  // the two paint numbers of each corner stay.
  const placed = corners.slice();
  for (let corner = 0; corner * 5 < corners.length; corner++) {
    // There must be a point for every corner, in the same order. 0.25, 0.25 from the upper left
    // becomes -0.5, 0.5 around the middle.
    const { x, y } = points[corner]!;
    placed.set([x * 2 - 1, 1 - y * 2, 0], corner * 5);
  }
  return placed;
}

/** The pose seen through the lens that the face model assumes, 63° high. */
function throughLens(pose: readonly number[], shape: number): Float32Array {
  const [near, far] = [1, 1000];
  // Half the angle in radians: 31.5° gives about 1.63.
  const tall = 1 / Math.tan((63 * Math.PI) / 360);
  const seen = new Float32Array(16);
  for (let column = 0; column < 16; column += 4) {
    const [x = 0, y = 0, z = 0, w = 0] = pose.slice(column, column + 4);
    // Multiplies the lens by the pose, column by column. After the division by -z, a point at z =
    // -1 ends at depth -1 and one at -1000 at depth 1.
    const depth = (z * (far + near) + w * 2 * far * near) / (near - far);
    seen.set([(x * tall) / shape, y * tall, depth, -z], column);
  }
  return seen;
}
