/*
 * Offers five ready-made looks for each of the three profiles, puts one on a face, and recognizes
 * which one a face wears. Applying and detecting both normalize their input first and then search
 * only the presets of that face's profile. A look overwrites the head shape, its proportions and
 * the feature fields it lists, while skin tone, finish and facing stay with the face. Detection
 * stores nothing: it works from the shape and the feature types alone, so a face can be recolored
 * or resized and still count as the same look.
 */
import { STYLE_PRESET_NAMES } from "./face-preset-texts";
import {
  type FaceBase,
  type FaceBuilderProfile,
  type FaceBuilderSettings,
  normalizeFaceBuilderSettings,
} from "./face-settings";
import {
  type FeatureChanges,
  hasFeatureTypes,
  type NamedPreset,
  withChineseNames,
  withFeatureChanges,
} from "./presets";

/** A whole face of one profile, all but its skin tone. */
export interface FaceStylePreset extends NamedPreset<keyof typeof STYLE_PRESET_NAMES> {
  /**
   * This field decides which faces can wear the look. The prefix of the id, as in `avian-calm`, is
   * never read, so the two have to be kept in step by hand.
   */
  profile: FaceBuilderProfile;
  /**
   * Skin tone is left out of the type so that no look can set it: these fields are spread over the
   * face's own base, and a tone among them would replace the wearer's.
   */
  base: Omit<FaceBase, "skinTone">;
  /**
   * `Required` makes a look list all six features, but the fields within each stay optional. Give
   * each a `typeId` all the same: without one, `hasFeatureTypes` compares `undefined` with the
   * face's type, and the look is not detected even right after it was applied.
   */
  features: Required<FeatureChanges>;
}

/**
 * Order matters within a profile, as detection takes the first match. Two looks may share a shape,
 * as `avian-sunshine` and `avian-duckling` share `round`, so long as at least one feature type
 * differs; those two already differ in their brows. A look with the same shape and the same six
 * types as an earlier one would always be detected as the earlier. Each id needs an entry in
 * `STYLE_PRESET_NAMES`, which is read while this module loads.
 */
