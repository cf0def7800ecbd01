import { PoseLandmarker } from "@mediapipe/tasks-vision";
import { hasGraphicsCard } from "../../../shell/window/graphics-card";
import {
  copyPose,
  frameConfidence,
  type PoseModelVariant,
  poseModelPath,
  poseThresholds,
  type VideoPoseFrame,
} from "../pose";
import { type Delegate, lazyVisionTask } from "./vision-task";

/** Follows one person through the frames of one video. */
export class PoseTracker {
  #lastTimestamp = -1;

  private constructor(
    private readonly landmarker: PoseLandmarker,
    readonly delegate: Delegate,
  ) {}

  static async open(variant: PoseModelVariant): Promise<PoseTracker> {
    const options = { runningMode: "VIDEO" as const, ...poseThresholds(0.35) };
    const openOn = async (delegate: Delegate) =>
      new PoseTracker(await lazyVisionTask(PoseLandmarker, poseModelPath(variant), options, delegate)(), delegate);
    // An emulated graphics card is accepted too, and is then ten times slower than the processor.
    return hasGraphicsCard() ? openOn("GPU").catch(() => openOn("CPU")) : openOn("CPU");
  }

  /** Closes the bitmap. */
  detect(frame: ImageBitmap, timestampMs: number): VideoPoseFrame | null {
    // One timestamp that goes backwards breaks the landmarker for good.
    this.#lastTimestamp = Math.max(this.#lastTimestamp + 1, Math.round(timestampMs));
    try {
      const landmarks = copyPose(this.landmarker.detectForVideo(frame, this.#lastTimestamp).landmarks[0]);
      return landmarks && { landmarks, confidence: frameConfidence(landmarks) };
    } finally {
      frame.close();
    }
  }

  close(): void {
    this.landmarker.close();
  }
}
