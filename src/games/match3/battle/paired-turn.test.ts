/*
 * Plays short scripts of moves through the same path as a match and checks the players, events and
 * results that come out. Its `matchWith` lays a case's fields over a fresh state, and `play` books
 * each move with `finalizeMatch3Action` and passes the action to `endMatch3Turn` on one shared
 * draft. Nothing takes effect until both turns of a pair are in, so cases about effects carry
 * enough moves to complete their pairs. The clock cases go through `advanceMatch3Clock` instead,
 * where turns end without a move.
 */
import { describe, expect, it } from "vitest";
import type { PlayerId } from "../../host/session/participants";
import type { NaturalGroup } from "../board/groups";
import type { Match3Color } from "../board/match3-board";
import { buildAttackPacket } from "../board/move-yield";
import { advanceMatch3Clock, createMatch3State } from "../match3-rules";
import { finalizeMatch3Action } from "./actions";
import { draftOf, type Match3Player, type Match3State } from "./match3-state";
import { endMatch3Turn } from "./turns";

/** A move that yields only what is named. `casts` is the color of a group of six. */
interface Move {
  /**
   * Becomes the packet's direct damage; a burst that the energy sets off comes on top of it.
   */
  attack?: number;
  healing?: number;
  shield?: number;
  energy?: number;
  casts?: Match3Color;
}

/**
 * Moves belong to whoever is the current player, so they alternate between p1 and p2. A frozen
 * player's turn is passed inside `endMatch3Turn` and takes no entry in the list: after a freeze,
 * the next move is already the other player's.
 */
function play(state: Match3State, ...moves: Move[]): Match3State {
  const draft = draftOf(state);
  for (const { attack = 0, healing = 0, shield = 0, energy = 0, casts } of moves) {
    const groups = casts ? [{ color: casts, uniqueCount: 6, damage: 0, statusEligible: true } as NaturalGroup] : [];
    // Only the packet is kept, for the status that the group queues. Healing, shield or energy
    // that the group would yield is dropped, so a case sees just the amounts it names.
    const { attackPacket } = buildAttackPacket(groups, 0, draft.currentPlayer);
    const counts = { cleared: 0, score: 0, specialsCreated: 0, specialsActivated: 0 };
    const summary = {
      ...{ attack, healing, shield, energy, critical: false, shuffled: false, cascadeSummaries: [], ...counts },
      attackPacket: { ...attackPacket, finalDirectDamage: attack },
    };
    endMatch3Turn(draft, finalizeMatch3Action(draft, draft.currentPlayer, summary));
  }
  return draft;
}

/**
 * What a case names for each player, used both for the state before and for the one expected
 * after.
 */
type Players = Partial<Record<PlayerId, Partial<Match3Player>>>;

/**
 * The spread is one level deep, so a given `barrier` replaces the whole default one and needs both
 * of its fields.
 */
function matchWith({ p1, p2 }: Players): Match3State {
  const state = createMatch3State();
  return { ...state, players: { p1: { ...state.players.p1, ...p1 }, p2: { ...state.players.p2, ...p2 } } };
}

/**
 * Wrapped in its own key so that a case can spread it among a player's other fields.
 */
const barrier = (amount: number, remainingActions: number) => ({ barrier: { amount, remainingActions } });