export const FACE_STYLE_PRESETS = withChineseNames<FaceStylePreset>(STYLE_PRESET_NAMES, [
  {
    id: "human-natural",
    description: "比例克制、轮廓柔和，适合作为长期使用的默认脸。",
    profile: "human",
    base: { shape: "oval", width: 1, length: 1 },
    features: {
      eyebrows: { typeId: "brow-natural", color: "#4a3028" },
      eyelashes: { typeId: "lash-natural", color: "#2a2025" },
      eyes: { typeId: "eye-almond", color: "#fff8f0" },
      pupils: { typeId: "pupil-round", color: "#6b3f2a" },
      nose: { typeId: "nose-button", color: "#d8897d", scale: 0.88 },
      mouth: { typeId: "mouth-soft-smile", color: "#b94f67", scale: 0.92 },
    },
  },
  {
    id: "human-heroic",
    description: "利落眉眼与更清晰的下颌，适合战斗和冒险角色。",
    profile: "human",
    base: { shape: "soft-square", width: 1.03, length: 1.01 },
    features: {
      eyebrows: { typeId: "brow-sword", color: "#352820", scaleX: 1.08 },
      eyelashes: { typeId: "lash-short", color: "#241f20", scale: 0.9 },
      eyes: { typeId: "eye-heroic", color: "#fff9f2", scaleY: 0.94 },
      pupils: { typeId: "pupil-small", color: "#355579" },
      nose: { typeId: "nose-straight", color: "#c97e70", scale: 0.92 },
      mouth: { typeId: "mouth-smirk", color: "#9f4e58", scale: 0.92 },
    },
  },
  {
    id: "human-sweet",
    description: "圆润幼态比例与明亮眼神，镜头表现更活泼。",
    profile: "human",
    base: { shape: "round", width: 0.98, length: 0.96 },
    features: {
      eyebrows: { typeId: "brow-rounded", color: "#654039", scale: 0.92 },
      eyelashes: { typeId: "lash-doll", color: "#36242d", scale: 1.06 },
      eyes: { typeId: "eye-doll", color: "#fff8fb", scale: 1.07, scaleY: 1.08 },
      pupils: { typeId: "pupil-heart", color: "#b34f79", scale: 1.1 },
      nose: { typeId: "nose-dot", color: "#d98b83", scale: 0.74 },
      mouth: { typeId: "mouth-w", color: "#c45175", scale: 0.86 },
    },
  },
  {
    id: "human-elegant",
    description: "纵向舒展、眼尾清晰，适合时装与成熟设定。",
    profile: "human",
    base: { shape: "long", width: 0.96, length: 1.03 },
    features: {
      eyebrows: { typeId: "brow-willow", color: "#493245", scaleX: 1.08 },
      eyelashes: { typeId: "lash-cat", color: "#30232f", scale: 1.04 },
      eyes: { typeId: "eye-peach", color: "#fff8fb", scaleX: 1.04, scaleY: 0.94 },
      pupils: { typeId: "pupil-galaxy", color: "#674690", scale: 1.04 },
      nose: { typeId: "nose-soft", color: "#c77f7b", scale: 0.84 },
      mouth: { typeId: "mouth-heart", color: "#9f496e", scale: 0.88 },
    },
  },
  {
    id: "human-fantasy",
    description: "心形轮廓、闪光眼与月牙瞳，风格辨识度更高。",
    profile: "human",
    base: { shape: "heart", width: 1.01, length: 1.01 },
    features: {
      eyebrows: { typeId: "brow-soft-arch", color: "#3c2d63" },
      eyelashes: { typeId: "lash-feather", color: "#28233f", scale: 1.06 },
      eyes: { typeId: "eye-sparkle", color: "#fcf8ff", scale: 1.04 },
      pupils: { typeId: "pupil-crescent", color: "#536ac4", scale: 1.08 },
      nose: { typeId: "nose-narrow", color: "#cb8585", scale: 0.82 },
      mouth: { typeId: "mouth-soft-smile", color: "#a34e80", scale: 0.88 },
    },
  },
  {
    id: "avian-sunshine",
    description: "圆眼、短喙与轻快笑意，明亮亲和。",
    profile: "avian",
    base: { shape: "round", width: 1, length: 1 },
    features: {
      eyebrows: { typeId: "brow-cute", color: "#845224" },
      eyelashes: { typeId: "lash-clear", color: "#493528" },
      eyes: { typeId: "eye-round", color: "#fffaf0", scale: 1.04 },
      pupils: { typeId: "pupil-large", color: "#46345f", scale: 1.08 },
      nose: { typeId: "nose-beak-chick", color: "#ef9b2e", scale: 1.02 },
      mouth: { typeId: "mouth-beak-line", color: "#8d4d33", scale: 0.9 },
    },
  },
  {
    id: "avian-duckling",
    description: "宽扁鸭喙与灵动瞳孔，表情更俏皮。",
    profile: "avian",
    base: { shape: "round", width: 1.03, length: 0.98 },
    features: {
      eyebrows: { typeId: "brow-rising", color: "#815126" },
      eyelashes: { typeId: "lash-short", color: "#463329" },
      eyes: { typeId: "eye-oval", color: "#fffaf0", scaleX: 1.04 },
      pupils: { typeId: "pupil-round", color: "#315f76", scale: 1.04 },
      nose: { typeId: "nose-beak-duck", color: "#e9952c", scaleX: 1.18 },
      mouth: { typeId: "mouth-beak-line", color: "#8b5335", scaleX: 1.12 },
    },
  },
  {
    id: "avian-songbird",
    description: "羽毛睫、闪光眼与尖喙，适合舞台型角色。",
    profile: "avian",
    base: { shape: "oval", width: 0.98, length: 1.02 },
    features: {
      eyebrows: { typeId: "brow-willow", color: "#4f4b82" },
      eyelashes: { typeId: "lash-feather", color: "#3e386e" },
      eyes: { typeId: "eye-sparkle", color: "#fbf8ff", scale: 1.04 },
      pupils: { typeId: "pupil-star", color: "#6245a1", scale: 1.08 },
      nose: { typeId: "nose-beak-pointed", color: "#d99352", scale: 0.92 },
      mouth: { typeId: "mouth-beak-line", color: "#84503e", scale: 0.86 },
    },
  },
  {
    id: "avian-calm",
    description: "收敛眉眼与冷色瞳孔，适合稳重设定。",
    profile: "avian",
    base: { shape: "long", width: 0.96, length: 1.02 },
    features: {
      eyebrows: { typeId: "brow-straight", color: "#514a63" },
      eyelashes: { typeId: "lash-sparse", color: "#383341" },
      eyes: { typeId: "eye-calm", color: "#fffdf6", scaleY: 0.94 },
      pupils: { typeId: "pupil-small", color: "#344d6b" },
      nose: { typeId: "nose-beak-soft", color: "#ce8d4a", scale: 0.92 },
      mouth: { typeId: "mouth-flat", color: "#78504b", scale: 0.84 },
    },
  },
  {
    id: "avian-starlight",
    description: "花瓣瞳与轻盈轮廓，偏幻想和收藏风格。",
    profile: "avian",
    base: { shape: "heart", width: 1, length: 1 },
    features: {
      eyebrows: { typeId: "brow-feathered", color: "#5f4776" },
      eyelashes: { typeId: "lash-feather", color: "#422f58" },
      eyes: { typeId: "eye-doll", color: "#fffaff", scale: 1.06 },
      pupils: { typeId: "pupil-petal", color: "#9a5bb2", scale: 1.1 },
      nose: { typeId: "nose-beak-pointed", color: "#e0a36a", scale: 0.88 },
      mouth: { typeId: "mouth-beak-line", color: "#8a5361", scale: 0.84 },
    },
  },
  {
    id: "mammal-kitten",
    description: "猫眼、竖瞳与小巧鼻口，轮廓灵敏。",
    profile: "mammal",
    base: { shape: "heart", width: 0.98, length: 0.96 },
    features: {
      eyebrows: { typeId: "brow-cute", color: "#754728" },
      eyelashes: { typeId: "lash-outer-three", color: "#493125" },
      eyes: { typeId: "eye-cat", color: "#fff9ee", scale: 1.04 },
      pupils: { typeId: "pupil-slit-round", color: "#64743a", scale: 1.08 },
      nose: { typeId: "nose-cat", color: "#b86f70", scale: 0.92 },
      mouth: { typeId: "mouth-cat", color: "#8d5551", scale: 0.88 },
    },
  },
  {
    id: "mammal-puppy",
    description: "下垂眉眼与大瞳孔，亲近感最强。",
    profile: "mammal",
    base: { shape: "round", width: 1.03, length: 0.96 },
    features: {
      eyebrows: { typeId: "brow-drooping", color: "#785029" },
      eyelashes: { typeId: "lash-clear", color: "#4d321f" },
      eyes: { typeId: "eye-droopy", color: "#fff8e8", scale: 1.04 },
      pupils: { typeId: "pupil-large", color: "#55351f", scale: 1.08 },
      nose: { typeId: "nose-bear", color: "#3c2b26", scale: 1.04 },
      mouth: { typeId: "mouth-muzzle-open", color: "#7f483e", scale: 0.92 },
    },
  },
  {
    id: "mammal-fox",
    description: "上扬眼形和细长瞳孔，角色感更鲜明。",
    profile: "mammal",
    base: { shape: "long", width: 0.96, length: 1.03 },
    features: {
      eyebrows: { typeId: "brow-rising", color: "#653b23" },
      eyelashes: { typeId: "lash-cat", color: "#3d281d" },
      eyes: { typeId: "eye-cat", color: "#fff8e8", scaleX: 1.06, scaleY: 0.94 },
      pupils: { typeId: "pupil-vertical", color: "#a86d27", scale: 1.04 },
      nose: { typeId: "nose-triangle", color: "#3c2924", scale: 0.94 },
      mouth: { typeId: "mouth-smirk", color: "#81483f", scale: 0.88 },
    },
  },
  {
    id: "mammal-bear",
    description: "圆脸、圆眼和饱满鼻口，稳重又可爱。",
    profile: "mammal",
    base: { shape: "round", width: 1.06, length: 0.96 },
    features: {
      eyebrows: { typeId: "brow-rounded", color: "#64432d" },
      eyelashes: { typeId: "lash-soft", color: "#402d22" },
      eyes: { typeId: "eye-round", color: "#fff8e8", scale: 1.02 },
      pupils: { typeId: "pupil-round", color: "#4b3022", scale: 1.06 },
      nose: { typeId: "nose-bear", color: "#3c2b26", scale: 1.1 },
      mouth: { typeId: "mouth-muzzle-smile", color: "#7e4e45", scale: 0.92 },
    },
  },
  {
    id: "mammal-rabbit",
    description: "明亮大眼与爱心鼻，适合柔软治愈风格。",
    profile: "mammal",
    base: { shape: "pear", width: 0.98, length: 1 },
    features: {
      eyebrows: { typeId: "brow-cute", color: "#806055" },
      eyelashes: { typeId: "lash-doll", color: "#4f3d3c" },
      eyes: { typeId: "eye-doll", color: "#fff9f3", scale: 1.06 },
      pupils: { typeId: "pupil-large", color: "#8b5e7d", scale: 1.1 },
      nose: { typeId: "nose-heart", color: "#c77982", scale: 0.86 },
      mouth: { typeId: "mouth-w", color: "#9b5e68", scale: 0.84 },
    },
  },
]);

