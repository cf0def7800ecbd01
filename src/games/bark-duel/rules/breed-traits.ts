import type { BarkDuelPlayer, DuelAction, DuelMove, DuelProjectile, Lane, ShotKind } from "./duel-state";
import type { Duelist } from "./duelist";

/** What a skill that has wound up may do to the opponent. */
export interface SkillBlow {
  /** The lane that was locked when the skill began. */
  lane: Lane;
  /** The opponent stands exactly there, on the ground. */
  lands: boolean;
  damage(amount: number): void;
  /** One lane further in the direction from where the skill began; not at all when that is the same lane. */
  push(): void;
  miss(): void;
}

export interface TakenHit {
  kind: ShotKind;
  lane: Lane;
  /** The part of the damage that did not get through. */
  saved: number;
}

/** Where one breed departs from the common rules. Every hook gets the breed's own seat. */
export interface BreedTraits {
  /** Set on the fighter when its skill begins. */
  skill: Partial<BarkDuelPlayer>;
  /** The lane that the skill locks; the opponent's if left out. */
  aim?(duelist: Duelist): Lane;
  onWoundUp?(duelist: Duelist, blow: SkillBlow): void;
  /** The skill's effect has run out by itself. */
  onEffectEnded?(duelist: Duelist): void;
  /** The breed may move and attack while its skill lasts. */
  actsDuringSkill?: boolean;
  onTick?(duelist: Duelist, stepMs: number): void;
  /** Factor on the cooldown and the pose of a move or an attack. */
  recoveryFactor?(self: BarkDuelPlayer, action: DuelAction): number;
  /** Called with the cooldown set, and before the move becomes `lastMoveAction`. */
  onLaneChange?(duelist: Duelist, move: DuelMove): void;
  onFoeLaneChange?(duelist: Duelist): void;
  /** Its own basic or combo shot has hit. */
  onShotLanded?(duelist: Duelist, shot: DuelProjectile): void;
  /** The opponent's basic or combo shot has missed. */
  onShotAvoided?(duelist: Duelist, shot: DuelProjectile): void;
  /** Takes the factor on damage that the common rules give, and returns the breed's own. */
  damageFactor?(self: BarkDuelPlayer, common: number): number;
  onHurt?(duelist: Duelist, hit: TakenHit): void;
  /** The time from one refused push to the next; a breed without it refuses none. */
  refusesPushEveryMs?: number;
}

/** For how long the next basic shot stays a strong one. */
export const EMPOWERED_MS = 2000;
/** How long a breed is locked after a skill that waited in vain for the opponent's attack. */
export const WASTED_SKILL_LOCK_MS = 450;

/** Throws the whole body into the locked lane. */
export function charge({ self }: Duelist, blow: SkillBlow, damage: number): void {
  self.lane = blow.lane;
  if (blow.lands) {
    blow.damage(damage);
    blow.push();
  } else blow.miss();
}
