/** Null where the graphics chip doesn't understand the shaders. */
export function linkProgram(
  gl: WebGLRenderingContext | WebGL2RenderingContext,
  vertexShader: string,
  fragmentShader: string,
): WebGLProgram | null {
  const program = gl.createProgram();
  for (const [type, code] of [
    [gl.VERTEX_SHADER, vertexShader],
    [gl.FRAGMENT_SHADER, fragmentShader],
  ] as const) {
    const shader = gl.createShader(type)!;
    gl.shaderSource(shader, code);
    gl.compileShader(shader);
    gl.attachShader(program, shader);
  }
  // A shader that didn't compile makes the linking fail too, so the compile status isn't asked
  // for: the one look at `LINK_STATUS` covers both shaders and how they fit together.
  gl.linkProgram(program);
  return gl.getProgramParameter(program, gl.LINK_STATUS) ? program : null;
}