/**
 * Keeps the order of the table, on which `detectStylePreset` relies for its first match. The array
 * is a new one, but the presets in it are the shared objects of the table, so a caller must not
 * change them.
 */
export function stylePresetsForProfile(profile: FaceBuilderProfile): FaceStylePreset[] {
  return FACE_STYLE_PRESETS.filter((preset) => preset.profile === profile);
}

/** An unknown id, or that of another profile's preset, changes nothing. */
export function applyStylePreset(value: unknown, presetId: string): FaceBuilderSettings {
  // Normalizing comes first because the search below needs a profile, and the value may be as
  // sparse as `{ profile: "avian" }`.
  const settings = normalizeFaceBuilderSettings(value);
  // Searching within the profile covers both cases at once: `mammal-fox` on an avian face is as
  // absent here as an id that does not exist.
  const preset = stylePresetsForProfile(settings.profile).find(({ id }) => id === presetId);
  // The normalized settings are returned, not the value passed in, so a caller gets a complete
  // face even when no preset applies.
  if (!preset) return settings;
  // Both spreads replace only what the look names. With `human-sweet`, a face with skin tone
  // `#7d4932` gets shape `round`, width 0.98 and length 0.96, and keeps its tone. Fields that a
  // look omits carry over from the face: `human-sweet` gives the eyes a scale of 1.07, and
  // `human-natural` applied next names only their type and color, so 1.07 is what goes on to be
  // normalized. `withFeatureChanges` normalizes last, so the new base passes through it as well.
  return withFeatureChanges({ ...settings, base: { ...settings.base, ...preset.base } }, preset.features);
}

/** The first preset whose face shape and feature types the face has. */
export function detectStylePreset(value: unknown): FaceStylePreset | undefined {
  // Normalized in the same way as when a look is applied, so that both sides compare complete
  // settings and the profile is known.
  const settings = normalizeFaceBuilderSettings(value);
  // Width, length, colors, scales and spacing are not compared. A `human-heroic` face made wider,
  // with other eye colors, is still `human-heroic`. Swap its mouth for `mouth-w` and nothing
  // matches, since no other human look has the shape `soft-square`; the result is then
  // `undefined`, not the nearest look.
  return stylePresetsForProfile(settings.profile).find(
    ({ base, features }) => base.shape === settings.base.shape && hasFeatureTypes(settings, features),
  );
}
