/*
 * Carries out one action of a fighter by changing the player's state in place. applyDuelAction
 * turns away a fighter who can't act and passes the rest to the function for that action, which
 * checks its own cooldown, sets the new one and records the pose through perform. A refused action
 * changes nothing and is not kept for later. Breed traits adjust recovery, aim and skill, and may
 * react to a change of lane. Since perform overwrites the last action, whatever depends on it has
 * to be read before.
 */
import { barkDuelCharacters } from "./characters";
import type { BarkDuelPlayer, DuelAction, DuelMove } from "./duel-state";
import { type Duelist, emit, fireDuelProjectile, foeOf, isGrounded, isSkillBusy, laneBeside } from "./duelist";
import { traitsOf } from "./trait-table";

export const JUMP_MS = 700;
export const GUARD_MS = 750;

/**
 * A combo hits harder and flies faster than a basic attack but takes longer to recover from. The
 * cooldown is shorter than the pose, so the next shot may begin while the pose still shows.
 */
const SHOTS = {
  attack: { kind: "basic", damage: 8, travelMs: 650, cooldownMs: 300, poseMs: 480, event: "attack-fired" },
  combo: { kind: "combo", damage: 10, travelMs: 470, cooldownMs: 440, poseMs: 880, event: "combo-fired" },
} as const;
/**
 * Replaces the damage of a basic attack, so 8 becomes 12 and not 20.
 */
const EMPOWERED_DAMAGE = 12;

/**
 * Cooldowns are divided by this, so a higher value means shorter waits: at 1.25 a step of 190 ms
 * takes 152 ms.
 */
const speedOf = ({ characterId }: BarkDuelPlayer) => barkDuelCharacters[characterId].moveSpeedMultiplier;
/**
 * A trait may compare the action with the previous one, so call this before perform. Without such
 * a trait the factor is 1.
 */
const recoveryFactor = (self: BarkDuelPlayer, action: DuelAction) => traitsOf(self).recoveryFactor?.(self, action) ?? 1;

/** Every action ends a run of moves, and the pose that builds up while a fighter stands still. */
function perform(self: BarkDuelPlayer, action: DuelAction, poseMs: number): void {
  Object.assign(self, {
    action,
    actionMs: poseMs,
    lastAction: action,
    lastMoveAction: null,
    poseBuildMs: 0,
    poseReady: false,
  });
}

function activateDuelSkill(duelist: Duelist): void {
  const { state, id, self, foe } = duelist;
  if (!self.skillReady || isSkillBusy(self)) return;
  const { aim, skill } = traitsOf(self);
  // Both lanes are fixed as the skill begins. Without an aim of its own the breed targets the lane
  // where the foe stands now.
  const lanes = { skillTargetLane: aim?.(duelist) ?? foe.lane, skillOriginLane: self.lane };
  // The trait's own values are assigned last, so they win over the resets and the lanes before
  // them.
  Object.assign(self, { skillReady: false, skillProgress: 0, skillProgressMask: 0, skillCharges: 0 }, lanes, skill);
  perform(self, "skill", 1200);
  emit(state, { type: "skill-activated", actorId: id, lane: self.lane });
}

function defend({ self }: Duelist): void {
  if (self.defendCooldownMs > 0) return;
  self.defendMs = GUARD_MS;
  // Counts from the start of the guard, which leaves 300 ms without cover once its 750 ms are
  // over.
  self.defendCooldownMs = 1050;
  perform(self, "defend", GUARD_MS);
}

function jump({ state, id, self }: Duelist): void {
  if (self.moveCooldownMs > 0) return;
  // Jumps and steps share one cooldown, so neither can be used to skip the wait of the other.
  self.moveCooldownMs = 240 / speedOf(self);
  // Other breeds go through the pose and the cooldown but stay on the ground.
  if (barkDuelCharacters[self.characterId].canAirJump) self.airborneMs = JUMP_MS;
  perform(self, "jump", JUMP_MS);
  emit(state, { type: "jumped", actorId: id, lane: self.lane });
}

