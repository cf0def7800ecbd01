/*
 * Adapts the match-3 rules to the kit's shared match and key-play fixtures. A step plays one swap,
 * the AI's or the user's, and then moves the clock on, until the state has a result. The
 * strategies under `play` stand in for users of differing skill, and they rank swaps with the AI's
 * own ranking.
 */
import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { outcomeFor } from "../kit/dual-roles";
import type { GameMatch } from "../kit/game-match.fixture";
import type { KeyPlay } from "../kit/key-play.fixture";
import type { Match3State } from "./battle/match3-state";
import { BOARD_SIZE, type Swap } from "./board/match3-board";
import { chooseMatch3AiMove, rankMatch3Moves } from "./match3-ai";
import { playAnySwap } from "./match3-probes.fixture";
import { advanceMatch3Clock, applyMatch3Swap, createMatch3State } from "./match3-rules";

/** The user tries a swap every half second, so some turns are played and some time out. */
export const match3Match: GameMatch<{ state: Match3State; skill: number }, Swap | null> = {
  create: (seed, difficulty) => ({
    state: createMatch3State({ seed }),
    skill: getAiDifficultyProfile(difficulty).skill,
  }),
  step({ state, skill }, swap) {
    // On the user's turn the AI's choice is null, so the user's swap is taken.
    const move = chooseMatch3AiMove(state, skill) ?? swap;
    const played = move ? applyMatch3Swap(state, state.currentPlayer, move.from, move.to) : state;
    // The half second passes after the swap, so it is charged to whoever is to move by then.
    return { state: advanceMatch3Clock(played, 500), skill };
  },
  outcome: ({ state: { result } }) => result && outcomeFor("p1", result.winner ?? "draw"),
  maxSteps: 800,
  randomInput(random) {
    const cell = { x: Math.floor(random() * BOARD_SIZE), y: Math.floor(random() * BOARD_SIZE) };
    // The neighbor may lie off the board or match nothing. A refused swap leaves the turn running,
    // which is how turns come to time out.
    return { from: cell, to: random() < 0.5 ? { ...cell, x: cell.x + 1 } : { ...cell, y: cell.y - 1 } };
  },
  play: {
    stepMs: 0,
    // People see a few of the swaps that there are, and play the best of those.
    decide({ state }, _, random, skill) {
      if (state.currentPlayer !== "p1") return null;
      const ranked = rankMatch3Moves(state, "p1");
      // The list is sorted best first, so the lowest index seen is the best swap seen. Skill 0
      // draws one index, 0.5 draws three and 1 draws five; repeats are possible. With no swaps the
      // index is 0 and the result null.
      const seen = Array.from({ length: Math.round(1 + 4 * skill) }, () => Math.floor(random() * ranked.length));
      return ranked[Math.min(...seen)] ?? null;
    },
    held: (swap) => swap,
    idle: null,
    // Takes the last of the ranking, the least valuable legal swap.
    mash: ({ state }) => rankMatch3Moves(state, "p1").at(-1) ?? null,
  },
};

export const match3Keys: KeyPlay = {
  game: "match3",
  move: playAnySwap,
  answered: 'canvas[data-match3-last-move-valid="true"]',
  movesToMidPlay: 12,
};
