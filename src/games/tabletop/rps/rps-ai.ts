import type { AiDifficultyProfile } from "../../host/session/ai-difficulty";
import { drawTabletopRandom, type Side } from "../tabletop-rules";
import { judgeThrow, RPS_THROWS, THROW_BEATS, THROW_COUNTER, type Throw } from "./throws";

export const REMEMBERED_THROWS = 8;
const ODDS = 10_000;
/** Factor on the cube of the mistake rate: how often the pet throws what loses to the sign that it expects. */
const MOST_BLUNDERS = 3;

export type PastThrow = Readonly<Record<Side, Throw>>;

const outcomeOf = ({ player, pet }: PastThrow) => judgeThrow(player, pet);

/** Returns the throw to which the user comes from `last` by the turn that led from one throw to the next. */
function turnAgain(from: Throw, to: Throw, last: Throw): Throw {
  const [a, b, c] = [from, to, last].map((sign) => RPS_THROWS.indexOf(sign)) as [number, number, number];
  return RPS_THROWS[(c + b - a + RPS_THROWS.length) % RPS_THROWS.length]!;
}

/**
 * Returns what the user may throw next, the likelier signs more often: every sign once, each past throw, and twice
 * whatever the user did after an outcome like the last one. One throw alone tells nothing.
 */
export function expectedThrows(history: readonly PastThrow[]): readonly Throw[] {
  const last = history.at(-1);
  if (!last || history.length === 1) return RPS_THROWS;
  const turns = history.slice(1).flatMap(({ player }, index) => {
    const before = history[index]!;
    return outcomeOf(before) === outcomeOf(last) ? [turnAgain(before.player, player, last.player)] : [];
  });
  return [...RPS_THROWS, ...history.map(({ player }) => player), ...turns, ...turns];
}

/** The pet sees past throws only. It always draws three times, so that a match replays whichever way it decides. */
export function predictPetThrow(
  state: number,
  history: readonly PastThrow[],
  { skill, mistakeRate }: AiDifficultyProfile,
): { seed: number; value: Throw } {
  const insight = drawTabletopRandom(state, ODDS);
  const blunder = drawTabletopRandom(insight.seed, ODDS);
  const blunders = blunder.value / ODDS < MOST_BLUNDERS * mistakeRate ** 3;
  const expected = blunders || insight.value / ODDS < skill ? expectedThrows(history) : RPS_THROWS;
  const { seed, value } = drawTabletopRandom(blunder.seed, expected.length);
  return { seed, value: (blunders ? THROW_BEATS : THROW_COUNTER)[expected[value]!] };
}
