import { boundsWhere } from "../../rig/cutout/pixels/patch";
import type { Pixels } from "../../rig/pixels";
import type { Rect } from "../../shell/geometry";
import { ChromaKey, isChromaKeySafe, OPAQUE_ALPHA } from "../playback/chroma-key";
import { sharesOf } from "./frame-shares";
import { isCutOff, type LowerBody, measureLowerBody } from "./silhouette";

/** The measurements of one frame of a clip. What the player leaves of it counts as subject, and all else as green. */
export interface GreenFrameStats {
  /** Width over height. */
  frameAspect: number;
  /** Shares, from 0 to 1. */
  borderGreen: number;
  backgroundGreen: number;
  subjectArea: number;
  lowerBody: LowerBody | null;
  /** As fractions of the frame. */
  bounds: Rect | null;
  /** With more than a hand. */
  touchesEdge: boolean;
  /** The player would show this frame. */
  keysCleanly: boolean;
}

export function analyzeGreenScreenFrame(frame: Pixels): GreenFrameStats {
  const { width, height } = frame;
  const keyed = frame.data.slice();
  const screenShare = new ChromaKey().key({ width, height, data: keyed });
  const isSubject = (pixel: number) => keyed[4 * pixel + 3]! > OPAQUE_ALPHA;
  const band = Math.max(1, Math.round(Math.min(width, height) * 0.035));
  let [green, inBand, greenInBand] = [0, 0, 0];
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const isGreen = !isSubject(y * width + x);
      if (isGreen) green++;
      if (x >= band && y >= band && x < width - band && y < height - band) continue;
      inBand++;
      if (isGreen) greenInBand++;
    }
  }
  const box = boundsWhere({ x: 0, y: 0, width, height }, isSubject);
  const bounds = box && sharesOf(box, frame);
  return {
    frameAspect: width / height,
    borderGreen: greenInBand / inBand,
    backgroundGreen: green / (width * height),
    subjectArea: 1 - green / (width * height),
    lowerBody: box && measureLowerBody(width, box, isSubject),
    bounds,
    touchesEdge: box !== null && isCutOff(frame, box, isSubject),
    keysCleanly: isChromaKeySafe(screenShare),
  };
}
