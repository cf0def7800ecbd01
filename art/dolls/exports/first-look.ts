import "../../../tools/node-canvas";
import type { FaceMood } from "../../../src/actions/faces/face-mood";
import { resolveTemplateEyewear } from "../../../src/character/templates/appearance";
import { templateById } from "../../../src/character/templates/template-catalog";
import { drawEyewear } from "../../../src/pet-window/wear/window/draw-eyewear";
import type { Context2D } from "../../../src/shell/window/surface";
import type { Brush } from "../../felt/piece";
import { FACE_BOX } from "../figure/build";
import { SEWN_FEATURE_SOURCES, sewnFeatures } from "./sewn-features";
import type { Sitter } from "./sitter";

/** The `inputs` of a job that uses `firstLook`. */
export const FIRST_LOOK_SOURCES = [...SEWN_FEATURE_SOURCES, "src/pet-window/wear/window/eyewear-patterns.ts"];

/** The doll's face as the user first meets it: with the glasses that the template wears, except in its sleep. */
export const firstLook =
  (sitter: Sitter, mood?: FaceMood): Brush =>
  (context) => {
    sewnFeatures(sitter, mood)(context);
    if (mood?.eyes === "closed") return;
    const template = templateById(sitter.templateId);
    const box = { centerX: 0, centerY: 0, width: sitter.build.faceBoxWidth, height: FACE_BOX.height };
    drawEyewear(context as unknown as Context2D, resolveTemplateEyewear(template, template.defaultEyewearId), box);
  };
