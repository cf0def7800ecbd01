// The mole's buttons: primary surfaces and dives, secondary lays a decoy, ability tunnels away.

import type { PlayerId } from "../host/session/participants";
import type { PlayerInput } from "../kit/player-input";
import { stepHoleIndex } from "./holes";
import { advanceStar } from "./star";
import { addWhackPoints, countDown, emit, farthestHoleFrom, randomOtherHole, type WhackDuelState } from "./whack-state";

export const DECOY_COOLDOWN_MS = 5800;
export const TUNNEL_COOLDOWN_MS = 4800;
const DECOY_MS = 1250;
const LONGEST_UP_MS = 920;
const STAR_POINTS = 45;
/** How long the mole can't change holes after each of its actions. */
const LOCK_MS = { move: 145, surface: 230, dive: 150, tunnel: 260 };

/**
 * The star is collected only at the moment of surfacing. If it arrives at the hole of a mole that
 * is already up, the mole has to dive and surface again to get it.
 */
function surface(draft: WhackDuelState, actorId: PlayerId) {
  const { holeIndex } = draft.mole;
  Object.assign(draft.mole, { surfaced: true, surfacedMs: 0, moveCooldownMs: LOCK_MS.surface });
  emit(draft, { type: "mole-pop", actorId, holeIndex });
  if (draft.star.holeIndex !== holeIndex) return;
  addWhackPoints(draft, actorId, STAR_POINTS);
  draft.scores[actorId].stars++;
  emit(draft, { type: "star-collected", actorId, holeIndex, points: STAR_POINTS });
  advanceStar(draft);
}

function diveMole(draft: WhackDuelState, actorId: PlayerId) {
  const { mole } = draft;
  // The longer lock wins, so a quick dive can't shorten the lock of surfacing: 50 ms after the pop
  // 180 ms are left and stay, while after 100 ms the remaining 130 are raised to 150.
  Object.assign(mole, { surfaced: false, surfacedMs: 0, moveCooldownMs: Math.max(mole.moveCooldownMs, LOCK_MS.dive) });
  emit(draft, { type: "mole-dive", actorId, holeIndex: mole.holeIndex });
}

function layDecoy(draft: WhackDuelState, actorId: PlayerId) {
  const holeIndex = randomOtherHole(draft, draft.mole.holeIndex);
  Object.assign(draft.mole, { decoyHoleIndex: holeIndex, decoyMs: DECOY_MS, decoyCooldownMs: DECOY_COOLDOWN_MS });
  emit(draft, { type: "decoy-created", actorId, holeIndex });
}

function tunnel(draft: WhackDuelState, actorId: PlayerId) {
  const farthest = farthestHoleFrom(draft, draft.hammer.aimHoleIndex);
  // A mole that already sits in the farthest hole would tunnel to where it is, so it gets a random
  // other hole instead.
  const holeIndex = farthest === draft.mole.holeIndex ? randomOtherHole(draft, farthest) : farthest;
  Object.assign(draft.mole, { holeIndex, tunnelCooldownMs: TUNNEL_COOLDOWN_MS, moveCooldownMs: LOCK_MS.tunnel });
  emit(draft, { type: "mole-tunnel", actorId, holeIndex });
}

export function stepMole(draft: WhackDuelState, player: PlayerId, input: PlayerInput, elapsedMs: number) {
  const { mole } = draft;
  // The waits run down before the buttons are read, so an action whose wait ends in this step can
  // be used in it.
  countDown(mole, ["invulnerableMs", "moveCooldownMs", "decoyCooldownMs", "tunnelCooldownMs", "decoyMs"], elapsedMs);
  if (mole.decoyMs === 0) mole.decoyHoleIndex = null;

  if (mole.surfaced) {
    mole.surfacedMs += elapsedMs;
    if (input.primaryPressed || mole.surfacedMs >= LONGEST_UP_MS) diveMole(draft, player);
    return;
  }
  // Moving comes before the buttons, so one step can enter a hole and surface there. The move lock
  // holds back only this change of hole, not surfacing, decoy or tunnel.
  const next = stepHoleIndex(mole.holeIndex, input.moveX, input.moveY);
  if (mole.moveCooldownMs === 0 && next !== mole.holeIndex) {
    mole.holeIndex = next;
    mole.moveCooldownMs = LOCK_MS.move;
  }
  // Surfacing ends the step, so a decoy or tunnel pressed together with it is dropped.
  if (input.primaryPressed) return surface(draft, player);
  if (input.secondaryPressed && mole.decoyCooldownMs === 0) layDecoy(draft, player);
  if (input.abilityPressed && mole.tunnelCooldownMs === 0) tunnel(draft, player);
}
