/*
 * Adapts the bomber game to the shared fixtures for matches and key play. The match carries the
 * skill beside the state, because `stepBomberState` needs it at each step. For the first player,
 * `decide` borrows the game's own AI and hands its answer back as ordinary input.
 */
import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { STEP_MS } from "../kit/fixed-step-clock";
import type { GameMatch } from "../kit/game-match.fixture";
import type { KeyPlay } from "../kit/key-play.fixture";
import { steerBomberAi } from "./bomber-ai";
import { BOMBER_DIRECTIONS } from "./bomber-board";
import { stepBomberState } from "./bomber-rules";
import {
  type BomberInput,
  type BomberState,
  cloneBomberState,
  createBomberState,
  NEUTRAL_BOMBER_INPUT,
} from "./bomber-state";
import { bomberSettlement } from "./verdict";

/** Decides as the game's own bombers do, but with a person's reaction time. */
function decide(seen: BomberState, self: BomberState): BomberInput {
  const imagined = cloneBomberState(seen);
  // The others stand where they were seen, but the player knows its own present place. The AI
  // writes into what it is given, so it gets copies.
  imagined.players = seen.players.map((player, seat) => ({ ...(seat === 0 ? self.players[0]! : player) }));
  const me = imagined.players[0]!;
  // With no think time left it decides on every call. Even at skill 1 it stands idle in about a
  // fifth of them when not in danger, as the AI caps skill at 0.8.
  Object.assign(me, { aiThinkMs: 0 });
  return steerBomberAi(imagined, me, 0, 1);
}

export const bomberMatch: GameMatch<{ state: BomberState; skill: number }, BomberInput> = {
  create: (seed, difficulty) => ({
    state: createBomberState("solo", seed),
    skill: getAiDifficultyProfile(difficulty).skill,
  }),
  step: ({ state, skill }, p1) => ({ state: stepBomberState(state, STEP_MS, { p1 }, skill), skill }),
  outcome: ({ state }) => (state.phase === "round-over" ? bomberSettlement(state).outcomeForLocalPlayer : null),
  maxSteps: 6500,
  // The factor 5 is one more than there are directions: index 4 finds nothing and becomes null, so
  // a fifth of the inputs stand still.
  randomInput: (random) => ({
    direction: BOMBER_DIRECTIONS[Math.floor(random() * 5)] ?? null,
    placeBomb: random() < 0.02,
  }),
  play: {
    stepMs: STEP_MS,
    decide: ({ state: seen }, { state: self }) => decide(seen, self),
    held: () => NEUTRAL_BOMBER_INPUT,
    idle: NEUTRAL_BOMBER_INPUT,
    alternate: [
      { direction: "left", placeBomb: true },
      { direction: "right", placeBomb: true },
    ],
    mash: { direction: null, placeBomb: true },
  },
};

export const bomberKeys: KeyPlay = {
  game: "bomber",
  move: (player, turn) =>
    player.tap(...(turn % 2 ? ["ArrowDown", "ArrowLeft", "ArrowRight", "KeyD"] : ["KeyA", "KeyW", "KeyF"])),
  movesToMidPlay: 12,
};
