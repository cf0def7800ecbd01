/*
 * Offers ready-made finishes for a face, puts one on, and recognises which one a face wears. A
 * preset names only some of the finish's fields, and both applying and detecting look at just
 * those. Both normalize the face first and then search the presets of its profile alone, so a
 * preset never crosses from one profile to another. The values in the table have to be ones that
 * the normalizer keeps, with colors in lower case, or a face could not be recognised after its
 * preset was applied.
 */
import { FINISH_PRESET_NAMES } from "./face-preset-texts";
import {
  type FaceBuilderProfile,
  type FaceBuilderSettings,
  type FaceFinish,
  normalizeFaceBuilderSettings,
} from "./face-settings";
import { type NamedPreset, withChineseNames } from "./presets";

/**
 * The ids are limited to the keys of the name table, so a preset without a name there doesn't
 * compile.
 */
export interface FaceFinishPreset extends NamedPreset<keyof typeof FINISH_PRESET_NAMES> {
  profile: FaceBuilderProfile;
  /**
   * A field left out means "as the face has it", which differs from naming a neutral value such as
   * a blush of 0.
   */
  finish: Partial<FaceFinish>;
}

/**
 * The order counts within a profile, because detection stops at the first match. A preset that
 * names few fields would hide a later one that names the same values and more.
 */
export const FACE_FINISH_PRESETS = withChineseNames<FaceFinishPreset>(FINISH_PRESET_NAMES, [
  {
    id: "human-bare-skin",
    description: "干净底妆与轻微嘴部高光。",
    profile: "human",
    finish: { marking: "clear", blush: 0, eyeShadow: 0, lipGloss: 0.16 },
  },
  {
    id: "human-rosy",
    description: "柔和腮红与暖粉色光泽。",
    profile: "human",
    finish: { marking: "clear", accentColor: "#d7798c", blush: 0.68, eyeShadow: 0.18, lipGloss: 0.52 },
  },
  {
    id: "human-freckled",
    description: "鼻梁雀斑与晒后暖意。",
    profile: "human",
    finish: {
      marking: "freckles",
      markingIntensity: 0.7,
      accentColor: "#a75e47",
      blush: 0.24,
      eyeShadow: 0,
      lipGloss: 0.2,
    },
  },
  {
    id: "human-night",
    description: "深色眼影，适合时装与战斗主题。",
    profile: "human",
    finish: { marking: "clear", accentColor: "#503a72", blush: 0.12, eyeShadow: 0.72, lipGloss: 0.34 },
  },
  {
    id: "human-arcane",
    description: "眼侧战纹与冷色异色瞳。",
    profile: "human",
    finish: {
      marking: "warpaint",
      markingIntensity: 0.76,
      accentColor: "#5778ba",
      blush: 0.1,
      eyeShadow: 0.38,
      lipGloss: 0.3,
      rightPupilColor: "#bf7bd7",
    },
  },
  {
    id: "avian-clean",
    description: "保留羽色层次，嘴喙仅有轻微高光。",
    profile: "avian",
    finish: { marking: "clear", blush: 0, eyeShadow: 0, lipGloss: 0.12 },
  },
  {
    id: "avian-speckled",
    description: "细小点羽让脸部更有层次。",
    profile: "avian",
    finish: {
      marking: "freckles",
      markingIntensity: 0.72,
      accentColor: "#8c638f",
      blush: 0.16,
      eyeShadow: 0.12,
      lipGloss: 0.16,
    },
  },
  {
    id: "avian-cheek",
    description: "暖色颊羽与柔和眼部晕染。",
    profile: "avian",
    finish: { marking: "clear", accentColor: "#d46d7e", blush: 0.64, eyeShadow: 0.2, lipGloss: 0.26 },
  },
  {
    id: "avian-mask",
    description: "眼周面罩纹理，强化剪影辨识。",
    profile: "avian",
    finish: {
      marking: "mask",
      markingIntensity: 0.66,
      accentColor: "#4a5c91",
      blush: 0.06,
      eyeShadow: 0.42,
      lipGloss: 0.18,
    },
  },
  {
    id: "avian-carnival",
    description: "活泼颊纹与异色瞳点缀。",
    profile: "avian",
    finish: {
      marking: "warpaint",
      markingIntensity: 0.72,
      accentColor: "#4a9d99",
      blush: 0.44,
      eyeShadow: 0.28,
      lipGloss: 0.34,
      rightPupilColor: "#d67eaa",
    },
  },
  {
    id: "mammal-natural",
    description: "干净毛面与柔和鼻口高光。",
    profile: "mammal",
    finish: { marking: "clear", blush: 0, eyeShadow: 0, lipGloss: 0.1 },
  },
  {
    id: "mammal-spotted",
    description: "细小斑点增添小兽纹理。",
    profile: "mammal",
    finish: {
      marking: "freckles",
      markingIntensity: 0.7,
      accentColor: "#805044",
      blush: 0.08,
      eyeShadow: 0,
      lipGloss: 0.12,
    },
  },
  {
    id: "mammal-sweet",
    description: "粉色颊毛与明亮眼周。",
    profile: "mammal",
    finish: { marking: "clear", accentColor: "#d87d95", blush: 0.62, eyeShadow: 0.18, lipGloss: 0.2 },
  },
  {
    id: "mammal-ranger",
    description: "自然面部条纹，适合冒险主题。",
    profile: "mammal",
    finish: {
      marking: "warpaint",
      markingIntensity: 0.68,
      accentColor: "#5d7d59",
      blush: 0.1,
      eyeShadow: 0.26,
      lipGloss: 0.14,
    },
  },
  {
    id: "mammal-mystic",
    description: "低饱和眼罩纹与紫蓝异色瞳。",
    profile: "mammal",
    finish: {
      marking: "mask",
      markingIntensity: 0.62,
      accentColor: "#5c5c92",
      blush: 0.1,
      eyeShadow: 0.36,
      lipGloss: 0.16,
      rightPupilColor: "#a87ec4",
    },
  },
]);

export function finishPresetsForProfile(profile: FaceBuilderProfile): FaceFinishPreset[] {
  // Gives a new array in the table's order, but the presets in it are the shared ones, so callers
  // must not change them.
  return FACE_FINISH_PRESETS.filter((preset) => preset.profile === profile);
}

/** Fields that the preset does not name stay. An unknown id, or that of another profile's preset, changes nothing. */
export function applyFinishPreset(value: unknown, presetId: string): FaceBuilderSettings {
  // Settles the profile before the search: a value without a valid one counts as human and can
  // take human presets only.
  const settings = normalizeFaceBuilderSettings(value);
  const preset = finishPresetsForProfile(settings.profile).find(({ id }) => id === presetId);
  // Spreading the finish of a missing preset adds nothing. After human-arcane, human-bare-skin
  // resets the marking, the blush, the eye shadow and the gloss, but the accent color and the
  // right pupil's color stay, as it doesn't name them.
  return { ...settings, finish: { ...settings.finish, ...preset?.finish } };
}

/** The first preset that the face equals in every field that the preset names. */
export function detectFinishPreset(value: unknown): FaceFinishPreset | undefined {
  const { profile, finish } = normalizeFaceBuilderSettings(value);
  // The comparison is exact. The default human face, with a clear marking, no blush, no eye shadow
  // and a gloss of 0.16, is found as human-bare-skin; with a gloss of 0.17 it matches no preset
  // and the result is undefined.
  return finishPresetsForProfile(profile).find((preset) =>
    Object.entries(preset.finish).every(([field, named]) => finish[field as keyof FaceFinish] === named),
  );
}
