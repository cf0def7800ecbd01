/*
 * Plays short fights through `advanceCombat` and checks the state that comes out, which pins
 * timing, damage, stun and stamina together. The expected figures depend on the equipment and the
 * distance, so a change to a weapon, a shield or a rule can move them. `swing` presses attack for
 * one step, `play` then steps for a time or until a condition holds, and nested calls are read
 * from the inside out.
 */
import { expect, test } from "vitest";
import { facingOff, frame, hasLanded, play, swing } from "./arena.fixture";
import { createCombatState, createNextRound, equipFighterWeapon } from "./arena-state";

test("a round stands still until the first input, which acts at once", () => {
  const waiting = play(createCombatState(), 500);
  expect(waiting).toMatchObject({ phase: "ready", activeElapsedMs: 0, fighters: createCombatState().fighters });
  expect(swing(waiting).fighters.player.attack).not.toBeNull();
});

test.each([
  ["moon-curved-blade", 0, 90, { hurtboxId: "head", damage: 23, poiseDamage: 16, stunMs: 135, launch: 0 }],
  ["frost-long-sword", 0, 110, { hurtboxId: "chest", damage: 18, poiseDamage: 15, stunMs: 135, launch: 0 }],
  ["frost-long-sword", 1, 80, { hurtboxId: "core", damage: 17, poiseDamage: 13, stunMs: 135, launch: 0 }],
  ["thunder-great-hammer", 0, 110, { hurtboxId: "chest", damage: 32, poiseDamage: 45, stunMs: 280, launch: -136.5 }],
] as const)("%s aimed %i from %i away lands once, by the body part", (playerWeaponId, aim, apart, expected) => {
  const landed = play(swing(facingOff(apart, { playerWeaponId }), aim), hasLanded);
  const { contact, resolution } = landed.lastImpact!;
  const { stunMs, velocity } = landed.fighters.rival;
  expect({ ...contact, ...resolution, stunMs, launch: velocity.y }).toMatchObject(expected);
  // Two more seconds cover the rest of the blow: it takes no second toll, and a launched rival is
  // back on the ground.
  expect(play(landed, 2000).fighters.rival).toMatchObject({ hp: 100 - expected.damage, position: { y: 408 } });
});

test.each([
  ["a raised guard", { guardHeld: true }, 200, "blocked", 95],
  ["a guard that is still coming up", { guardHeld: true }, 150, "hit", 82],
  ["a parry in time", { parryPressed: true }, 100, "parried", 100],
  ["a parry too early", { parryPressed: true }, 200, "hit", 82],
  ["a parry too late", { parryPressed: true }, 30, "hit", 82],
  ["an evade in time", { evadePressed: true }, 100, "evaded", 100],
])("%s", (_, defense, beforeMs, outcome, hp) => {
  // The blow lands about 325 ms into the swing, so 200 leaves the guard that long to come up:
  // enough to block, while 150 is not.
  const coming = play(swing(facingOff(80, { playerWeaponId: "frost-long-sword" })), 325 - beforeMs);
  const { lastImpact, fighters } = play(coming, hasLanded, {}, defense);
  expect([lastImpact?.resolution.outcome, fighters.rival.hp]).toEqual([outcome, hp]);
  expect([fighters.player.stunMs, fighters.player.attack === null]).toEqual(
    outcome === "parried" ? [620, true] : [0, false],
  );
});

test("a guard that is held breaks when the stamina is gone, which returns only after letting go", () => {
  const broken = play(facingOff(300), (state) => state.lastGuardBreak, { guardHeld: true });
  // Full stamina of 100 at 11 a second lasts 9091 ms; a precision of -1.5 allows about 16 ms
  // either way.
  expect(broken.elapsedMs).toBeCloseTo(100_000 / 11, -1.5);
  expect(broken).toMatchObject({ globalHitstopMs: 38, fighters: { player: { guardBreakMs: 560, stunMs: 420 } } });
  const held = play(broken, 1500, { guardHeld: true });
  expect(held.fighters.player).toMatchObject({ stamina: 0, defenseMode: "none" });
  expect(play(held, 1000).fighters.player.stamina).toBeCloseTo(23);
});

// Evade is tried first and costs 25, parry second and costs 20: 24 is too little for the one and
// leaves 4 after the other.
test.each([
  [30, "evade", 5],
  [24, "parry", 4],
  [19, "none", 19],
])("with %i stamina, evade and parry together give %s", (stamina, defenseMode, left) => {
  const state = facingOff(300);
  state.fighters.player.stamina = stamina;
  const { player } = frame(state, 9, { evadePressed: true, parryPressed: true }).fighters;
  expect([player.defenseMode, Math.floor(player.stamina)]).toEqual([defenseMode, left]);
});

test("a press outlasts a frame that is too short for a step, and a hit stop", () => {
  // The 2 ms frame runs no step and queues the press with its aim; the 8 ms frame, which presses
  // nothing, uses both.
  const aimed = frame(frame(facingOff(300), 2, { attackPressed: true, aimY: -1 }), 8);
  expect(aimed.fighters.player.attack?.profile.sourceState).toBe("weapon:moon-curved-blade:upRight");

  const pressed = frame({ ...facingOff(300), globalHitstopMs: 80 }, 17, { parryPressed: true });
  expect(pressed.fighters.player.defenseMode).toBe("none");
  expect(play(pressed, 90).fighters.player.defenseMode).toBe("parry");
});

// The cooldown is 945 ms and a press is kept for 210, so 195 ms early still starts a second attack
// and 225 does not.
test.each([
  [195, 2],
  [225, 1],
])("an attack pressed %i ms before the cooldown ends makes %i in all", (earlyMs, attacks) => {
  expect(play(swing(play(swing(facingOff(400)), 945 - earlyMs)), 400).sequence).toBe(attacks);
});

test("fighters never stand inside each other, nor outside the arena", () => {
  const { player, rival } = play(facingOff(0), 9).fighters;
  expect([player.position.x, rival.position.x]).toEqual([265, 335]);
  expect(play(facingOff(300), 3000, { moveX: -1 }).fighters.player.position.x).toBe(58);
});

test("a broken poise launches and partly returns", () => {
  const state = facingOff(90);
  state.fighters.rival.poise = 5;
  const { rival } = play(swing(state), hasLanded).fighters;
  // The blow takes 16 poise, more than the 5 left, and so the stun is 540 ms instead of 135.
  expect(rival).toMatchObject({ reaction: "knockAway", stunMs: 540, poise: expect.closeTo(28), velocity: { y: -155 } });
});

test("of two knockouts in one step the player's counts; the next round keeps score and equipment", () => {
  // Now both hold the same weapon, so blows begun together land in the same step.
  const state = equipFighterWeapon(facingOff(90), "player", "frost-long-sword");
  for (const fighter of Object.values(state.fighters)) fighter.hp = 1;
  const before = structuredClone(state);
  // The presses go on after the knockout; a `sequence` of 2 shows that they start nothing more.
  const ended = play(play(swing(state, 0, { attackPressed: true }), hasLanded), 2000, { attackPressed: true });
  // `advanceCombat` must leave the state it was given as it was.
  expect(state).toEqual(before);
  expect(ended).toMatchObject({ winner: "player", scores: { player: 1, rival: 0 }, sequence: 2 });
  expect(createNextRound(ended)).toMatchObject({
    phase: "ready",
    round: 2,
    winner: null,
    scores: ended.scores,
    fighters: { player: { hp: 100, weaponId: "frost-long-sword" } },
  });
});
