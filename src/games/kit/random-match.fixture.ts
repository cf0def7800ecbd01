import type { AiDifficultyId } from "../host/session/ai-difficulty";
import type { Direction, PlayerInput } from "./player-input";

/**
 * How the test of all games' rules plays a game. Export one from a file named `*-match.fixture.ts` in the game's
 * folder, where that test finds it.
 */
export interface RandomMatch<State> {
  create(seed: number, difficulty: AiDifficultyId): State;
  /** One step or move, with the player's input taken from `random` (0 up to 1) and the pet played by its AI. */
  step(state: State, random: () => number): State;
  isOver(state: State): boolean;
  /** Every match is over after so many steps, unless it is `endless`. */
  maxSteps: number;
  /** Nothing forces a random player to an end. */
  endless?: boolean;
}

export function randomInput(random: () => number): PlayerInput {
  const direction = () => (Math.floor(random() * 3) - 1) as Direction;
  return {
    moveX: direction(),
    moveY: direction(),
    primaryHeld: random() < 0.5,
    secondaryHeld: random() < 0.3,
    abilityHeld: random() < 0.2,
    primaryPressed: random() < 0.08,
    secondaryPressed: random() < 0.04,
    abilityPressed: random() < 0.02,
    targetHoleIndex: null,
  };
}
