// The people against whom the games' difficulties are measured.
import type { AiDifficultyId } from "../host/session/ai-difficulty";
import type { Beginner, GameMatch, GamePlay } from "./game-match.fixture";
import type { GameOutcome } from "./game-props";
import { matchSeed } from "./match-seed";
import { drawRandom } from "./seeded-random";

/** Returns the input of the next step. */
type Player<State, Input> = (state: State) => Input;
/**
 * Makes a player for one match, with its own memory and chance. Returns null if the game's `play`
 * lacks the inputs that this kind of person needs.
 */
type CreatePlayer = <State, Input>(
  match: GameMatch<State, Input>,
  play: GamePlay<State, Input>,
  random: () => number,
) => Player<State, Input> | null;

/** The average time between two changes of what the hands do. */
const HAND_MS = 80;
/** How long a person sticks to a plan, even to a wrong one. */
const PLAN_MS = 500;
const MASH_MS = 300;
const HAMMER_MS = 100;

/** Sees everything after a reaction time, and sometimes makes a mistake, which it also notices that late. */
const human =
  ({ reactionMs, mistakeRate, skill }: { reactionMs: number; mistakeRate: number; skill: number }): CreatePlayer =>
  (match, play, random) => {
    // Turns a time into at least one step: 80 ms at 60 steps a second are 5. Where players take
    // turns, every time is one step, so a new plan and a new decision come with each move.
    const stepsIn = (ms: number) => (play.stepMs ? Math.max(1, Math.round(ms / play.stepMs)) : 1);
    // No delay in a game of turns: the board stands still while a person thinks.
    const delay = play.stepMs ? stepsIn(reactionMs) : 0;
    const past: ReturnType<typeof match.step>[] = [];
    let input = play.idle;
    let errs = false;
    let step = 0;
    return (state) => {
      past.push(state);
      // Until the queue is longer than the delay, the person goes on seeing the first state. After
      // that, each step takes out the state from `delay` steps ago: 15 for 250 ms at 60 steps a
      // second.
      const seen = past.length > delay ? past.shift()! : past[0]!;
      const sincePlan = step % stepsIn(PLAN_MS);
      if (sincePlan === 0) errs = random() < mistakeRate;
      // A mistaken plan starts with a random input, which is held until the reaction time is over.
      // The rest of the plan is played properly.
      if (errs && sincePlan < stepsIn(reactionMs))
        input = sincePlan === 0 ? match.randomInput(random, state) : play.held(input);
      else input = random() < 1 / stepsIn(HAND_MS) ? play.decide(seen, state, random, skill) : play.held(input);
      step++;
      return input;
    };
  };

const casual = human({ reactionMs: 250, mistakeRate: 0.1, skill: 0.5 });

const beginner =
  (name: Beginner): CreatePlayer =>
  (match, play, random) => {
    const decide = play.beginners?.[name];
    // Replaces just `decide`, so beginners have the reactions and mistakes of a casual player.
    return decide ? casual(match, { ...play, decide }, random) : null;
  };

const masher: CreatePlayer = (_, { mash, stepMs, idle }) => {
  if (mash === undefined) return null;
  // One press in 18 steps at 60 steps a second, starting with the first, or a press in every turn.
  const every = stepMs ? Math.round(MASH_MS / stepMs) : 1;
  let step = 0;
  return (state) => {
    if (step++ % every !== 0) return idle;
    return mash instanceof Function ? mash(state) : mash;
  };
};

/** Presses random keys. */
const hammerer: CreatePlayer = (_, { hammer, held, stepMs, idle }, random) => {
  if (!hammer) return null;
  const every = Math.round(HAMMER_MS / stepMs);
  let step = 0;
  let input = idle;
  return () => {
    // A key is chosen every 6 steps at 60 steps a second. In between it stays down but doesn't
    // count as pressed again.
    input = step++ % every === 0 ? hammer[Math.floor(random() * hammer.length)]! : held(input);
    return input;
  };
};

/** Presses two keys in turn, each for so long. */
const alternator =
  (everyMs: number): CreatePlayer =>
  (_, { alternate, held, stepMs }) => {
    if (!alternate) return null;
    const every = stepMs ? Math.round(everyMs / stepMs) : 1;
    let step = 0;
    return () => {
      // Reads `step` before the next line raises it. With `every` at 6, steps 0 to 5 take the
      // first input, 6 to 11 the second, and 12 begins with the first again.
      const input = alternate[Math.floor(step / every) % 2]!;
      return step++ % every === 0 ? input : held(input);
    };
  };

/**
 * `satisfies` checks every entry yet keeps the exact names, from which `PlayerName` is made.
 */
export const PLAYERS = {
  casual,
  good: human({ reactionMs: 180, mistakeRate: 0.02, skill: 0.9 }),
  blocks: beginner("blocks"),
  parries: beginner("parries"),
  "heeds the advice": beginner("heeds the advice"),
  "only mashes": masher,
  "hammers ten keys a second": hammerer,
  "alternates two keys quickly": alternator(100),
  "alternates two keys": alternator(300),
  "alternates two keys slowly": alternator(1000),
  "stands still": (_, { stand }) => (stand === undefined ? null : () => stand),
  "rests the pointer": (_, { rest }) => rest ?? null,
  "does nothing":
    (_, { idle }) =>
    () =>
      idle,
} satisfies Record<string, CreatePlayer>;

export type PlayerName = keyof typeof PLAYERS;
export const BEGINNERS = ["blocks", "parries", "heeds the advice"] as const satisfies Beginner[];
/**
 * Those who play without judging the match by `decide`. The names must be keys of `PLAYERS` to be
 * of use to `winRate`.
 */
export const IDLERS = [
  "only mashes",
  "hammers ten keys a second",
  "alternates two keys quickly",
  "alternates two keys",
  "alternates two keys slowly",
  "stands still",
  "rests the pointer",
  "does nothing",
] as const;

/**
 * Plays until there is an outcome or `maxSteps` is reached; null means that the match was still
 * undecided then.
 */
export function playMatch<State, Input>(
  match: GameMatch<State, Input>,
  player: Player<State, Input>,
  seed: number,
  difficulty: AiDifficultyId,
): GameOutcome | null {
  let state = match.create(seed, difficulty);
  for (let step = 0; step < match.maxSteps && !match.outcome(state); step++) state = match.step(state, player(state));
  return match.outcome(state);
}

/** The share of the matches that a player wins; null where the game gives such a player nothing to do. */
export function winRate<State, Input>(
  match: GameMatch<State, Input>,
  name: PlayerName,
  difficulty: AiDifficultyId,
  matches: number,
): number | null {
  const { play } = match;
  let wins = 0;
  for (let index = 0; index < matches; index++) {
    // The hands draw from another seed than the match, so a player's chance doesn't follow the
    // game's own. Both depend only on the index, which lets all players and levels meet the same
    // series of matches.
    const hands = { rngState: matchSeed(4242, index) };
    const player = play && PLAYERS[name](match, play, () => drawRandom(hands));
    if (!player) return null;
    // Draws and undecided matches count as not won.
    if (playMatch(match, player, matchSeed(99, index), difficulty) === "win") wins++;
  }
  return wins / matches;
}
