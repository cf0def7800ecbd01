/*
 * Defines which values the settings of a built face may hold, and makes valid settings out of
 * unknown input. Small zod schemas describe the sections of a face; the types are inferred from
 * them, the validator combines them, and the normalizer tests single fields against them. The
 * normalizer first settles the profile and the facing, then builds that profile's defaults, and
 * lastly fills the gaps of each section from those defaults. Defaults and schemas have to list
 * their fields in the same order, since the serialised form depends on it.
 */
import { z } from "zod";
import { HEX_COLOR_PATTERN } from "../../shell/color";
import { membersOf } from "../../shell/records";
import { between } from "../../shell/value-schemas";

export const FACE_BUILDER_PROFILES = ["human", "avian", "mammal"] as const;
export const FACE_FACINGS = ["front", "left", "right"] as const;
export const FACE_BUILDER_FACE_SHAPES = ["oval", "round", "heart", "soft-square", "long", "pear"] as const;
export const FACE_BUILDER_MARKING_IDS = ["clear", "freckles", "beauty-mark", "warpaint", "mask"] as const;
/**
 * This order is also the order of the features in a serialised face, because perFeature builds its
 * records from it.
 */
export const FACE_BUILDER_FEATURE_KEYS = ["eyebrows", "eyelashes", "eyes", "pupils", "nose", "mouth"] as const;

export type FaceBuilderProfile = (typeof FACE_BUILDER_PROFILES)[number];
export type FaceFacing = (typeof FACE_FACINGS)[number];
export type FaceShape = (typeof FACE_BUILDER_FACE_SHAPES)[number];
export type FaceMarkingId = (typeof FACE_BUILDER_MARKING_IDS)[number];
export type FaceFeatureKey = (typeof FACE_BUILDER_FEATURE_KEYS)[number];

/**
 * One letter or digit, then up to 47 more characters, so an id has 1 to 48. It can't start with a
 * hyphen.
 */
export const FACE_FEATURE_TYPE_ID_PATTERN = /^[a-z0-9][a-z0-9-]{0,47}$/;

/** A record with one entry for each feature, in the features' order. */
export function perFeature<Value>(make: (key: FaceFeatureKey) => Value): Record<FaceFeatureKey, Value> {
  return Object.fromEntries(FACE_BUILDER_FEATURE_KEYS.map((key) => [key, make(key)])) as Record<FaceFeatureKey, Value>;
}

/**
 * The lowercase check refuses capitals and converts nothing. The normalizer therefore has to
 * lower-case a color before it tests it.
 */
const color = z.string().regex(HEX_COLOR_PATTERN).lowercase();
/**
 * Both ends belong to the range: 1.18 passes and 1.19 doesn't.
 */
const stretch = between(0.82, 1.18);
const signed = between(-1, 1);
const strength = between(0, 1);
const offset = between(-0.5, 0.5);
const factor = between(0.5, 1.8);

// The order of the fields is part of the face code, and records are compared by their serialised form.
const baseSchema = z.object({
  shape: z.enum(FACE_BUILDER_FACE_SHAPES),
  skinTone: color,
  width: stretch,
  length: stretch,
});

const sculptSchema = z.object({ forehead: signed, cheekbones: signed, jaw: signed, chin: signed, asymmetry: signed });

const finishSchema = z.object({
  marking: z.enum(FACE_BUILDER_MARKING_IDS),
  markingIntensity: strength,
  /** The color of the marking, the blush and the eye shadow. */
  accentColor: color,
  blush: strength,
  eyeShadow: strength,
  lipGloss: strength,
  /** Null when both pupils have the pupils' color. */
  rightPupilColor: color.nullable(),
});

const featureSchema = z.object({
  /** An id that names no option is kept, and drawn as the feature's first option. */
  typeId: z.string().regex(FACE_FEATURE_TYPE_ID_PATTERN),
  /** An offset of 1 is 220 of the face's 512 design units. */
  offsetX: offset,
  offsetY: offset,
  scale: factor,
  scaleX: factor,
  scaleY: factor,
  /** Multiplies the distance between the two halves of a paired feature. */
  spacing: factor,
  color,
});

