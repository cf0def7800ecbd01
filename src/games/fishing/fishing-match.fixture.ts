/*
 * Scripts a player for each role and wraps the duel as matches that can be stepped, judged and
 * played without a person. A decision takes two records, one of what is seen and one of the player
 * itself, and returns the keys for p1. p2 is left to the AI, because the duel is created in its
 * default solo mode. The second match reuses the first but ends with the first round, and the last
 * export drives the game through its page with real keys.
 */
import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { outcomeFor } from "../kit/dual-roles";
import { type GameMatch, randomInput } from "../kit/game-match.fixture";
import type { KeyPlay } from "../kit/key-play.fixture";
import { FISHING_STEP_MS, GOOD_BRACE } from "./constants";
import { coarseSign, sideOf } from "./exact-math";
import { type FishingInput, NEUTRAL_FISHING_INPUT, toFishingInput } from "./fishing-input";
import { createFishingDuelState, stepFishingDuel } from "./fishing-rules";
import { canDash, canHook, type FishingDuelState, hookDistance, inPerfectWindow } from "./fishing-state";

/** How often the fish looks to where the angler leans. */
const LOOK_MS = 600;

/** Swims away from the hook. Once hooked it struggles, pulls to where the angler leans, and dashes in the green zone. */
function decideAsFish(seen: FishingDuelState, { fish, elapsedMs }: FishingDuelState): Partial<FishingInput> {
  const { rod } = seen;
  // Within 10 of the hook sideways it simply goes left. Above y 160 it turns down and below 355
  // up, so that it does not stay pressed against an edge while fleeing.
  if (!fish.hooked)
    return {
      moveX: Math.abs(fish.x - rod.hookX) > 10 ? sideOf(fish.x - rod.hookX) : -1,
      moveY: fish.y < 160 ? 1 : fish.y > 355 ? -1 : sideOf(fish.y - rod.hookY),
    };
  // It looks only in the first 150 ms of each 600: at 1250 ms the rest is 50 and it looks, at 1400
  // ms the rest is 200 and it keeps to its present pull.
  const isBraced = elapsedMs % LOOK_MS < 150 && seen.fish.hooked && rod.braceQuality >= GOOD_BRACE;
  return {
    moveX: coarseSign(isBraced ? rod.braceX : fish.pullX),
    moveY: coarseSign(isBraced ? rod.braceY : fish.pullY),
    primaryHeld: seen.fish.energy > 8,
    secondaryPressed: inPerfectWindow(seen) && canDash(seen),
  };
}

/** The ways in which the beginner turns, one after the other. */
const TURNS = [
  { moveX: -1, moveY: 0 },
  { moveX: 0, moveY: 1 },
  { moveX: -1, moveY: -1 },
  { moveX: 1, moveY: 0 },
  { moveX: 0, moveY: -1 },
  { moveX: -1, moveY: 1 },
] as const;
/**
 * The six turns take 5400 ms and then repeat. At 2000 ms the index is 2, which is up and to the
 * left.
 */
const TURN_MS = 900;

/** Does what the screen says: struggles and turns, dashes in the green zone, and lets go when out of energy. */
function heedAsFish(seen: FishingDuelState, self: FishingDuelState): Partial<FishingInput> {
  if (!self.fish.hooked) return decideAsFish(seen, self);
  return {
    ...TURNS[Math.floor(self.elapsedMs / TURN_MS) % TURNS.length],
    primaryHeld: seen.fish.energy >= 8,
    secondaryPressed: inPerfectWindow(seen) && canDash(seen),
  };
}

/** Follows the fish and hooks it, then reels and braces against its pull. */
function decideAsAngler(seen: FishingDuelState, { rod }: FishingDuelState): Partial<FishingInput> {
  const { fish } = seen;
  // Leaning opposite to the pull gives the best brace: a pull of -1 on x is answered with 1.
  if (fish.hooked) return { moveX: coarseSign(-fish.pullX), moveY: coarseSign(-fish.pullY), primaryHeld: true };
  return {
    moveX: coarseSign((fish.x - rod.hookX) / 12),
    moveY: coarseSign((fish.y - rod.hookY) / 12),
    primaryPressed: canHook(seen),
    abilityPressed: rod.netCooldownMs <= 0 && hookDistance(seen) < 70,
  };
}

/**
 * The neutral keys come first, so a decision may name only the keys it uses. The role is looked up
 * at each call because the roles swap after the first round.
 */
const playAs =
  (decideFish: typeof decideAsFish) =>
  ({ duel: seen }: { duel: FishingDuelState }, { duel: self }: { duel: FishingDuelState }): FishingInput => ({
    ...NEUTRAL_FISHING_INPUT,
    ...(self.roles.p1 === "fish" ? decideFish(seen, self) : decideAsAngler(seen, self)),
  });

export const fishingMatch: GameMatch<{ duel: FishingDuelState; skill: number }, FishingInput> = {
  // An odd seed lets p1 begin as the fish, an even one as the angler.
  create: (seed, difficulty) => ({
    duel: createFishingDuelState({ startingFishId: seed % 2 ? "p1" : "p2" }),
    skill: getAiDifficultyProfile(difficulty).skill,
  }),
  // The skill travels beside the duel, as the duel's record has no place for it and each step
  // needs it.
  step: ({ duel, skill }, p1) => ({ duel: stepFishingDuel(duel, FISHING_STEP_MS, { p1 }, skill), skill }),
  outcome: ({ duel: { winnerId } }) => winnerId && outcomeFor("p1", winnerId),
  maxSteps: 4400,
  randomInput: (random) => toFishingInput(randomInput(random)),
  play: {
    stepMs: FISHING_STEP_MS,
    decide: playAs(decideAsFish),
    beginners: { "heeds the advice": playAs(heedAsFish) },
    // Directions and held keys stay, while presses are cleared.
    held: (input) => ({ ...input, primaryPressed: false, secondaryPressed: false, abilityPressed: false }),
    idle: NEUTRAL_FISHING_INPUT,
    mash: { ...NEUTRAL_FISHING_INPUT, primaryPressed: true },
    alternate: [
      { ...NEUTRAL_FISHING_INPUT, moveX: -1, primaryHeld: true },
      { ...NEUTRAL_FISHING_INPUT, moveX: 1, primaryHeld: true },
    ],
    stand: { ...NEUTRAL_FISHING_INPUT, primaryHeld: true },
  },
};

/** The user's round as the fish alone. */
export const escapeMatch: typeof fishingMatch = {
  ...fishingMatch,
  // The seed is ignored: 1 is odd, so p1 begins as the fish.
  create: (_, difficulty) => fishingMatch.create(1, difficulty),
  // The first record decides, so the swapped second round has no say.
  outcome: ({ duel: { records } }) => (records[0] ? (records[0].capture ? "loss" : "win") : null),
};

export const fishingKeys: KeyPlay = {
  game: "fishing",
  async begin({ board }) {
    await board.getByTestId("fishing-choose-rod").click();
    await board.getByTestId("fishing-start").click();
    await board.locator('[data-testid="fishing-game"][data-phase="playing"]').waitFor();
  },
  // Turns 0, 3 and 6 take KeyS and the others ArrowLeft, with KeyF and KeyH alongside in each.
  move: (player, turn) => player.hold(600, turn % 3 ? "ArrowLeft" : "KeyS", "KeyF", "KeyH"),
};
