import "../../../tools/node-canvas";
import type { FaceMood } from "../../../src/actions/faces/face-mood";
import { templateDefaultSewnFace } from "../../../src/character/face/template-face-render";
import { drawSewnFace } from "../../../src/character/face/window/sewn-face";
import { templateById } from "../../../src/character/templates/template-catalog";
import type { Context2D } from "../../../src/shell/window/surface";
import type { Brush } from "../../felt/piece";
import { FACE_BOX } from "../figure/build";
import type { Sitter } from "./sitter";

/** The `inputs` of a job that uses `sewnFeatures`. */
export const SEWN_FEATURE_SOURCES = [
  "src/character/face/template-faces.ts",
  "src/character/face/window/face-features.ts",
  "src/character/face/window/glyphs",
  "src/felt",
];

/** The face that the application gives this doll at first, for pictures that have to show one by themselves. */
export const sewnFeatures =
  ({ templateId, build }: Sitter, mood?: FaceMood): Brush =>
  (context) => {
    const face = templateDefaultSewnFace(templateById(templateId));
    const box = { width: build.faceBoxWidth, height: FACE_BOX.height };
    drawSewnFace(context as unknown as Context2D, face, box, mood);
  };
