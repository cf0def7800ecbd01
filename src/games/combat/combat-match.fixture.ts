/*
 * Adapts the combat rules to the shared match and key-play fixtures, so that scripted players can
 * fight the real rival. A match carries the arena, the rival and the seed from step to step; each
 * step asks the rival for its input and advances the arena by one frame. The scripted players
 * range from one that defends itself to ones that only hammer the attack. A second match swaps in
 * other weapons and simpler habits, and the key script at the end works on the page instead.
 */
import { WEAPON_CATALOG } from "../../rig/equipment/weapon-catalog";
import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { type GameMatch, randomInput } from "../kit/game-match.fixture";
import type { KeyPlay } from "../kit/key-play.fixture";
import { CombatRival } from "./combat-ai";
import { reachOf } from "./next-blow";
import { type CombatArenaState, createCombatState } from "./rules/arena-state";
import { type CombatInput, NEUTRAL_COMBAT_INPUT, NO_EDGES } from "./rules/combat-input";
import { advanceCombat } from "./rules/combat-step";
import type { Axis } from "./rules/fighter";

const FRAME_MS = 1000 / 60;
/** The masher's taps, which it may leave out to slow down. */
const TAP_MS = 300;

/** Walks up and strikes where no shield is in the way, and parries or blocks what it sees coming. */
function decide(
  { fighters: { rival } }: CombatArenaState,
  { fighters: { player } }: CombatArenaState,
  random: () => number,
): CombatInput {
  const apart = rival.position.x - player.position.x;
  const isNear = Math.abs(apart) < reachOf(player) - 4;
  const blowMs = rival.attack?.elapsedMs ?? Number.POSITIVE_INFINITY;
  // Guards during the first 330 ms of a blow and parries as well in the first 100: at 60 ms both
  // are set, at 200 ms only the guard.
  if (blowMs < 330 && Math.abs(apart) < 160)
    return { ...NEUTRAL_COMBAT_INPUT, parryPressed: blowMs < 100, guardHeld: true };
  const isOpen = rival.attack !== null || rival.stunMs > 200;
  // The draw is made only when the rival is near, the weapon is ready and there is no opening, so
  // the random sequence depends on the fight. A raised guard cuts the chance per frame from 20 to
  // 2 in a hundred.
  const strikes =
    isNear && player.attackCooldownMs === 0 && (isOpen || random() < (rival.defenseMode === "guard" ? 0.02 : 0.2));
  return {
    ...NEUTRAL_COMBAT_INPUT,
    moveX: isNear ? 0 : (Math.sign(apart) as Axis),
    attackPressed: strikes,
    guardHeld: isNear && !strikes,
  };
}

/** Walks up, strikes when near, and defends itself as soon as it sees a blow coming. */
const beginWith =
  (defense: Partial<CombatInput>) =>
  (seen: { arena: CombatArenaState }, self: { arena: CombatArenaState }): CombatInput => {
    const { rival } = seen.arena.fighters;
    const { player } = self.arena.fighters;
    const apart = rival.position.x - player.position.x;
    const isNear = Math.abs(apart) < reachOf(player) - 4;
    const isStruckAt = rival.attack && rival.attack.elapsedMs < 330 && Math.abs(apart) < reachOf(rival) + 10;
    if (isStruckAt) return { ...NEUTRAL_COMBAT_INPUT, ...defense };
    return { ...NEUTRAL_COMBAT_INPUT, moveX: isNear ? 0 : (Math.sign(apart) as Axis), attackPressed: isNear };
  };

export const combatMatch: GameMatch<{ arena: CombatArenaState; pet: CombatRival; seed: number }, CombatInput> = {
  // Seeds divisible by three walk through the weapon catalogue: seed 6 takes index 2. The others
  // leave the weapon to createCombatState.
  create: (seed, difficulty) => ({
    arena: createCombatState({
      playerWeaponId: seed % 3 ? undefined : WEAPON_CATALOG[(seed / 3) % WEAPON_CATALOG.length]!.id,
    }),
    pet: new CombatRival(getAiDifficultyProfile(difficulty), seed),
    seed,
  }),
  // The rival is the same object in every step and remembers the round so far, so steps must run
  // in order, one for each frame. An old state can't be played again with the memory that the
  // rival had then.
  step: ({ arena, pet, seed }, player) => ({
    arena: advanceCombat(arena, FRAME_MS, { player, rival: pet.act(arena) }),
    pet,
    seed,
  }),
  outcome: ({ arena: { winner } }) => winner && (winner === "player" ? "win" : "loss"),
  maxSteps: 3600,
  endless: true,
  randomInput(random) {
    const { moveX, moveY, primaryPressed, secondaryHeld, secondaryPressed, abilityPressed } = randomInput(random);
    return {
      moveX,
      aimY: moveY,
      attackPressed: primaryPressed,
      guardHeld: secondaryHeld,
      parryPressed: secondaryPressed,
      evadePressed: abilityPressed,
    };
  },
  play: {
    stepMs: FRAME_MS,
    decide: (seen, self, random) => decide(seen.arena, self.arena, random),
    beginners: { blocks: beginWith({ guardHeld: true }), parries: beginWith({ parryPressed: true }) },
    held: (input) => ({ ...input, ...NO_EDGES }),
    idle: NEUTRAL_COMBAT_INPUT,
    // Seed 0 presses all the time, as any whole number modulo 1 is 0. Seed 1 presses in every
    // second stretch of 300 ms, seed 3 in every fourth.
    mash: ({ arena: { elapsedMs }, seed }) => ({
      ...NEUTRAL_COMBAT_INPUT,
      attackPressed: Math.round(elapsedMs / TAP_MS) % (1 + (seed % 4)) === 0,
    }),
    hammer: ([-1, 0, 1] as const).map((moveX) => ({ ...NEUTRAL_COMBAT_INPUT, moveX, attackPressed: true })),
    alternate: [
      { ...NEUTRAL_COMBAT_INPUT, moveX: -1, attackPressed: true },
      { ...NEUTRAL_COMBAT_INPUT, moveX: 1, attackPressed: true },
    ],
    stand: { ...NEUTRAL_COMBAT_INPUT, guardHeld: true },
  },
};

/** The weapons that win most for somebody who does nothing but strike. */
const RECKLESS_WEAPONS = [
  "thunder-piercer-arrow",
  "crimson-wheel-dart",
  "breaker-war-spear",
  "dragon-lance",
  "formation-halberd",
];

export const recklessCombatMatch: typeof combatMatch = {
  ...combatMatch,
  // Replaces only the arena; the rival and the seed stay as combatMatch makes them. Seed 7 picks
  // index 2 of the five weapons.
  create: (seed, difficulty) => ({
    ...combatMatch.create(seed, difficulty),
    arena: createCombatState({ playerWeaponId: RECKLESS_WEAPONS[seed % RECKLESS_WEAPONS.length] }),
  }),
  play: {
    ...combatMatch.play!,
    beginners: {},
    alternate: [
      { ...NEUTRAL_COMBAT_INPUT, attackPressed: true },
      { ...NEUTRAL_COMBAT_INPUT, guardHeld: true },
    ],
  },
};

/**
 * The selector also matches an element without the attribute, so the page has to carry it, empty,
 * until the first impact.
 */
export const combatKeys: KeyPlay = {
  game: "combat",
  async move(player) {
    await player.hold(350, "ArrowRight");
    await player.hold(450, "KeyJ");
  },
  answered: '[data-testid="combat-game"]:not([data-impact-outcome=""])',
};
