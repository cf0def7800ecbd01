/*
 * Turns an arcade game's rules and a deciding player into a match that test code can run, and
 * offers a helper for players that steer towards a place.
 */
import { STEP_MS } from "../kit/fixed-step-clock";
import { type GameMatch, type GamePlay, randomInput } from "../kit/game-match.fixture";
import type { Direction } from "../kit/player-input";
import { type ArcadeInput, type ArcadeRules, type ArcadeState, NO_ARCADE_INPUT } from "./arcade-rules";

/**
 * Gives no direction while the distance is within the slack.
 */
export function toward(from: number, to: number, slack: number): ArcadeInput {
  return { ...NO_ARCADE_INPUT, moveX: (Math.abs(to - from) > slack ? Math.sign(to - from) : 0) as Direction };
}

/** How a game of the arcade is played. `decide` heads for a win; `idlers` are those who don't. */
export function arcadeMatch<State extends ArcadeState>(
  { create, step }: ArcadeRules<State>,
  decide: GamePlay<State, ArcadeInput>["decide"],
  idlers: Partial<GamePlay<State, ArcadeInput>>,
): GameMatch<State, ArcadeInput> {
  return {
    create,
    step,
    outcome: ({ outcome }) => outcome,
    maxSteps: 12_000,
    randomInput(random) {
      // The name means the imported function here, not this method. The pointer is set about one
      // time in five, between -100 and 700, so it also lands outside the 600-wide stage.
      const { moveX, primaryHeld } = randomInput(random);
      return { moveX, jump: primaryHeld, pointerX: random() < 0.2 ? random() * 800 - 100 : null };
    },
    play: {
      stepMs: STEP_MS,
      decide,
      held: (input) => input,
      idle: NO_ARCADE_INPUT,
      alternate: [
        { moveX: -1, jump: true, pointerX: null },
        { moveX: 1, jump: true, pointerX: null },
      ],
      ...idlers,
    },
  };
}
