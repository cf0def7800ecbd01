/*
 * Supplies simulated play: volley picks an input from an earlier state of the ball, and
 * volleyballKeys holds arrow keys in alternating directions.
 */
import { countTurns } from "../../../../tools/count-turns";
import { STEP_MS } from "../../kit/fixed-step-clock";
import type { KeyPlay } from "../../kit/key-play.fixture";
import { arcadeMatch, toward } from "../arcade-play.fixture";
import { type ArcadeInput, NO_ARCADE_INPUT } from "../arcade-rules";
import { flyBall, NET } from "./bodies";
import { VOLLEYBALL_RULES, type VolleyballState } from "./volleyball-rules";

/** Foresees the ball's way, stands a little behind where it comes down, and jumps at it. */
function volley(seen: VolleyballState, { player, ticks }: VolleyballState): ArcadeInput {
  const ball = { ...seen.ball };
  // Ticks in which the serve still held the ball are left out. With serveMs 0 and a state 10 ticks
  // old, flyBall runs 10 times, on a copy because it changes its argument.
  for (let late = ticks - seen.ticks - seen.serveMs / STEP_MS; late > 0; late--) flyBall(ball);
  const jump = ball.x < NET.x && ball.vy > 0 && ball.y > 190 && Math.abs(ball.x - player.x) < 60;
  // The jump is decided above, before this moves the ball on to its landing height.
  for (const turn = countTurns(5000, "the ball to come down"); ball.y < 270; turn()) flyBall(ball);
  return { ...toward(player.x + player.vx * 3, ball.x < NET.x ? ball.x - 8 : 140, 9), jump };
}

const jumping = { ...NO_ARCADE_INPUT, jump: true };

export const volleyballMatch = arcadeMatch(VOLLEYBALL_RULES, volley, { mash: jumping, stand: jumping });

export const volleyballKeys: KeyPlay = {
  game: "volleyball",
  move: (player, turn) => player.hold(330, "ArrowUp", turn % 2 ? "ArrowLeft" : "ArrowRight"),
};
