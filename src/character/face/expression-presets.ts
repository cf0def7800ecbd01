/*
 * Turns a face into one with a ready-made expression, and recognizes such an expression on a face.
 * Both directions work on one list of presets, in which each entry gives option ids for five
 * features and often a few sizes or offsets. Applying normalizes the incoming value, finds the
 * preset by id and lays its feature changes over the settings. Detecting normalizes too, then
 * compares types against the list from the top. Nothing is remembered between calls, so the
 * expression of a face is always derived anew from its features.
 */
import { EXPRESSION_PRESET_NAMES } from "./face-preset-texts";
import { type FaceBuilderSettings, normalizeFaceBuilderSettings } from "./face-settings";
import {
  type FeatureChanges,
  hasFeatureTypes,
  type NamedPreset,
  withChineseNames,
  withFeatureChanges,
} from "./presets";

/**
 * Names a decoration that accompanies an expression. It belongs to the preset and not to the
 * changes that are laid over a face, so `applyExpressionPreset` doesn't pass it on;
 * `detectExpressionPreset` returns the whole preset, with its effect.
 */
export type FacePresetEffect = "blush" | "anger" | "shout" | "tears" | "tears-large" | "sleep" | "sweat" | "sparkle";

/** Fits every profile, and touches neither the nose nor any color. */
export interface FaceExpressionPreset extends NamedPreset<keyof typeof EXPRESSION_PRESET_NAMES> {
  /**
   * Absent where the features alone carry the expression, as in "open-mouth", "closed-mouth" and
   * "eyes-closed", so readers have to cope with `undefined`.
   */
  effect?: FacePresetEffect;
  /**
   * The type ids decide whether a face counts as having this expression; the numbers beside them
   * only refine how it looks when applied. In the layout an offset of 1 is 220 design units, with
   * y growing downwards: the -0.05 on the brows of "surprised" lifts them by 11. Scales multiply,
   * so the mouth of "shout" becomes 1.24 * 1.22, about 1.51 times as high.
   */
  features: FeatureChanges;
}

/**
 * The order counts, because detection stops at the first match. A new preset therefore needs a
 * combination of five types that no earlier one has, or it can be applied but is never detected.
 * One differing type is enough: "soft-smile" and "open-mouth" share brows, lashes, eyes and pupils
 * and are told apart by the mouth alone. Sizes can't separate two presets. The ids have to be
 * unique as well, since applying also takes the first hit, and the entries carry no names because
 * the table of names is handed over beside them.
 */
