import type { GameOutcome } from "../../kit/game-props";

/** The order of random draws and of tie-breaks. */
export const RPS_THROWS = ["rock", "paper", "scissors"] as const;
export type Throw = (typeof RPS_THROWS)[number];

/** The throw that beats each. */
export const THROW_COUNTER: Readonly<Record<Throw, Throw>> = { rock: "paper", paper: "scissors", scissors: "rock" };
/** The throw that each beats. */
export const THROW_BEATS: Readonly<Record<Throw, Throw>> = { rock: "scissors", paper: "rock", scissors: "paper" };

export function judgeThrow(player: Throw, pet: Throw): GameOutcome {
  if (player === pet) return "draw";
  return THROW_BEATS[player] === pet ? "win" : "loss";
}
