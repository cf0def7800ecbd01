import { FEATURE_OPTION_DESCRIPTIONS } from "./face-option-descriptions";
import { FEATURE_OPTION_NAMES } from "./face-option-texts";
import { type FaceBuilderProfile, type FaceFeatureKey, perFeature } from "./face-settings";

/** The word with which the ids of a feature's options begin. */
const KIND_WORDS = {
  eyebrows: "brow",
  eyelashes: "lash",
  eyes: "eye",
  pupils: "pupil",
  nose: "nose",
  mouth: "mouth",
} as const;

export type FaceOptionId = keyof typeof FEATURE_OPTION_NAMES;
export type OptionIdOf<Key extends FaceFeatureKey> = Extract<FaceOptionId, `${(typeof KIND_WORDS)[Key]}-${string}`>;

export interface FaceFeatureOption {
  id: FaceOptionId;
  /** In Simplified Chinese, as is the description; `FEATURE_OPTION_NAMES` has the other locales. */
  name: string;
  description: string;
}

export const FACE_FEATURE_OPTIONS: Record<FaceFeatureKey, readonly FaceFeatureOption[]> = perFeature((key) =>
  (Object.keys(FEATURE_OPTION_NAMES) as FaceOptionId[])
    .filter((id) => id.startsWith(`${KIND_WORDS[key]}-`))
    .map((id) => ({ id, name: FEATURE_OPTION_NAMES[id]["zh-CN"], description: FEATURE_OPTION_DESCRIPTIONS[id] })),
);

/** The position of an option in its feature's list; an id that names none counts as the first. */
export function faceFeatureOptionIndex(key: FaceFeatureKey, typeId: string): number {
  const index = FACE_FEATURE_OPTIONS[key].findIndex(({ id }) => id === typeId);
  return Math.max(0, index);
}

/** The option as which a stored type id is drawn. */
export function drawnOptionId<Key extends FaceFeatureKey>(key: Key, typeId: string): OptionIdOf<Key> {
  return FACE_FEATURE_OPTIONS[key][faceFeatureOptionIndex(key, typeId)]!.id as OptionIdOf<Key>;
}

const allIds = (key: FaceFeatureKey) => FACE_FEATURE_OPTIONS[key].map(({ id }) => id);
const PLAIN_MOUTHS = ["mouth-soft-smile", "mouth-smile", "mouth-open", "mouth-o"] as const;

const NARROWED_CHOICES: Record<FaceBuilderProfile, Partial<Record<FaceFeatureKey, readonly FaceOptionId[]>>> = {
  human: { nose: allIds("nose").slice(0, 16), mouth: allIds("mouth").slice(0, 17) },
  avian: {
    nose: allIds("nose").slice(16),
    mouth: [...PLAIN_MOUTHS, "mouth-flat", "mouth-sad", "mouth-wave", "mouth-beak-line"],
  },
  mammal: {
    nose: [
      "nose-button",
      "nose-dot",
      "nose-round",
      "nose-triangle",
      "nose-heart",
      "nose-wide",
      "nose-flat",
      "nose-pet",
      "nose-bear",
      "nose-cat",
    ],
    mouth: [
      ...PLAIN_MOUTHS,
      "mouth-cat",
      "mouth-w",
      "mouth-flat",
      "mouth-sad",
      "mouth-muzzle-smile",
      "mouth-muzzle-open",
    ],
  },
};

/** What the designer recommends and the randomiser picks from. Any other option can still be stored and drawn. */
export function allowedFeatureOptionIds(profile: FaceBuilderProfile, key: FaceFeatureKey): readonly FaceOptionId[] {
  return NARROWED_CHOICES[profile][key] ?? allIds(key);
}
