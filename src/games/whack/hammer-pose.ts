import { lerp } from "../../shell/numbers";
import { STRIKES } from "./hammer";
import type { WhackHammer } from "./whack-state";

/** The tip of the hammer's tail, from the aimed hole's middle, and its turn about that tip in degrees. */
export interface HammerPose {
  x: number;
  y: number;
  angle: number;
}

const REST: HammerPose = { x: 86, y: -18, angle: -12 };
const STRUCK: HammerPose = { x: 84, y: -80, angle: -86 };

/** The raised pose, and the shares of the swing at which the wind-up, the blow and the pause on the hole end. */
const SWINGS = {
  quick: { raised: { x: 90, y: -34, angle: 16 }, windUp: 0.13, blow: 0.35, hold: 0.47 },
  heavy: { raised: { x: 96, y: -48, angle: 34 }, windUp: 0.22, blow: 0.36, hold: 0.5 },
};

const between = (from: HammerPose, to: HammerPose, amount: number): HammerPose => ({
  x: lerp(from.x, to.x, amount),
  y: lerp(from.y, to.y, amount),
  angle: lerp(from.angle, to.angle, amount),
});

/** The time from a strike until the hammer is seen to land. */
export const landingMs = (kind: WhackHammer["swingKind"]) => STRIKES[kind].swingMs * SWINGS[kind].blow;

export function hammerPose({ swingMs, swingKind }: WhackHammer): HammerPose {
  const { raised, windUp, blow, hold } = SWINGS[swingKind];
  const progress = 1 - swingMs / STRIKES[swingKind].swingMs;
  if (progress < windUp) return between(REST, raised, Math.sin((progress / windUp) * (Math.PI / 2)));
  if (progress < blow) return between(raised, STRUCK, ((progress - windUp) / (blow - windUp)) ** 3);
  if (progress < hold) return STRUCK;
  return between(STRUCK, REST, (1 - Math.cos(((progress - hold) / (1 - hold)) * Math.PI)) / 2);
}
