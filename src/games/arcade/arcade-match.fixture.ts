import { type RandomMatch, randomInput } from "../kit/random-match.fixture";
import type { ArcadeRules, ArcadeState } from "./arcade-rules";
import { BOUNCE_RULES } from "./bounce/rules";
import { CATCH_RULES } from "./catch/rules";
import { VOLLEYBALL_RULES } from "./volleyball/rules";

function randomMatchOf<State extends ArcadeState>({ create, step }: ArcadeRules<State>): RandomMatch<State> {
  return {
    create,
    step(state, random) {
      const { moveX, primaryHeld } = randomInput(random);
      return step(state, { moveX, jump: primaryHeld, pointerX: random() < 0.2 ? random() * 800 - 100 : null });
    },
    isOver: (state) => state.outcome !== null,
    maxSteps: 40_000,
  };
}

export const bounce = randomMatchOf(BOUNCE_RULES);
export const catching = randomMatchOf(CATCH_RULES);
export const volleyball = randomMatchOf(VOLLEYBALL_RULES);
