/*
 * Paints textured triangle meshes onto one offscreen WebGL 2 canvas. State that lasts for the
 * painter's life (attribute layout, program, premultiplied upload, blending) is set once on
 * construction. Painting then clears the canvas and issues one indexed draw per mesh in list
 * order, so later meshes cover earlier ones. Textures and index buffers are cached by object
 * identity, whereas vertex positions are uploaded anew for each mesh. The same canvas is returned
 * each time, so its pixels must be used before the next paint.
 */
import type { Size } from "../../../shell/geometry";
import { isEmulated } from "../../../shell/window/graphics-card";
import type { Picture } from "../../../shell/window/surface";
import type { AffineMatrix } from "../../skeleton/affine";
import type { Triangle } from "../grid";
import { naturalSize } from "../mesh";
import { growToHold, type MeshPainter, type TexturedMesh } from "./mesh-painter";

const TARGET_ATTRIBUTE = 0;
const SOURCE_ATTRIBUTE = 1;

/**
 * Surface coordinates run down from the top left, clip coordinates up from the centre, hence the
 * flipped y: on a surface 200 high, y = 50 gives the fraction 0.25 and clip y 0.5. A mat3x2 has
 * three columns of two, just the order of the six affine numbers.
 */
const VERTEX_SHADER = `#version 300 es
layout(location = ${TARGET_ATTRIBUTE}) in vec2 target;
layout(location = ${SOURCE_ATTRIBUTE}) in vec2 source;
uniform mat3x2 toSurface;
uniform vec2 surfaceSize;
uniform vec2 pictureSize;
out vec2 place;
void main() {
  vec2 fraction = toSurface * vec3(target, 1.0) / surfaceSize;
  gl_Position = vec4(2.0 * fraction.x - 1.0, 1.0 - 2.0 * fraction.y, 0.0, 1.0);
  place = source / pictureSize;
}`;

// The bias leans to the sharper of two mipmap levels, as a 2D canvas does. A mesh may reach beyond its picture.
const FRAGMENT_SHADER = `#version 300 es
precision highp float;
uniform sampler2D picture;
in vec2 place;
out vec4 color;
void main() {
  vec2 inside = step(0.0, place) * step(place, vec2(1.0));
  color = texture(picture, place, -0.5) * (inside.x * inside.y);
}`;

function linkProgram(gl: WebGL2RenderingContext): WebGLProgram | null {
  const program = gl.createProgram();
  for (const [type, code] of [
    [gl.VERTEX_SHADER, VERTEX_SHADER],
    [gl.FRAGMENT_SHADER, FRAGMENT_SHADER],
  ] as const) {
    const shader = gl.createShader(type);
    if (!shader) return null;
    gl.shaderSource(shader, code);
    // A compile error isn't asked about here: it makes the link fail, which the status below
    // reports.
    gl.compileShader(shader);
    gl.attachShader(program, shader);
  }
  gl.linkProgram(program);
  return gl.getProgramParameter(program, gl.LINK_STATUS) ? program : null;
}

/** Draws each mesh in one call. Pictures and triangle lists are uploaded once and go when their owners drop them. */
export class WebGlPainter implements MeshPainter {
  readonly #gl: WebGL2RenderingContext;
  readonly #uniforms: Record<"toSurface" | "surfaceSize" | "pictureSize", WebGLUniformLocation | null>;
  readonly #targetBuffer: WebGLBuffer;
  readonly #sourceBuffer: WebGLBuffer;
  readonly #textures = new WeakMap<Picture, WebGLTexture>();
  /**
   * Keyed by the array itself, so a list changed in place would still be drawn with its old
   * indices.
   */
  readonly #indexBuffers = new WeakMap<readonly Triangle[], WebGLBuffer>();

  /** Null where WebGL can't be had. */
  static create({ needsGraphicsCard = false } = {}): WebGlPainter | null {
    if (typeof WebGL2RenderingContext === "undefined") return null;
    const settings = { antialias: false, depth: false, failIfMajorPerformanceCaveat: needsGraphicsCard };
    const gl = new OffscreenCanvas(1, 1).getContext("webgl2", settings);
    if (gl && needsGraphicsCard && isEmulated(gl)) {
      // Frees the rejected context at once instead of waiting for garbage collection, as browsers
      // limit how many may live.
      gl.getExtension("WEBGL_lose_context")?.loseContext();
      return null;
    }
    const program = gl && linkProgram(gl);
    return gl && program ? new WebGlPainter(gl, program) : null;
  }

