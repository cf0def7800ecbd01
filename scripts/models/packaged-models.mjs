// The vision runtime's package holds no models. They are put together from the networks in two older packages.
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { paddedTo478Points, withPixelRange } from "./network-patches.mjs";
import { storedZip } from "./stored-zip.mjs";

const packaged = (path) => readFileSync(join(import.meta.dirname, "../../node_modules/@mediapipe", path));
const asDetector = (network) => withPixelRange(network, 127.5, 127.5);
const asLandmarker = (network) => withPixelRange(network, 0, 255);

// The byte ranges belong to the one version that package.json names.
const faceAssets = () => packaged("face_mesh/face_mesh_solution_packed_assets.data");
const faceDetector = () => asDetector(faceAssets().subarray(3757224, 3986256));
const facePoints = () => asLandmarker(paddedTo478Points(faceAssets().subarray(2495952, 3737848)));

/** `size` is "lite", "full" or "heavy". */
const poseLandmarker = (size) =>
  storedZip({
    "pose_detector.tflite": asDetector(packaged("pose/pose_solution_packed_assets.data")),
    "pose_landmarks_detector.tflite": asLandmarker(packaged(`pose/pose_landmark_${size}.tflite`)),
  });

const FILES = {
  "models/blaze_face_short_range.tflite": faceDetector,
  "models/face_landmarker.task": () =>
    storedZip({ "face_detector.tflite": faceDetector(), "face_landmarks_detector.tflite": facePoints() }),
  "models/pose_landmarker_lite.task": () => poseLandmarker("lite"),
  "models/pose_landmarker_full.task": () => poseLandmarker("full"),
  "models/pose_landmarker_heavy.task": () => poseLandmarker("heavy"),
};

/** The runtime's loader has a branch for Node and a default address of its WebAssembly, neither of which is taken. */
const HARMLESS_WARNING =
  /vision_wasm_module_raw_internal\.wasm.* doesn't exist|"node:module" has been externalized.*tasks-vision/;

/** A Vite plugin that gives the page its "models" folder, in a build and from the development server. */
export const packagedModels = () => ({
  name: "packaged-models",
  configResolved({ logger }) {
    for (const method of ["warn", "warnOnce"]) {
      const warn = logger[method].bind(logger);
      logger[method] = (message, options) => HARMLESS_WARNING.test(message) || warn(message, options);
    }
  },
  generateBundle() {
    for (const [fileName, assemble] of Object.entries(FILES))
      this.emitFile({ type: "asset", fileName, source: assemble() });
  },
  configureServer({ middlewares }) {
    for (const [path, assemble] of Object.entries(FILES))
      middlewares.use(`/${path}`, (_, response) => response.end(assemble()));
  },
});
