/*
 * Exercises the claw's rules from the creation of a round to its settlement, using the real step
 * function throughout. Most cases start from a round that has already reached the aiming phase,
 * put a single toy at a known distance from the claw, and let one long step play the whole
 * attempt. The returned state feeds the next attempt, so assist level, streak and collection build
 * up as in play. Exact figures are pinned on purpose, because replays on other machines must
 * arrive at the same ones.
 */
import { describe, expect, it } from "vitest";
import { clawRequiredGrip, evaluateClawAim } from "./aim";
import { roundTo3 } from "./claw-rounding";
import { stepClawState } from "./claw-rules";
import {
  type ClawEvent,
  type ClawState,
  type ClawStateOptions,
  createClawState,
  restartClawState,
  setClawPaused,
} from "./claw-state";
import { buildClawSettlement, computeClawResult } from "./result";
import { clawToyOf } from "./toys";

const DROP = { moveX: 0, dropPressed: true };
/**
 * The 700 ms outlast the ready phase, so tests start with the controls live and elapsedMs at 700.
 */
const aiming = (options: Partial<ClawStateOptions> = {}) =>
  stepClawState(createClawState({ seed: 7, ...options }), 700);
const typesOf = (events: ClawEvent[]) => events.map(({ type }) => type);

/** Puts one toy alone into the cabinet, `offset` pixels beside the claw. */
function over(state: ClawState, definitionId: string, offset = 0): ClawState {
  // The state is forced back to available so that a toy caught in one attempt can be caught again
  // in the next.
  const toy = { ...state.toys[0]!, id: "toy", definitionId, x: 400, state: "available" as const };
  return { ...state, toys: [toy], claw: { ...state.claw, x: 400 + offset } };
}

/** One long step carries a whole attempt. */
const attempt = (state: ClawState, definitionId: string, offset = 0) =>
  stepClawState(over(state, definitionId, offset), 4000, DROP);

it("rounds halves upward and never to a negative zero", () => {
  // The last value rounds to a negative zero first, and toEqual tells that from 0.
  expect([0.0025, -0.0025, -0.0125, -0.0001].map(roundTo3)).toEqual([0.003, -0.002, -0.012, 0]);
});

describe("a new round", () => {
  it.each([
    [{ seed: 0 }, { seed: 1 }],
    [{ seed: -1 }, { seed: 4294967295 }],
    [{ seed: 1, attempts: 0.4 }, { attempts: { total: 1 } }],
    [{ seed: 1, attempts: 12.5 }, { attempts: { total: 12 } }],
    [{ seed: 1, attempts: Number.NaN }, { attempts: { total: 6 } }],
    [{ seed: 1, timeLimitMs: 5000 }, { timeLimitMs: 15_000 }],
    [
      { seed: 1, ownedToyIds: ["cat-standard", "yeti", "cat-standard"] },
      { collection: { ownedToyIds: ["cat-standard"] } },
    ],
  ])("normalizes %j", (options, expected) => {
    expect(createClawState(options)).toMatchObject(expected);
  });

  // Many seeds are needed, because the swap that guarantees an epic toy only happens when the
  // random draws gave none.
  it("holds every family once and at least one epic toy", () => {
    for (let seed = 1; seed <= 200; seed++) {
      const toys = createClawState({ seed }).toys.map((toy) => clawToyOf(toy.definitionId));
      expect(new Set(toys.map(({ family }) => family)).size).toBe(12);
      expect(toys.some(({ rarity }) => rarity === "epic")).toBe(true);
    }
  });

  // A changed snapshot means that rounds recorded elsewhere no longer replay. The generator's
  // state is included so that an added or dropped draw shows even where these two toys stay alike.
  it("lays out the cabinet that friends' machines lay out", () => {
    const { toys, rngState } = createClawState({ seed: 20240607 });
    expect([rngState, toys[0], toys[11]?.id]).toMatchInlineSnapshot(`
      [
        2464074244,
        {
          "definitionId": "bunny-starlight",
          "id": "toy-1-bunny-starlight",
          "rotation": 0.135,
          "scale": 0.932,
          "slipCount": 0,
          "state": "available",
          "wobbleMs": 0,
          "x": 222.658,
          "y": 379.94,
        },
        "toy-12-whale-standard",
      ]
    `);
  });

  // Comparing with a wholly new round also proves that score, attempts and events of the old one
  // are gone.
  it("keeps the toys that were won before a restart", () => {
    const again = restartClawState(attempt(aiming({ attempts: 5 }), "fox-standard"));
    expect(again).toEqual(createClawState({ seed: 7, attempts: 5, ownedToyIds: ["fox-standard"] }));
  });
});