export const FACE_EXPRESSION_PRESETS = withChineseNames<FaceExpressionPreset>(EXPRESSION_PRESET_NAMES, [
  {
    id: "happy",
    description: "弯弯笑眼与上扬嘴角，适合轻快互动。",
    effect: "blush",
    features: {
      eyebrows: { typeId: "brow-rounded" },
      eyelashes: { typeId: "lash-natural" },
      eyes: { typeId: "eye-crescent", scaleY: 0.92 },
      pupils: { typeId: "pupil-round" },
      mouth: { typeId: "mouth-smile", scale: 1.04 },
    },
  },
  {
    id: "laugh",
    description: "闭眼大笑并张开嘴，情绪最外放。",
    effect: "blush",
    features: {
      eyebrows: { typeId: "brow-soft-arch" },
      eyelashes: { typeId: "lash-outer-three" },
      eyes: { typeId: "eye-crescent", scaleY: 0.88 },
      pupils: { typeId: "pupil-large" },
      mouth: { typeId: "mouth-laugh", scale: 1.18, scaleY: 1.12 },
    },
  },
  {
    id: "soft-smile",
    description: "自然眼神配浅笑，适合默认待机。",
    effect: "blush",
    features: {
      eyebrows: { typeId: "brow-natural" },
      eyelashes: { typeId: "lash-natural" },
      eyes: { typeId: "eye-almond" },
      pupils: { typeId: "pupil-round" },
      mouth: { typeId: "mouth-soft-smile", scale: 0.92 },
    },
  },
  {
    id: "pout",
    description: "圆眼和收拢双唇，适合撒娇或不满。",
    effect: "blush",
    features: {
      eyebrows: { typeId: "brow-rounded" },
      eyelashes: { typeId: "lash-doll" },
      eyes: { typeId: "eye-round", scale: 1.04 },
      pupils: { typeId: "pupil-large", scale: 1.06 },
      mouth: { typeId: "mouth-pout", scale: 0.82, scaleX: 0.88 },
    },
  },
  {
    id: "angry",
    description: "压低怒眉、锐利眼型与紧闭嘴线。",
    effect: "anger",
    features: {
      eyebrows: { typeId: "brow-angry", offsetY: 0.03 },
      eyelashes: { typeId: "lash-spiky" },
      eyes: { typeId: "eye-heroic", scaleY: 0.92 },
      pupils: { typeId: "pupil-small" },
      mouth: { typeId: "mouth-flat", scaleX: 0.92 },
    },
  },
  {
    id: "open-mouth",
    description: "自然张口，适合说话与轻声回应。",
    features: {
      eyebrows: { typeId: "brow-natural" },
      eyelashes: { typeId: "lash-natural" },
      eyes: { typeId: "eye-almond" },
      pupils: { typeId: "pupil-round" },
      mouth: { typeId: "mouth-open", scale: 0.96 },
    },
  },
  {
    id: "closed-mouth",
    description: "平静眼神与短嘴线，保持安静克制。",
    features: {
      eyebrows: { typeId: "brow-straight" },
      eyelashes: { typeId: "lash-short" },
      eyes: { typeId: "eye-calm" },
      pupils: { typeId: "pupil-round" },
      mouth: { typeId: "mouth-flat", scale: 0.84 },
    },
  },
  {
    id: "shout",
    description: "瞪大眼睛并放大开口，适合呼喊。",
    effect: "shout",
    features: {
      eyebrows: { typeId: "brow-rising", offsetY: -0.04 },
      eyelashes: { typeId: "lash-spiky" },
      eyes: { typeId: "eye-wide", scale: 1.1, scaleY: 1.08 },
      pupils: { typeId: "pupil-small" },
      mouth: { typeId: "mouth-laugh", scale: 1.24, scaleY: 1.22 },
    },
  },
  {
    id: "sobbing",
    description: "八字眉、垂尾眼与大颗泪水。",
    effect: "tears-large",
    features: {
      eyebrows: { typeId: "brow-drooping", offsetY: 0.04 },
      eyelashes: { typeId: "lash-lower" },
      eyes: { typeId: "eye-downturned", offsetY: 0.02 },
      pupils: { typeId: "pupil-large" },
      mouth: { typeId: "mouth-open", scale: 1.1, scaleY: 1.16 },
    },
  },
  {
    id: "crying",
    description: "湿润大眼与向下嘴角，泪水更克制。",
    effect: "tears",
    features: {
      eyebrows: { typeId: "brow-drooping", offsetY: 0.03 },
      eyelashes: { typeId: "lash-lower" },
      eyes: { typeId: "eye-droopy" },
      pupils: { typeId: "pupil-large" },
      mouth: { typeId: "mouth-sad", scale: 0.92 },
    },
  },
  {
    id: "eyes-closed",
    description: "干净闭眼线与平静嘴型。",
    features: {
      eyebrows: { typeId: "brow-natural" },
      eyelashes: { typeId: "lash-soft" },
      eyes: { typeId: "eye-crescent", scaleY: 0.86 },
      pupils: { typeId: "pupil-round" },
      mouth: { typeId: "mouth-flat", scale: 0.82 },
    },
  },
  {
    id: "sleep",
    description: "闭眼、轻呼吸口型与睡眠气泡。",
    effect: "sleep",
    features: {
      eyebrows: { typeId: "brow-rounded" },
      eyelashes: { typeId: "lash-soft" },
      eyes: { typeId: "eye-crescent", scaleY: 0.82 },
      pupils: { typeId: "pupil-small" },
      mouth: { typeId: "mouth-o", scale: 0.68 },
    },
  },
  {
    id: "furious",
    description: "更强烈的怒眉、上挑眼与虎牙怒口。",
    effect: "anger",
    features: {
      eyebrows: { typeId: "brow-angry", offsetY: 0.05, scale: 1.08 },
      eyelashes: { typeId: "lash-dense" },
      eyes: { typeId: "eye-upturned", scaleY: 0.9 },
      pupils: { typeId: "pupil-small", scale: 0.86 },
      mouth: { typeId: "mouth-fang", scale: 1.06 },
    },
  },
  {
    id: "surprised",
    description: "高眉、圆眼、小瞳和 O 形嘴。",
    effect: "sweat",
    features: {
      eyebrows: { typeId: "brow-rising", offsetY: -0.05 },
      eyelashes: { typeId: "lash-round-fan" },
      eyes: { typeId: "eye-round", scale: 1.1, scaleY: 1.12 },
      pupils: { typeId: "pupil-small" },
      mouth: { typeId: "mouth-o", scale: 0.94 },
    },
  },
  {
    id: "shy",
    description: "柔眉、下垂眼与收拢小嘴。",
    effect: "blush",
    features: {
      eyebrows: { typeId: "brow-willow" },
      eyelashes: { typeId: "lash-feather" },
      eyes: { typeId: "eye-droopy", scaleY: 0.94 },
      pupils: { typeId: "pupil-heart", scale: 0.88 },
      mouth: { typeId: "mouth-kiss", scale: 0.78 },
    },
  },
  {
    id: "wronged",
    description: "含泪下垂眼和委屈嘴角。",
    effect: "tears",
    features: {
      eyebrows: { typeId: "brow-drooping", offsetY: 0.04 },
      eyelashes: { typeId: "lash-lower" },
      eyes: { typeId: "eye-downturned", scaleY: 1.02 },
      pupils: { typeId: "pupil-droplet" },
      mouth: { typeId: "mouth-sad", scale: 0.84 },
    },
  },
  {
    id: "smug",
    description: "高挑眉、狐狸眼与单侧坏笑。",
    effect: "sparkle",
    features: {
      eyebrows: { typeId: "brow-arched" },
      eyelashes: { typeId: "lash-cat" },
      eyes: { typeId: "eye-fox", scaleY: 0.9 },
      pupils: { typeId: "pupil-small" },
      mouth: { typeId: "mouth-smirk", scale: 0.92 },
    },
  },
  {
    id: "playful",
    description: "猫眼、星星瞳和吐舌头。",
    effect: "sparkle",
    features: {
      eyebrows: { typeId: "brow-rising" },
      eyelashes: { typeId: "lash-outer-three" },
      eyes: { typeId: "eye-cat" },
      pupils: { typeId: "pupil-star", scale: 0.94 },
      mouth: { typeId: "mouth-tongue", scale: 0.96 },
    },
  },
  {
    id: "kiss",
    description: "闭眼、爱心瞳设定与亲吻嘴型。",
    effect: "blush",
    features: {
      eyebrows: { typeId: "brow-soft-arch" },
      eyelashes: { typeId: "lash-doll" },
      eyes: { typeId: "eye-crescent", scaleY: 0.86 },
      pupils: { typeId: "pupil-heart" },
      mouth: { typeId: "mouth-kiss", scale: 0.82 },
    },
  },
  {
    id: "confused",
    description: "不对称感眉形与波浪嘴，适合疑问。",
    effect: "sweat",
    features: {
      eyebrows: { typeId: "brow-comma" },
      eyelashes: { typeId: "lash-sparse" },
      eyes: { typeId: "eye-calm" },
      pupils: { typeId: "pupil-round" },
      mouth: { typeId: "mouth-wave", scale: 0.9 },
    },
  },
]);

