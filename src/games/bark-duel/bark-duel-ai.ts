import { type AiDifficultyProfile, reflexMs } from "../host/session/ai-difficulty";
import { Footwork } from "./footwork";
import { barkDuelCharacters } from "./rules/characters";
import { type BarkDuelPlayer, type BarkDuelState, type DuelAction, LANES, type Lane } from "./rules/duel-state";
import { isExposedIn, isGrounded, laneBeside } from "./rules/duelist";

/** Returns a number from 0 up to 1. */
export type Draw = () => number;

/** How often the pet uses a chance for its skill or a combo, if it makes no mistakes. */
const CHANCES_USED = { skill: 0.9, combo: 0.25 };
/** Roughly the time for a hop into the opponent's lane, a bark and the hop back out. */
const VISIT_MS = 260;
/** How long the lane to which the pet retreats should stay free of shots. */
const REST_MS = 600;
/** Roughly the pause between two visits. */
const PAUSE_MS = 1400;
/** The pause between two barks of a body that can't hide. */
const WIDE_PAUSE_MS = 1850;
/** The time that the pet needs to get out of a shot's way: after another shot, or once it can move again. */
const ESCAPE_MS = 60;
/** Roughly how long a bark flies. */
const FLIGHT_MS = 650;
/** The same for a combo. */
const COMBO_FLIGHT_MS = 470;

/** A body that shots reach from the next lane is hardly ever out of their way. */
const canHide = ({ characterId }: BarkDuelPlayer) => barkDuelCharacters[characterId].hurtLaneRadius === 0;

/** The share of shots that the pet judges rightly. It trusts in a sturdy body, and takes care of a wide one. */
const sureness = (self: BarkDuelPlayer, skill: number) =>
  canHide(self) ? (Math.sqrt(skill) * 100) / self.maxHp : skill ** 0.4;

const visitMs = ({ characterId }: BarkDuelPlayer) => VISIT_MS / barkDuelCharacters[characterId].moveSpeedMultiplier;

/** Whether a shot of the opponent would hit the pet in this lane within this time. */
function isSwept({ projectiles, players: { p2 } }: BarkDuelState, lane: Lane, withinMs: number): boolean {
  return projectiles.some(
    (shot) =>
      shot.ownerId === "p1" &&
      isExposedIn({ ...p2, lane }, shot.lane) &&
      (1 - shot.progress) * shot.travelMs < withinMs,
  );
}

const canBarkCombo = (self: BarkDuelPlayer) => self.attackCooldownMs === 0 && self.comboCooldownMs === 0;

/** Whoever jumps stays in their lane until they land, where a combo that is barked now meets them. */
function canMeetLanding({ players: { p1: foe, p2: self } }: BarkDuelState): boolean {
  const isLanding = !isGrounded(foe) && foe.airborneMs <= COMBO_FLIGHT_MS;
  return isLanding && foe.lane === self.lane && canBarkCombo(self);
}

/**
 * The pet's side of a match. It likes to wait beside the lane where the opponent will be, hops in for a bark and out
 * again, and avoids a shot once it has noticed it. Where it can't hide, it stays and jumps over the shots.
 */
export class DuelRival {
  readonly #profile: AiDifficultyProfile;
  readonly #draw: Draw;
  readonly #footwork = new Footwork();
  #actsAtMs = 600;
  #isVisiting = false;
  #hasBarked = false;
  /** The time at which the last shot was fired that the pet has judged. */
  #judgedUntilMs = Number.NEGATIVE_INFINITY;

  constructor(profile: AiDifficultyProfile, draw: Draw) {
    this.#profile = profile;
    this.#draw = draw;
  }

