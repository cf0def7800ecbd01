import type { TemplateFaceSettings } from "../project/character-project";
import { DEFAULT_FACE_FIT, type FaceFit } from "../project/face-fit";
import type { SkinDye, TemplateDefinition, TemplateFaceSlot } from "../templates/template-definition";
import { seatForForm } from "./face-form";
import { computeFaceBuilderLayout, type OverlayFaceLayout } from "./face-layout";
import { type FaceSeat, templateSeat } from "./face-seat";
import type { FaceBuilderSettings, FaceFacing } from "./face-settings";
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
  /** For the doll under it, when the design has a skin tone of its own. An animal's coat has markings that no dye would follow. */
  skinDye?: SkinDye;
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
}

/** All that the pet canvas needs to give a template its face. Either `sewn` or `imageSrc` is set, never both. */
export interface TemplateFaceRender extends TemplateFacePictures {
  source: TemplateFaceSettings["faceSource"];
  fit: FaceFit;
  slot: TemplateFaceSlot;
  sewn: SewnFace | null;
}

/** The seats are measured on the slot itself. */
const SEWN_FACE_FIT: FaceFit = { ...DEFAULT_FACE_FIT, scale: 1, warmth: 0 };

function sewFaceOnTemplate(template: SewnTemplate, settings: FaceBuilderSettings): SewnFace {
  const { faceSlot, sourceWidth, sourceHeight } = template;
  const seat = seatForForm(templateSeat(template.id), settings);
  const { skinTone } = settings.base;
  return {
    settings,
    seat,
    layout: computeFaceBuilderLayout(settings, seat),
    aspect: (faceSlot.width * sourceWidth) / (faceSlot.height * sourceHeight),
    ...(seat.nose && skinTone !== faceSlot.skinTone && { skinDye: { from: faceSlot.skinTone, to: skinTone } }),
  };
}

export function templateDefaultSewnFace(template: SewnTemplate): SewnFace {
  return sewFaceOnTemplate(template, defaultFaceBuilderForTemplate(template));
}

/** A companion is never left without a face: when its photo is missing it wears the template's own. */
export function createTemplateFaceRender(
  template: SewnTemplate,
  { faceSource, fit, faceBuilder }: Pick<TemplateFaceSettings, "faceSource" | "fit" | "faceBuilder">,
  { imageSrc = null, materials = [], foregroundImageSrc = null }: Partial<TemplateFacePictures> = {},
): TemplateFaceRender {
  const common = { slot: template.faceSlot, foregroundImageSrc };
  if (faceSource === "uploaded" && imageSrc)
    return { ...common, source: faceSource, fit, imageSrc, materials, sewn: null };

  const design = faceSource === "face-builder" ? faceBuilder : null;
  return {
    ...common,
    source: design ? "face-builder" : "template-default",
    fit: SEWN_FACE_FIT,
    imageSrc: null,
    materials: [],
    sewn: design ? sewFaceOnTemplate(template, design) : templateDefaultSewnFace(template),
  };
}
