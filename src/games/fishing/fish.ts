// The fish's part of a step. These functions change the record that the step is building.
import { clamp } from "../../shell/numbers";
import {
  DASH_COOLDOWN_MS,
  DASH_ENERGY,
  DASH_FX_MS,
  FISH_BOUNDS,
  HOOK_GRACE_MS,
  HOOK_IMMUNITY_MS,
  NET_RADIUS,
  PERFECT_DASH_FX_MS,
  PULL_COMMIT_MS,
  TIDE_HALF_HEIGHT,
  TIDE_SPEED,
} from "./constants";
import { directionOf } from "./exact-math";
import { type FishingInput, usesPrimary } from "./fishing-input";
import {
  canDash,
  countDown,
  emitFishEvent,
  type FishingDuelState,
  type FishState,
  inPerfectWindow,
  netDistance,
  type StepSpan,
} from "./fishing-state";
import { loosenSnare } from "./net";
import { braceGradeOf } from "./rod";
import type { TideSpan } from "./tide";

/** Pixels a second. */
const SWIM_SPEED = 188;
const DASH_DISTANCE = 72;
const PERFECT_DASH_ENERGY = 18;
/** The tension that a struggle drains in a second, by the angler's brace. */
const STRUGGLE_RATES = { good: 26, loose: 34, wrong: 42 };
/** A struggle along the current is this much stronger, and one against it this much weaker. */
const TIDE_STRUGGLE_SHARE = 0.08;
/** At this tension the hook slips. */
const SLIP_TENSION = 0.5;

/**
 * Every movement of the fish goes through here, so swimming, drifting and dashing all stop at the
 * bounds.
 */
function shift(fish: FishState, dx: number, dy: number) {
  fish.x = clamp(fish.x + dx, FISH_BOUNDS.left, FISH_BOUNDS.right);
  fish.y = clamp(fish.y + dy, FISH_BOUNDS.top, FISH_BOUNDS.bottom);
}

function gainEnergy(fish: FishState, amount: number) {
  fish.energy = clamp(fish.energy + amount, 0, 100);
}

/** Lets the current push the fish where no open net holds the water back. Returns the factor on its struggle. */
function drift(draft: FishingDuelState, dtMs: number, flow: TideSpan, net: StepSpan): number {
  const { fish, rod, tide } = draft;
  const inNet = netDistance(draft) <= NET_RADIUS;
  // The time in this step when current and open net coincide. It is negative when the spans don't
  // meet, hence the floor of 0 below. With 12 ms of flow and 6 ms of overlap, a fish inside the
  // net drifts for 6 ms.
  const overlapMs = Math.min(flow.activeEndMs, net.activeEndMs) - Math.max(flow.activeStartMs, net.activeStartMs);
  const blockedMs = inNet ? Math.max(0, overlapMs) : 0;
  const flowMs = Math.abs(fish.y - flow.laneY) <= TIDE_HALF_HEIGHT ? Math.max(0, flow.activeMs - blockedMs) : 0;
  shift(fish, flow.directionX * TIDE_SPEED * (flowMs / 1000), 0);

  if (tide.phase === "active" && Math.abs(fish.y - tide.laneY) <= TIDE_HALF_HEIGHT) {
    tide.netCancelled = inNet && rod.netFxMs > 0;
    tide.affectingFish = !tide.netCancelled;
    if (tide.affectingFish) tide.flowX = tide.directionX * TIDE_SPEED;
    if (tide.affectingFish && fish.hooked) tide.pullMultiplier = 1 + fish.moveX * tide.directionX * TIDE_STRUGGLE_SHARE;
  }
  // Weighted by the part of the step that the current acted: swimming straight along it gives 1.08
  // for a whole step and 1.04 for half of one, and straight against it 0.92 for a whole step.
  return 1 + fish.moveX * flow.directionX * TIDE_STRUGGLE_SHARE * (flowMs / dtMs);
}

/** A turn of more than about 50 degrees starts a new pull, which the angler has to answer. */
function turnPull(fish: FishState) {
  // For directions of length 1 the sum is the cosine of the angle between them: a turn of 45
  // degrees gives 0.71 and keeps the pull, one of 90 degrees gives 0 and replaces it. The
  // commitment keeps quick wiggles from starting a pull at every step.
  if (fish.pullCommitMs > 0 || fish.pullX * fish.moveX + fish.pullY * fish.moveY >= 0.62) return;
  fish.pullX = fish.moveX;
  fish.pullY = fish.moveY;
  fish.pullCommitMs = PULL_COMMIT_MS;
  // The angler AI recognises a new pull by this number, and takes its delay and its mistakes from
  // it.
  fish.pullSequence++;
}

