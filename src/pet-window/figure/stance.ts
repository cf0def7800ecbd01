import { isDyingOrDead } from "../../character/overlays/conditions";
import type { AnimationState } from "../../rig/clips/clip";
import type { RigSpecies } from "../../rig/species";
import type { Point } from "../../shell/geometry";

/** How a skeletal figure takes up the stage in a state. */
export interface Stance {
  /** The scale of a figure that lies or crawls, which would not fit into the window otherwise. */
  shrink: number;
  isLying: boolean;
  /** Replaces the clip's own offsets, which are made for limbs that bend. */
  stiffOffset: Point | null;
}

const LOW_POSTURES = new Map([
  ["crawl", { shrink: 0.92, stiffOffset: { x: 3, y: 30 } }],
  ["kneel", { shrink: 0.86, stiffOffset: { x: 0, y: 52 } }],
]);
/** A stiff photo can't curl up like other figures, so it has to be smaller to fit on the sofa. */
const SLEEPING_PHOTO_SHRINK = 0.8;

export const isSleepState = (state: AnimationState) => state === "sleep" || state === "lieSleep";

export const isLowPosture = (state: AnimationState) => LOW_POSTURES.has(state);

export function stanceFor(
  state: AnimationState,
  species: RigSpecies,
  body: { isArticulated: boolean; isPhoto: boolean },
): Stance {
  const { isArticulated, isPhoto } = body;
  const isHuman = species === "human";
  if (isHuman && isSleepState(state)) {
    return { shrink: isPhoto && !isArticulated ? SLEEPING_PHOTO_SHRINK : 1, isLying: true, stiffOffset: null };
  }
  const low = isHuman ? LOW_POSTURES.get(state) : undefined;
  return {
    shrink: low && isArticulated ? low.shrink : 1,
    isLying: state === "prone" || (state === "crawl" && (isArticulated || !isHuman)) || isDyingOrDead(state),
    stiffOffset: low && !isArticulated ? low.stiffOffset : null,
  };
}
