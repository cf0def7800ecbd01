import { type AiDifficultyProfile, reflexMs } from "../host/session/ai-difficulty";
import { type BarkDuelState, type DuelAction, LANES, type Lane } from "./rules/duel-state";
import { isExposedIn } from "./rules/duelist";

/** Returns a number from 0 up to 1. */
export type Draw = () => number;

/** The shares of its chances that a companion takes which makes no mistakes. */
const LIKES = { skill: 0.9, combo: 0.25 };
/** A hop into the opponent's lane, a bark and the hop back out take about so long. */
const VISIT_MS = 260;
/** Between two visits it waits so long, and so much longer the slower it reacts. */
const PAUSE = { leastMs: 250, perReaction: 0.75 };
/** The share of the shots that a perfect companion answers. */
const ATTENTION = 0.9;

/** Whether a shot of the opponent's lands there soon, or at all. */
function isSwept({ projectiles }: BarkDuelState, lane: Lane, withinMs = Number.POSITIVE_INFINITY): boolean {
  return projectiles.some(
    (shot) => shot.ownerId === "p1" && shot.lane === lane && (1 - shot.progress) * shot.travelMs < withinMs,
  );
}

/**
 * The pet's side of a match. It likes to wait beside the opponent's lane, hops in for a bark and out again, and answers
 * a shot once it has noticed it.
 */
export class DuelRival {
  readonly #profile: AiDifficultyProfile;
  readonly #draw: Draw;
  #actsAtMs = 600;
  #isVisiting = false;
  #isCareful = true;
  #hasBarked = false;
  /** When the last shot was fired that it has thought about. */
  #judgedUntilMs = -1;

  constructor(profile: AiDifficultyProfile, draw: Draw) {
    this.#profile = profile;
    this.#draw = draw;
  }

  /** At most one action, for the seat "p2". Call once a frame. */
  act(state: BarkDuelState): DuelAction[] {
    if (state.phase !== "playing") return [];
    const answer = this.#isVisiting ? null : this.#answerShot(state);
    if (answer) return [answer];
    return state.elapsedMs < this.#actsAtMs ? [] : this.#visit(state);
  }

  #heeds(share = 1): boolean {
    return this.#draw() < share * (1 - this.#profile.mistakeRate);
  }

  #wait({ elapsedMs }: BarkDuelState, ms: number): void {
    this.#actsAtMs = elapsedMs + ms * (0.8 + 0.4 * this.#draw());
  }

  /** Into a lane that no shot flies at, or else behind its guard. */
  #stepAside(state: BarkDuelState): DuelAction {
    const { lane } = state.players.p2;
    const free = LANES.filter((other) => Math.abs(other - lane) === 1 && !isSwept(state, other));
    const way = free[Math.floor(this.#draw() * free.length)];
    if (way === undefined) return "defend";
    return way < lane ? "move-left" : "move-right";
  }

  /** It looks at each shot once: one that it misjudges hits. */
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
    this.#judgedUntilMs = elapsedMs - seen.progress * seen.travelMs;
    if (this.#draw() > ATTENTION * this.#profile.skill) return null;
    return self.moveCooldownMs > 0 ? "defend" : this.#stepAside(state);
  }

  #visit(state: BarkDuelState): DuelAction[] {
    const { p1: foe, p2: self } = state.players;
    const { reactionMs } = this.#profile;
    if (self.skillReady && this.#heeds(LIKES.skill)) return ["skill"];
    if (self.moveCooldownMs > 0 && (self.lane !== foe.lane || this.#hasBarked)) return [];
    if (this.#isVisiting && this.#hasBarked) {
      this.#isVisiting = false;
      this.#isCareful = this.#heeds(1.3);
      this.#wait(state, PAUSE.leastMs + PAUSE.perReaction * reactionMs);
      return [this.#stepAside(state)];
    }
    if (self.lane !== foe.lane && !this.#isVisiting) {
      if (this.#isCareful && isSwept(state, foe.lane, VISIT_MS)) return [];
      this.#isVisiting = true;
      this.#hasBarked = false;
      return [self.lane < foe.lane ? "move-right" : "move-left"];
    }
    this.#isVisiting = true;
    this.#hasBarked = true;
    this.#wait(state, 190 + 0.08 * reactionMs);
    return [self.comboCooldownMs === 0 && this.#heeds(LIKES.combo) ? "combo" : "attack"];
  }
}