function dash(draft: FishingDuelState, struggles: boolean, nearNet: boolean) {
  const { fish, rod } = draft;
  // Settled before the tension changes below.
  const perfect = struggles && inPerfectWindow(draft);
  shift(fish, fish.moveX * DASH_DISTANCE, fish.moveY * DASH_DISTANCE);
  fish.energy -= perfect ? PERFECT_DASH_ENERGY : DASH_ENERGY;
  Object.assign(fish, {
    dashCooldownMs: DASH_COOLDOWN_MS,
    dashFxMs: DASH_FX_MS,
    dashDirectionX: fish.moveX,
    dashDirectionY: fish.moveY,
  });

  // A perfect dash can bring the tension to 0, and stepFish then releases the fish in the same
  // step. The floor of 4 lies above the slip tension, so an ordinary dash can't free the fish by
  // itself. From 60, the results are 10 for a perfect dash, 38 for an ordinary one and 52 within
  // the grace.
  if (perfect) rod.tension = Math.max(0, rod.tension - 50);
  else if (fish.hooked) rod.tension = Math.max(4, rod.tension - (fish.hookedMs < HOOK_GRACE_MS ? 8 : 22));
  if (nearNet) loosenSnare(draft, 180);

  emitFishEvent(draft, "fish-dash");
  if (!perfect) return;
  // rodAiBrace spots a fresh perfect dash by this exact starting value, so nothing may count it
  // down before the AI has seen it.
  fish.perfectDashFxMs = PERFECT_DASH_FX_MS;
  fish.perfectDashCount++;
  emitFishEvent(draft, "perfect-dash");
}

/** A fish that lacks the energy struggles with a share of its strength. */
function struggle({ fish, rod }: FishingDuelState, tideFactor: number, seconds: number) {
  const cost = 7 * seconds;
  // With 0.05 energy left and a cost of 0.1, the struggle has half its strength and uses up what
  // remains.
  const share = Math.min(1, fish.energy / cost);
  gainEnergy(fish, -(cost * share));
  fish.struggling = share > 0.12;
  rod.tension = Math.max(0, rod.tension - STRUGGLE_RATES[braceGradeOf(rod)] * tideFactor * share * seconds);
}

function releaseFish(draft: FishingDuelState) {
  const { fish, rod } = draft;
  fish.escapeCount++;
  Object.assign(fish, {
    hooked: false,
    hookImmunityMs: HOOK_IMMUNITY_MS,
    struggling: false,
    hookedMs: 0,
    pullCommitMs: 0,
  });
  Object.assign(rod, { tension: 0, reeling: false, braceQuality: 0, goodBraceMs: 0, linePulseMs: 350 });
  emitFishEvent(draft, "fish-escaped");
}

/**
 * Runs one step in a fixed order: swim, drift, timers, pull, dash, then struggle or rest. The step
 * must be longer than 0 ms, because shares of it are found by dividing by dtMs.
 */
export function stepFish(draft: FishingDuelState, input: FishingInput, dtMs: number, flow: TideSpan, net: StepSpan) {
  const { fish, rod } = draft;
  const seconds = dtMs / 1000;
  const move = directionOf(input.moveX, input.moveY);
  const moves = move.x !== 0 || move.y !== 0;
  const slowed = !fish.hooked && net.activeMs > 0 && netDistance(draft) <= NET_RADIUS * 1.12;
  // A free fish swims 188 pixels a second, a hooked one about 109, and one in the net's reach for
  // the whole step about 135. The two brakes never combine, as only a free fish is slowed.
  const speed = SWIM_SPEED * (fish.hooked ? 0.58 : 1) * (1 - (1 - 0.72) * (slowed ? net.activeMs / dtMs : 0));
  fish.moveX = move.x;
  fish.moveY = move.y;
  shift(fish, move.x * speed * seconds, move.y * speed * seconds);
  const tideFactor = drift(draft, dtMs, flow, net);

  // Runs before the dash and the release, so the timers that those set keep their full length
  // until the next step.
  countDown(
    fish,
    dtMs,
    "dashCooldownMs",
    "dashFxMs",
    "perfectDashFxMs",
    "netEscapeFxMs",
    "hookImmunityMs",
    "pullCommitMs",
  );
  fish.struggling = false;
  if (fish.hooked) fish.hookedMs += dtMs;
  // Only a moving fish can turn: without a direction the comparison would yield 0 and start a pull
  // that leads nowhere.
  if (fish.hooked && moves) turnPull(fish);
  if (input.secondaryPressed && moves && canDash(draft)) dash(draft, usesPrimary(input), slowed);

  if (!fish.hooked) return gainEnergy(fish, (fish.hookImmunityMs > 0 ? 6 : 17) * seconds);
  // Catches a dash that has just emptied the meter. Returning here keeps the escape from being
  // counted a second time by the check at the end, which serves the struggle.
  if (rod.tension <= SLIP_TENSION) return releaseFish(draft);
  if (usesPrimary(input)) struggle(draft, tideFactor, seconds);
  else gainEnergy(fish, 7 * seconds);
  if (rod.tension <= SLIP_TENSION) releaseFish(draft);
}
