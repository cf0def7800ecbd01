// The angler's part of a step. These functions change the record that the step is building.
import { clamp } from "../../shell/numbers";
import {
  FISH_BOUNDS,
  GOOD_BRACE,
  HOOK_BOUNDS,
  HOOK_MISS_MS,
  NET_COOLDOWN_MS,
  NET_WINDUP_MS,
  PULL_COMMIT_MS,
} from "./constants";
import { directionOf, lengthOf } from "./exact-math";
import { type FishingInput, usesPrimary } from "./fishing-input";
import { canHook, countDown, emitRodEvent, type FishingDuelState, type RodState } from "./fishing-state";

/** Pixels a second. */
const HOOK_SPEED = 220;
/**
 * Pixels a second towards the right bound. The grade of the brace changes the tension but not this
 * speed.
 */
const REEL_SPEED = 42;
/** Tension a second. */
const REEL_RATES = { good: 46, loose: 38, wrong: 22 };
/**
 * Tension lost a second, only while the angler isn't reeling and the fish isn't struggling.
 */
const SLACK_RATE = 4;
/** How long a good brace must hold against a struggle to earn its reward, once for each pull. */
const BRACE_REWARD_MS = 480;

export function braceGradeOf({ braceQuality }: RodState): "good" | "loose" | "wrong" {
  if (braceQuality >= GOOD_BRACE) return "good";
  return braceQuality <= -GOOD_BRACE ? "wrong" : "loose";
}

/** Does nothing to a fish that has only just escaped. */
export function hookFish(draft: FishingDuelState) {
  const { fish, rod } = draft;
  if (fish.hookImmunityMs > 0) return;
  // A fish that is still pulls to the left, so the pull always has a direction for `fight` to
  // measure the brace against.
  const swims = fish.moveX !== 0 || fish.moveY !== 0;
  fish.hooked = true;
  fish.hookedMs = 0;
  fish.pullX = swims ? fish.moveX : -1;
  fish.pullY = swims ? fish.moveY : 0;
  fish.pullCommitMs = PULL_COMMIT_MS;
  // The new number, with the -1 below, lets `rewardBrace` pay out again for this pull.
  fish.pullSequence++;
  fish.netSnareMs = 0;
  rod.tension = Math.max(16, rod.tension);
  rod.braceRewardedPullSequence = -1;
  rod.goodBraceMs = 0;
  rod.linePulseMs = 440;
  emitRodEvent(draft, "hooked");
}

function hunt(draft: FishingDuelState, input: FishingInput, seconds: number) {
  const { fish, rod } = draft;
  const move = directionOf(input.moveX, input.moveY);
  Object.assign(rod, { braceX: 0, braceY: 0, braceQuality: 0, goodBraceMs: 0 });
  rod.hookX = clamp(rod.hookX + move.x * HOOK_SPEED * seconds, HOOK_BOUNDS.left, HOOK_BOUNDS.right);
  rod.hookY = clamp(rod.hookY + move.y * HOOK_SPEED * seconds, HOOK_BOUNDS.top, HOOK_BOUNDS.bottom);

  // A held button counts too, so holding it out of reach gives another miss each time the cooldown
  // runs out.
  if (usesPrimary(input) && canHook(draft)) hookFish(draft);
  else if (usesPrimary(input) && rod.hookCooldownMs <= 0) {
    rod.hookCooldownMs = HOOK_MISS_MS;
    rod.hookMissFxMs = HOOK_MISS_MS;
    emitRodEvent(draft, "hook-missed");
  }

  // `hookFish` may have run just above, so `hooked` is read again here. The net stays where the
  // hook was at the cast, and `advanceNet` opens it once the windup has run down.
  if (!fish.hooked && input.abilityPressed && rod.netCooldownMs <= 0) {
    Object.assign(rod, {
      netCooldownMs: NET_COOLDOWN_MS,
      netWindupMs: NET_WINDUP_MS,
      netFxMs: 0,
      netX: rod.hookX,
      netY: rod.hookY,
    });
    emitRodEvent(draft, "net-cast");
  }
}

function fight({ fish, rod }: FishingDuelState, input: FishingInput, seconds: number) {
  const brace = directionOf(input.moveX, input.moveY);
  const lengths = lengthOf(brace.x, brace.y) * lengthOf(fish.pullX, fish.pullY);
  Object.assign(rod, { hookX: fish.x, hookY: fish.y, braceX: brace.x, braceY: brace.y });
  // The cosine between the brace and the opposite of the pull. A pull of (-1, 0) against a brace
  // of (1, 0) gives 1, and a brace of (-1, 0) gives -1. Without a brace the product of lengths is
  // 0, and the quality is 0 instead of a division by zero.
  rod.braceQuality = lengths ? clamp((brace.x * -fish.pullX + brace.y * -fish.pullY) / lengths, -1, 1) : 0;

  rod.reeling = usesPrimary(input);
  // Half a second of reeling adds 23 tension with a good brace and 11 with a wrong one, and moves
  // the fish 21 pixels either way.
  if (rod.reeling) {
    rod.tension = clamp(rod.tension + REEL_RATES[braceGradeOf(rod)] * seconds, 0, 100);
    fish.x = clamp(fish.x + REEL_SPEED * seconds, FISH_BOUNDS.left, FISH_BOUNDS.right);
  } else if (!fish.struggling) rod.tension = Math.max(0, rod.tension - SLACK_RATE * seconds);
}

function rewardBrace(draft: FishingDuelState, dtMs: number) {
  const { fish, rod } = draft;
  // One step without reeling, struggle or good brace sets the time back to 0, so the hold must be
  // unbroken.
  rod.goodBraceMs = rod.reeling && fish.struggling && braceGradeOf(rod) === "good" ? rod.goodBraceMs + dtMs : 0;
  if (rod.goodBraceMs < BRACE_REWARD_MS || rod.braceRewardedPullSequence === fish.pullSequence) return;
  rod.tension = clamp(rod.tension + 5, 0, 100);
  rod.braceRewardedPullSequence = fish.pullSequence;
  rod.braceCount++;
  rod.linePulseMs = 360;
  emitRodEvent(draft, "brace-perfect");
}

/**
 * Timers run down before the input is read, so a cooldown that ends in this step no longer blocks
 * it. `reeling` is cleared first because only `fight` sets it again.
 */
export function stepRod(draft: FishingDuelState, input: FishingInput, dtMs: number) {
  draft.rod.reeling = false;
  countDown(draft.rod, dtMs, "netCooldownMs", "hookCooldownMs", "hookMissFxMs", "linePulseMs");
  if (!draft.fish.hooked) hunt(draft, input, dtMs / 1000);
  // A fish that was hooked just now is reeled in the same step.
  if (draft.fish.hooked) {
    fight(draft, input, dtMs / 1000);
    rewardBrace(draft, dtMs);
  }
}
