/*
 * Makes the face pictures that are saved with a draft: one main image and a bank of views. An
 * uploaded photo is passed on as it is, while the other sources are rendered here at one fixed
 * size.
 */
import type { FaceBuilderSettings, FaceFacing } from "../../character/face/face-settings";
import { defaultFaceBuilderForTemplate } from "../../character/face/template-faces";
import { renderFaceDataUrl } from "../../character/face/window/face-portrait";
import { templateById } from "../../character/templates/template-catalog";
import type { FaceMaterialBankPayload } from "../../companions/files/face-bank";
import type { CharacterDraft } from "../character-draft";
import { faceBankOfViews, singleViewFaceBank } from "../face-source/face-banks";

const FACE_IMAGE_SIZE = 448;

export interface SavedFace {
  /** A PNG data URL. */
  image: string;
  bank: FaceMaterialBankPayload;
}

/**
 * `facing` overrides the design's own, so one design can be rendered from several sides.
 */
const render = (design: FaceBuilderSettings, facing: FaceFacing = design.facing) =>
  renderFaceDataUrl({ ...design, facing }, design.base.skinTone, FACE_IMAGE_SIZE);

/** The pictures that are stored beside the project. A sewn face has them too, though it is drawn from its settings. */
export function savedFaceOf({ templateId, faceSource, faceBuilder, photoFace, faceBank }: CharacterDraft): SavedFace {
  // An uploaded source without a photo falls through to the template's default face at the end.
  if (faceSource === "uploaded" && photoFace)
    return { image: photoFace, bank: faceBank ?? singleViewFaceBank(photoFace) };
  if (faceSource === "face-builder") {
    // Each side is rendered once and the main image is picked from the three: a design facing
    // "left" gets `views.left`, without a fourth rendering.
    const views = {
      front: render(faceBuilder, "front"),
      left: render(faceBuilder, "left"),
      right: render(faceBuilder, "right"),
    };
    return { image: views[faceBuilder.facing], bank: faceBankOfViews(views) };
  }
  const image = render(defaultFaceBuilderForTemplate(templateById(templateId)));
  return { image, bank: singleViewFaceBank(image) };
}
