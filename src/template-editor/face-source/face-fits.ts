import { DEFAULT_FACE_FIT, type FaceFit } from "../../character/project/face-fit";
import type { TemplateDefinition } from "../../character/templates/template-definition";
import { asPercent, type SliderRange } from "../../shell/slider-range";

// A project stores these two beside a face that is sewn; only a photo is drawn by its fit.
export const STANDARD_FACE_FIT: FaceFit = { ...DEFAULT_FACE_FIT, scale: 0.95, scaleY: 0.72, feather: 0.5, warmth: 0 };
export const FACE_DESIGNER_FIT: FaceFit = { ...DEFAULT_FACE_FIT, scale: 1.04, feather: 0.54, warmth: 0 };

/** A doll's eyes lie low in a short, wide face. This brings a photo's eyes out from under the fringe and its chin to the collar. */
const DOLL_FIT = {
  offsetY: 0.12,
  scale: 0.92,
  scaleX: 1.02,
  scaleY: 0.85,
  feather: 0.85,
  brightness: 1.06,
  warmth: 0.2,
};

const ANIMAL_FITS = {
  quadruped: { scale: 0.92, scaleX: 0.86, scaleY: 0.9, warmth: 0.04 },
  bird: { scale: 0.95, scaleX: 0.9, scaleY: 0.92, warmth: 0.04 },
};

/** The fit that a photo face starts from. */
export function uploadFaceFitPreset({ rigProfile, faceUploadPreset }: TemplateDefinition): FaceFit {
  const ofProfile = rigProfile === "quadruped" || rigProfile === "bird" ? ANIMAL_FITS[rigProfile] : DOLL_FIT;
  return { ...DEFAULT_FACE_FIT, ...ofProfile, ...faceUploadPreset };
}

const inHundredths = (value: number) => String(Math.round(value * 100));
const inDegrees = (value: number) => `${Math.round((value * 180) / Math.PI)}°`;

export const FACE_FIT_SLIDERS = [
  { key: "offsetX", label: "sliderOffsetX", min: -0.5, max: 0.5, format: inHundredths },
  { key: "offsetY", label: "sliderOffsetY", min: -0.5, max: 0.5, format: inHundredths },
  { key: "scale", label: "sliderScale", min: 0.55, max: 1.8, format: asPercent },
  { key: "scaleX", label: "sliderScaleX", min: 0.6, max: 1.6, format: asPercent },
  { key: "scaleY", label: "sliderScaleY", min: 0.6, max: 1.6, format: asPercent },
  { key: "rotation", label: "sliderRotation", min: -0.78, max: 0.78, format: inDegrees },
  { key: "feather", label: "sliderFeather", min: 0, max: 1, format: asPercent },
  { key: "brightness", label: "sliderBrightness", min: 0.65, max: 1.35, format: asPercent },
  { key: "warmth", label: "sliderWarmth", min: -1, max: 1, format: inHundredths },
] as const satisfies readonly (SliderRange & { key: keyof FaceFit; label: string })[];