const profileSchema = z.enum(FACE_BUILDER_PROFILES);
const facingSchema = z.enum(FACE_FACINGS);

/** Accepts exactly what the normalizer would leave as it is. */
export const faceBuilderSettingsSchema = z
  .object({
    profile: profileSchema,
    facing: facingSchema,
    base: baseSchema,
    sculpt: sculptSchema,
    finish: finishSchema,
    features: z.object(perFeature(() => featureSchema)),
  })
  .refine(({ profile, facing }) => profile === "mammal" || facing === "front", "Only a mammal may face sideways");

/**
 * Inferred, so that a field added to a schema also becomes required in the defaults below.
 */
export type FaceBuilderSettings = z.infer<typeof faceBuilderSettingsSchema>;
export type FaceBase = z.infer<typeof baseSchema>;
export type FaceFinish = z.infer<typeof finishSchema>;
export type FaceFeatureSettings = z.infer<typeof featureSchema>;

export function isFaceBuilderSettings(value: unknown): value is FaceBuilderSettings {
  // Only the verdict is used, not the parsed copy. Fields that the schemas don't know are no
  // reason to refuse, and they stay on the value.
  return faceBuilderSettingsSchema.safeParse(value).success;
}

/**
 * Just what differs from one profile to the next. The values that all profiles share stand in
 * createDefaultFaceBuilderSettings.
 */
interface ProfileDefaults {
  shape: FaceShape;
  skinTone: string;
  accentColor: string;
  lipGloss: number;
  features: Record<FaceFeatureKey, readonly [typeId: string, color: string]>;
}

/**
 * These values have to pass the schemas themselves, with colors in lower case, because the
 * normalizer puts a default in place of a bad field without testing it.
 */
const PROFILE_DEFAULTS: Record<FaceBuilderProfile, ProfileDefaults> = {
  human: {
    shape: "oval",
    skinTone: "#efc5a7",
    accentColor: "#d7798c",
    lipGloss: 0.16,
    features: {
      eyebrows: ["brow-natural", "#4a3028"],
      eyelashes: ["lash-natural", "#2a2025"],
      eyes: ["eye-almond", "#fff8f0"],
      pupils: ["pupil-round", "#6b3f2a"],
      nose: ["nose-button", "#d8897d"],
      mouth: ["mouth-soft-smile", "#b94f67"],
    },
  },
  avian: {
    shape: "round",
    skinTone: "#f0d36b",
    accentColor: "#c05f79",
    lipGloss: 0.12,
    features: {
      eyebrows: ["brow-cute", "#6f678c"],
      eyelashes: ["lash-clear", "#302b49"],
      eyes: ["eye-oval", "#fffdf4"],
      pupils: ["pupil-large", "#3d2b70"],
      nose: ["nose-beak-soft", "#ef9f32"],
      mouth: ["mouth-beak-line", "#a64e3e"],
    },
  },
  mammal: {
    shape: "round",
    skinTone: "#d3a06f",
    accentColor: "#bd6f77",
    lipGloss: 0.1,
    features: {
      eyebrows: ["brow-cute", "#855230"],
      eyelashes: ["lash-clear", "#3a271d"],
      eyes: ["eye-oval", "#fff8e8"],
      pupils: ["pupil-large", "#744117"],
      nose: ["nose-pet", "#7a433f"],
      mouth: ["mouth-muzzle-smile", "#9f5360"],
    },
  },
};

/**
 * Has to be front for a profile other than mammal, or the schema's refinement would refuse the
 * default.
 */
export const defaultFaceFacing = (profile: FaceBuilderProfile): FaceFacing => (profile === "mammal" ? "left" : "front");

