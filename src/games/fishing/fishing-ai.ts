// The pet in either role. Its skill runs from 0 to 1; without one it takes every chance. It draws no random numbers:
// whether it pays attention follows from the record.
import { lerp } from "../../shell/numbers";
import { FISHING_GREEN_ZONE_LOW, FISHING_HOOK_RADIUS, HOOK_GRACE_MS, NET_RADIUS, TIDE_HALF_HEIGHT } from "./constants";
import { coarseSign, sideOf, sineOf } from "./exact-math";
import { type FishingInput, NEUTRAL_FISHING_INPUT } from "./fishing-input";
import {
  canDash,
  canHook,
  countDown,
  type FishingDuelState,
  type FishingRole,
  hookDistance,
  netDistance,
} from "./fishing-state";

type Move = Pick<FishingInput, "moveX" | "moveY">;

const POND_CENTER_X = 350.5;

/** Even a beginner minds most pulls of the line, and even an expert angler lets the reel rest at times. */
const ATTENTION = { fish: [0.8, 1], rod: [0.2, 0.6] } as const;

/** How long the angler still rests at times after its answer to a pull. Then it only reels, until the next pull. */
const SETTLING_MS = 900;

function isAttentive(role: FishingRole, turn: number, skill?: number): boolean {
  const [least, most] = ATTENTION[role];
  return skill === undefined || turn % 100 < 100 * lerp(least, most, skill);
}

/** A free fish makes for a current that carries it away from the hook. */
function rideCurrent(state: FishingDuelState): Move | undefined {
  const { fish, rod, tide } = state;
  const inNet = rod.netFxMs > 0 && netDistance(state) <= NET_RADIUS;
  const toLane = tide.laneY - fish.y;
  if (fish.hooked || inNet || tide.phase !== "active" || (fish.x - rod.hookX) * tide.directionX <= 12) return;
  if (Math.abs(toLane) <= TIDE_HALF_HEIGHT) return { moveX: sideOf(tide.directionX), moveY: 0 };
  if (Math.abs(toLane) <= 110) return { moveX: 0, moveY: sideOf(toLane) };
}

function fleeHook({ fish, rod, elapsedMs }: FishingDuelState): Move {
  const dx = fish.x - rod.hookX;
  const dy = fish.y - rod.hookY;
  const toOpenWater = fish.hooked || fish.x > POND_CENTER_X ? -1 : 1;
  return {
    moveX: Math.abs(dx) > 10 ? sideOf(dx) : toOpenWater,
    moveY: Math.abs(dy) > 14 ? sideOf(dy) : coarseSign(sineOf(elapsedMs / 520)),
  };
}

/** The fish either fights or idles for the whole of a pull. */
export function fishAiInput(state: FishingDuelState, skill?: number): FishingInput {
  const { fish, rod } = state;
  const fights = fish.hooked && isAttentive("fish", fish.pullSequence * 17 + state.roundIndex * 7, skill);
  return {
    ...NEUTRAL_FISHING_INPUT,
    ...(rideCurrent(state) ?? fleeHook(state)),
    primaryHeld: fights && fish.energy > 34 && rod.tension < 82,
    secondaryPressed:
      fights && canDash(state) && fish.hookedMs >= HOOK_GRACE_MS && rod.tension >= FISHING_GREEN_ZONE_LOW,
  };
}

function rodAiApproach({ fish, rod }: FishingDuelState): Move {
  const dx = fish.x - rod.hookX;
  const dy = fish.y - rod.hookY;
  if (Math.abs(dx) > Math.abs(dy)) return { moveX: sideOf(dx), moveY: 0 };
  return { moveX: 0, moveY: Math.abs(dy) > 3 ? sideOf(dy) : 0 };
}

/** The angler's attention comes and goes every tenth of a second. A fish that pulls only one way gets no such rest. */
export function rodAiInput(state: FishingDuelState, skill?: number): FishingInput {
  const { fish, rod } = state;
  const attentive = isAttentive("rod", Math.floor(state.elapsedMs / 100) * 19 + state.roundIndex, skill);
  return {
    ...NEUTRAL_FISHING_INPUT,
    ...(fish.hooked ? { moveX: coarseSign(rod.aiBraceX), moveY: coarseSign(rod.aiBraceY) } : rodAiApproach(state)),
    primaryHeld: (attentive || (fish.hooked && rod.aiBraceDelayMs === 0)) && rod.tension > 0,
    primaryPressed: attentive && canHook(state) && hookDistance(state) < FISHING_HOOK_RADIUS,
    abilityPressed: attentive && rod.netCooldownMs <= 0 && hookDistance(state) < NET_RADIUS * 1.28,
  };
}

/** Answers each new pull after a moment, and now and then the wrong way round. Changes the record being built. */
export function rodAiBrace({ fish, rod }: FishingDuelState, dtMs: number, skill?: number) {
  if (!fish.hooked) {
    Object.assign(rod, { aiSeenPullSequence: -1, aiBraceDelayMs: 0, aiBraceX: 0, aiBraceY: 0 });
    return;
  }
  if (rod.aiSeenPullSequence !== fish.pullSequence) {
    rod.aiSeenPullSequence = fish.pullSequence;
    rod.aiBraceDelayMs =
      (skill === undefined ? 180 : Math.round(500 - skill * 245)) + (fish.pullSequence % 3) * 20 + SETTLING_MS;
  }
  countDown(rod, dtMs, "aiBraceDelayMs");
  if (rod.aiBraceDelayMs > SETTLING_MS) return;
  const period = Math.round(18 - (skill ?? 1) * 13);
  const sense = fish.pullSequence % period === period - 1 ? 1 : -1;
  rod.aiBraceX = coarseSign(fish.pullX * sense);
  rod.aiBraceY = coarseSign(fish.pullY * sense);
}
