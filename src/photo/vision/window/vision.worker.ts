import { FaceDetector, FaceLandmarker, PoseLandmarker } from "@mediapipe/tasks-vision";
import { expose } from "comlink";
import { createSurface } from "../../../shell/window/surface";
import type { FaceDetection, Landmark } from "../sightings";
import { lazyVisionTask } from "./vision-task";

/** The network has no more; the runtime's ten further points are padding. */
const FACE_POINT_COUNT = 468;

const faceLandmarker = lazyVisionTask(FaceLandmarker, "face_landmarker.task", {
  minFaceDetectionConfidence: 0.45,
  minFacePresenceConfidence: 0.45,
  minTrackingConfidence: 0.45,
});
const faceDetector = lazyVisionTask(FaceDetector, "blaze_face_short_range.tflite", { minDetectionConfidence: 0.3 });
const poseLandmarker = lazyVisionTask(PoseLandmarker, "pose_landmarker_heavy.task", { outputSegmentationMasks: true });

/** The runtime sees transparent pixels as black, and then loses dark hair and clothes. */
function onGray(picture: ImageBitmap, width = picture.width): OffscreenCanvas {
  const surface = createSurface(width, picture.height);
  surface.fillStyle = "#808080";
  surface.fillRect(0, 0, width, picture.height);
  surface.drawImage(picture, 0, 0);
  return surface.canvas;
}

const vision = {
  /** Empty without a face. The runtime's visibility of 0 means "not given", and is left out. */
  async findFaceLandmarks(picture: ImageBitmap): Promise<Landmark[]> {
    const [points = []] = (await faceLandmarker()).detect(onGray(picture)).faceLandmarks;
    return points.slice(0, FACE_POINT_COUNT).map(({ x, y }) => ({ x, y }));
  },

  async detectFace(picture: ImageBitmap): Promise<FaceDetection | null> {
    const [face] = (await faceDetector()).detect(onGray(picture)).detections;
    if (!face) return null;
    const { boundingBox: box, keypoints, categories } = face;
    return {
      box: box && { x: box.originX, y: box.originY, width: box.width, height: box.height },
      keypoints,
      score: categories[0]?.score,
    };
  },

  /** The 33 points of the pose, and for each pixel how surely (0..1) it belongs to the person. */
  async findPerson(picture: ImageBitmap): Promise<{ landmarks: Landmark[]; mask: Float32Array } | null> {
    const { width, height } = picture;
    // Asked for a mask, the runtime aborts unless the width divides by 4.
    const paddedWidth = Math.ceil(width / 4) * 4;
    const answer = (await poseLandmarker()).detect(onGray(picture, paddedWidth));
    try {
      const [points] = answer.landmarks;
      const padded = answer.segmentationMasks?.[0]?.getAsFloat32Array();
      if (!points || !padded) return null;
      const mask = new Float32Array(width * height);
      for (let row = 0; row < height; row++) {
        mask.set(padded.subarray(row * paddedWidth, row * paddedWidth + width), row * width);
      }
      return {
        landmarks: points.map(({ x, y, visibility }) => ({ x: (x * paddedWidth) / width, y, visibility })),
        mask,
      };
    } finally {
      answer.close();
    }
  },
};

export type VisionWorker = typeof vision;

expose(vision);
