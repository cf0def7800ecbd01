// The pet in either role. Its skill runs from 0 to 1; without one it takes every chance. It draws no random numbers:
// whether it pays attention follows from the record.
import { lerp } from "../../shell/numbers";
import {
  FISHING_GREEN_ZONE_LOW,
  FISHING_HOOK_RADIUS,
  HOOK_GRACE_MS,
  NET_RADIUS,
  PERFECT_DASH_FX_MS,
  TIDE_HALF_HEIGHT,
} from "./constants";
import { coarseSign, sideOf, sineOf } from "./exact-math";
import { type FishingInput, NEUTRAL_FISHING_INPUT } from "./fishing-input";
import {
  canDash,
  canHook,
  countDown,
  type FishingDuelState,
  type FishState,
  hookDistance,
  netDistance,
} from "./fishing-state";

type Move = Pick<FishingInput, "moveX" | "moveY">;

const POND_CENTER_X = 350.5;

/**
 * The share of its turns in which the pet pays attention, from the least skill to the most. Even a beginner minds most
 * pulls of the line. Even an expert angler lets the reel rest at times: until it has answered a pull, and afterwards
 * as well, the less so the better it knows its fish. Beyond 1 it never rests.
 */
const ATTENTION = { fish: [0.8, 1], surprisedRod: [0.5, 0.6], bracedRod: [0.3, 0.8], knowingRod: [0.4, 1.5] } as const;

/** After so many pulls in a round the angler knows how its fish turns. */
const FAMILIAR_PULLS = 8;
/** It then answers a pull in this share of the time. */
const FAMILIAR_DELAY = 0.1;

/** For how long a fish that broke free by a perfect dash can catch its breath, before the angler is after it again. */
const SHAKEN_MS = [4800, 2200] as const;

/** One pull in so many is answered the wrong way round. */
const PULLS_TO_A_MISTAKE = [4, 12] as const;

function attentionOf(kind: keyof typeof ATTENTION, skill: number): number {
  const [least, most] = ATTENTION[kind];
  return lerp(least, most, skill);
}

const familiarityWith = ({ pullSequence }: FishState) => Math.min(1, (pullSequence - 1) / FAMILIAR_PULLS);

function reelingShare({ fish, rod }: FishingDuelState, skill: number): number {
  if (!fish.hooked || rod.aiBraceDelayMs > 0) return attentionOf("surprisedRod", skill);
  return lerp(attentionOf("bracedRod", skill), attentionOf("knowingRod", skill), familiarityWith(fish));
}

const isAttentive = (turn: number, share: number) => turn % 100 < 100 * share;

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
  const fights =
    fish.hooked &&
    isAttentive(fish.pullSequence * 17 + state.roundIndex * 7, skill === undefined ? 1 : attentionOf("fish", skill));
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

/** The angler's attention comes and goes every tenth of a second. */
export function rodAiInput(state: FishingDuelState, skill?: number): FishingInput {
  const { fish, rod } = state;
  const turn = Math.floor(state.elapsedMs / 100) * 19 + state.roundIndex;
  const isShaken = fish.perfectDashFxMs > 0 || (!fish.hooked && rod.aiBraceDelayMs > 0);
  const attentive = !isShaken && isAttentive(turn, skill === undefined ? 1 : reelingShare(state, skill));
  return {
    ...NEUTRAL_FISHING_INPUT,
    ...(fish.hooked ? { moveX: coarseSign(rod.aiBraceX), moveY: coarseSign(rod.aiBraceY) } : rodAiApproach(state)),
    primaryHeld: attentive && rod.tension > 0,
    primaryPressed: attentive && canHook(state) && hookDistance(state) < FISHING_HOOK_RADIUS,
    abilityPressed: attentive && rod.netCooldownMs <= 0 && hookDistance(state) < NET_RADIUS * 1.28,
  };
}

/** How long the angler needs to answer a pull. Whoever turns again and again, whatever it does, surprises it no more. */
function braceDelayMs(fish: FishState, skill?: number): number {
  const delayMs = (skill === undefined ? 180 : 500 - skill * 245) + (fish.pullSequence % 3) * 20;
  return Math.round(delayMs * lerp(1, FAMILIAR_DELAY, familiarityWith(fish)));
}

/** Answers each new pull after a moment, and now and then the wrong way round. Changes the record being built. */
export function rodAiBrace({ fish, rod }: FishingDuelState, dtMs: number, skill?: number) {
  if (fish.perfectDashFxMs === PERFECT_DASH_FX_MS) rod.aiBraceDelayMs = Math.round(lerp(...SHAKEN_MS, skill ?? 1));
  else if (fish.hooked && rod.aiSeenPullSequence !== fish.pullSequence)
    rod.aiBraceDelayMs = Math.max(rod.aiBraceDelayMs, braceDelayMs(fish, skill));
  rod.aiSeenPullSequence = fish.hooked ? fish.pullSequence : -1;
  countDown(rod, dtMs, "aiBraceDelayMs");
  if (!fish.hooked) Object.assign(rod, { aiBraceX: 0, aiBraceY: 0 });
  if (!fish.hooked || rod.aiBraceDelayMs > 0) return;
  const period = Math.round(lerp(...PULLS_TO_A_MISTAKE, skill ?? 1));
  const sense = fish.pullSequence % period === period - 1 ? 1 : -1;
  rod.aiBraceX = coarseSign(fish.pullX * sense);
  rod.aiBraceY = coarseSign(fish.pullY * sense);
}
