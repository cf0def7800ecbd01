// Rock-paper-scissors and the dice are both played for stars, one a round, until a side has enough.
import type { GameOutcome, GameSettlement } from "../kit/game-props";
import type { TabletopCue } from "../kit/sound/cues";
import type { Side } from "./tabletop-rules";

export interface StarDuel {
  rngState: number;
  /** The stars that win the match. */
  target: number;
  score: Readonly<Record<Side, number>>;
  /** From 1. */
  round: number;
  /** How the round ended for the user; null until it is shown. */
  outcome: GameOutcome | null;
  winner: Side | null;
  /** What is left of the timed phase that is running, else 0. */
  remainingMs: number;
}

/** How a round went for one side. */
export type SideResult = "winner" | "loser" | "draw" | "neutral";

export function createStarDuel(rngState: number, target: number): StarDuel {
  return { rngState, target, score: { player: 0, pet: 0 }, round: 1, outcome: null, winner: null, remainingMs: 0 };
}

export function resultFor(side: Side, outcome: GameOutcome | null): SideResult {
  if (outcome === null) return "neutral";
  if (outcome === "draw") return "draw";
  return (outcome === "win") === (side === "player") ? "winner" : "loser";
}

export function awardRound<Duel extends StarDuel>(duel: Duel, outcome: GameOutcome): Duel {
  if (outcome === "draw") return { ...duel, outcome };
  const side = outcome === "win" ? "player" : "pet";
  const stars = duel.score[side] + 1;
  return { ...duel, outcome, score: { ...duel.score, [side]: stars }, winner: stars >= duel.target ? side : null };
}

export function verdictCue({ winner, outcome }: StarDuel): TabletopCue {
  if (winner) return winner === "player" ? "match-win" : "match-loss";
  return `round-${outcome ?? "draw"}`;
}

export function settleStarDuel({ winner, score }: StarDuel): GameSettlement | null {
  return winner && { mode: "solo", outcomeForLocalPlayer: winner === "player" ? "win" : "loss", score };
}
