/*
 * Checks the rules from outside: each test builds a state, sends inputs through one or more steps,
 * and compares events, scores and positions. Most start from the same seeded state with chosen
 * fields of mole and hammer replaced, so the star's route and the starting holes are known. The
 * last test runs a whole match over both rounds.
 */
import { describe, expect, test } from "vitest";
import { countTurns } from "../../../tools/count-turns";
import { STEP_MS } from "../kit/fixed-step-clock";
import { NEUTRAL_PLAYER_INPUT, type PlayerInput } from "../kit/player-input";
import { createWhackState, stepWhackDuel } from "./whack-rules";
import type { WhackDuelState, WhackHammer, WhackMole } from "./whack-state";

/** Two humans in round 1 with all abilities ready: p1 is the mole, on the star at hole 7. */
function playing(mole: Partial<WhackMole> = {}, hammer: Partial<WhackHammer> = {}): WhackDuelState {
  const fresh = createWhackState({ seed: 1, mode: "local" });
  return {
    ...fresh,
    phase: "playing",
    mole: { ...fresh.mole, decoyCooldownMs: 0, tunnelCooldownMs: 0, ...mole },
    hammer: { ...fresh.hammer, heavyCooldownMs: 0, scanCooldownMs: 0, ...hammer },
  };
}

/**
 * The parameter names fit round 1 only: the first input always goes to p1 and the second to p2,
 * whatever their roles.
 */
const step = (state: WhackDuelState, mole: Partial<PlayerInput>, hammer: Partial<PlayerInput> = {}, ms = STEP_MS) =>
  stepWhackDuel(state, ms, { p1: { ...NEUTRAL_PLAYER_INPUT, ...mole }, p2: { ...NEUTRAL_PLAYER_INPUT, ...hammer } });

const eventTypes = (state: WhackDuelState) => state.events.map(({ type }) => type);

describe("the mole", () => {
  test("collects the star where it moves and surfaces in one step, and the star goes on along its route", () => {
    const up = step(playing({ holeIndex: 6 }), { moveX: 1, primaryPressed: true });
    // These exact holes depend on the seed and on the generator, so a change to either breaks this
    // line.
    expect(up.starSequence.slice(0, 12)).toEqual([7, 0, 6, 7, 3, 8, 1, 7, 1, 4, 6, 0]);
    expect(eventTypes(up)).toEqual(["mole-pop", "star-collected"]);
    expect(up).toMatchObject({ scores: { p1: { total: 45, stars: 1 } }, star: { holeIndex: 0 } });
  });

  test("can do nothing while up, and goes under by itself", () => {
    // One step after 890 ms the mole is still below its limit of 920 ms; the next step passes it.
    const up = step(playing({ surfaced: true, surfacedMs: 890 }), { moveX: 1, secondaryPressed: true });
    expect(up.mole).toMatchObject({ holeIndex: 7, surfaced: true, decoyHoleIndex: null });
    expect(eventTypes(step(up, {}))).toEqual(["mole-dive"]);
  });

  test("tunnels to the hole farthest from the hammer, or else away from it", () => {
    const tunnelFrom = (holeIndex: number) =>
      step(playing({ holeIndex }, { aimHoleIndex: 0 }), { abilityPressed: true }).mole.holeIndex;
    // Hole 8 is four steps from the aim at 0, more than any other. A mole already there gets a
    // random hole, so the next line can only rule out 8.
    expect(tunnelFrom(1)).toBe(8);
    expect(tunnelFrom(8)).not.toBe(8);
  });
});

describe("a strike", () => {
  const up = { surfaced: true };
  const decoy = { decoyHoleIndex: 4, decoyMs: 500 };
  const quick = { primaryPressed: true };
  const heavy = { secondaryPressed: true };

  // After the press come the combo before, the event, the totals of mole and hammer, and the combo
  // after. The mole is in hole 7, with 4 straight above it and 3 diagonal to it. A quick hit adds
  // one to the combo, a heavy hit leaves it, and a miss or a decoy clears it.
  test.each([
    ["quick on the mole", up, 7, quick, 2, "hammer-hit", [0, 130], 3],
    ["quick, late in a row of hits", up, 7, quick, 9, "hammer-hit", [0, 160], 10],
    ["quick beside the mole", up, 4, quick, 2, "hammer-miss", [0, 0], 0],
    ["heavy beside the mole and on the decoy", { ...up, ...decoy }, 4, heavy, 2, "hammer-hit", [0, 70], 2],
    ["heavy diagonal to the mole", up, 3, heavy, 2, "hammer-miss", [0, 0], 0],
    ["on a mole that was just hit", { ...up, invulnerableMs: 99 }, 7, quick, 2, "hammer-miss", [0, 0], 0],
    ["quick on the decoy", decoy, 4, quick, 2, "decoy-hit", [60, 0], 0],
    ["heavy beside the decoy", decoy, 1, heavy, 2, "decoy-hit", [40, 0], 0],
  ])("%s", (_, mole, targetHoleIndex, press, combo, event, totals, comboAfter) => {
    const struck = step(playing(mole, { combo }), {}, { ...press, targetHoleIndex });
    expect(eventTypes(struck)).toEqual([event]);
    expect([struck.scores.p1.total, struck.scores.p2.total]).toEqual(totals);
    expect(struck.hammer.combo).toBe(comboAfter);
    // Both strikes pressed right afterwards do nothing, and the empty list also shows that events
    // last for one step only.
    expect(step(struck, {}, { ...quick, ...heavy }).events).toEqual([]);
  });

  test("with a scan in the same step marks the hole that the mole fled to", () => {
    // The struck mole flees from 0 to 8 before the scan looks, so the scan must come after the
    // strike.
    const struck = step(playing({ ...up, holeIndex: 0 }), {}, { ...quick, abilityPressed: true, targetHoleIndex: 0 });
    expect(struck).toMatchObject({ mole: { holeIndex: 8, surfaced: false }, hammer: { scanHoleIndex: 8 } });
  });
});

test("the roles swap for a second round with the same stars, and the totals decide", () => {
  const runUntil = (start: WhackDuelState, phase: string) => {
    let state = start;
    for (const turn = countTurns(1000, phase); state.phase !== phase; turn()) state = stepWhackDuel(state, 250);
    return state;
  };
  const second = runUntil(step(playing(), { primaryPressed: true }), "ready");
  expect(second).toMatchObject({
    roles: { p1: "hammer", p2: "mole" },
    star: { holeIndex: 7 },
    scores: { p1: { total: 45, round: 0 } },
    records: [{ points: { p1: 45, p2: 0 } }],
  });
  expect(runUntil(second, "match-over").winnerId).toBe("p1");
  // In round two p2 is the mole, so the second input makes it surface on the star at 7. That
  // brings 45 points and evens the totals.
  const evened = step(runUntil(second, "playing"), {}, { primaryPressed: true });
  expect(runUntil(evened, "match-over").winnerId).toBe("draw");
});
