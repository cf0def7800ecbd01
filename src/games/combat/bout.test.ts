/*
 * Plays whole bouts against the seeded rival with a scripted player, and checks the settlement,
 * the sounds and the gear that come out. A bout is advanced frame by frame, with each input worked
 * out from the state that the last frame left. The gear tests turn on the order of promises
 * instead and don't advance a frame, and the last test samples the controls without a bout.
 */
import { expect, test } from "vitest";
import { type AiDifficultyId, getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { Bout, combatSettlement } from "./bout";
import { CombatControls } from "./combat-controls";
import { type CombatInput, NEUTRAL_COMBAT_INPUT } from "./rules/combat-input";

/** Walks up, and swings at a steady pace. It never defends. */
function simplePlayer({ state: { fighters, elapsedMs } }: Bout, paceMs: number): CombatInput {
  const isNear = fighters.rival.position.x - fighters.player.position.x < 105;
  // With a pace of 1000, 1150 ms leaves 150 and presses, while 1250 ms leaves 250 and doesn't. A
  // pace of 60,000 leaves the player almost idle.
  return { ...NEUTRAL_COMBAT_INPUT, moveX: isNear ? 0 : 1, attackPressed: isNear && elapsedMs % paceMs < 200 };
}

const newBout = (difficulty?: AiDifficultyId) => new Bout(getAiDifficultyProfile(difficulty), 7);

function fight(bout: Bout, paceMs: number) {
  const cues = new Set<string>();
  // 5000 frames are about 83 seconds of play. A bout without a winner by then gives a null
  // settlement, so the test fails instead of hanging.
  for (let left = 5000; left > 0 && !bout.state.winner; left--) {
    for (const cue of bout.advance(1000 / 60, simplePlayer(bout, paceMs))) cues.add(cue);
  }
  return { settlement: combatSettlement(bout.state), cues };
}

test("every knockout is settled with the running score", () => {
  const bout = newBout("artificial-idiot");
  const first = fight(bout, 1000);
  expect(first.settlement).toEqual({ mode: "solo", outcomeForLocalPlayer: "win", score: { p1: 1, p2: 0 } });
  expect([...first.cues]).toEqual(expect.arrayContaining(["swing", "hit", "knockAway"]));
  bout.nextRound();
  expect(combatSettlement(bout.state)).toBeNull();
  expect(fight(bout, 60_000).settlement).toEqual({
    mode: "solo",
    outcomeForLocalPlayer: "loss",
    score: { p1: 1, p2: 1 },
  });
});

const GEAR = { weaponId: "sun-greatsword", shieldId: "azure-aegis-shield" };
const PRACTICE_GEAR = { weaponId: "moon-curved-blade", shieldId: "oak-iron-shield" };

// An id that no catalogue knows counts as nothing carried, and so does an undefined answer. Only a
// rejection gives "failed", because it is caught as null.
test.each([
  ["synced", async () => GEAR, GEAR],
  ["none", async () => ({ weaponId: "unheard-of", shieldId: null }), PRACTICE_GEAR],
  ["none", async () => undefined, PRACTICE_GEAR],
  ["failed", () => Promise.reject(new Error("no project")), PRACTICE_GEAR],
])("the companion's gear: %s", async (kind, ask, worn) => {
  const bout = newBout();
  await bout.fetchCompanionGear(ask);
  expect(bout).toMatchObject({ gearSource: { kind }, state: { fighters: { player: worn } } });
});

test("gear that is chosen before the companion's arrives stays", async () => {
  const bout = newBout();
  // The call runs up to its first await, so the choice below is made before the answer is handled.
  const fetching = bout.fetchCompanionGear(async () => GEAR);
  bout.equip("rival", { shieldId: GEAR.shieldId });
  await fetching;
  expect(bout).toMatchObject({
    gearSource: { kind: "overtaken" },
    state: { fighters: { player: PRACTICE_GEAR, rival: { shieldId: GEAR.shieldId } } },
  });
});

test("a press counts once, a button beats a key, and losing the focus lets go of both", () => {
  const controls = new CombatControls();
  for (const control of ["attack", "left", "guard"] as const) controls.press(control, "keys");
  controls.press("right", "pointer");
  expect(controls.sample()).toMatchObject({ attackPressed: true, moveX: 1, guardHeld: true });
  controls.release("right", "pointer");
  // The attack key is still down, but the first sample used up its press. Without the button, the
  // axis falls back to the held left key.
  expect(controls.sample()).toMatchObject({ attackPressed: false, moveX: -1, guardHeld: true });
  controls.releaseAll();
  expect(controls.sample()).toEqual(NEUTRAL_COMBAT_INPUT);
});
