import { DEFAULT_FACE_FIT, type FaceFit } from "../project/face-fit";
import type { TemplateDefinition } from "../templates/template-definition";

type PhotographedTemplate = Pick<
  TemplateDefinition,
  "rigProfile" | "faceUploadPreset" | "faceSlot" | "sourceWidth" | "sourceHeight"
>;

const ANIMAL_FITS = {
  quadruped: { scale: 0.92, scaleX: 0.86, scaleY: 0.9, warmth: 0.04 },
  bird: { scale: 0.95, scaleX: 0.9, scaleY: 0.92, warmth: 0.04 },
};

/** The fit that squeezed every photo into a doll's short, wide face. */
const FORMER_DOLL_FIT: FaceFit = {
  ...DEFAULT_FACE_FIT,
  offsetY: 0.12,
  scale: 0.92,
  scaleX: 1.02,
  scaleY: 0.85,
  feather: 0.85,
  brightness: 1.06,
  warmth: 0.2,
};

/** Shows a person from the brows, under a doll's fringe, to the lips, above her collar. Nothing is stretched. */
function dollFit({ faceSlot, sourceWidth, sourceHeight }: PhotographedTemplate): Partial<FaceFit> {
  const scaleX = (faceSlot.height * sourceHeight) / (faceSlot.width * sourceWidth);
  return { offsetY: 0.08, scale: 1, scaleX, feather: 0, warmth: 0 };
}

/** The fit that a photo face starts from. */
export function uploadFaceFitPreset(template: PhotographedTemplate): FaceFit {
  const { rigProfile, faceUploadPreset } = template;
  const isAnimal = rigProfile === "quadruped" || rigProfile === "bird";
  return { ...DEFAULT_FACE_FIT, ...(isAnimal ? ANIMAL_FITS[rigProfile] : dollFit(template)), ...faceUploadPreset };
}

/** A stored fit. One that was never adjusted keeps up with the preset. */
export function keptPhotoFit(template: PhotographedTemplate, fit: FaceFit): FaceFit {
  const isUntouched = (Object.keys(fit) as (keyof FaceFit)[]).every((key) => fit[key] === FORMER_DOLL_FIT[key]);
  return isUntouched ? uploadFaceFitPreset(template) : fit;
}
