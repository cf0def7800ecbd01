/*
 * Holds what sets the five cat breeds apart, as hooks that the common rules call. A `skill` entry
 * starts timers; when the windup ends `onWoundUp` strikes, and when a lasting effect ends
 * `onEffectEnded` follows. The other hooks fill the meter or alter damage and cooldowns. The hooks
 * keep no state of their own: they read and write the fighters in the record of the current step.
 */
import { type BreedTraits, charge, EMPOWERED_MS, WASTED_SKILL_LOCK_MS } from "./breed-traits";
import { barkDuelCharacters } from "./characters";
import type { BarkDuelPlayer } from "./duel-state";
import { addSkillProgress, canChargeSkill, emit, extend, fireDuelProjectile, isSkillBusy } from "./duelist";

const POSE_MS = 1000;
const STREAK_SPEED = 1.4;
const MOST_STORED_DAMAGE = 10;

function flatten(player: BarkDuelPlayer): void {
  extend(player, "moveCooldownMs", 250);
  extend(player, "attackLockedMs", 250);
}

/**
 * The lock starts together with the windup and outlasts it by 1250 - 750 = 500 ms, the time in
 * which a swat can be punished.
 */
const maineCoon: BreedTraits = {
  skill: { skillWindupMs: 750, attackLockedMs: 1250 },
  onWoundUp({ foe }, blow) {
    if (!blow.lands) return blow.miss();
    blow.damage(14);
    flatten(foe);
  },
  // Moving costs the whole meter, even a skill that is ready.
  onLaneChange({ self }) {
    self.skillProgress = 0;
    self.skillReady = false;
  },
  onShotLanded(duelist, { kind }) {
    if (kind === "basic") addSkillProgress(duelist);
  },
};

const munchkin: BreedTraits = {
  skill: { skillEffectMs: 2400, skillCharges: 2 },
  actsDuringSkill: true,
  onLaneChange(duelist, move) {
    const { self } = duelist;
    // Works because `lastMoveAction` still holds the move before this one. The factor 1.2 / 1.4
    // shortens the cooldown to about 0.857 of its length, and it combines with the 0.3 of a dance
    // step below.
    if (self.lastMoveAction === move) {
      self.moveCooldownMs *= barkDuelCharacters.munchkin.moveSpeedMultiplier / STREAK_SPEED;
      addSkillProgress(duelist);
    }
    if (self.skillEffectMs === 0 || self.skillCharges === 0) return;
    self.moveCooldownMs *= 0.3;
    // The charges go from 2 to 1 to 0, and just the move that spends the last one strengthens the
    // next basic shot.
    if (--self.skillCharges === 0) self.empoweredAttackMs = EMPOWERED_MS;
  },
};

const orangeCat: BreedTraits = {
  skill: { skillWindupMs: 550 },
  onWoundUp(duelist, blow) {
    charge(duelist, blow, 14);
    // Rolling into an outer lane costs a lock even when the blow has landed; the middle lane costs
    // none.
    if (blow.lane !== 1) extend(duelist.self, "attackLockedMs", 350);
  },
  // During the windup 0.6 replaces the common factor of 0.8; the two are not multiplied.
  damageFactor: ({ skillWindupMs }, common) => (skillWindupMs > 0 ? 0.6 : common),
  onHurt(duelist, { kind, lane }) {
    // `hurtLaneRadius` lets shots from the next lane hit this breed, and those hits alone fill its
    // meter.
    if (kind !== "skill" && lane !== duelist.self.lane) addSkillProgress(duelist);
  },
};

const calico: BreedTraits = {
  skill: { skillWindupMs: 600, attackLockedMs: 900 },
  onWoundUp({ state, id, self, foeId, foe }, blow) {
    if (blow.lands) {
      extend(foe, "attackLockedMs", 700);
      emit(state, { type: "skill-hit", actorId: id, targetId: foeId, lane: blow.lane, damage: 0 });
    } else blow.miss();
    // With short steps 300 of the 900 ms are left here anyway. This keeps them after a long step
    // that has run down both timers at once.
    extend(self, "attackLockedMs", 300);
  },
  onTick({ self }, stepMs) {
    if (self.poseCooldownMs > 0 || self.poseReady || self.action !== "idle" || self.hitMs > 0 || isSkillBusy(self))
      return;
    // An interruption pauses this count without clearing it. The cap makes the comparison with
    // `POSE_MS` below exact, whatever the step length.
    self.poseBuildMs = Math.min(POSE_MS, self.poseBuildMs + stepMs);
    self.poseReady = self.poseBuildMs === POSE_MS;
  },
  // The meter counts lanes, not hits.
  onShotLanded(duelist, { kind, lane }) {
    const { self } = duelist;
    // Lanes 0, 1 and 2 are the bits 1, 2 and 4. Whether the meter can charge is checked before the
    // bit is set; otherwise a lane would be used up without any progress.
    if (kind !== "basic" || !canChargeSkill(self) || self.skillProgressMask & (1 << lane)) return;
    self.skillProgressMask |= 1 << lane;
    addSkillProgress(duelist);
  },
};

const ragdoll: BreedTraits = {
  skill: { skillEffectMs: 1000, attackLockedMs: 1000, storedDamage: 0 },
  onEffectEnded(duelist) {
    const { self } = duelist;
    if (self.storedDamage > 0) fireDuelProjectile(duelist, "skill", self.storedDamage, 500);
    else extend(self, "attackLockedMs", WASTED_SKILL_LOCK_MS);
    self.storedDamage = 0;
  },
  // The pillow's 0.3 replaces the common factor, while the soft window halves it.
  damageFactor: ({ skillEffectMs, softWindowMs }, common) =>
    skillEffectMs > 0 ? 0.3 : softWindowMs > 0 ? common * 0.5 : common,
  onHurt(duelist, { kind, saved }) {
    const { self } = duelist;
    if (self.skillEffectMs > 0) {
      self.storedDamage = Math.min(MOST_STORED_DAMAGE, self.storedDamage + saved);
      return;
    }
    // The hit that opens the window has already been dealt in full; later ones inside the 750 ms
    // are halved and don't prolong it.
    if (self.softWindowMs === 0) {
      self.softWindowMs = 750;
      flatten(self);
    }
    if (kind !== "skill") addSkillProgress(duelist);
  },
};

export const CAT_TRAITS = { "maine-coon": maineCoon, munchkin, "orange-cat": orangeCat, calico, ragdoll };