  private constructor(gl: WebGL2RenderingContext, program: WebGLProgram) {
    this.#gl = gl;
    this.#uniforms = {
      toSurface: gl.getUniformLocation(program, "toSurface"),
      surfaceSize: gl.getUniformLocation(program, "surfaceSize"),
      pictureSize: gl.getUniformLocation(program, "pictureSize"),
    };
    // Reads `#gl`, so that field must be set before.
    this.#targetBuffer = this.#createAttribute(TARGET_ATTRIBUTE);
    this.#sourceBuffer = this.#createAttribute(SOURCE_ATTRIBUTE);
    gl.useProgram(program);
    // Filtering straight alpha would pull the color of transparent pixels into the outline.
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
    // Colors are already multiplied by alpha, so the source is added whole: half-transparent red
    // (0.5, 0, 0, 0.5) over opaque blue gives (0.5, 0, 0.5, 1).
    gl.blendFunc(gl.ONE, gl.ONE_MINUS_SRC_ALPHA);
    gl.enable(gl.BLEND);
  }

  /** A lost painter never recovers: make a new one. */
  get isLost(): boolean {
    return this.#gl.isContextLost();
  }

  paint(meshes: readonly TexturedMesh[], toSurface: AffineMatrix, size: Size): Picture {
    const gl = this.#gl;
    growToHold(gl.canvas, size);
    // WebGL counts rows from the bottom, so the offset keeps the picture at the canvas's top left:
    // with a buffer 600 high and a size 400 high, the viewport starts at row 200.
    gl.viewport(0, gl.drawingBufferHeight - size.height, size.width, size.height);
    gl.clear(gl.COLOR_BUFFER_BIT);
    gl.uniformMatrix3x2fv(this.#uniforms.toSurface, false, toSurface);
    gl.uniform2f(this.#uniforms.surfaceSize, size.width, size.height);
    for (const { picture, source, target, triangles } of meshes) {
      const { width, height } = naturalSize(picture);
      gl.uniform2f(this.#uniforms.pictureSize, width, height);
      this.#bindTexture(picture);
      this.#bindIndices(triangles);
      this.#upload(this.#targetBuffer, target);
      this.#upload(this.#sourceBuffer, source);
      gl.drawElements(gl.TRIANGLES, triangles.length * 3, gl.UNSIGNED_SHORT, 0);
    }
    return gl.canvas;
  }

  forget(picture: Picture): void {
    // Deleting null does nothing, so an unknown picture is fine. A picture whose pixels have
    // changed shows them only after this, since a known texture is never uploaded again.
    this.#gl.deleteTexture(this.#textures.get(picture) ?? null);
    this.#textures.delete(picture);
  }

  #createAttribute(location: number): WebGLBuffer {
    const gl = this.#gl;
    const buffer = gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
    gl.enableVertexAttribArray(location);
    // Two tightly packed floats per vertex. The call records the buffer bound just now, so later
    // uploads into that buffer need no new pointer.
    gl.vertexAttribPointer(location, 2, gl.FLOAT, false, 0, 0);
    return buffer;
  }

  #upload(buffer: WebGLBuffer, positions: Float32Array): void {
    const gl = this.#gl;
    gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
    gl.bufferData(gl.ARRAY_BUFFER, positions, gl.STREAM_DRAW);
  }

  #bindIndices(triangles: readonly Triangle[]): void {
    const gl = this.#gl;
    const known = this.#indexBuffers.get(triangles);
    const buffer = known ?? gl.createBuffer();
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, buffer);
    if (known) return;
    // Indices must stay below 65535: WebGL 2 takes that value as a primitive restart, and
    // Uint16Array wraps larger ones.
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, Uint16Array.from(triangles.flat()), gl.STATIC_DRAW);
    this.#indexBuffers.set(triangles, buffer);
  }

  #bindTexture(picture: Picture): void {
    const gl = this.#gl;
    const known = this.#textures.get(picture);
    const texture = known ?? gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    if (known) return;
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, picture);
    // Needs the base level uploaded first; the minifying filter below reads the smaller levels.
    gl.generateMipmap(gl.TEXTURE_2D);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    this.#textures.set(picture, texture);
  }
}