  /** At most one action, for the seat "p2". Call once a frame. */
  act(state: BarkDuelState): DuelAction[] {
    const { p1: foe, p2: self } = state.players;
    if (state.phase !== "playing") return [];
    this.#footwork.watch(isGrounded(foe) ? foe.lane : null, state.elapsedMs);
    if (self.attackLockedMs > 0 || self.defendMs > 0 || !isGrounded(self)) return [];
    const answer = this.#isVisiting ? null : this.#answerShot(state);
    if (answer) return [answer];
    if (!this.#isVisiting && (canMeetLanding(state) || this.#canMeetReturn(state))) return ["combo"];
    return state.elapsedMs < this.#actsAtMs ? [] : this.#visit(state);
  }

  /** Whoever can't hide is kept busy by shots, and has to bark before the opponent is back in the lane. */
  #canMeetReturn({ players: { p1: foe, p2: self }, elapsedMs }: BarkDuelState): boolean {
    if (canHide(self) || !canBarkCombo(self) || !isGrounded(foe) || foe.lane === self.lane) return false;
    return this.#footwork.footingIn(COMBO_FLIGHT_MS + 20, elapsedMs) === self.lane;
  }

  #usesChance(share: number): boolean {
    return this.#draw() < share * (1 - this.#profile.mistakeRate);
  }

  #wait({ elapsedMs }: BarkDuelState, ms: number): void {
    this.#actsAtMs = elapsedMs + ms * (0.8 + 0.4 * this.#draw());
  }

  /** Moves to a neighboring lane that stays free for so long, if there is one. */
  #stepAside(state: BarkDuelState, forMs: number): DuelAction | null {
    const { lane } = state.players.p2;
    const free = LANES.filter((other) => Math.abs(other - lane) === 1 && !isSwept(state, other, forMs));
    const way = free[Math.floor(this.#draw() * free.length)];
    if (way === undefined) return null;
    return way < lane ? "move-left" : "move-right";
  }

  /** Judges each shot only once, so one that the pet misjudges hits. */
  #answerShot(state: BarkDuelState): DuelAction | null {
    const {
      players: { p2: self },
      projectiles,
      elapsedMs,
    } = state;
    const seen = projectiles.find(({ ownerId, lane, progress, travelMs }) => {
      const flownMs = progress * travelMs;
      return (
        ownerId === "p1" &&
        flownMs >= reflexMs(this.#profile) &&
        elapsedMs - flownMs > this.#judgedUntilMs + 1 &&
        isExposedIn(self, lane)
      );
    });
    if (!seen) return null;
    const flownMs = seen.progress * seen.travelMs;
    const leftMs = seen.travelMs - flownMs;
    const step = self.moveCooldownMs > 0 ? null : this.#stepAside(state, leftMs + ESCAPE_MS);
    // A lane may still become free, and a late jump clears the next shots as well.
    if (!step && leftMs > self.moveCooldownMs + ESCAPE_MS) return null;
    this.#judgedUntilMs = elapsedMs - flownMs;
    if (this.#draw() > sureness(self, this.#profile.skill)) return null;
    const canJump = self.moveCooldownMs === 0 && barkDuelCharacters[self.characterId].canAirJump;
    return step ?? (canJump ? "jump" : "defend");
  }

  #visit(state: BarkDuelState): DuelAction[] {
    const { p1: foe, p2: self } = state.players;
    if (self.skillReady && this.#usesChance(CHANCES_USED.skill)) return ["skill"];
    if (this.#isVisiting && this.#hasBarked) {
      if (self.moveCooldownMs > 0) return [];
      this.#isVisiting = false;
      this.#wait(state, PAUSE_MS);
      return [this.#stepAside(state, REST_MS) ?? "defend"];
    }
    const footing = this.#footwork.footingIn(FLIGHT_MS, state.elapsedMs);
    // Whoever is in the air comes down where they were, and is awaited there.
    const target = footing ?? (isGrounded(foe) ? null : foe.lane);
    if (target === null) return [];
    if (self.lane !== target) {
      const next = laneBeside(self.lane, target - self.lane);
      if (self.moveCooldownMs > 0 || isSwept(state, next, footing === null ? REST_MS : visitMs(self))) return [];
      this.#isVisiting = next === footing && canHide(self);
      this.#hasBarked = false;
      return [next < self.lane ? "move-left" : "move-right"];
    }
    if (footing === null) return [];
    this.#isVisiting = canHide(self);
    this.#hasBarked = true;
    this.#wait(state, this.#isVisiting ? 190 + 0.08 * this.#profile.reactionMs : WIDE_PAUSE_MS);
    return [self.comboCooldownMs === 0 && this.#usesChance(CHANCES_USED.combo) ? "combo" : "attack"];
  }
}
