import type { FetchedModel } from "../../src/photo/models/fetched-models";

export interface KnownFile {
  bytes: number;
  sha256: string;
}

export interface ModelSource extends KnownFile {
  url: string;
  /** When the address gives a zip archive: the file in it, by the end of its path. */
  member?: KnownFile & { pathEnd: string };
}

/** Where their publishers keep the networks. NOTICE.txt has the licenses. */
export const MODEL_SOURCES: Record<FetchedModel, ModelSource> = {
  animalPose: {
    url: "https://download.openmmlab.com/mmpose/v1/projects/rtmposev1/onnx_sdk/rtmpose-m_simcc-ap10k_pt-aic-coco_210e-256x256-7a041aa1_20230206.zip",
    bytes: 50_709_303,
    sha256: "2d75445331cf2f21d6e164430f96ffa765cd874872965ae1736932dda03987f0",
    member: {
      pathEnd: "/end2end.onnx",
      bytes: 54_478_120,
      sha256: "1cfd1c86e0d9e5d5f95178bcd95ee9a4e8386a624cd3c57519f27ff58cac7f28",
    },
  },
  background: {
    url: "https://github.com/danielgatis/rembg/releases/download/v0.0.0/isnet-general-use.onnx",
    bytes: 178_648_008,
    sha256: "60920e99c45464f2ba57bee2ad08c919a52bbf852739e96947fbb4358c0d964a",
  },
  segmenter: {
    url: "https://storage.googleapis.com/mediapipe-models/image_segmenter/selfie_multiclass_256x256/float32/1/selfie_multiclass_256x256.tflite",
    bytes: 16_371_837,
    sha256: "c6748b1253a99067ef71f7e26ca71096cd449baefa8f101900ea23016507e0e0",
  },
};
