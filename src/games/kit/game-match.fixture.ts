import type { AiDifficultyId } from "../host/session/ai-difficulty";
import type { GameOutcome } from "./game-props";
import type { Direction, PlayerInput } from "./player-input";

/**
 * How the tests and the measurements of all games play a game. Export one from a file named `*-match.fixture.ts` in the
 * game's folder, where they find it.
 */
export interface GameMatch<State, Input> {
  create(seed: number, difficulty: AiDifficultyId): State;
  /** One step, or one move, of the user. The pet is played by its AI. */
  step(state: State, input: Input): State;
  /** For the user; null until the match is decided. */
  outcome(state: State): GameOutcome | null;
  /** Every match is over after so many steps, unless it is `endless`. */
  maxSteps: number;
  /** Nothing forces a random player to an end. */
  endless?: boolean;
  /** Takes its chance from `random` (0 up to 1). */
  randomInput(random: () => number, state: State): Input;
  /** Left out where no skill decides. */
  play?: GamePlay<State, Input>;
}

/** How people play the game. What kind of people they are is in `game-players.fixture.ts`. */
export interface GamePlay<State, Input> {
  /** So many matches tell the levels apart; 12 if left out. */
  sample?: number;
  /** How long a step lasts; 0 where the players take turns. */
  stepMs: number;
  /**
   * What somebody does who goes for a win. They see the match as it was, but know their own `self` as it is. Their skill,
   * from 0 to 1, tells how well they judge what no quick hand can help with: a distance, a board, the other's mind.
   */
  decide(seen: State, self: State, random: () => number, skill: number): Input;
  /** What stays of an input while its keys are held down. */
  held(input: Input): Input;
  idle: Input;
  /** The main key, over and over. */
  mash?: Input | ((state: State) => Input);
  /** Keys to move and to attack by, of which one is hit as soon as another. */
  hammer?: readonly Input[];
  /** Standing still behind the key that can be held down. */
  stand?: Input;
  /** The pointer lies on whatever matters, and is never pressed. */
  rest?(state: State): Input;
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
