// The pet in either role. It thinks in short pauses, and each decision is the input of one step.
// It goes only by what is on show: as the hammer it never reads the hole of a hidden mole.

import { lerp } from "../../shell/numbers";
import { type AiDifficultyProfile, DEFAULT_AI_DIFFICULTY, getAiDifficultyProfile } from "../host/session/ai-difficulty";
import type { PlayerId } from "../host/session/participants";
import { NEUTRAL_PLAYER_INPUT, type PlayerInput } from "../kit/player-input";
import { directionToward, holeDistance } from "./holes";
import {
  drawWhackRandom,
  farthestHoleFrom,
  randomOtherHole,
  type WhackAiMemory,
  type WhackDuelState,
} from "./whack-state";

/** The skill at which every chance is its base. */
const STANDARD_SKILL = 0.54;
/** How likely the surfaced mole is to dive at each thought, at skill 0 and at skill 1. */
const DIVE_CHANCE = [0.14, 0.3] as const;
/** With so much of the star's stay left, a guarded mole stops waiting for the hammer to turn away. */
const DARES_AT_MS = 1500;

type Decision = Partial<PlayerInput>;
/** Draws, and returns whether to act on a base chance. */
type Dare = (base: number) => boolean;

const bendAiChance = (base: number, skill: number) =>
  Math.min(0.98, Math.max(0.02, base + (skill - STANDARD_SKILL) * 0.72));

/** Above ground the mole dives at a random moment, without regard to the hammer or the time. */
function planMoleAi(draft: WhackDuelState, dare: Dare, pet: AiDifficultyProfile): Decision {
  const { mole, hammer, star } = draft;
  const aim = hammer.aimHoleIndex;
  if (mole.surfaced) return { primaryPressed: drawWhackRandom(draft, "aiRngState") < lerp(...DIVE_CHANCE, pet.skill) };

  const starGuarded = aim === star.holeIndex && star.remainingMs > DARES_AT_MS;
  if (mole.holeIndex === star.holeIndex && (!starGuarded || hammer.actionCooldownMs > 220)) {
    return { primaryPressed: dare(0.88) };
  }
  if (starGuarded && mole.decoyCooldownMs === 0 && dare(0.32)) return { secondaryPressed: true };
  if (holeDistance(aim, mole.holeIndex) <= 1 && mole.tunnelCooldownMs === 0 && dare(0.34)) {
    return { abilityPressed: true };
  }
  return directionToward(mole.holeIndex, starGuarded ? farthestHoleFrom(draft, aim) : star.holeIndex);
}

function chooseHammerGoal(draft: WhackDuelState, memory: WhackAiMemory, dare: Dare): number {
  const { mole } = draft;
  if (mole.surfaced) {
    memory.lastSeenHoleIndex = mole.holeIndex;
    return dare(0.84) ? mole.holeIndex : randomOtherHole(draft, mole.holeIndex);
  }
  if (mole.decoyHoleIndex !== null && dare(0.42)) return mole.decoyHoleIndex;
  return dare(0.94) ? draft.star.holeIndex : memory.lastSeenHoleIndex;
}

function planHammerAi(draft: WhackDuelState, memory: WhackAiMemory, dare: Dare): Decision {
  const { mole, hammer } = draft;
  const goal = chooseHammerGoal(draft, memory, dare);
  if (hammer.aimHoleIndex !== goal) return directionToward(hammer.aimHoleIndex, goal);

  const recovered = hammer.actionCooldownMs === 0;
  if (mole.surfaced && recovered && dare(0.9)) return { primaryPressed: true };
  if (!mole.surfaced && hammer.scanCooldownMs === 0 && dare(0.16)) return { abilityPressed: true };
  return { primaryPressed: mole.decoyHoleIndex === goal && recovered && dare(0.55) };
}

/** Returns a human's input as it is, and plans the pet's. Planning advances the draft's random streams. */
export function resolveWhackInput(
  draft: WhackDuelState,
  player: PlayerId,
  input: PlayerInput | undefined,
  elapsedMs: number,
  pet = getAiDifficultyProfile(DEFAULT_AI_DIFFICULTY),
): PlayerInput {
  const { skill } = pet;
  if (draft.controllers[player] === "human") return input ?? NEUTRAL_PLAYER_INPUT;
  const memory = draft.ai[player];
  memory.thinkMs -= elapsedMs;
  if (memory.thinkMs > 0) return NEUTRAL_PLAYER_INPUT;

  memory.thinkMs = (105 + drawWhackRandom(draft, "aiRngState") * 135) * (0.9 - 0.2 * skill);
  const dare: Dare = (base) => drawWhackRandom(draft, "aiRngState") < bendAiChance(base, skill);
  const decision = draft.roles[player] === "mole" ? planMoleAi(draft, dare, pet) : planHammerAi(draft, memory, dare);
  return { ...NEUTRAL_PLAYER_INPUT, ...decision };
}
