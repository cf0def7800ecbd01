/*
 * Lets tests play the duel in two ways: `barkDuelMatch` steps the rules directly with a
 * `DuelRival` in seat "p2", and `barkDuelKeys` presses keys on the page. The match's seed fixes
 * both characters and the rival's random numbers, so equal inputs give equal matches.
 */
import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { outcomeFor } from "../kit/dual-roles";
import type { GameMatch } from "../kit/game-match.fixture";
import type { KeyPlay } from "../kit/key-play.fixture";
import { drawRandom } from "../kit/seeded-random";
import { DuelRival } from "./bark-duel-ai";
import { stepBarkDuel } from "./rules/bark-duel-step";
import { DUEL_CHARACTER_IDS } from "./rules/characters";
import { type BarkDuelState, createBarkDuelState, DUEL_ACTIONS, type DuelAction } from "./rules/duel-state";
import { isExposedIn } from "./rules/duelist";

/**
 * With `maxSteps` at 3200, a match gets 64 seconds of play.
 */
const FRAME_MS = 20;

/** Steps out of a shot's way, and else lines up and barks. The skilled know that the opponent will come to them. */
function decide(
  { players: { p2: foe }, projectiles }: BarkDuelState,
  { players: { p1 } }: BarkDuelState,
  random: () => number,
  skill: number,
): DuelAction[] {
  // The opponent and the shots come from the first state and the player's own body from the
  // second, so a caller may pass an older view of the opponent.
  const comesAtMe = projectiles.some(({ ownerId, lane }) => ownerId === "p2" && isExposedIn(p1, lane));
  // Lanes run from 0 to 2, so only lane 2 has to dodge to the left. While moving is on cooldown,
  // the guard is what remains.
  if (comesAtMe) return p1.moveCooldownMs > 0 ? ["defend"] : [p1.lane === 2 ? "move-left" : "move-right"];
  if (p1.skillReady) return ["skill"];
  // At a skill of 0.7 this lines up in about 30 % of the calls; otherwise the player barks from
  // the lane where it stands.
  if (p1.lane !== foe.lane && random() > skill) return [p1.lane < foe.lane ? "move-right" : "move-left"];
  return ["attack"];
}

export const barkDuelMatch: GameMatch<{ duel: BarkDuelState; rival: DuelRival }, readonly DuelAction[]> = {
  create(seed, difficulty) {
    const hands = { rngState: seed };
    return {
      duel: createBarkDuelState(DUEL_CHARACTER_IDS[seed % 10], DUEL_CHARACTER_IDS[Math.floor(seed / 10) % 10]),
      rival: new DuelRival(getAiDifficultyProfile(difficulty), () => drawRandom(hands)),
    };
  },
  // The rival acts on the state before the step, the same one that the rules receive. It is
  // carried along and changes itself, so an earlier match value can't be replayed with it.
  step: ({ duel, rival }, p1) => ({ duel: stepBarkDuel(duel, FRAME_MS, { p1, p2: rival.act(duel) }), rival }),
  outcome: ({ duel: { winnerId } }) => winnerId && outcomeFor("p1", winnerId),
  maxSteps: 3200,
  // Each action is drawn on its own, so one step may hold several or none. Each comes about every
  // 25 steps, or twice a second.
  randomInput: (random) => DUEL_ACTIONS.filter(() => random() < 0.04),
  play: {
    stepMs: FRAME_MS,
    decide: ({ duel: seen }, { duel: self }, random, skill) => decide(seen, self, random, skill),
    held: () => [],
    idle: [],
    mash: ["attack"],
    hammer: [["move-left"], ["move-right"], ["attack"], ["attack"], ["attack"], ["jump"]],
    alternate: [
      ["move-left", "attack"],
      ["move-right", "attack"],
    ],
    stand: ["defend"],
  },
};

export const barkDuelKeys: KeyPlay = {
  game: "bark-duel",
  // The keys must wait for the phase "playing", because the rival doesn't act before it.
  async begin({ board }) {
    await board.getByTestId("duel-start").press("Enter");
    await board.locator('[data-testid="bark-duel-game"][data-phase="playing"]').waitFor();
  },
  // The first key repeats after four turns, so turn 5 begins with ArrowRight like turn 1.
  move: (player, turn) => player.tap(["KeyA", "ArrowRight", "KeyD", "ArrowLeft"][turn % 4]!, "KeyE", "Space", "Space"),
  answered: '[data-testid="duel-shot"][data-owner="p1"]',
};
