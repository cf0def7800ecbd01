interface Texture {
  pixels: Uint8ClampedArray;
}

/** As OpenGL numbers them. */
const GL = { maxVertexAttributes: 0x8869, renderer: 0x1f01, version: 0x1f02 };

function pixelsOf(picture: OffscreenCanvas | ImageBitmap): Uint8ClampedArray {
  const pen = new OffscreenCanvas(picture.width, picture.height).getContext("2d", { willReadFrequently: true })!;
  pen.drawImage(picture, 0, 0);
  return pen.getImageData(0, 0, picture.width, picture.height).data;
}

/** Textures that keep a picture until it is read back. Whatever else is asked of it fails, as a method that is missing. */
class PixelContext {
  #bound: Texture | null = null;
  #attached: Texture | null = null;

  constructor(readonly canvas: OffscreenCanvas) {}

  createTexture = (): Texture => ({ pixels: new Uint8ClampedArray() });
  bindTexture(_target: number, texture: Texture | null): void {
    this.#bound = texture;
  }
  texImage2D(...args: [...numbers: number[], picture: OffscreenCanvas | ImageBitmap]): void {
    if (this.#bound) this.#bound.pixels = pixelsOf(args.at(-1) as OffscreenCanvas | ImageBitmap);
  }
  deleteTexture(texture: Texture): void {
    texture.pixels = new Uint8ClampedArray();
  }

  createFramebuffer = () => ({});
  framebufferTexture2D(_target: number, _attachment: number, _kind: number, texture: Texture | null): void {
    this.#attached = texture;
  }
  /** Always of the whole picture. */
  readPixels(...args: [...numbers: number[], memory: Uint8Array, offset: number]): void {
    const [memory, offset] = args.slice(-2) as [Uint8Array, number];
    if (this.#attached) memory.set(this.#attached.pixels, offset);
  }

  getParameter(name: number): unknown {
    return { [GL.maxVertexAttributes]: 16, [GL.renderer]: "Pixels", [GL.version]: "WebGL 2.0" }[name];
  }
  getContextAttributes = () => ({});
  getSupportedExtensions = () => [];
  getExtension = () => null;
  getError = () => 0;
  fenceSync = () => ({});
  activeTexture(): void {}
  texParameteri(): void {}
  bindFramebuffer(): void {}
  deleteFramebuffer(): void {}
  deleteSync(): void {}
}

/**
 * Stands in for a canvas with WebGL, which most browsers lack on a computer without a graphics card. All that the vision
 * runtime does there for a model on the processor is to put a picture in and to read it back.
 */
export function createPixelCanvas(): OffscreenCanvas {
  const canvas = new OffscreenCanvas(1, 1);
  const context = new PixelContext(canvas);
  return Object.assign(canvas, { getContext: () => context as unknown as OffscreenRenderingContext });
}
