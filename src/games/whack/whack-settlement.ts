import { compareRoundScores, outcomeFor } from "../kit/dual-roles";
import type { GameSettlement } from "../kit/game-props";
import type { WhackDuelState } from "./whack-state";

/** There once both rounds have been played, while their points are still being added up on the screen. */
export function whackSettlement({ mode, records, scores }: WhackDuelState): GameSettlement | null {
  if (records.length < 2) return null;
  const score = { p1: scores.p1.total, p2: scores.p2.total };
  return { mode, outcomeForLocalPlayer: outcomeFor("p1", compareRoundScores(score)), score };
}
