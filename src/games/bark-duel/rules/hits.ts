// What arrives at the other row: shots, and skills that have wound up.
import { barkDuelCharacters } from "./characters";
import type { BarkDuelState, DuelProjectile, Lane, ShotKind } from "./duel-state";
import {
  type Duelist,
  duelistOf,
  emit,
  extend,
  fireDuelProjectile,
  foeOf,
  isExposedIn,
  isGrounded,
  laneBeside,
} from "./duelist";
import { traitsOf } from "./trait-table";

/**
 * A guarded hit keeps 35% of its strength before rounding.
 */
const GUARD_FACTOR = 0.35;

/**
 * The factor is applied once and the result rounded, with a floor of 1, so even a well guarded hit
 * costs a point. With a multiplier of 1 and no damageFactor, 10 damage against a guard gives 10 *
 * 0.35 = 3.5, dealt as 4, and 6 go to onHurt as saved.
 */
function applyDuelDamage(attacker: Duelist, lane: Lane, damage: number, kind: ShotKind): void {
  const { state, id, foeId, foe } = attacker;
  const { damageFactor, onHurt } = traitsOf(foe);
  const isGuarding = foe.defendMs > 0;
  const common = barkDuelCharacters[foe.characterId].damageTakenMultiplier * (isGuarding ? GUARD_FACTOR : 1);
  // A breed's damageFactor replaces the common factor instead of being multiplied with it, so it
  // has to work the guard in itself from the value it is handed.
  const dealt = Math.max(1, Math.round(damage * (damageFactor?.(foe, common) ?? common)));

  foe.hp = Math.max(0, foe.hp - dealt);
  foe.hitMs = isGuarding ? 130 : 520;
  if (isGuarding) emit(state, { type: "defended", actorId: foeId, targetId: id, lane, damage: dealt });
  else Object.assign(foe, { action: "idle", actionMs: 0 });
  // Runs after hp and hitMs are written, so the trait sees the state the hit has left. A factor
  // above 1 makes saved negative.
  onHurt?.(foeOf(attacker), { kind, lane, saved: damage - dealt });
  emit(state, { type: kind === "skill" ? "skill-hit" : "hit", actorId: id, targetId: foeId, lane, damage: dealt });
}

function applyForcedLaneShift({ state, id, self }: Duelist, way: number): void {
  const { refusesPushEveryMs } = traitsOf(self);
  const lane = laneBeside(self.lane, way);
  // The refusal is tested before the lane, so it is used up even by a push that would have left
  // the fighter where it stands.
  if (refusesPushEveryMs && self.controlImmunityCooldownMs === 0) {
    self.controlImmunityCooldownMs = refusesPushEveryMs;
    emit(state, { type: "control-blocked", actorId: id, lane: self.lane });
  } else if (lane !== self.lane) {
    self.lane = lane;
    extend(self, "moveCooldownMs", 220);
    emit(state, { type: "forced-moved", actorId: id, lane });
  }
}

/** A skill tests the exact lane: a wide body matters only to shots. */
export function resolveDuelSkill(duelist: Duelist): void {
  const { state, id, self, foeId, foe } = duelist;
  const lane = self.skillTargetLane ?? foe.lane;
  // The sign gives the direction of the push: aiming from lane 2 at lane 1 gives -1. A skill aimed
  // straight ahead gives 0, and then push does nothing.
  const way = lane - (self.skillOriginLane ?? self.lane);
  // Nothing happens by itself here: the attacker's trait gets the outcome and decides which of
  // damage, push and miss to call.
  traitsOf(self).onWoundUp?.(duelist, {
    lane,
    lands: foe.lane === lane && isGrounded(foe),
    damage: (amount) => applyDuelDamage(duelist, lane, amount, "skill"),
    push() {
      if (way !== 0) applyForcedLaneShift(foeOf(duelist), way);
    },
    miss: () => emit(state, { type: "skill-missed", actorId: id, targetId: foeId, lane }),
  });
}

function counter(target: Duelist, shot: DuelProjectile): void {
  const { state, id, self, foeId } = target;
  const { lane } = self;
  // Steps from the middle to lane 0, and from either side to the middle. Closing the window lets
  // one skill answer one shot; the event below still names the lane that was left.
  Object.assign(self, { lane: lane === 1 ? 0 : 1, counterWindowMs: 0, skillEffectMs: 0 });
  fireDuelProjectile(target, "skill", 10, 420, shot.lane);
  emit(state, { type: "miss", actorId: foeId, targetId: id, lane });
}

function landShot(shooter: Duelist, shot: DuelProjectile): void {
  const { state, id, self, foeId, foe } = shooter;
  const { lane, kind } = shot;
  const isOrdinary = kind !== "skill";
  const touches = isExposedIn(foe, lane);
  // Shots of kind skill are excluded, and a counter fires just such a shot, so two fighters can't
  // counter each other without end.
  if (touches && isOrdinary && foe.counterWindowMs > 0) {
    counter(foeOf(shooter), shot);
  } else if (touches && foe.hp > 0) {
    applyDuelDamage(shooter, lane, shot.damage, kind);
    if (isOrdinary) traitsOf(self).onShotLanded?.(shooter, shot);
  } else {
    if (isOrdinary) traitsOf(foe).onShotAvoided?.(foeOf(shooter), shot);
    emit(state, { type: isOrdinary ? "miss" : "skill-missed", actorId: id, targetId: foeId, lane });
  }
}

/** A shot that is fired because another one lands begins to fly in the next step. */
export function advanceDuelProjectiles(state: BarkDuelState, stepMs: number): void {
  const flown = state.projectiles.map((shot) => ({ ...shot, progress: shot.progress + stepMs / shot.travelMs }));
  // Stored before any shot lands: a counter adds its shot to this new list, and storing it after
  // the loop would throw that shot away.
  state.projectiles = flown.filter(({ progress }) => progress < 1);
  for (const shot of flown) {
    if (shot.progress >= 1) landShot(duelistOf(state, shot.ownerId), shot);
  }
}
