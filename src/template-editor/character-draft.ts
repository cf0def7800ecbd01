import type { FaceBuilderSettings } from "../character/face/face-settings";
import { keptPhotoFit } from "../character/face/photo-fit";
import { defaultFaceBuilderForTemplate } from "../character/face/template-faces";
import type { CharacterProject, FaceAlignment, TemplateFaceSettings } from "../character/project/character-project";
import type { FaceFit } from "../character/project/face-fit";
import { createTemplateFaceCharacterProject } from "../character/project/project-creators";
import { normalizeTemplateAppearance, type TemplateAppearance } from "../character/project/template-appearance";
import { resolveTemplateAppearance } from "../character/templates/appearance";
import { TEMPLATE_ORDER, templateById } from "../character/templates/template-catalog";
import type { TemplateDefinition } from "../character/templates/template-definition";
import { WARDROBE_TEMPLATE_IDS } from "../character/templates/template-ids";
import type { FaceMaterialBank, FaceMaterialBankPayload } from "../companions/files/face-bank";
import { singleViewFaceBank, toStoredFaceBank } from "./face-source/face-banks";
import { FACE_DESIGNER_FIT, STANDARD_FACE_FIT } from "./face-source/face-fits";

/** The templates that can be chosen. A stored character of any other one is edited all the same. */
export const EDITABLE_TEMPLATES = TEMPLATE_ORDER.filter(({ id }) => WARDROBE_TEMPLATE_IDS.some((own) => own === id));

export type TemplateFaceSource = TemplateFaceSettings["faceSource"];

/** The character that is being made. */
export interface CharacterDraft {
  /** As it was stored, also when the catalog doesn't know it. */
  templateId: string;
  appearance: TemplateAppearance;
  faceSource: TemplateFaceSource;
  /** Kept under every face source, so that trying a photo doesn't lose a design. */
  faceBuilder: FaceBuilderSettings;
  /** The face cut from the user's photo, as a PNG data URL. */
  photoFace: string | null;
  /** The skin of the person in the photo face, if there is one. */
  skinTone: string | null;
  faceBank: FaceMaterialBankPayload | null;
  /** How the photo face is placed. */
  fit: FaceFit;
  alignment: FaceAlignment;
}

const MANUAL_ALIGNMENT: FaceAlignment = { source: "manual-fallback", confidence: null };

export const STANDARD_FACE = {
  faceSource: "template-default",
  photoFace: null,
  skinTone: null,
  faceBank: null,
  fit: STANDARD_FACE_FIT,
  alignment: MANUAL_ALIGNMENT,
} as const satisfies Partial<CharacterDraft>;

export const isAnimal = ({ rigProfile }: TemplateDefinition) => rigProfile === "quadruped" || rigProfile === "bird";

export const defaultAppearance = (template: TemplateDefinition) =>
  normalizeTemplateAppearance({ eyewearId: template.defaultEyewearId });

export function freshDraft(template: TemplateDefinition): CharacterDraft {
  return {
    ...STANDARD_FACE,
    templateId: template.id,
    appearance: defaultAppearance(template),
    faceBuilder: defaultFaceBuilderForTemplate(template),
  };
}

export const dressed = (draft: CharacterDraft, change: Partial<TemplateAppearance>): CharacterDraft => ({
  ...draft,
  appearance: { ...draft.appearance, ...change },
});

export const isFaceReady = ({ faceSource, photoFace }: CharacterDraft) =>
  faceSource !== "uploaded" || photoFace !== null;

/** Whether nothing is left of all that was changed. */
export const isSameDraft = (one: CharacterDraft, other: CharacterDraft) =>
  (Object.keys(one) as (keyof CharacterDraft)[]).every(
    // Its pictures are long texts, which are mostly the same one.
    (key) => one[key] === other[key] || JSON.stringify(one[key]) === JSON.stringify(other[key]),
  );

/** A stored character to go on with. `lostItems` says that it wore something which the template no longer offers. */
export function draftOfStored(
  { templateId, faceSource, faceBuilder, fit, alignment, appearance: stored }: TemplateFaceSettings,
  faceImage: string | null,
  bank: FaceMaterialBank | null,
  skinTone: string | null = null,
): { draft: CharacterDraft; lostItems: boolean } {
  const template = templateById(templateId);
  const { hairstyle, accessory, eyewear } = resolveTemplateAppearance(template, stored);
  const appearance = {
    ...stored,
    ...(!hairstyle && { hairstyleId: null, hairstyleColor: null }),
    ...(!accessory && { accessoryId: null }),
    ...(!eyewear && { eyewearId: null, eyewearFrameColor: null, eyewearLensColor: null }),
  };
  const photoFace = faceSource === "uploaded" ? faceImage : null;
  return {
    draft: {
      templateId,
      appearance,
      faceSource,
      faceBuilder: faceBuilder ?? defaultFaceBuilderForTemplate(template),
      photoFace,
      skinTone,
      faceBank: photoFace === null ? null : bank ? toStoredFaceBank(bank) : singleViewFaceBank(photoFace),
      fit: keptPhotoFit(template, fit),
      alignment,
    },
    lostItems: (["hairstyleId", "accessoryId", "eyewearId"] as const).some((id) => stored[id] !== appearance[id]),
  };
}

export function projectOfDraft(draft: CharacterDraft, now: Date, previous: CharacterProject | null = null) {
  const { templateId, faceSource, faceBuilder, appearance } = draft;
  const fit = { uploaded: draft.fit, "face-builder": FACE_DESIGNER_FIT, "template-default": STANDARD_FACE_FIT }[
    faceSource
  ];
  const alignment = faceSource === "uploaded" ? draft.alignment : MANUAL_ALIGNMENT;
  return createTemplateFaceCharacterProject({
    ...appearance,
    templateId,
    faceSource,
    faceBuilder,
    fit,
    alignment,
    now,
    previous,
  });
}
