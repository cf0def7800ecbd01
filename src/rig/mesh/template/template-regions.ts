/**
 * Tells which chains of bones may claim the vertices of a quadruped's or a bird's picture, and how
 * strongly. The binding code divides the distance by the reach, subtracts the priority and keeps
 * the lowest score, so 0.1 more priority makes up for a tenth of the reach. The order of rows
 * decides between equal scores only.
 */
export type AnimalRegion = "animal-wing" | "animal-limb" | "animal-tail" | "animal-detail" | "animal-head";

/**
 * A chain claims the vertices within its reach (in heights of the picture); of several, the nearer and the one of
 * higher priority wins. A chain may name bones that a skeleton lacks.
 */
type RegionClaim = [region: AnimalRegion, chain: string[], reach: number, priority: number];

/**
 * Near legs outrank far ones where they overlap: 0.034 from both front legs scores -0.02 for the
 * near one and 0 for the far one.
 */
export const QUADRUPED_TEMPLATE_REGIONS: readonly RegionClaim[] = [
  ["animal-limb", ["frontLegNear", "frontKneeNear", "frontPawNear", "frontToeNear"], 0.085, 0.42],
  ["animal-limb", ["frontLegFar", "frontKneeFar", "frontPawFar", "frontToeFar"], 0.085, 0.4],
  ["animal-limb", ["backLegNear", "backKneeNear", "backPawNear", "backToeNear"], 0.09, 0.42],
  ["animal-limb", ["backLegFar", "backKneeFar", "backPawFar", "backToeFar"], 0.09, 0.4],
  ["animal-tail", ["tailRoot", "tailMid", "tailTip"], 0.115, 0.36],
  ["animal-detail", ["head", "maneRoot", "maneTip"], 0.09, 0.43],
  ["animal-detail", ["spineBack", "quillRoot", "quillTip"], 0.18, 0.47],
  ["animal-detail", ["head", "earNear", "earTipNear"], 0.08, 0.48],
  ["animal-detail", ["head", "earFar", "earTipFar"], 0.075, 0.46],
  ["animal-detail", ["neck", "scarfRoot", "scarfTip"], 0.078, 0.44],
  ["animal-head", ["chest", "neck", "head", "muzzle"], 0.25, 0.2],
];

/**
 * The beak is in two rows. Where it is the nearest part of both, the detail row wins up to a
 * distance of about 0.048, and the head row beyond.
 */
export const BIRD_TEMPLATE_REGIONS: readonly RegionClaim[] = [
  ["animal-wing", ["chest", "wingL", "wingTipL", "wingFeatherL"], 0.175, 0.48],
  ["animal-wing", ["chest", "wingR", "wingTipR", "wingFeatherR"], 0.175, 0.48],
  ["animal-limb", ["root", "legL", "footL", "toeL"], 0.08, 0.46],
  ["animal-limb", ["root", "legR", "footR", "toeR"], 0.08, 0.46],
  ["animal-tail", ["root", "tailRoot", "tailTip", "tailFan"], 0.12, 0.4],
  ["animal-detail", ["head", "crestRoot", "crestTip"], 0.085, 0.5],
  ["animal-detail", ["head", "beak", "beakTip"], 0.09, 0.56],
  ["animal-detail", ["chest", "scarfRoot", "scarfTip"], 0.085, 0.46],
  ["animal-head", ["chest", "neck", "head", "beak", "beakTip"], 0.245, 0.22],
];
