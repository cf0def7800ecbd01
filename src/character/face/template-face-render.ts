import type { TemplateFaceSettings } from "../project/character-project";
import { DEFAULT_FACE_FIT, type FaceFit } from "../project/face-fit";
import type { SkinDye, TemplateDefinition, TemplateFaceSlot } from "../templates/template-definition";
import { seatForForm } from "./face-form";
import { computeFaceBuilderLayout, type OverlayFaceLayout } from "./face-layout";
import { type FaceSeat, PHOTO_SEAT, templateSeat } from "./face-seat";
import type { FaceBuilderSettings, FaceFacing } from "./face-settings";
import { withFeaturesInOrder } from "./feature-order";
import { keptPhotoFit } from "./photo-fit";
import { defaultFaceBuilderForTemplate } from "./template-faces";

type SewnTemplate = Pick<
  TemplateDefinition,
  "id" | "rigProfile" | "species" | "faceSlot" | "sourceWidth" | "sourceHeight"
>;

/** A face that is drawn from its settings straight onto a template's plush, instead of being a picture laid over it. */
export interface SewnFace {
  settings: FaceBuilderSettings;
  seat: FaceSeat;
  layout: OverlayFaceLayout;
  /** Width over height of the face slot. */
  aspect: number;
}

/** A photo of a person, which is printed on the plush with its features where they always lie in such a photo. */
export interface PrintedFace {
  layout: OverlayFaceLayout;
  /** Width over height at which the photo is shown. */
  aspect: number;
}

/** A photo of the face from one side. */
export interface FaceMaterialSource {
  id: string;
  view: FaceFacing;
  imageSrc: string;
}

export interface TemplateFacePictures {
  imageSrc: string | null;
  materials: readonly FaceMaterialSource[];
  foregroundImageSrc: string | null;
  /** The skin of the person in the photo. Without one, any picture is laid over the face as it is. */
  skinTone: string | null;
}

/**
 * All that the pet canvas needs to give a template its face. Either `sewn` or `imageSrc` is set, never both. The slot's
 * skin tone is that of the plush as it will be dyed.
 */
export interface TemplateFaceRender extends Omit<TemplateFacePictures, "skinTone"> {
  source: TemplateFaceSettings["faceSource"];
  fit: FaceFit;
  slot: TemplateFaceSlot;
  sewn: SewnFace | null;
  printed: PrintedFace | null;
  /** For the doll under it, when the face has a skin tone of its own. An animal's coat has markings that no dye would follow. */
  skinDye?: SkinDye;
}

const PHOTO_LAYOUT = computeFaceBuilderLayout(null, PHOTO_SEAT);

/** The seats are measured on the slot itself. */
const SEWN_FACE_FIT: FaceFit = { ...DEFAULT_FACE_FIT, scale: 1, warmth: 0 };

const slotAspect = ({ faceSlot, sourceWidth, sourceHeight }: SewnTemplate) =>
  (faceSlot.width * sourceWidth) / (faceSlot.height * sourceHeight);

function skinDyeFor({ id, faceSlot }: SewnTemplate, skinTone: string): SkinDye | undefined {
  const hasSkin = templateSeat(id).nose !== null;
  return hasSkin && skinTone !== faceSlot.skinTone ? { from: faceSlot.skinTone, to: skinTone } : undefined;
}

function sewFaceOnTemplate(template: SewnTemplate, chosen: FaceBuilderSettings): SewnFace {
  const head = templateSeat(template.id);
  const seat = seatForForm(head, chosen);
  const settings = withFeaturesInOrder(chosen, seat, head);
  return {
    settings,
    seat,
    layout: computeFaceBuilderLayout(settings, seat),
    aspect: slotAspect(template),
  };
}

export function templateDefaultSewnFace(template: SewnTemplate): SewnFace {
  return sewFaceOnTemplate(template, defaultFaceBuilderForTemplate(template));
}

/** A companion is never left without a face: when its photo is missing it wears the template's own. */
export function createTemplateFaceRender(
  template: SewnTemplate,
  { faceSource, fit, faceBuilder }: Pick<TemplateFaceSettings, "faceSource" | "fit" | "faceBuilder">,
  { imageSrc = null, materials = [], foregroundImageSrc = null, skinTone = null }: Partial<TemplateFacePictures> = {},
): TemplateFaceRender {
  const common = { slot: template.faceSlot, foregroundImageSrc };
  if (faceSource === "uploaded" && imageSrc) {
    const kept = keptPhotoFit(template, fit);
    const photo = { ...common, source: faceSource, fit: kept, imageSrc, materials, sewn: null };
    if (!skinTone) return { ...photo, printed: null };
    const skinDye = skinDyeFor(template, skinTone);
    return {
      ...photo,
      printed: { layout: PHOTO_LAYOUT, aspect: (slotAspect(template) * kept.scaleX) / kept.scaleY },
      skinDye,
      slot: { ...template.faceSlot, ...(skinDye && { skinTone }) },
    };
  }

  const design = faceSource === "face-builder" ? faceBuilder : null;
  return {
    ...common,
    skinDye: design ? skinDyeFor(template, design.base.skinTone) : undefined,
    source: design ? "face-builder" : "template-default",
    fit: SEWN_FACE_FIT,
    imageSrc: null,
    materials: [],
    printed: null,
    sewn: design ? sewFaceOnTemplate(template, design) : templateDefaultSewnFace(template),
  };
}
