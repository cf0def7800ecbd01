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
  /** The user's result; null until the match is decided. */
  outcome(state: State): GameOutcome | null;
  /** Every match is over after so many steps, unless it is `endless`. */
  maxSteps: number;
  /** A match between random players may never end. */
  endless?: boolean;
  /** Takes its chance from `random` (0 up to 1). */
  randomInput(random: () => number, state: State): Input;
  /** Left out for a game that needs no skill. */
  play?: GamePlay<State, Input>;
}

/** What somebody does who has just begun a game. */
export type Beginner = "blocks" | "parries" | "heeds the advice";

/** How people play the game. What kind of people they are is in `game-players.fixture.ts`. */
export interface GamePlay<State, Input> {
  /** How many matches it takes to tell the levels apart; 12 if left out. */
  sample?: number;
  /** How long a step lasts; 0 where the players take turns. */
  stepMs: number;
  /**
   * The input of somebody who plays to win. `seen` is the match as it was a reaction time ago, `self` as it is now:
   * people know their own side of it. `skill`, from 0 to 1, is how well they judge a distance, a board or the
   * opponent's mind.
   */
  decide(seen: State, self: State, random: () => number, skill: number): Input;
  /** Like `decide`, for people who have just begun and do the obvious. */
  beginners?: Partial<Record<Beginner, GamePlay<State, Input>["decide"]>>;
  /** The part of an input that goes on while its keys are held down. */
  held(input: Input): Input;
  idle: Input;
  /** The input of somebody who does nothing but press the main key. */
  mash?: Input | ((state: State) => Input);
  /** The inputs of somebody who hits the keys for moving and attacking at random. */
  hammer?: readonly Input[];
  /** The inputs of somebody who presses two keys in turn, perhaps while holding down a third one. */
  alternate?: readonly [Input, Input];
  /** The input of somebody who stands still and holds down one key. */
  stand?: Input;
  /** The input of somebody who points at whatever matters, and never clicks. */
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
