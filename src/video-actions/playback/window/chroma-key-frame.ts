import { STAGE_HEIGHT, STAGE_WIDTH } from "../../../pet-window/canvas/stage";
import { clamp } from "../../../shell/numbers";
import { createSurface } from "../../../shell/window/surface";
import {
  type ChromaKeyOptions,
  type ChromaKeyReport,
  chromaKeyPixels,
  clearGreenFringe,
  isChromaKeySafe,
} from "../chroma-key";

export type ChromaKeyFrame = { status: "not-ready" } | { status: "drawn"; report: ChromaKeyReport };

/** Bounds the pixel work of a frame. */
const MAX_PIXEL_RATIO = 2;

/** The green screen is only ever drawn on these, one for each visible canvas. */
const scratchSurfaces = new WeakMap<HTMLCanvasElement, OffscreenCanvasRenderingContext2D>();

export function clearCanvas(canvas: HTMLCanvasElement): void {
  canvas.getContext("2d")?.clearRect(0, 0, canvas.width, canvas.height);
}

/** A canvas that isn't laid out keeps the pixels it has. */
function matchDisplaySize(canvas: HTMLCanvasElement): void {
  const ratio = clamp(devicePixelRatio || 1, 1, MAX_PIXEL_RATIO);
  const width = Math.round(canvas.clientWidth * ratio) || canvas.width || STAGE_WIDTH;
  const height = Math.round(canvas.clientHeight * ratio) || canvas.height || STAGE_HEIGHT;
  if (canvas.width !== width) canvas.width = width;
  if (canvas.height !== height) canvas.height = height;
}

function scratchFor(canvas: HTMLCanvasElement): OffscreenCanvasRenderingContext2D {
  const known = scratchSurfaces.get(canvas);
  if (known?.canvas.width === canvas.width && known.canvas.height === canvas.height) return known;
  const scratch = createSurface(canvas.width, canvas.height, { willReadFrequently: true });
  scratchSurfaces.set(canvas, scratch);
  return scratch;
}

function readFittedFrame(video: HTMLVideoElement, scratch: OffscreenCanvasRenderingContext2D): ImageData {
  const { width, height } = scratch.canvas;
  const scale = Math.min(width / video.videoWidth, height / video.videoHeight);
  const fittedWidth = Math.max(1, Math.round(video.videoWidth * scale));
  const fittedHeight = Math.max(1, Math.round(video.videoHeight * scale));
  const [x, y] = [Math.round((width - fittedWidth) / 2), Math.round((height - fittedHeight) / 2)];
  scratch.clearRect(0, 0, width, height);
  scratch.drawImage(video, x, y, fittedWidth, fittedHeight);
  return scratch.getImageData(0, 0, width, height);
}

/** Shows the video's current frame without its green screen. When that can't be done it clears the canvas and throws. */
export function drawChromaKeyFrame(
  video: HTMLVideoElement,
  canvas: HTMLCanvasElement,
  options?: ChromaKeyOptions,
): ChromaKeyFrame {
  const output = canvas.getContext("2d", { alpha: true, willReadFrequently: true });
  if (!output) throw new Error("无法创建透明视频输出画布。");
  if (video.readyState < video.HAVE_CURRENT_DATA || video.videoWidth < 1) {
    clearCanvas(canvas);
    return { status: "not-ready" };
  }
  matchDisplaySize(canvas);
  try {
    const pixels = readFittedFrame(video, scratchFor(canvas));
    const report = chromaKeyPixels(pixels.data, options);
    if (!isChromaKeySafe(report)) throw new Error(`The green screen did not key cleanly: ${JSON.stringify(report)}`);
    clearGreenFringe(pixels.data, pixels.width);
    output.putImageData(pixels, 0, 0);
    return { status: "drawn", report };
  } catch (cause) {
    clearCanvas(canvas);
    // A surface that has touched a foreign video can never be read again.
    scratchSurfaces.delete(canvas);
    const isForeign = cause instanceof DOMException && cause.name === "SecurityError";
    throw new Error(isForeign ? "本地视频没有获得安全的像素读取权限。" : "当前视频帧无法完成透明处理。", { cause });
  }
}
