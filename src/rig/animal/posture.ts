// What a photographed animal does with its body, whatever its build and however it stood for the photo.
import { lerp } from "../../shell/numbers";
import { LEG_NAMES, type LegName } from "./anatomy";

export interface LegPosture {
  /** Where the paw is set, forwards and upwards, in heights of the leg. */
  reach: number;
  lift: number;
  /** 1 for a leg that is held in the air, with its halves at these radians forwards of straight down. */
  raised: number;
  upper: number;
  lower: number;
}

/** Angles are radians, and a positive one raises. */
export interface BodyPosture {
  /** How far chest and rump are lowered: 1 is on the floor, with the legs folded. */
  front: number;
  back: number;
  /** Forwards, in lengths of the trunk. */
  lean: number;
  /** 0 leaves the paws where they were photographed, 1 sets them under the body. */
  gather: number;
  /** -1 to 1. */
  breath: number;
  neck: number;
  head: number;
  /** 1 lays the head on the floor. */
  chin: number;
  /** Backwards. */
  ears: number;
  tail: number;
}

export type Posture = BodyPosture & Record<LegName, LegPosture>;

/** What differs from standing as photographed. */
export type PostureChange = Partial<BodyPosture & Record<LegName, Partial<LegPosture>>>;

const STANDING_BODY: BodyPosture = {
  front: 0,
  back: 0,
  lean: 0,
  gather: 0,
  breath: 0,
  neck: 0,
  head: 0,
  chin: 0,
  ears: 0,
  tail: 0,
};
const STANDING_LEG: LegPosture = { reach: 0, lift: 0, raised: 0, upper: 0, lower: 0 };

function mix<Values extends object>(
  usual: Values,
  from: Partial<Values> | undefined,
  to: Partial<Values> | undefined,
  amount: number,
): Values {
  const keys = Object.keys(usual) as (keyof Values)[];
  return Object.fromEntries(
    keys.map((key) => [key, lerp(Number(from?.[key] ?? 0), Number(to?.[key] ?? 0), amount)]),
  ) as Values;
}

export function blendPostures(from: PostureChange, to: PostureChange, amount: number): Posture {
  const legs = LEG_NAMES.map((name) => [name, mix(STANDING_LEG, from[name], to[name], amount)]);
  return { ...mix(STANDING_BODY, from, to, amount), ...(Object.fromEntries(legs) as Record<LegName, LegPosture>) };
}
