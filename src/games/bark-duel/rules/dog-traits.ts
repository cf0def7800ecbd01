/*
 * Holds what sets the five dog breeds apart, in the same form as the cats. Skills either strike
 * when their windup ends, as for the corgi, teddy and maltese, or last for a while, as for the
 * collie and shiba. The teddy's windup merely loads its rings, which `onTick` then throws over
 * later steps.
 */
import { type BreedTraits, charge, EMPOWERED_MS, WASTED_SKILL_LOCK_MS } from "./breed-traits";
import { LANES } from "./duel-state";
import { addSkillProgress, emit, extend, fireDuelProjectile } from "./duelist";

const corgi: BreedTraits = {
  skill: { skillWindupMs: 550 },
  onWoundUp(duelist, blow) {
    charge(duelist, blow, 12);
    if (!blow.lands) extend(duelist.self, "attackLockedMs", 400);
  },
  // Reacts to the opponent's own moves: stepping into the corgi's lane gives it 1000 ms in which
  // the next basic shot is fast.
  onFoeLaneChange({ self, foe }) {
    if (foe.lane === self.lane) self.fastAttackMs = 1000;
  },
  onShotLanded(duelist, { kind }) {
    if (kind === "basic") addSkillProgress(duelist);
  },
};

const borderCollie: BreedTraits = {
  skill: { skillEffectMs: 3000, skillCharges: 2 },
  actsDuringSkill: true,
  onLaneChange({ self, foe }) {
    // A charge is spent just on a move that ends in the opponent's lane. The cooldown is already
    // set when this runs, so the 0 below stands.
    if (self.skillEffectMs === 0 || self.skillCharges === 0 || self.lane !== foe.lane) return;
    self.skillCharges--;
    self.moveCooldownMs = 0;
  },
  onShotLanded(duelist, { kind, qualifiesForBorderProgress }) {
    if (kind === "basic" && qualifiesForBorderProgress) addSkillProgress(duelist);
  },
};

const teddy: BreedTraits = {
  skill: { skillWindupMs: 650, attackLockedMs: 1450 },
  onWoundUp({ self }) {
    self.skillBurstsRemaining = 3;
    // `onTick` runs right after this in the same step. The 1 holds the first ring back until the
    // next step; at 10 ms a step the rings leave about 660, 910 and 1160 ms after the start,
    // within the lock of 1450.
    self.skillBurstCooldownMs = 1;
  },
  onTick(duelist) {
    const { self } = duelist;
    // Throws at most one ring a step, however long the step is.
    if (self.skillBurstsRemaining === 0 || self.skillBurstCooldownMs > 0) return;
    fireDuelProjectile(duelist, "skill", 4, 470);
    self.skillBurstCooldownMs = 250;
    if (--self.skillBurstsRemaining === 0) self.actionMs = 350;
  },
  // Before the first action `lastAction` is null and the factor stays 1.
  recoveryFactor: ({ lastAction }, action) => (lastAction && lastAction !== action ? 0.85 : 1),
  onShotLanded(duelist, { kind }) {
    if (kind === "combo") addSkillProgress(duelist);
  },
};

const shiba: BreedTraits = {
  skill: { counterWindowMs: 1200, skillEffectMs: 1200 },
  onEffectEnded: ({ self }) => extend(self, "attackLockedMs", WASTED_SKILL_LOCK_MS),
  // Leaving the lane of a shot already in flight counts; a shot that was off target when fired
  // does not.
  onShotAvoided(duelist, { threatenedAtFire }) {
    if (threatenedAtFire) addSkillProgress(duelist);
  },
  refusesPushEveryMs: 8000,
};

/**
 * With both fighters in lane 1, lanes 0 and 2 are equally far; the stable sort keeps 0 first. The
 * slide writes the lane directly, past `onLaneChange`, and so earns no progress.
 */
const maltese: BreedTraits = {
  skill: { skillWindupMs: 450 },
  // The farther of the two safe lanes.
  aim: ({ self, foe }) =>
    LANES.filter((lane) => lane !== foe.lane).sort((a, b) => Math.abs(b - self.lane) - Math.abs(a - self.lane))[0]!,
  onWoundUp({ state, id, self }, { lane }) {
    Object.assign(self, { lane, empoweredAttackMs: EMPOWERED_MS, actionMs: 500 });
    emit(state, { type: "moved", actorId: id, lane });
  },
  onLaneChange: addSkillProgress,
};

export const DOG_TRAITS = { corgi, "border-collie": borderCollie, teddy, shiba, maltese };
