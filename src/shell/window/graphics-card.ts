/** Not every browser counts an emulation as a performance caveat. */
export function isEmulated(gl: WebGLRenderingContext | WebGL2RenderingContext): boolean {
  const renderer = gl.getParameter(
    gl.getExtension("WEBGL_debug_renderer_info")?.UNMASKED_RENDERER_WEBGL ?? gl.RENDERER,
  );
  return /swiftshader|llvmpipe|software|basic render/i.test(renderer);
}

let isReal: boolean | undefined;

/** False where the processor stands in for it, as in a virtual machine or over a remote desktop. */
export function hasGraphicsCard(): boolean {
  if (isReal === undefined) {
    const gl = new OffscreenCanvas(1, 1).getContext("webgl");
    isReal = gl !== null && !isEmulated(gl);
    gl?.getExtension("WEBGL_lose_context")?.loseContext();
  }
  return isReal;
}
