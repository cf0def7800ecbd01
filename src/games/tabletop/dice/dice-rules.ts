/*
 * Holds the rules of the dice duel as functions from one state to the next. A throw decides both
 * faces at once and starts a countdown; elapse then takes the state from rolling to impact, where
 * the star is awarded, and on to resolved or match-over. Each step also returns the cues to play.
 */
import type { AiDifficultyId } from "../../host/session/ai-difficulty";
import { awardRound, createStarDuel, type StarDuel, settleStarDuel, verdictCue } from "../star-duel";
import { drawTabletopRandom, type Side, scalePhaseDuration, silently, type TabletopRules } from "../tabletop-rules";

/** The dice are fair at every difficulty. A harder one only makes the match longer. */
export const STAR_TARGETS: Readonly<Record<AiDifficultyId, number>> = {
  "artificial-idiot": 2,
  "homo-sapiens": 3,
  "worker-intelligence": 4,
  "artificial-intelligence": 5,
};

const ROLLING_MS = 650;
const IMPACT_MS = 360;

export interface DiceState extends StarDuel {
  phase: "ready" | "rolling" | "impact" | "resolved" | "match-over";
  /** 1..6. While the dice roll, these are the faces that they will land on. */
  faces: Readonly<Record<Side, number>>;
}

/**
 * The draw gives 0 to 5, hence the 1 added. The returned seed must go into the next draw, or the
 * same number comes again.
 */
export function rollDie(state: number): { seed: number; value: number } {
  const { seed, value } = drawTabletopRandom(state, 6);
  return { seed, value: value + 1 };
}

export const DICE_RULES: TabletopRules<DiceState, "roll"> = {
  create: (seed, { id }) => ({
    ...createStarDuel(seed, STAR_TARGETS[id]),
    phase: "ready",
    faces: { player: 1, pet: 1 },
  }),

  play(state, _, pace) {
    // A throw counts only while the dice lie still and the match is open, so pressing again in
    // mid-roll changes nothing.
    if (state.phase !== "ready" && state.phase !== "resolved") return silently(state);
    const player = rollDie(state.rngState);
    // Continues from the seed that the player's roll left behind. The state then keeps the pet's
    // seed for the next round.
    const pet = rollDie(player.seed);
    return {
      state: {
        ...state,
        rngState: pet.seed,
        phase: "rolling",
        round: state.phase === "resolved" ? state.round + 1 : state.round,
        faces: { player: player.value, pet: pet.value },
        outcome: null,
        remainingMs: scalePhaseDuration(ROLLING_MS, 70, pace),
      },
      cues: ["dice-roll"],
    };
  },

  elapse(state, elapsedMs, pace) {
    // No time remaining means that the state waits for a throw or is finished.
    if (state.remainingMs === 0) return silently(state);
    // A call passes the end of one phase at most. If 700 ms arrive with 650 left, the impact still
    // starts at its full length.
    if (elapsedMs < state.remainingMs) return silently({ ...state, remainingMs: state.remainingMs - elapsedMs });
    // The winner has been known since the landing; only the phase and the verdict's sound have
    // waited.
    if (state.phase === "impact") {
      const phase = state.winner ? "match-over" : "resolved";
      return { state: { ...state, phase, remainingMs: 0 }, cues: [verdictCue(state)] };
    }
    const { player, pet } = state.faces;
    // Seen from the user's side: 4 against 2 is a win, and equal faces are a draw.
    const landed = awardRound(state, player === pet ? "draw" : player > pet ? "win" : "loss");
    const remainingMs = scalePhaseDuration(IMPACT_MS, 55, pace);
    return { state: { ...landed, phase: "impact", remainingMs }, cues: ["dice-impact"] };
  },

  isBusy: (state) => state.remainingMs > 0,
  settlement: settleStarDuel,
};