function applyDuelMove(duelist: Duelist, move: DuelMove): void {
  const { state, id, self, foe } = duelist;
  if (self.moveCooldownMs > 0) return;
  const lane = laneBeside(self.lane, move === "move-left" ? -1 : 1);
  // At the edge laneBeside returns the same lane. The fighter bumps, waits longer (230 instead of
  // 190) and triggers none of the reactions to a change of lane.
  const changesLane = lane !== self.lane;
  const recovery = recoveryFactor(self, move);
  self.moveCooldownMs = ((changesLane ? 190 : 230) / speedOf(self)) * recovery;
  // Set before the traits are called, so that both sides see the new lane.
  self.lane = lane;
  emit(state, { type: changesLane ? "moved" : "bonk", actorId: id, lane });
  if (changesLane) {
    foe.opponentMoveWindowMs = 1000;
    traitsOf(foe).onFoeLaneChange?.(foeOf(duelist));
    traitsOf(self).onLaneChange?.(duelist, move);
  }
  perform(self, move, 300 * recovery);
  // Has to follow perform, which clears it. A bump leaves it null and so ends a run of moves.
  if (changesLane) self.lastMoveAction = move;
}

function fireDuelAttack(duelist: Duelist, action: keyof typeof SHOTS): void {
  const { state, id, self, foe } = duelist;
  // A combo waits for both cooldowns; a basic attack ignores that of the combo.
  if (self.attackCooldownMs > 0 || (action === "combo" && self.comboCooldownMs > 0)) return;
  const { kind, cooldownMs, poseMs, event, ...shot } = SHOTS[action];
  let { damage, travelMs }: { damage: number; travelMs: number } = shot;
  if (action === "combo") {
    self.comboCooldownMs = 1250;
  } else {
    if (self.fastAttackMs > 0) travelMs *= 0.75;
    if (self.empoweredAttackMs > 0) damage = EMPOWERED_DAMAGE;
    // Both bonuses are spent on firing, whether or not the shot hits. A combo neither uses nor
    // loses them.
    Object.assign(self, { fastAttackMs: 0, empoweredAttackMs: 0 });
  }
  // The foe's pose slows any shot fired from its lane and is used up by it: 650 ms become 780, or
  // 585 if the attack was also sped up to 487.5.
  if (foe.poseReady && foe.lane === self.lane) {
    travelMs *= 1.2;
    Object.assign(foe, { poseReady: false, poseCooldownMs: 5000 });
  }
  fireDuelProjectile(duelist, kind, damage, travelMs);
  // Read before perform stores this action as the last one. A factor of 0.85 shortens the cooldown
  // of a basic attack from 300 to 255 ms.
  const recovery = recoveryFactor(self, action);
  self.attackCooldownMs = cooldownMs * recovery;
  perform(self, action, poseMs * recovery);
  emit(state, { type: event, actorId: id, lane: self.lane });
}

/** Does nothing where the fighter can't do it now. A skill may begin in the air and behind a guard. */
export function applyDuelAction(duelist: Duelist, action: DuelAction): void {
  const { self } = duelist;
  if (self.hp === 0 || self.attackLockedMs > 0) return;
  // Some breeds may move or attack while their skill runs. A second skill still fails then,
  // because activateDuelSkill checks isSkillBusy for itself.
  const isOccupied = self.defendMs > 0 || !isGrounded(self) || (isSkillBusy(self) && !traitsOf(self).actsDuringSkill);
  if (isOccupied && action !== "skill") return;

  if (action === "skill") activateDuelSkill(duelist);
  else if (action === "defend") defend(duelist);
  else if (action === "jump") jump(duelist);
  else if (action === "attack" || action === "combo") fireDuelAttack(duelist, action);
  else applyDuelMove(duelist, action);
}