describe("a step", () => {
  it("does nothing without time or while paused, and never changes its argument", () => {
    const state = aiming();
    const before = structuredClone(state);
    for (const dtMs of [0, -5, Number.NaN]) expect(stepClawState(state, dtMs, DROP)).toBe(state);
    expect(stepClawState(setClawPaused(state), 16, DROP).phase).toBe("aiming");
    // Of the 10,000 ms only 4000 count, on top of the 700 already spent.
    expect(stepClawState(state, 10_000, DROP).elapsedMs).toBe(4700);
    expect(state).toEqual(before);
  });

  it("loses the input of the step in which the aim begins", () => {
    const state = stepClawState(createClawState({ seed: 7 }), 900, { moveX: 1, dropPressed: true });
    // The step has time left after the ready phase, but input is read only at its start, when the
    // claw was not yet aiming.
    expect(state).toMatchObject({ phase: "aiming", claw: { x: 480 }, events: [{ type: "ready", attempt: 0 }] });
  });

  it("travels, drops at the new place and descends in the same time", () => {
    const state = stepClawState(aiming(), 100, { moveX: 0.2, dropPressed: true });
    // Only the sign of 0.2 counts, so the claw moves at full speed, 28.5 px in 100 ms. The same
    // 100 ms are then taken off the descent too.
    expect(state).toMatchObject({ phase: "descending", phaseMs: 520, events: [{ x: 508.5, elapsedMs: 800 }] });
  });

  it.each([
    [-1, 104],
    [1, 838],
    [Number.NaN, 480],
  ])("stops a claw that moves by %d at %d", (moveX, x) => {
    expect(stepClawState(aiming(), 4000, { moveX, dropPressed: false }).claw.x).toBe(x);
  });
});

describe("a drop", () => {
  it.each([
    ["bunny-standard", 0, "perfect", null],
    ["bunny-standard", 40, "risky", null],
    ["detective-starlight", 21, "risky", "too-heavy"],
    ["duck-standard", 50, "none", "misaligned"],
    ["duck-standard", 69, "none", "no-contact"],
  ])("on %s from %d px is graded %s and slips as %s", (id, offset, grade, reason) => {
    expect(evaluateClawAim(over(aiming(), id, offset)).grade).toBe(grade);
    // Whatever the outcome, the claw ends open above the chute, so the next aim starts from there.
    expect(attempt(aiming(), id, offset)).toMatchObject({
      lastGrab: { reason },
      caughtCount: reason ? 0 : 1,
      claw: { x: 792, y: 92, opening: 1 },
    });
  });

  it("asks more grip of heavier toys", () => {
    expect(["bunny-standard", "whale-starlight"].map((id) => clawRequiredGrip(clawToyOf(id)))).toEqual([0.595, 0.756]);
  });

  it("holds for certain after three slips off a toy", () => {
    // At 300 px no toy is in reach, and such a miss does not charge the assist.
    let state = attempt(aiming(), "cat-standard", 300);
    expect(state.assistLevel).toBe(0);
    for (let slips = 0; slips < 3; slips++) state = attempt(state, "cat-standard", 59);
    expect(typesOf(state.events)).toEqual(["claw-drop", "claw-close", "slipped", "assist-ready"]);
    // At level three the reach is 18 px wider and the grip is certain, so even this far drop
    // catches. The catch then uses the assist up.
    expect(attempt(state, "cat-standard", 78)).toMatchObject({ score: 105, assistLevel: 0 });
  });

  it("adds a growing bonus for catches in a row, and turns duplicates into buttons", () => {
    let state = aiming();
    const awards = Array.from({ length: 6 }, () => {
      state = attempt(state, "whale-starlight");
      return state.lastGrab?.scoreAwarded;
    });
    // Each catch in a row adds 15 more, up to 60, which is why the last two awards are equal.
    expect(awards).toEqual([370, 385, 400, 415, 430, 430]);
    // The first two events, claw-drop and claw-close, are left out.
    expect(typesOf(state.events).slice(2)).toEqual([
      "caught",
      "perfect-grab",
      "duplicate-converted",
      "prize-delivered",
      "match-over",
    ]);
    // The last step holds seven events, yet the number is 37: the count runs on through the round.
    expect(state.events.at(-1)?.sequence).toBe(37);
    expect(buildClawSettlement(state)).toEqual({
      mode: "solo",
      outcomeForLocalPlayer: "win",
      score: {
        score: 2430,
        catches: 6,
        attempts: 6,
        stars: 3,
        goldStar: 1,
        newToys: 1,
        buttons: 120,
        perfectCatches: 6,
      },
    });
  });
});

it.each([
  [6, 900, ["whale-starlight", "cat-standard", "fox-standard", "duck-standard"], 3, "S"],
  [6, 700, ["bear-standard", "cat-standard", "fox-standard", "duck-standard"], 2, "B"],
  [5, 500, ["bear-starlight", "whale-standard", "fox-standard"], 3, "A"],
  [7, 900, ["bear-starlight", "whale-standard", "fox-standard"], 1, "C"],
  [6, 0, [], 0, "C"],
])("grades %d attempts with %d points for %j", (attempts, score, capturedToyIds, stars, grade) => {
  // Score and catches are set by hand, so the grading is tested apart from play. The same three
  // toys give three stars in five attempts but one in seven, even with more points.
  const state = aiming({ attempts });
  const played = {
    ...state,
    score,
    caughtCount: capturedToyIds.length,
    collection: { ...state.collection, capturedToyIds },
  };
  expect(computeClawResult(played)).toMatchObject({ stars, grade });
});

it("gives a timed round as many attempts as fit, and no toy that is still in the claw", () => {
  let state = aiming({ attempts: 1, timeLimitMs: 15_000 });
  for (let drops = 0; drops < 3; drops++) state = attempt(state, "cat-standard", 300);
  // By now 700 + 3 × 4000 + 1100 = 13,800 ms are spent. The last drop gets only 1200, enough to
  // grab the toy but not to deliver it.
  state = attempt(stepClawState(state, 1100), "cat-standard");
  expect(state).toMatchObject({
    phase: "round-over",
    elapsedMs: 15_000,
    toys: [{ state: "held" }],
    roundResult: { attempts: 4, requiredCatches: 2, catches: 0 },
  });
});
