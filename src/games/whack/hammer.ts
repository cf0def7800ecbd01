// The hammer's buttons: primary strikes quickly, secondary strikes heavily, ability scans for the mole.

import type { PlayerId } from "../host/session/participants";
import { findPlayerForRole } from "../kit/dual-roles";
import type { PlayerInput } from "../kit/player-input";
import { isHole, stepHoleIndex, strikeArea, type WhackStrikeKind } from "./holes";
import { addWhackPoints, countDown, emit, farthestHoleFrom, type WhackDuelState } from "./whack-state";

/**
 * Recovery counts from the start of the strike, as the swing does. A quick strike therefore leaves
 * 170 ms between the end of its swing and the next strike.
 */
export const STRIKES = {
  quick: { swingMs: 260, recoveryMs: 430, decoyPoints: 60 },
  heavy: { swingMs: 390, recoveryMs: 690, decoyPoints: 40 },
};
export const HEAVY_COOLDOWN_MS = 4800;
export const SCAN_COOLDOWN_MS = 6300;
export const DECOY_PENALTY = 20;
/**
 * Added to the strike's own recovery, so a quick strike on a decoy blocks the next one for 430 +
 * 320 = 750 ms.
 */
const DECOY_RECOVERY_MS = 320;
const SCAN_MS = 920;
const AIM_LOCK_MS = 105;
const INVULNERABLE_MS = 760;

/**
 * A quick hit earns 100 at combo 0, 115 at combo 1 and 160 from combo 4 on. A heavy hit earns 70
 * whatever the combo.
 */
const hitPoints = (kind: WhackStrikeKind, combo: number) => (kind === "heavy" ? 70 : 100 + Math.min(60, 15 * combo));

function hitMole(draft: WhackDuelState, actorId: PlayerId, strikeKind: WhackStrikeKind) {
  const { hammer } = draft;
  // Taken before the combo goes up, so the first quick hit counts as combo 0.
  const points = hitPoints(strikeKind, hammer.combo);
  addWhackPoints(draft, actorId, points);
  draft.scores[actorId].hits++;
  // A heavy hit neither raises the combo nor ends it.
  if (strikeKind === "quick") hammer.combo++;
  // The mole is sent far from the aimed hole, which need not be the hole where it was hit.
  const holeIndex = farthestHoleFrom(draft, hammer.aimHoleIndex);
  Object.assign(draft.mole, { holeIndex, surfaced: false, surfacedMs: 0, invulnerableMs: INVULNERABLE_MS });
  emit(draft, { type: "hammer-hit", actorId, holeIndex: hammer.aimHoleIndex, points, strikeKind });
}

function hitDecoy(draft: WhackDuelState, player: PlayerId, holeIndex: number, strikeKind: WhackStrikeKind) {
  const trickster = findPlayerForRole(draft.roles, "mole");
  const points = STRIKES[strikeKind].decoyPoints;
  addWhackPoints(draft, trickster, points);
  draft.scores[trickster].tricks++;
  addWhackPoints(draft, player, -DECOY_PENALTY);
  // Adds to the recovery that the strike has just set, so that must be set first.
  draft.hammer.actionCooldownMs += DECOY_RECOVERY_MS;
  Object.assign(draft.mole, { decoyHoleIndex: null, decoyMs: 0 });
  emit(draft, { type: "decoy-hit", actorId: trickster, holeIndex, points, strikeKind });
}

function resolveHammerStrike(draft: WhackDuelState, player: PlayerId, strikeKind: WhackStrikeKind) {
  const { hammer, mole } = draft;
  const { swingMs, recoveryMs } = STRIKES[strikeKind];
  Object.assign(hammer, { swingKind: strikeKind, swingMs, actionCooldownMs: recoveryMs });
  const area = strikeArea(hammer.aimHoleIndex, strikeKind);
  // The mole is tested before the decoy. If both are in the area, only the mole is hit and the
  // decoy stays.
  if (mole.surfaced && mole.invulnerableMs === 0 && area.includes(mole.holeIndex)) {
    return hitMole(draft, player, strikeKind);
  }
  // Striking a decoy counts as a miss as well and ends the combo.
  draft.scores[player].misses++;
  hammer.combo = 0;
  const decoy = area.find((hole) => hole === mole.decoyHoleIndex);
  if (decoy !== undefined) hitDecoy(draft, player, decoy, strikeKind);
  else emit(draft, { type: "hammer-miss", actorId: player, holeIndex: hammer.aimHoleIndex, strikeKind });
}

function aim({ hammer }: WhackDuelState, input: PlayerInput) {
  const next = stepHoleIndex(hammer.aimHoleIndex, input.moveX, input.moveY);
  // A hole given directly takes effect at once, without waiting for the move cooldown or starting
  // it. Stepping by direction moves at most once in 105 ms.
  if (isHole(input.targetHoleIndex)) {
    hammer.aimHoleIndex = input.targetHoleIndex;
  } else if (hammer.moveCooldownMs === 0 && next !== hammer.aimHoleIndex) {
    hammer.aimHoleIndex = next;
    hammer.moveCooldownMs = AIM_LOCK_MS;
  }
}

export function stepHammer(draft: WhackDuelState, player: PlayerId, input: PlayerInput, elapsedMs: number) {
  const { hammer } = draft;
  // Timers run down before the buttons are read, so an action whose cooldown ends in this step can
  // be used in it.
  countDown(
    hammer,
    ["moveCooldownMs", "actionCooldownMs", "swingMs", "heavyCooldownMs", "scanCooldownMs", "scanMs"],
    elapsedMs,
  );
  if (hammer.scanMs === 0) hammer.scanHoleIndex = null;
  // Aiming comes before striking, so a strike falls on the hole chosen in the same step.
  aim(draft, input);

  if (input.primaryPressed && hammer.actionCooldownMs === 0) resolveHammerStrike(draft, player, "quick");
  // If both buttons are pressed, the quick strike has already set the action cooldown, so the
  // heavy one does not happen and its own cooldown is not spent.
  if (input.secondaryPressed && hammer.actionCooldownMs === 0 && hammer.heavyCooldownMs === 0) {
    // Spent on every heavy strike, whether it hits or misses.
    hammer.heavyCooldownMs = HEAVY_COOLDOWN_MS;
    resolveHammerStrike(draft, player, "heavy");
  }
  // Scanning ignores the action cooldown and so works during a swing. It comes after the strikes,
  // so following a hit it reports the hole to which the mole was moved.
  if (input.abilityPressed && hammer.scanCooldownMs === 0) {
    const { holeIndex } = draft.mole;
    // Stores the hole as it is now. The mark does not follow the mole if it moves during the 920
    // ms.
    Object.assign(hammer, { scanCooldownMs: SCAN_COOLDOWN_MS, scanMs: SCAN_MS, scanHoleIndex: holeIndex });
    emit(draft, { type: "hammer-scan", actorId: player, holeIndex });
  }
}