/** An unknown id changes nothing. */
export function applyExpressionPreset(value: unknown, presetId: string): FaceBuilderSettings {
  // Comes before the lookup, so that even an unknown id gives back complete, normalized settings
  // and not the raw value.
  const settings = normalizeFaceBuilderSettings(value);
  // Ids are compared exactly, including case, and a miss gives `undefined`, which the next line
  // handles.
  const preset = FACE_EXPRESSION_PRESETS.find(({ id }) => id === presetId);
  // Hands over the features alone. The nose, the colors, the head and the finish stay as they
  // were, since no preset lists any of them.
  return preset ? withFeatureChanges(settings, preset.features) : settings;
}

/** The first preset whose feature types the face has, whatever their sizes, places and colors. */
export function detectExpressionPreset(value: unknown): FaceExpressionPreset | undefined {
  // Lets stored or partial values be compared as well, because the presets are then held against a
  // complete set of features.
  const settings = normalizeFaceBuilderSettings(value);
  // A face that was given "happy" and then larger eyes is still found as "happy". With its mouth
  // changed to "mouth-open" it fits no entry, and the result is `undefined`. The nose has no say,
  // as no preset mentions it.
  return FACE_EXPRESSION_PRESETS.find((preset) => hasFeatureTypes(settings, preset.features));
}
