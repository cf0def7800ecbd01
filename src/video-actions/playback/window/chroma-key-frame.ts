import { STAGE_HEIGHT, STAGE_WIDTH } from "../../../pet-window/canvas/stage";
import type { Size } from "../../../shell/geometry";
import { clamp } from "../../../shell/numbers";
import { resizeSurface } from "../../../shell/window/surface";
import { chromaKeyPixels, clearGreenFringe, gainForScreen, isChromaKeySafe } from "../chroma-key";
import type { FittedFrames } from "./fitted-frames";

/** Bounds the pixel work of a frame. */
const MAX_PIXEL_RATIO = 2;

export function clearCanvas(canvas: HTMLCanvasElement): void {
  canvas.getContext("2d")?.clearRect(0, 0, canvas.width, canvas.height);
}

/** A canvas that isn't laid out keeps the pixels it has. */
function backingSizeOf(canvas: HTMLCanvasElement): Size {
  const ratio = clamp(devicePixelRatio || 1, 1, MAX_PIXEL_RATIO);
  const width = Math.round(canvas.clientWidth * ratio) || canvas.width || STAGE_WIDTH;
  const height = Math.round(canvas.clientHeight * ratio) || canvas.height || STAGE_HEIGHT;
  return { width, height };
}

/** The sizes of the fitted frame and of the canvas around it, with no more pixels than the video has or the page shows. */
function layOut({ videoWidth, videoHeight }: HTMLVideoElement, shown: Size): { frame: Size; stage: Size } {
  const fit = Math.min(shown.width / videoWidth, shown.height / videoHeight);
  const scaled = (width: number, height: number, scale: number) => ({
    width: Math.max(1, Math.round(width * scale)),
    height: Math.max(1, Math.round(height * scale)),
  });
  return {
    frame: scaled(videoWidth, videoHeight, Math.min(1, fit)),
    stage: scaled(shown.width, shown.height, Math.min(1, 1 / fit)),
  };
}

/**
 * Shows the video's current frame without its green screen, unless the signal fires first. A video without a frame
 * changes nothing. It fails, with the canvas as it was, for a frame that does not key.
 */
export async function drawChromaKeyFrame(
  video: HTMLVideoElement,
  canvas: HTMLCanvasElement,
  frames: FittedFrames,
  signal?: AbortSignal,
): Promise<void> {
  const output = canvas.getContext("2d", { alpha: true, willReadFrequently: true });
  if (!output) throw new Error("无法创建透明视频输出画布。");
  if (video.readyState < video.HAVE_CURRENT_DATA || video.videoWidth < 1) return;
  try {
    const { frame, stage } = layOut(video, backingSizeOf(canvas));
    const pixels = await frames.read(video, frame);
    if (signal?.aborted) return;
    const report = chromaKeyPixels(pixels.data, gainForScreen(pixels.data));
    if (!isChromaKeySafe(report)) throw new Error(`The green screen did not key cleanly: ${JSON.stringify(report)}`);
    clearGreenFringe(pixels.data, pixels.width);
    resizeSurface(output, stage);
    clearCanvas(canvas);
    output.putImageData(
      pixels,
      Math.round((stage.width - frame.width) / 2),
      Math.round((stage.height - frame.height) / 2),
    );
  } catch (cause) {
    const isForeign = cause instanceof DOMException && cause.name === "SecurityError";
    throw new Error(isForeign ? "本地视频没有获得安全的像素读取权限。" : "当前视频帧无法完成透明处理。", { cause });
  }
}
