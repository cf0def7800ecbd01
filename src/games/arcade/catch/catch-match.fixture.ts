/*
 * Plays catch automatically, by a simple strategy over the rules and by held arrow keys.
 */
import type { KeyPlay } from "../../kit/key-play.fixture";
import { arcadeMatch, toward } from "../arcade-play.fixture";
import { type ArcadeInput, NO_ARCADE_INPUT } from "../arcade-rules";
import { CATCH_RULES, type CatchState } from "./catch-rules";

/** Runs under the thing that arrives next. */
function gather({ items }: CatchState, { petX }: CatchState): ArcadeInput {
  // Sorts by ticks left, not by height: y 200 at speed 5 needs 24 ticks and goes before y 250 at
  // speed 2, which needs 35.
  const [next] = items.filter(({ y }) => y < 345).toSorted((a, b) => (320 - a.y) / a.vy - (320 - b.y) / b.vy);
  return next ? toward(petX + 30, next.x, 34) : NO_ARCADE_INPUT;
}

export const catchMatch = arcadeMatch(CATCH_RULES, gather, { rest: () => ({ ...NO_ARCADE_INPUT, pointerX: 300 }) });

export const catchKeys: KeyPlay = {
  game: "catch",
  // Two turns left, then two right.
  move: (player, turn) => player.hold(500, turn % 4 < 2 ? "ArrowLeft" : "ArrowRight"),
  movesToMidPlay: 7,
};
