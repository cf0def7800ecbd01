/*
 * Runs the picture models in a worker and answers over comlink. Each model is a lazy task, created
 * when it is first needed and kept for later calls. A call with a picture draws it onto gray,
 * which closes the bitmap, runs the model on that canvas and reduces the result to plain data that
 * can be sent to the page. Results that hold masks are closed once their data has been copied out.
 */
import { FaceDetector, FaceLandmarker, ImageSegmenter, PoseLandmarker } from "@mediapipe/tasks-vision";
import { expose, transfer } from "comlink";
import { createSurface } from "../../../shell/window/surface";
import { modelAddress } from "../../models/window/model-files";
import { copyPose, poseModelPath, poseThresholds } from "../pose";
import type { FaceDetection, Landmark, PersonCategoryMask, PersonSighting } from "../sightings";
import { lazyVisionTask } from "./vision-task";

/** The network has no more; the runtime's ten further points are padding. */
const FACE_POINT_COUNT = 468;

const faceLandmarker = lazyVisionTask(FaceLandmarker, "/models/face_landmarker.task", {
  minFaceDetectionConfidence: 0.45,
  minFacePresenceConfidence: 0.45,
  minTrackingConfidence: 0.45,
});
const faceDetector = lazyVisionTask(FaceDetector, "/models/blaze_face_short_range.tflite", {
  minDetectionConfidence: 0.3,
});
const quickPoseLandmarker = lazyVisionTask(PoseLandmarker, poseModelPath("lite"), poseThresholds(0.45));
const poseLandmarker = lazyVisionTask(PoseLandmarker, poseModelPath("heavy"), {
  ...poseThresholds(0.45),
  outputSegmentationMasks: true,
});
const segmenter = lazyVisionTask(ImageSegmenter, modelAddress("segmenter"), {
  outputCategoryMask: true,
  outputConfidenceMasks: false,
});

/** The runtime sees transparent pixels as black, and then loses dark hair and clothes. Closes the bitmap. */
function onGray(picture: ImageBitmap, width = picture.width): OffscreenCanvas {
  // With a `width` beyond the picture's, the picture stays at the left and the extra columns on
  // the right stay gray.
  const surface = createSurface(width, picture.height);
  surface.fillStyle = "#808080";
  surface.fillRect(0, 0, width, picture.height);
  surface.drawImage(picture, 0, 0);
  picture.close();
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

  async loadPoseModels(): Promise<void> {
    // One after the other, the quick model first, so that `glimpsePose` need not wait for the
    // large one.
    await quickPoseLandmarker();
    await poseLandmarker();
  },

  /** By the smallest pose model. */
  async glimpsePose(picture: ImageBitmap): Promise<Landmark[] | null> {
    return copyPose((await quickPoseLandmarker()).detect(onGray(picture)).landmarks[0]);
  },

  async segmentPersonCategories(picture: ImageBitmap): Promise<PersonCategoryMask | null> {
    const answer = (await segmenter()).segment(onGray(picture));
    try {
      const mask = answer.categoryMask;
      // `slice` copies the categories, because `close` below gives up the mask that they are read
      // from.
      return mask ? { width: mask.width, height: mask.height, categories: mask.getAsUint8Array().slice() } : null;
    } finally {
      answer.close();
    }
  },

  /** By the largest pose model. */
  async findPerson(picture: ImageBitmap): Promise<PersonSighting | null> {
    // Read before `onGray` closes the bitmap, since a closed bitmap reports a size of 0.
    const { width, height } = picture;
    // Asked for a mask, the runtime aborts unless the width divides by 4.
    const paddedWidth = Math.ceil(width / 4) * 4;
    const answer = (await poseLandmarker()).detect(onGray(picture, paddedWidth));
    try {
      const points = copyPose(answer.landmarks[0]);
      const padded = answer.segmentationMasks?.[0]?.getAsFloat32Array();
      if (!points || !padded) return null;
      const mask = new Float32Array(width * height);
      for (let row = 0; row < height; row++) {
        // Drops the padding at the end of each row. With a width of 10, padded to 12, row 1 is
        // read from 12 up to 22 and written from 10 up to 20.
        mask.set(padded.subarray(row * paddedWidth, row * paddedWidth + width), row * width);
      }
      // The model gives x as a share of the padded width. With 10 padded to 12, an x of 0.5 is
      // pixel 6, which is 0.6 of the picture. The height isn't padded, so y stays.
      const landmarks = points.map((point) => ({ ...point, x: (point.x * paddedWidth) / width }));
      // Moves the mask's buffer to the page instead of copying it.
      return transfer({ landmarks, mask }, [mask.buffer]);
    } finally {
      answer.close();
    }
  },
};

export type VisionWorker = typeof vision;

expose(vision);
