// Fixed, simple players with a human's slow hands, against whom the difficulties are compared.
import type { AiDifficultyId } from "../host/session/ai-difficulty";
import { matchSeed } from "../kit/match-seed";
import type { Direction } from "../kit/player-input";
import { drawRandom } from "../kit/seeded-random";
import { type ArcadeInput, type ArcadeRules, type ArcadeState, NO_ARCADE_INPUT } from "./arcade-rules";
import type { BounceState } from "./bounce/rules";
import type { CatchState } from "./catch/rules";
import { flyBall, NET } from "./volleyball/bodies";
import type { VolleyballState } from "./volleyball/rules";

export type SimplePlayer<State> = (state: State) => ArcadeInput;

function toward(from: number, to: number, slack: number): ArcadeInput {
  return { ...NO_ARCADE_INPUT, moveX: (Math.abs(to - from) > slack ? Math.sign(to - from) : 0) as Direction };
}

/** Heads for the highest platform that the present jump can reach. */
export const bouncePlayer: SimplePlayer<BounceState> = ({ petX, petY, vx, vy, platforms }) => {
  const reachable = platforms.filter(({ x, y, width }) => {
    const squared = vy ** 2 + 0.8 * (y + 8 - petY - 24);
    const ticksLeft = (Math.sqrt(squared) - vy) / 0.4;
    return Math.abs(x + width / 2 - petX) - width / 2 - 14 < ticksLeft * 4.6 && ticksLeft > 0;
  });
  const goal = reachable.at(-1);
  return goal ? toward(petX + vx * 6, goal.x + goal.width / 2, 18) : NO_ARCADE_INPUT;
};

/** Runs under the thing that arrives next. */
export const catchPlayer: SimplePlayer<CatchState> = ({ petX, items }) => {
  const [next] = items.filter(({ y }) => y < 345).toSorted((a, b) => (320 - a.y) / a.vy - (320 - b.y) / b.vy);
  return next ? toward(petX + 30, next.x, 20) : NO_ARCADE_INPUT;
};

/** Stands a little behind where the ball will come down, and jumps at it. */
export const volleyballPlayer: SimplePlayer<VolleyballState> = ({ player, ball }) => {
  const landing = { ...ball };
  while (landing.y < 270) flyBall(landing);
  const goal = landing.x < NET.x ? landing.x - 16 : 140;
  const jump = ball.x < NET.x && ball.vy > 0 && ball.y > 190 && Math.abs(ball.x - player.x) < 70;
  return { ...toward(player.x + player.vx * 3, goal, 9), jump };
};

/** The last records of some games, in which the player thinks again only every few ticks. */
export function playGames<State extends ArcadeState>(
  rules: ArcadeRules<State>,
  player: SimplePlayer<State>,
  difficulty: AiDifficultyId,
  count: number,
): State[] {
  return Array.from({ length: count }, (_, index) => {
    const hands = { rngState: matchSeed(4242, index) };
    let state = rules.create(matchSeed(99, index), difficulty);
    let input = NO_ARCADE_INPUT;
    while (!state.outcome && state.ticks < 3600) {
      if (drawRandom(hands) < 0.3) input = player(state);
      state = rules.step(state, input);
    }
    return state;
  });
}
