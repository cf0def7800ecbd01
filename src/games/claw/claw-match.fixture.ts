import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { STEP_MS } from "../kit/fixed-step-clock";
import { type GameMatch, randomInput } from "../kit/game-match.fixture";
import type { KeyPlay } from "../kit/key-play.fixture";
import { evaluateClawAim } from "./aim";
import { type ClawInput, stepClawState } from "./claw-rules";
import { type ClawState, clawRoundFor, createClawState } from "./claw-state";
import { buildClawSettlement } from "./result";

const IDLE: ClawInput = { moveX: 0, dropPressed: false };

/** How far a person with a poor eye may misjudge where a toy's middle is. */
const EYE_ERROR = 34;

/** Steers to the nearest toy, and drops where the machine promises a catch, or else where it looks right. */
function decide(seen: ClawState, { phase, claw, toys }: ClawState, random: () => number, skill: number): ClawInput {
  if (phase !== "aiming") return IDLE;
  const across = toys
    .filter(({ state }) => state === "available")
    .map(({ x }) => x - claw.x)
    .sort((a, b) => Math.abs(a) - Math.abs(b))[0]!;
  const looksAcross = across + EYE_ERROR * (1 - 0.75 * skill) * (2 * random() - 1);
  if (Math.abs(looksAcross) > 4) return { moveX: looksAcross, dropPressed: false };
  const isPromised = seen.strictness !== undefined || evaluateClawAim(seen).predictedOutcome === "success";
  return { moveX: 0, dropPressed: isPromised };
}

export const clawMatch: GameMatch<ClawState, ClawInput> = {
  create: (seed, difficulty) => createClawState({ seed, ...clawRoundFor(getAiDifficultyProfile(difficulty)) }),
  step: (state, input) => stepClawState(state, STEP_MS, input),
  outcome: (state) => buildClawSettlement(state)?.outcomeForLocalPlayer ?? null,
  maxSteps: 12_000,
  randomInput(random) {
    const { moveX, primaryPressed } = randomInput(random);
    // A random player prefers the left, or the claw would hardly get from the chute to a toy.
    return { moveX: moveX || -1, dropPressed: primaryPressed };
  },
  play: {
    stepMs: STEP_MS,
    decide,
    // The claw is moved by single taps, not by a held key.
    held: () => IDLE,
    idle: IDLE,
    alternate: [
      { moveX: -1, dropPressed: true },
      { moveX: 1, dropPressed: true },
    ],
    mash: { moveX: 0, dropPressed: true },
  },
};

export const clawKeys: KeyPlay = {
  game: "claw",
  async move(player, turn) {
    await player.hold(300, turn < 2 ? "ArrowLeft" : "KeyA");
    if (turn > 0) await player.tap("Space");
  },
};
