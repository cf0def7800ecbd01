/*
 * Holds the two fixed fits for sewn faces and the table from which the sliders for a photo's fit
 * are made.
 */
import { DEFAULT_FACE_FIT, type FaceFit } from "../../character/project/face-fit";
import { asPercent, type SliderRange } from "../../shell/slider-range";

// A project stores these two beside a face that is sewn; only a photo is drawn by its fit.
export const STANDARD_FACE_FIT: FaceFit = { ...DEFAULT_FACE_FIT, scale: 0.95, scaleY: 0.72, feather: 0.5, warmth: 0 };
export const FACE_DESIGNER_FIT: FaceFit = { ...DEFAULT_FACE_FIT, scale: 1.04, feather: 0.54, warmth: 0 };

/**
 * Shows -0.5 as "-50".
 */
const inHundredths = (value: number) => String(Math.round(value * 100));
/**
 * Turns radians into whole degrees: 0.78 is 44.69 degrees and reads "45°".
 */
const inDegrees = (value: number) => `${Math.round((value * 180) / Math.PI)}°`;

/**
 * The keys must be fields of `FaceFit`, which `satisfies` checks. `as const` keeps keys and labels
 * as literal types, so that they can index the fit and the messages without a cast. The sliders
 * appear in this order.
 */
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
