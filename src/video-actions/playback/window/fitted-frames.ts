import type { Size } from "../../../shell/geometry";
import { createSurface } from "../../../shell/window/surface";
import { readFrame } from "../../../shell/window/video-frame";
import { paintYuvFrame, type YuvFrame } from "../yuv-frame";

const STANDARD_DEFINITION = { red: 0.299, blue: 0.114 };
const WEIGHTS: Partial<Record<VideoMatrixCoefficients, YuvFrame["weights"]>> = {
  bt709: { red: 0.2126, blue: 0.0722 },
  bt470bg: STANDARD_DEFINITION,
  smpte170m: STANDARD_DEFINITION,
};

/** A phone stores its frames as the camera saw them, with a note how to turn them. */
const isUpright = (frame: VideoFrame) => !Reflect.get(frame, "rotation") && !Reflect.get(frame, "flip");

/** Firefox's frames are, and it makes them anew for each fetch. Only they say nothing of their colors. */
const isFinishedPicture = ({ format, colorSpace }: VideoFrame) =>
  /^(RGB|BGR)/.test(format ?? "") && colorSpace.matrix === null;

function drawVideo(video: HTMLVideoElement, { width, height }: Size, widthShare: number): ImageData {
  const surface = createSurface(width, height, { willReadFrequently: true });
  // What is cut off lies beside the surface: of a turned video, Firefox draws another part than the one asked for.
  const wholeWidth = width / widthShare;
  surface.drawImage(video, (width - wholeWidth) / 2, 0, wholeWidth, height);
  return surface.getImageData(0, 0, width, height);
}

/** Reads a video's frames, one at a time, scaled to a size. */
export class FittedFrames {
  #bytes = new Uint8Array();
  #pixels = new ImageData(1, 1);
  /** The address of the video that is drawn itself, since its frames are finished pictures. */
  #drawnVideo?: string;

  /**
   * The frame that is current at the call, if there is one, in pixels that the next call may use again. It fails for a
   * video whose pixels the page may not read.
   * @param widthShare How much of the frame's width is read, around its middle.
   */
  async read(video: HTMLVideoElement, size: Size, widthShare = 1): Promise<ImageData | null> {
    if (video.currentSrc === this.#drawnVideo) {
      const pixels = drawVideo(video, size, widthShare);
      // They stay clear while there is no current frame.
      if (pixels.data[3]) return pixels;
    }
    return readFrame(video, async (frame) => {
      if (isFinishedPicture(frame)) {
        this.#drawnVideo = video.currentSrc;
        return drawVideo(video, size, widthShare);
      }
      const { width, height } = size;
      const samples = await this.#samplesOf(frame, widthShare);
      if (samples) {
        if (this.#pixels.width !== width || this.#pixels.height !== height) this.#pixels = new ImageData(width, height);
        paintYuvFrame(samples, this.#pixels.data, { width, height });
        return this.#pixels;
      }
      const surface = createSurface(width, height, { willReadFrequently: true });
      const { displayWidth, displayHeight } = frame;
      const left = ((1 - widthShare) / 2) * displayWidth;
      surface.drawImage(frame, left, 0, widthShare * displayWidth, displayHeight, 0, 0, width, height);
      return surface.getImageData(0, 0, width, height);
    });
  }

  /** Null for the rarer kinds of frame, which are left to a canvas. */
  async #samplesOf(frame: VideoFrame, widthShare: number): Promise<YuvFrame | null> {
    const { format, colorSpace, visibleRect } = frame;
    const weights = colorSpace.matrix && WEIGHTS[colorSpace.matrix];
    if ((format !== "I420" && format !== "NV12") || !weights || !visibleRect || !isUpright(frame)) return null;

    if (this.#bytes.length < frame.allocationSize()) this.#bytes = new Uint8Array(frame.allocationSize());
    const bytes = this.#bytes;
    const [y, u, v] = await frame.copyTo(bytes);
    if (!y || !u) return null;
    // Two pixels share their color samples, and must not be parted.
    const pairsCutOff = Math.round(((1 - widthShare) / 4) * visibleRect.width);
    const step = v ? 1 : 2;
    const ofColors = ({ offset, stride }: PlaneLayout) => ({ offset: offset + pairsCutOff * step, stride, step });
    const planes = [
      { ...y, offset: y.offset + 2 * pairsCutOff, step: 1 },
      ofColors(u),
      ofColors(v ?? { ...u, offset: u.offset + 1 }),
    ] as const;
    const width = visibleRect.width - 4 * pairsCutOff;
    return { width, height: visibleRect.height, bytes, planes, weights, isFullRange: colorSpace.fullRange === true };
  }
}
