import type { AiDifficultyProfile } from "../../host/session/ai-difficulty";
import { awardRound, createStarDuel, type StarDuel, settleStarDuel, verdictCue } from "../star-duel";
import { type Pace, scalePhaseDuration, silently, type TabletopRules, type TabletopStep } from "../tabletop-rules";
import { type PastThrow, predictPetThrow, REMEMBERED_THROWS } from "./rps-ai";
import { judgeThrow, type Throw } from "./throws";

const STARS_TO_WIN = 2;
const REVEAL_MS = 420;

export interface RpsState extends StarDuel {
  profile: AiDifficultyProfile;
  phase: "choosing" | "windup" | "reveal" | "resolved" | "match-over";
  /** Both are fixed when the user chooses; the screen keeps the pet's hidden during the wind-up. */
  throws: PastThrow | null;
  /** The last throws, oldest first. */
  history: readonly PastThrow[];
}

export const windupMs = ({ profile }: RpsState, pace: Pace) => scalePhaseDuration(profile.reactionMs, 45, pace);

function windUp(state: RpsState, player: Throw, pace: Pace): TabletopStep<RpsState> {
  const { seed, value: pet } = predictPetThrow(state.rngState, state.history, state.profile);
  const throws = { player, pet };
  return {
    state: {
      ...state,
      rngState: seed,
      phase: "windup",
      throws,
      history: [...state.history, throws].slice(-REMEMBERED_THROWS),
      remainingMs: windupMs(state, pace),
    },
    cues: ["rps-windup"],
  };
}

export const RPS_RULES: TabletopRules<RpsState, Throw> = {
  create: (seed, profile) => ({
    ...createStarDuel(seed, STARS_TO_WIN),
    profile,
    phase: "choosing",
    throws: null,
    history: [],
  }),

  play(state, sign, pace) {
    if (state.phase === "choosing") return windUp(state, sign, pace);
    if (state.phase !== "resolved") return silently(state);
    return windUp({ ...state, round: state.round + 1, outcome: null }, sign, pace);
  },

  elapse(state, elapsedMs, pace) {
    if (state.remainingMs === 0 || !state.throws) return silently(state);
    if (elapsedMs < state.remainingMs) return silently({ ...state, remainingMs: state.remainingMs - elapsedMs });
    if (state.phase === "windup") {
      const remainingMs = scalePhaseDuration(REVEAL_MS, 55, pace);
      return { state: { ...state, phase: "reveal", remainingMs }, cues: ["rps-reveal"] };
    }
    const judged = awardRound(state, judgeThrow(state.throws.player, state.throws.pet));
    const phase = judged.winner ? "match-over" : "resolved";
    return { state: { ...judged, phase, remainingMs: 0 }, cues: [verdictCue(judged)] };
  },

  isBusy: (state) => state.remainingMs > 0,
  settlement: settleStarDuel,
};
