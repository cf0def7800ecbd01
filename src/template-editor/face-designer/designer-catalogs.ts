/*
 * Holds the fixed offers of the face designer as plain tables: sections, choices, color swatches
 * and sliders. They carry text keys instead of words, so a component can look the words up in its
 * own locale when it renders. In the sculpt and finish sliders the `key` is also the field that a
 * component writes into the design. `localizeEntry` does the same job for presets and options,
 * whose names come from tables of their own.
 */
import type { FaceBuilderProfile, FaceFeatureKey, FaceShape } from "../../character/face/face-settings";
import type { NamedPreset } from "../../character/face/presets";
import type { DesktopLocale } from "../../shell/locale";
import { type TextTable, translate } from "../../shell/texts";
import { FACE_DESIGNER_HINT_TEMPLATES, type FACE_DESIGNER_TEXTS } from "./designer-texts";

export type DesignerTextKey = keyof typeof FACE_DESIGNER_TEXTS;

interface Labeled {
  label: DesignerTextKey;
  hint: DesignerTextKey;
}

/**
 * `as const` keeps the ids as literals, from which `DesignerSection` is made, while `satisfies`
 * checks each label and hint against the known text keys without widening the ids to string.
 */
export const FACE_DESIGNER_SECTIONS = [
  { id: "overall", label: "sectionOverall", hint: "sectionOverallHint" },
  { id: "expression", label: "sectionExpression", hint: "sectionExpressionHint" },
  { id: "detail", label: "sectionDetail", hint: "sectionDetailHint" },
  { id: "advanced", label: "sectionAdvanced", hint: "sectionAdvancedHint" },
] as const satisfies readonly (Labeled & { id: string })[];

export type DesignerSection = (typeof FACE_DESIGNER_SECTIONS)[number]["id"];

/**
 * A record over the whole union, so a shape added to `FaceShape` does not compile until it has its
 * texts here.
 */
export const FACE_SHAPE_TEXT_KEYS: Record<FaceShape, Labeled> = {
  oval: { label: "shapeOval", hint: "shapeOvalHint" },
  round: { label: "shapeRound", hint: "shapeRoundHint" },
  heart: { label: "shapeHeart", hint: "shapeHeartHint" },
  "soft-square": { label: "shapeSoftSquare", hint: "shapeSoftSquareHint" },
  long: { label: "shapeLong", hint: "shapeLongHint" },
  pear: { label: "shapePear", hint: "shapePearHint" },
};

export const FEATURE_TEXT_KEYS: Record<FaceFeatureKey, Labeled> = {
  eyebrows: { label: "featureBrows", hint: "featureBrowsHint" },
  eyelashes: { label: "featureLashes", hint: "featureLashesHint" },
  eyes: { label: "featureEyes", hint: "featureEyesHint" },
  pupils: { label: "featurePupils", hint: "featurePupilsHint" },
  nose: { label: "featureNose", hint: "featureNoseHint" },
  mouth: { label: "featureMouth", hint: "featureMouthHint" },
};

/**
 * `tone` is the key of a text, not a color: what the tone is called depends on whether the profile
 * has skin, feathers or fur.
 */
export const FACE_PROFILE_CHOICES: Record<FaceBuilderProfile, Labeled & { tone: DesignerTextKey }> = {
  human: { label: "profileHuman", hint: "profileHumanDescription", tone: "skinTone" },
  avian: { label: "profileAvian", hint: "profileAvianDescription", tone: "featherTone" },
  mammal: { label: "profileMammal", hint: "profileMammalDescription", tone: "furTone" },
};

/** By the text that names each. */
export const RANDOM_INTENSITIES = { intensityLight: 0.3, intensityBalanced: 0.65, intensityBold: 1 };

export const FEATURE_COLOR_SWATCHES = [
  "#2a2025",
  "#4a3028",
  "#744117",
  "#3d2b70",
  "#2d5f94",
  "#2b7d69",
  "#d8897d",
  "#b94f67",
  "#ef9f32",
  "#fff8f0",
];
export const ACCENT_COLOR_SWATCHES = [
  "#d7798c",
  "#a75e47",
  "#503a72",
  "#5778ba",
  "#d46d7e",
  "#4a9d99",
  "#5d7d59",
  "#c78a55",
];

/** Labeled like the sliders of a photo face, from the editor's texts. */
export const FEATURE_SLIDERS = [
  { key: "offsetX", label: "sliderOffsetX", min: -0.5, max: 0.5 },
  { key: "offsetY", label: "sliderOffsetY", min: -0.5, max: 0.5 },
  { key: "scale", label: "sliderScale", min: 0.5, max: 1.8 },
  { key: "scaleX", label: "sliderScaleX", min: 0.5, max: 1.8 },
  { key: "scaleY", label: "sliderScaleY", min: 0.5, max: 1.8 },
] as const;

// In the next two, a field's name is also the key of its label.

export const SCULPT_SLIDERS = [
  { key: "forehead", hint: "foreheadHint" },
  { key: "cheekbones", hint: "widthHint" },
  { key: "jaw", hint: "widthHint" },
  { key: "chin", hint: "chinHint" },
  { key: "asymmetry", hint: "asymmetryHint" },
] as const;

/**
 * Fields of the `finish` layer. Their range, 0 to 1, is set where the sliders are drawn, and that
 * place also leaves out `markingIntensity` while the marking is "clear" and `lipGloss` on a
 * template without a bare head.
 */
export const FINISH_SLIDERS = [
  { key: "markingIntensity", hint: "markingIntensityHint" },
  { key: "blush", hint: "blushHint" },
  { key: "eyeShadow", hint: "eyeShadowHint" },
  { key: "lipGloss", hint: "lipGlossHint" },
] as const;

/** The name and the description of an option or a preset. `feature` is the label of an option's feature. */
export function localizeEntry<Id extends string>(
  locale: DesktopLocale,
  kind: keyof typeof FACE_DESIGNER_HINT_TEMPLATES,
  names: TextTable<Id>,
  entry: NamedPreset<Id>,
  feature = "",
): { name: string; description: string } {
  // An entry's own name and description serve for this locale, so neither `names` nor the hint
  // templates are read.
  if (locale === "zh-CN") return entry;
  const name = names[entry.id][locale];
  // Elsewhere just the name is stored per entry. The description is one template per kind, filled
  // with the translated name and the feature's label.
  return { name, description: translate(locale, FACE_DESIGNER_HINT_TEMPLATES[kind], { name, feature }) };
}
