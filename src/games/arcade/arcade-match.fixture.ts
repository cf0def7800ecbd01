/*
 * Builds a playable match for each of three arcade games, for use by test code. climb, gather and
 * volley read a state and return the input of a player who means to win. arcadeMatch joins such a
 * player to the game's rules, and the idlers passed with it add or replace other ways to play.
 */
import { STEP_MS } from "../kit/fixed-step-clock";
import { type GameMatch, type GamePlay, randomInput } from "../kit/game-match.fixture";
import type { Direction } from "../kit/player-input";
import { type ArcadeInput, type ArcadeRules, type ArcadeState, NO_ARCADE_INPUT } from "./arcade-rules";
import { BOUNCE_RULES, type BounceState } from "./bounce/rules";
import { CATCH_RULES, type CatchState } from "./catch/rules";
import { flyBall, NET } from "./volleyball/bodies";
import { VOLLEYBALL_RULES, type VolleyballState } from "./volleyball/rules";

function toward(from: number, to: number, slack: number): ArcadeInput {
  // Within the slack it stands still, which keeps it from shaking around the goal: from 100 to 130
  // with a slack of 34 gives 0.
  return { ...NO_ARCADE_INPUT, moveX: (Math.abs(to - from) > slack ? Math.sign(to - from) : 0) as Direction };
}

/** Heads for the highest platform that the present jump can reach. */
function climb(_: BounceState, { petX, petY, vx, vy, platforms }: BounceState): ArcadeInput {
  const reachable = platforms.filter(({ x, y, width }) => {
    // Solves the flight for the tick when the feet, 24 below the center, are 8 below the
    // platform's top. With vy -10, petY 300 and y 250, squared is 47.2 and ticksLeft about 42. A
    // platform too high makes squared negative, and the NaN from its root fails the comparison
    // below.
    const squared = vy ** 2 + 0.8 * (y + 8 - petY - 24);
    const ticksLeft = (Math.sqrt(squared) - vy) / 0.4;
    return Math.abs(x + width / 2 - petX) - width / 2 - 14 < ticksLeft * 4.6 && ticksLeft > 0;
  });
  const goal = reachable.at(-1);
  return goal ? toward(petX + vx * 6, goal.x + goal.width / 2, 18) : NO_ARCADE_INPUT;
}

/** Runs under the thing that arrives next. */
function gather({ items }: CatchState, { petX }: CatchState): ArcadeInput {
  // Sorts by the ticks left until y 320: an item at 200 with speed 3 needs 40, one at 100 with
  // speed 6 about 37, so the second goes first.
  const [next] = items.filter(({ y }) => y < 345).toSorted((a, b) => (320 - a.y) / a.vy - (320 - b.y) / b.vy);
  return next ? toward(petX + 30, next.x, 34) : NO_ARCADE_INPUT;
}

/** Foresees the ball's way, stands a little behind where it comes down, and jumps at it. */
function volley(seen: VolleyballState, { player, ticks }: VolleyballState): ArcadeInput {
  const ball = { ...seen.ball };
  // Catches up from the seen state to the present, less the ticks the serve still had to wait: 12
  // ticks late with 5 of waiting makes 7 flights. flyBall changes the ball it is given, hence the
  // copy above.
  for (let late = ticks - seen.ticks - seen.serveMs / STEP_MS; late > 0; late--) flyBall(ball);
  const jump = ball.x < NET.x && ball.vy > 0 && ball.y > 190 && Math.abs(ball.x - player.x) < 60;
  // The jump has to be decided before this, which moves the ball on to where it comes down.
  while (ball.y < 270) flyBall(ball);
  return { ...toward(player.x + player.vx * 3, ball.x < NET.x ? ball.x - 8 : 140, 9), jump };
}

function arcadeMatch<State extends ArcadeState>(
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
      const { moveX, primaryHeld } = randomInput(random);
      return { moveX, jump: primaryHeld, pointerX: random() < 0.2 ? random() * 800 - 100 : null };
    },
    play: { stepMs: STEP_MS, decide, held: (input) => input, idle: NO_ARCADE_INPUT, ...idlers },
  };
}

const jumping = { ...NO_ARCADE_INPUT, jump: true };

export const bounce = arcadeMatch(BOUNCE_RULES, climb, {});
export const catching = arcadeMatch(CATCH_RULES, gather, { rest: () => ({ ...NO_ARCADE_INPUT, pointerX: 300 }) });
export const volleyball = arcadeMatch(VOLLEYBALL_RULES, volley, { mash: jumping, stand: jumping });
