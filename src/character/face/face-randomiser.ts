/*
 * Makes a random variation of a face, the stronger the higher the intensity. The settings are
 * normalized, then features, head and finish are drawn in that order from one source, and the
 * result is normalized again. Locked parts are copied and draw nothing. The order of the draws is
 * part of the behavior: moving a property or a condition gives other faces for the same seed.
 */
import { clamp01 } from "../../shell/numbers";
import { FACE_BASE_TONES } from "./base-tones";
import { allowedFeatureOptionIds } from "./face-options";
import { FACE_ACCENT_PALETTES, FACE_FEATURE_PALETTES } from "./face-palettes";
import {
  FACE_BUILDER_FACE_SHAPES,
  FACE_BUILDER_MARKING_IDS,
  type FaceBuilderSettings,
  type FaceFeatureKey,
  type FaceFeatureSettings,
  type FaceFinish,
  normalizeFaceBuilderSettings,
  perFeature,
} from "./face-settings";

export interface RandomiseOptions {
  /** 0..1: how far the new face may stray. */
  intensity?: number;
  /**
   * Locking a feature also shifts the draws of whatever comes after it, so the unlocked rest
   * differs from an unlocked run with the same seed.
   */
  lockedFeatures?: ReadonlySet<FaceFeatureKey>;
  /** Keeps the base and the sculpt. */
  lockBase?: boolean;
  /**
   * The finish is drawn last, so this lock leaves the draws of the other parts as they are.
   */
  lockFinish?: boolean;
}

/** From this intensity on, the colors of skin and features change too. */
const RECOLORING_INTENSITY = 0.45;

/** Every method draws exactly once, so that a seeded source always gives the same face. */
class Dice {
  constructor(readonly roll: () => number) {}

  pick<Entry>(list: readonly Entry[]): Entry {
    // The minimum catches a roll of exactly 1, which over eight entries would give index 8, one
    // past the end.
    return list[Math.min(list.length - 1, Math.floor(this.roll() * list.length))]!;
  }

  around(center: number, amplitude: number): number {
    // A roll of 0.75 around 1 with an amplitude of 0.1 gives 1.05; 0.5 gives the center.
    return center + (this.roll() - 0.5) * 2 * amplitude;
  }
}

function randomFeature(
  face: FaceBuilderSettings,
  key: FaceFeatureKey,
  dice: Dice,
  intensity: number,
): FaceFeatureSettings {
  // Never falls to zero, so sizes vary a little even at intensity 0. At 0.65 it is about 0.117, a
  // scale between 0.883 and 1.117.
  const sizeAmplitude = 0.055 + 0.095 * intensity;
  const palette = FACE_FEATURE_PALETTES[face.profile][key];
  return {
    typeId: dice.pick(allowedFeatureOptionIds(face.profile, key)),
    offsetX: dice.around(0, 0.025 + 0.075 * intensity),
    offsetY: dice.around(0, 0.02 + 0.06 * intensity),
    scale: dice.around(1, sizeAmplitude),
    scaleX: dice.around(1, 0.78 * sizeAmplitude),
    scaleY: dice.around(1, 0.78 * sizeAmplitude),
    spacing: dice.around(1, 0.7 * sizeAmplitude),
    color: intensity >= RECOLORING_INTENSITY ? dice.pick(palette) : face.features[key].color,
  };
}

function randomHead(
  { profile, base }: FaceBuilderSettings,
  dice: Dice,
  intensity: number,
): Pick<FaceBuilderSettings, "base" | "sculpt"> {
  // Width, length and sculpt go to 1 and 0 as the intensity goes to 0, whatever the face had
  // before, while the shape is drawn at any intensity.
  return {
    base: {
      shape: dice.pick(FACE_BUILDER_FACE_SHAPES),
      skinTone: intensity >= RECOLORING_INTENSITY ? dice.pick(FACE_BASE_TONES[profile]).color : base.skinTone,
      width: dice.around(1, 0.08 * intensity),
      length: dice.around(1, 0.08 * intensity),
    },
    sculpt: {
      forehead: dice.around(0, 0.58 * intensity),
      cheekbones: dice.around(0, 0.6 * intensity),
      jaw: dice.around(0, 0.6 * intensity),
      chin: dice.around(0, 0.55 * intensity),
      asymmetry: dice.around(0, 0.21 * intensity),
    },
  };
}

function randomFinish(face: FaceBuilderSettings, dice: Dice, intensity: number): FaceFinish {
  // A copy, so the given face keeps its finish; fields whose threshold isn't reached keep their
  // present value.
  const finish = { ...face.finish };
  if (intensity >= 0.72) finish.marking = dice.pick(FACE_BUILDER_MARKING_IDS);
  if (intensity >= 0.42) finish.markingIntensity = 0.3 + 0.55 * dice.roll();
  if (intensity >= 0.54) finish.accentColor = dice.pick(FACE_ACCENT_PALETTES[face.profile]);
  if (intensity >= 0.38) finish.blush = dice.roll() * (0.16 + 0.58 * intensity);
  if (intensity >= 0.48) finish.eyeShadow = dice.roll() * (0.1 + 0.54 * intensity);
  if (intensity >= 0.4) finish.lipGloss = 0.08 + dice.roll() * (0.12 + 0.48 * intensity);
  if (intensity >= 0.86) {
    // About a third of the draws give the right pupil its own color; the others reset it to null.
    // This takes one or two draws.
    finish.rightPupilColor = dice.roll() > 0.68 ? dice.pick(FACE_FEATURE_PALETTES[face.profile].pupils) : null;
  }
  return finish;
}

/** Proposes a new face of the same profile and facing. `random` answers uniformly in [0, 1). */
export function randomizeFaceBuilder(
  settings: unknown,
  random: () => number,
  options: RandomiseOptions = {},
): FaceBuilderSettings {
  const face = normalizeFaceBuilderSettings(settings);
  const intensity = clamp01(options.intensity ?? 0.65);
  const dice = new Dice(random);
  const features = perFeature((key) =>
    options.lockedFeatures?.has(key) ? face.features[key] : randomFeature(face, key, dice, intensity),
  );
  // The empty object lets the base and sculpt of `face` show through when everything is merged.
  const head = options.lockBase ? {} : randomHead(face, dice, intensity);
  const finish = options.lockFinish ? face.finish : randomFinish(face, dice, intensity);
  return normalizeFaceBuilderSettings({ ...face, ...head, finish, features });
}