/** A new record on every call. Only a mammal takes the facing. */
export function createDefaultFaceBuilderSettings(
  profile: FaceBuilderProfile = "human",
  facing: FaceFacing = defaultFaceFacing(profile),
): FaceBuilderSettings {
  const { shape, skinTone, accentColor, lipGloss, features } = PROFILE_DEFAULTS[profile];
  // The fields stand in the order of the schemas. The normalizer writes them in that order too, so
  // a default face and its normalized copy serialise to the same text.
  return {
    profile,
    facing: profile === "mammal" ? facing : "front",
    base: { shape, skinTone, width: 1, length: 1 },
    sculpt: { forehead: 0, cheekbones: 0, jaw: 0, chin: 0, asymmetry: 0 },
    finish: {
      marking: "clear",
      markingIntensity: 0.65,
      accentColor,
      blush: 0,
      eyeShadow: 0,
      lipGloss,
      rightPupilColor: null,
    },
    features: perFeature((key) => {
      // At rest a feature has no offset and a factor of 1 throughout, so that only its type and
      // its color depend on the profile.
      const [typeId, color] = features[key];
      return { typeId, offsetX: 0, offsetY: 0, scale: 1, scaleX: 1, scaleY: 1, spacing: 1, color };
    }),
  };
}

/** Makes the normalizer of a flat record: it keeps each field that the schema accepts and takes the default for the rest. */
function normalizerOf<Shape extends Record<string, z.ZodType>>(schema: z.ZodObject<Shape>) {
  type Fields = z.infer<typeof schema>;
  return (value: unknown, defaults: Fields): Fields => {
    // Input that is no record, such as null or a number, ends up with the defaults for all fields.
    const given = membersOf(value);
    // Goes through the schema's fields and not the given ones. That drops unknown fields and fixes
    // the order, whatever order the input had.
    const entries = Object.entries(schema.shape).map(([name, test]) => {
      const field = given[name];
      // A color in capitals is kept in lower case and not lost to the default: #AABBCC becomes
      // #aabbcc. Values of another kind go to the test unchanged.
      const candidate = typeof field === "string" && HEX_COLOR_PATTERN.test(field) ? field.toLowerCase() : field;
      // Each field stands alone: with a width of 1.19 and a length of 1.1, the width falls back to
      // its default and the length stays.
      return [name, test.safeParse(candidate).success ? candidate : membersOf(defaults)[name]];
    });
    return Object.fromEntries(entries);
  };
}

/**
 * Each takes its defaults from the caller, so a section can be repaired against other values than
 * those of a profile.
 */
export const normalizeFaceBase = normalizerOf(baseSchema);
export const normalizeFaceSculpt = normalizerOf(sculptSchema);
export const normalizeFaceFinish = normalizerOf(finishSchema);
export const normalizeFaceFeature = normalizerOf(featureSchema);

/** Makes complete settings of any value at all, repairing it field by field. */
export function normalizeFaceBuilderSettings(
  value: unknown,
  defaultProfile: FaceBuilderProfile = "human",
  fallbackFacing?: FaceFacing,
): FaceBuilderSettings {
  const given = membersOf(value);
  // A failed parse has no data, so an unknown profile such as "bird" gives way to the caller's.
  const profile = profileSchema.safeParse(given.profile).data ?? defaultProfile;
  // May stay undefined. The default parameter of createDefaultFaceBuilderSettings then picks the
  // profile's own facing.
  const facing = facingSchema.safeParse(given.facing).data ?? fallbackFacing;
  // Needs the profile and the facing settled first, because the gaps are filled with this
  // profile's shapes and colors.
  const defaults = createDefaultFaceBuilderSettings(profile, facing);
  // The facing comes from the defaults and not from the input, since they have already turned a
  // human or an avian to the front: a human given as "left" comes out as "front".
  return {
    profile,
    facing: defaults.facing,
    base: normalizeFaceBase(given.base, defaults.base),
    sculpt: normalizeFaceSculpt(given.sculpt, defaults.sculpt),
    finish: normalizeFaceFinish(given.finish, defaults.finish),
    features: perFeature((key) => normalizeFaceFeature(membersOf(given.features)[key], defaults.features[key])),
  };
}