// In the burst case 50 stored energy and 160 new make 210: two bursts with 24 attack and 16
// shield, and 10 energy left, so p2 falls from 140 to 116. In the poison case the status lands at
// the end of the first pair and ticks in the next three, 3 times 4 hp, which leaves 128; the fifth
// pair shows that it has stopped.
describe("a pair of turns", () => {
  // biome-ignore format: one case to a line
  it.each<[string, Players, Move[], Players]>([
    ["waits for its second turn", {}, [{ attack: 9 }], { p2: { hp: 140 } }],
    ["raises shields before attacks land", {}, [{ attack: 9 }, { shield: 4 }], { p2: { hp: 135, shield: 0 } }],
    ["counts only the hp that were there", { p2: { hp: 5, shield: 10 } }, [{ attack: 50 }, { attack: 8 }], { p1: { hp: 132, damageDealt: 5 }, p2: { hp: 0 } }],
    ["caps healing and shield", { p1: { hp: 138, shield: 58 } }, [{ healing: 10, shield: 9 }, {}], { p1: { hp: 140, shield: 60 } }],
    ["bursts for every full energy", { p1: { energy: 50 } }, [{ energy: 160 }, {}], { p1: { energy: 10, shield: 16, powersTriggered: 2 }, p2: { hp: 116 } }],
    ["drains the barrier first", { p2: { shield: 30, ...barrier(20, 2) } }, [{ attack: 15 }, {}], { p2: { shield: 15, ...barrier(5, 1) } }],
    ["keeps a new barrier for one more pair", {}, [{ casts: "pearl" }, {}, {}, { attack: 8 }], { p1: { shield: 10, ...barrier(10, 1) } }],
    ["takes only the barrier from the shield when it expires", { p1: { shield: 15, ...barrier(5, 1) } }, [{}], { p1: { shield: 10, ...barrier(0, 0) } }],
    ["lets a wound block one action's healing and regeneration", { p1: { hp: 50, wounded: 1, regenerating: 2 } }, [{ healing: 12 }, {}, { healing: 6 }, {}], { p1: { hp: 60, wounded: 0, regenerating: 0 } }],
    ["ticks poison three times, past the shield", { p2: { shield: 9 } }, [{ casts: "berry" }, {}, {}, {}, {}, {}, {}, {}, {}, {}], { p2: { hp: 128, shield: 9, poisoned: 0 } }],
    ["never poisons to death", { p1: { hp: 3, poisoned: 3 } }, [{}, {}, {}, {}], { p1: { hp: 1 } }],
    ["regenerates after the attacks", { p1: { hp: 5, regenerating: 1 } }, [{}, { attack: 40 }], { p1: { hp: 4 } }],
    ["cleanses one status only", { p1: { poisoned: 3 } }, [{ casts: "leaf" }, {}], { p1: { poisoned: 0, cleanseGuardTurns: 2 } }],
    ["spends a new guard on the same pair's status", {}, [{ casts: "sun" }, { casts: "leaf" }], { p2: { wounded: 0, cleanseGuardTurns: 0 } }],
    ["drops an unused guard after two actions", {}, [{ casts: "leaf" }, {}, {}, {}, {}, {}], { p1: { cleanseGuardTurns: 0 } }],
    ["skips a frozen player, who then resists", {}, [{ casts: "aqua" }, {}, { casts: "aqua" }], { p2: { frozen: 0, frozenSkips: 1, freezeResistance: 2 } }],
    ["skips both when both are frozen", {}, [{ casts: "aqua" }, { casts: "aqua" }], { p1: { frozenSkips: 1 }, p2: { frozenSkips: 1 } }],
  ])("%s", (_, before, moves, after) => {
    // Fields that a case does not name are not compared.
    expect(play(matchWith(before), ...moves).players).toMatchObject(after);
  });

  it("tells what happened in order, each event with its turn", () => {
    // The barrier needs two actions left. With one, p2's own turn would expire it before the
    // attack of 10 could drain its 6 and break it.
    const state = matchWith({ p2: { hp: 100, shield: 6, ...barrier(6, 2) } });
    const { events } = play(state, { attack: 10, casts: "sun" }, { healing: 6 });
    expect(events.map(({ turn, player, type }) => `${turn} ${player} ${type}`)).toEqual([
      ...["1 p1 status-queued", "1 p1 turn-ended", "2 p2 turn-start", "2 p2 healing-resolved", "2 p2 healed"],
      ...["2 p2 shield-absorbed", "2 p1 attack", "2 p2 shield-broken", "2 p1 status-applied"],
      ...["2 p2 turn-ended", "3 p1 turn-start"],
    ]);
  });
});

describe("the end of a match", () => {
  // The first case leaves p1 at 0 hp and p2 at 1. In the other two both fall to 0, so the score
  // decides, or nobody wins when every tie-break is equal.
  it.each<[Players, PlayerId | null]>([
    [{ p1: { hp: 1 }, p2: { hp: 41 } }, "p2"],
    [{ p1: { hp: 9, score: 10 }, p2: { hp: 9 } }, "p1"],
    [{ p1: { hp: 9 }, p2: { hp: 9 } }, null],
  ])("by knockout from %j goes to %s", (before, winner) => {
    expect(play(matchWith(before), { attack: 40 }, { attack: 40 }).result).toEqual({ winner, reason: "knockout" });
  });

  it("comes after an even number of turns", () => {
    // The third turn reaches the limit but opens a pair, so the result stays null until the
    // fourth. The one point of shield then decides for p1, as the hp are equal.
    const state = play(createMatch3State({ maxTurns: 3 }), { shield: 1 }, {}, {});
    expect([state.result, play(state, {}).result]).toEqual([null, { winner: "p1", reason: "turn-limit" }]);
  });

  it("lets one long wait time out several turns", () => {
    // The expected figures fit turns of 15 seconds: two run out after 30, and the third has used
    // 10 of its own.
    expect(advanceMatch3Clock(createMatch3State(), 40_000)).toMatchObject({
      turnsPlayed: 2,
      turnTimeRemainingMs: 5000,
      players: { p1: { timeouts: 1 }, p2: { timeouts: 1 } },
    });
  });

  it("gives a pair's second turn its full time when the match clock has run out", () => {
    // The first turn times out at 15 seconds and the second has used 14 by then, although the
    // match clock stopped at 16. The match ends only once that second turn is played.
    const overtime = advanceMatch3Clock(createMatch3State({ totalTimeMs: 16_000 }), 29_000);
    expect(overtime).toMatchObject({ status: "playing", totalTimeRemainingMs: 0, turnTimeRemainingMs: 1000 });
    expect(play(overtime, {}).result).toEqual({ winner: null, reason: "time-limit" });
  });
});
