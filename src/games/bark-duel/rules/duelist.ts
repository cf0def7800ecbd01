// One seat's view of the record that a step is building, and the operations that all rules share.
import { clamp } from "../../../shell/numbers";
import type { PlayerId } from "../../host/session/participants";
import { otherPlayer } from "../../kit/dual-roles";
import { barkDuelCharacters } from "./characters";
import type { BarkDuelPlayer, BarkDuelState, DuelHappening, DuelTimer, Lane, ShotKind } from "./duel-state";

/**
 * `self` and `foe` are the very objects in `state.players`, not copies, so a change made through
 * one seat is seen at once through the other. A duelist is good for one step, as the next step
 * works on new player objects.
 */
export interface Duelist {
  state: BarkDuelState;
  id: PlayerId;
  self: BarkDuelPlayer;
  foeId: PlayerId;
  foe: BarkDuelPlayer;
}

export function duelistOf(state: BarkDuelState, id: PlayerId): Duelist {
  const foeId = otherPlayer(id);
  return { state, id, self: state.players[id], foeId, foe: state.players[foeId] };
}

export const foeOf = ({ state, foeId }: Duelist) => duelistOf(state, foeId);

export const isGrounded = ({ airborneMs }: BarkDuelPlayer) => airborneMs === 0;

/**
 * Waiting bursts count too: between two rings the teddy has neither windup nor effect running, yet
 * its skill isn't over.
 */
export const isSkillBusy = (player: BarkDuelPlayer) =>
  player.skillWindupMs > 0 || player.skillEffectMs > 0 || player.counterWindowMs > 0 || player.skillBurstsRemaining > 0;

/** Whether a shot that landed in the lane now would touch the fighter. */
export const isExposedIn = (player: BarkDuelPlayer, lane: Lane) =>
  isGrounded(player) && Math.abs(player.lane - lane) <= barkDuelCharacters[player.characterId].hurtLaneRadius;

/**
 * Just the sign of `way` matters, and the edges hold: from lane 2 a push to the right stays at 2,
 * and a `way` of 0 moves nothing.
 */
export const laneBeside = (lane: Lane, way: number) => clamp(lane + Math.sign(way), 0, 2) as Lane;

/** Lets a timer run for at least so long. */
export function extend(player: BarkDuelPlayer, timer: DuelTimer, leastMs: number): void {
  // With 900 ms left, a call with 250 changes nothing; with 100 left it gives 250. Locks from two
  // sources therefore don't add up.
  player[timer] = Math.max(player[timer], leastMs);
}

export function emit(state: BarkDuelState, happening: DuelHappening): void {
  // The counter lives in the record, so ids go on rising from step to step although the event list
  // starts empty.
  state.events.push({ ...happening, id: state.nextEventId++ });
}

export function fireDuelProjectile(
  { state, id, self, foe }: Duelist,
  kind: ShotKind,
  damage: number,
  travelMs: number,
  lane = self.lane,
): void {
  // The last two flags are fixed at firing, since by the time the shot lands the opponent may have
  // moved and the window may have closed.
  state.projectiles.push({
    id: state.nextEventId,
    ownerId: id,
    lane,
    damage,
    kind,
    progress: 0,
    travelMs,
    threatenedAtFire: isExposedIn(foe, lane),
    qualifiesForBorderProgress: self.opponentMoveWindowMs > 0,
  });
}

export const canChargeSkill = (player: BarkDuelPlayer) => !player.skillReady && !isSkillBusy(player);

export function addSkillProgress({ state, id, self }: Duelist): void {
  // Progress earned while the skill is ready or under way is lost, not saved up.
  if (!canChargeSkill(self)) return;
  emit(state, { type: "skill-progress", actorId: id, progress: ++self.skillProgress });
  // An exact comparison is enough because progress grows by 1 and stops once ready: a corgi's
  // fourth step emits progress 4, then "skill-ready".
  self.skillReady = self.skillProgress === barkDuelCharacters[self.characterId].progressGoal;
  if (self.skillReady) emit(state, { type: "skill-ready", actorId: id });
}
