/** The files of the networks that no package holds. `npm run models` fetches them; any of them may be missing. */
export const FETCHED_MODELS = {
  segmenter: "selfie_multiclass_256x256.tflite",
  animalPose: "rtmpose-m-ap10k-256x256.onnx",
  background: "isnet-general-use.onnx",
} as const;

export type FetchedModel = keyof typeof FETCHED_MODELS;

/** "modelLeftOut": the application was installed without it, so it won't come later either. */
export type ModelAbsence = "modelMissing" | "modelLeftOut";
