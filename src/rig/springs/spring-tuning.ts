/*
 * Supplies the numbers that make each bone swing in its own way. `SpringBones.register` takes the
 * driver and the lag limit from the links, while `createSpringBones` gets stiffness, damping and
 * mass from `tuneSpring`, which scales the rig's settings by factors for the kind of bone. Drivers
 * are read from the incoming pose, so in a chain such as the tail a spring chases its driver's
 * posed rotation, not the driver's own lagging value.
 */
import { type SecondaryMotionSettings, SPRING_APPENDAGE_BONES, SPRING_TRUNK_BONES } from "./secondary-motion";

export interface SpringConfiguration {
  /**
   * Pull per radian of lag: 120 at a lag of 0.3 and mass 1 accelerates the spring by 36 radians
   * per second squared.
   */
  stiffness: number;
  /**
   * Brakes in proportion to velocity; too little lets the bone swing past its target for longer.
   */
  damping: number;
  /**
   * Divides both pull and braking, so it must not be zero.
   */
  mass: number;
}

/**
 * Fills in whatever `register` is not told, and matches the stiffness and damping of the default
 * settings.
 */
export const DEFAULT_SPRING: SpringConfiguration = { stiffness: 120, damping: 8, mass: 1 };

/** Radians. */
export const DEFAULT_LAG_LIMIT = 0.42;

/** The bone whose rotation a spring chases (its own when none is named), and the most that it may lag, in radians. */
export const SPRING_LINKS: Record<string, { driver?: string; limit: number }> = {
  head: { limit: 0.2 },
  tailRoot: { driver: "spineBack", limit: 0.26 },
  tailMid: { driver: "tailRoot", limit: 0.38 },
  tailTip: { driver: "tailMid", limit: 0.48 },
  earNear: { driver: "head", limit: 0.28 },
  earFar: { driver: "head", limit: 0.28 },
  maneRoot: { driver: "head", limit: 0.32 },
  maneTip: { driver: "maneRoot", limit: 0.42 },
  quillRoot: { driver: "spineBack", limit: 0.2 },
  quillTip: { driver: "quillRoot", limit: 0.3 },
  crestRoot: { driver: "head", limit: 0.32 },
  crestTip: { driver: "crestRoot", limit: 0.42 },
  wingL: { driver: "chest", limit: 0.24 },
  wingR: { driver: "chest", limit: 0.24 },
  forearmL: { driver: "armL", limit: 0.28 },
  forearmR: { driver: "armR", limit: 0.28 },
  handL: { driver: "forearmL", limit: 0.36 },
  handR: { driver: "forearmR", limit: 0.36 },
  wingTipL: { driver: "wingL", limit: 0.36 },
  wingTipR: { driver: "wingR", limit: 0.36 },
  footL: { limit: 0.22 },
  footR: { limit: 0.22 },
  hairRootL: { driver: "head", limit: 0.42 },
  hairTipL: { driver: "head", limit: 0.42 },
  hairRootR: { driver: "head", limit: 0.42 },
  hairTipR: { driver: "head", limit: 0.42 },
  coatTailL: { driver: "spineLow", limit: 0.42 },
  coatHemL: { driver: "spineLow", limit: 0.42 },
  coatTailR: { driver: "spineLow", limit: 0.42 },
  coatHemR: { driver: "spineLow", limit: 0.42 },
  scarfRoot: { driver: "neck", limit: 0.18 },
  scarfMid: { driver: "neck", limit: 0.3 },
  scarfTip: { driver: "neck", limit: 0.42 },
  clavicleL: { limit: 0.14 },
  clavicleR: { limit: 0.14 },
  shoulderL: { limit: 0.14 },
  shoulderR: { limit: 0.14 },
};

/** Stiffness and damping are factors on the rig's own settings. */
const SCARF_FACTORS: Record<string, SpringConfiguration> = {
  scarfRoot: { stiffness: 0.92, damping: 0.82, mass: 0.8 },
  scarfMid: { stiffness: 0.68, damping: 0.68, mass: 0.88 },
  scarfTip: { stiffness: 0.48, damping: 0.56, mass: 0.96 },
};

/**
 * The scarf must be looked up first, because its bones are also in the appendage list and would
 * otherwise all get the same factors. The last case serves bones in neither list, such as
 * `spine1`, which settings may still name; they take the rig's values unchanged.
 */
function factorsFor(boneId: string): SpringConfiguration {
  const scarf = SCARF_FACTORS[boneId];
  if (scarf) return scarf;
  // The default settings of 120 and 8 become 80 and 5 here.
  if (SPRING_APPENDAGE_BONES.includes(boneId)) return { stiffness: 2 / 3, damping: 0.625, mass: 0.8 };
  // The default settings become 150 and 10.
  if (SPRING_TRUNK_BONES.includes(boneId)) return { stiffness: 1.25, damping: 1.25, mass: 1.2 };
  return { stiffness: 1, damping: 1, mass: 1 };
}

/**
 * Mass comes from the factors alone, as the settings have none. With the default settings
 * `scarfTip` gets stiffness 0.48 · 120 = 57.6, damping 0.56 · 8 = 4.48 and mass 0.96, so it trails
 * more loosely than `scarfRoot` with 110.4 and 6.56.
 */
export function tuneSpring(boneId: string, settings: SecondaryMotionSettings): SpringConfiguration {
  const { stiffness, damping, mass } = factorsFor(boneId);
  return { stiffness: stiffness * settings.stiffness, damping: damping * settings.damping, mass };
}
