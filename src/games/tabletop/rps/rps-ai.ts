import type { AiDifficultyProfile } from "../../host/session/ai-difficulty";
import { drawTabletopRandom } from "../tabletop-rules";
import { RPS_THROWS, THROW_BEATS, THROW_COUNTER, type Throw } from "./throws";

export const REMEMBERED_THROWS = 8;
const ODDS = 10_000;
/** Factor on the cube of the mistake rate: how often the pet throws what loses to the user's habit. */
const MOST_BLUNDERS = 3;

/** The throw that the user has chosen most often of late. */
export function mostFrequentThrow(history: readonly Throw[]): Throw | null {
  if (history.length === 0) return null;
  const recent = history.slice(-REMEMBERED_THROWS);
  const countOf = (sign: Throw) => recent.filter((past) => past === sign).length;
  return RPS_THROWS.reduce((habit, sign) => (countOf(sign) > countOf(habit) ? sign : habit));
}

/** The pet sees past throws only. It always draws three times, so that a match replays whichever way it decides. */
export function predictPetThrow(
  state: number,
  history: readonly Throw[],
  { skill, mistakeRate }: AiDifficultyProfile,
): { seed: number; value: Throw } {
  const guess = drawTabletopRandom(state, RPS_THROWS.length);
  const insight = drawTabletopRandom(guess.seed, ODDS);
  const { seed, value: blunder } = drawTabletopRandom(insight.seed, ODDS);
  const habit = mostFrequentThrow(history);
  if (habit && blunder / ODDS < MOST_BLUNDERS * mistakeRate ** 3) return { seed, value: THROW_BEATS[habit] };
  if (habit && insight.value / ODDS < skill * 0.95) return { seed, value: THROW_COUNTER[habit] };
  return { seed, value: RPS_THROWS[guess.value]! };
}
