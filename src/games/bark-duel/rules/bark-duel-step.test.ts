/*
 * Plays short scripted duels through `stepBarkDuel` and compares chosen parts of the outcome. The
 * helper `duel` starts two fighters past the countdown, advances them in 10 ms steps and collects
 * the events of the whole script. Three tables feed it: one for common rules and passive traits,
 * one for the skill meter, one for the skills. The last test calls `stepBarkDuel` directly,
 * because it needs the countdown, odd step lengths and the record that was passed in.
 */
import { expect, test } from "vitest";
import { stepBarkDuel } from "./bark-duel-step";
import type { BarkDuelCharacterId } from "./characters";
import { type BarkDuelPlayer, type BarkDuelState, createBarkDuelState, type DuelAction } from "./duel-state";

/**
 * A bare id takes the fighter as it is created, in lane 1 with full hp; the pair form overwrites
 * single fields of it.
 */
type Seat = BarkDuelCharacterId | [BarkDuelCharacterId, Partial<BarkDuelPlayer>];

/** Plays a script of words: an action of p1, one of p2 after "2:", or milliseconds to wait. */
function duel(first: Seat, second: Seat, script: string) {
  const [p1, p2] = [first, second].map((seat) => (typeof seat === "string" ? ([seat, {}] as const) : seat));
  // Skips the countdown, which would otherwise swallow the first 3000 ms of a script together with
  // its actions.
  let state: BarkDuelState = { ...createBarkDuelState(p1![0], p2![0]), phase: "playing" };
  Object.assign(state.players.p1, p1![1]);
  Object.assign(state.players.p2, p2![1]);
  const events: string[] = [];
  for (const word of script.split(" ")) {
    // `Number` gives NaN for a word that is no number, and NaN is falsy, so "700" becomes a wait
    // without actions, "2:jump" a jump of p2 and "attack" an attack of p1.
    const actions = Number(word)
      ? {}
      : word.startsWith("2:")
        ? { p2: [word.slice(2) as DuelAction] }
        : { p1: [word as DuelAction] };
    // An action word lasts one step of 10 ms, so its action is handed in once; "700" makes 70
    // steps. Time therefore passes during actions too: "attack 100 attack" puts 110 ms between the
    // two attacks.
    for (let passedMs = 0; passedMs < (Number(word) || 10); passedMs += 10) {
      state = stepBarkDuel(state, 10, actions);
      // Each step starts a new event list, so the types have to be gathered here before the next
      // step drops them.
      events.push(...state.events.map(({ type }) => type));
    }
  }
  // Lifts p1 and p2 to the top level for shorter expectations, and puts the events of the whole
  // script in place of those of the last step.
  return { ...state, ...state.players, events };
}

const ready = (id: BarkDuelCharacterId, more: Partial<BarkDuelPlayer> = {}): Seat => [
  id,
  { skillReady: true, ...more },
];
/**
 * Accepts further events and a different order. A plain array in an expectation has to match in
 * length and order.
 */
const including = (...types: string[]) => expect.arrayContaining(types);

type Case = [string, Seat, Seat, string, object];

// Hp values follow from a basic shot of 8. The orange cat takes 8 × 0.8 = 6.4, which costs it 6
// and leaves 94. The ragdoll takes 8, then half of 8 inside its soft window: 100 - 8 - 4 = 88. The
// calico's 1000 ms of standing still complete its pose, and the slowed shot needs 780 ms, so it is
// still in flight after 700. At the bell, 61000 runs past the 60000 ms of a match, which shows
// that "finished" is emitted once.
test.each<Case>([
  ["a shot hits its lane", "corgi", "teddy", "attack 700", { p2: { hp: 92 } }],
  ["and no other", "corgi", "teddy", "attack 2:move-left 700", { p2: { hp: 100 }, events: including("miss") }],
  [
    "a guarded combo deals 4",
    "corgi",
    "teddy",
    "combo 2:defend 500",
    { p2: { hp: 96 }, events: ["combo-fired", "defended", "hit"] },
  ],
  ["a jump clears a shot", "corgi", "teddy", "attack 100 2:jump 700", { p2: { hp: 100 } }],
  ["but not on short legs", "corgi", "munchkin", "attack 100 2:jump 700", { p2: { hp: 92 } }],
  ["a cooldown swallows an attack", "corgi", "teddy", "attack 100 attack 1000", { p2: { hp: 92 } }],
  [
    "the edge is bonked",
    ["corgi", { lane: 0 }],
    "teddy",
    "move-left",
    { p1: { lane: 0, moveCooldownMs: 230 }, events: ["bonk"] },
  ],
  [
    "who comes into the corgi's lane gets a fast shot",
    "corgi",
    ["teddy", { lane: 0 }],
    "2:move-right attack 490",
    { p2: { hp: 92 } },
  ],
  [
    "the teddy recovers sooner from something new",
    "teddy",
    "corgi",
    "attack move-left",
    { p1: { moveCooldownMs: 161.5 } },
  ],
  [
    "the orange cat is hit from beside, less hard",
    ["corgi", { lane: 0 }],
    "orange-cat",
    "attack 700",
    { p2: { hp: 94, skillProgress: 1 } },
  ],
  [
    "a posing calico slows one shot",
    "corgi",
    "calico",
    "1000 attack 700",
    { p2: { hp: 100, poseReady: false }, projectiles: [{ travelMs: 780 }] },
  ],
  [
    "the ragdoll goes soft after a hit",
    "corgi",
    "ragdoll",
    "attack 300 attack 700",
    { p2: { hp: 88, skillProgress: 2 } },
  ],
  ["a knockout ends the match", "corgi", ["teddy", { hp: 8 }], "attack 700", { phase: "finished", winnerId: "p1" }],

  [
    "an even score at the bell is a draw",
    "corgi",
    "teddy",
    "61000",
    { remainingMs: 0, winnerId: "draw", events: ["finished"] },
  ],
])("%s", (_, first, second, script, expected) => {
  expect(duel(first, second, script)).toMatchObject(expected);
});

// The scripts mix deeds that count with some that don't. The maltese goes from lane 1 to 0, bumps
// into the edge, then returns to 1: two changes of lane, so 2. The calico hits twice in lane 1 and
// once in lane 0, which makes 2 lanes. The maine coon earns 1, loses it by moving, and earns 1
// again.
test.each<[BarkDuelCharacterId, string, number]>([
  ["corgi", "attack 700 combo 700", 1],
  ["border-collie", "attack 700 2:move-left move-left attack 700", 1],
  ["teddy", "attack 700 combo 700", 1],
  ["shiba", "2:attack move-left 700 2:attack 700", 1],
  ["maltese", "move-left 300 move-left 300 move-right", 2],
  ["maine-coon", "attack 700 move-left 300 move-right attack 700", 1],
  ["munchkin", "move-left 300 move-right 300 move-right", 1],
  ["orange-cat", "2:attack 700 2:move-left 2:attack 700", 1],
  ["calico", "attack 700 attack 700 move-left 2:move-left attack 700", 2],
  ["ragdoll", "2:attack 700 2:combo 700", 2],
])("only its own deeds fill the meter of the %s", (id, script, progress) => {
  expect(duel(id, "teddy", script).p1.skillProgress).toBe(progress);
});

// Several waits end on the very step in which a timer runs out, so that a lock set there is seen
// in full. The maine coon's swat locks p2 for 250 ms, but p2 ticks after p1 in the same step,
// which leaves 240. The ragdoll lets 2 of 8 damage through and stores the other 6, hence 98
// against 94. The teddy's three rings of 4 take 12.
test.each<Case>([
  [
    "the corgi charges and pushes",
    ready("corgi", { lane: 0 }),
    "teddy",
    "skill 560",
    { p1: { lane: 1 }, p2: { hp: 88, lane: 2 } },
  ],
  [
    "and is locked by a miss",
    ready("corgi"),
    "orange-cat",
    "skill 2:move-left 540",
    { p1: { attackLockedMs: 400 }, p2: { hp: 100 } },
  ],
  [
    "the shiba refuses a push, not its damage",
    ready("corgi", { lane: 0 }),
    "shiba",
    "skill 560",
    { p2: { hp: 88, lane: 1 }, events: including("control-blocked") },
  ],
  [
    "the collie follows without a pause",
    ready("border-collie", { lane: 0 }),
    "teddy",
    "skill move-right move-right",
    { p1: { lane: 2, skillCharges: 1 } },
  ],
  ["the teddy throws three rings", ready("teddy"), "corgi", "skill 2000", { p2: { hp: 88 } }],
  [
    "the shiba side-steps and screams back",
    ready("shiba"),
    "corgi",
    "skill 2:attack 1200",
    { p1: { hp: 100, lane: 0, attackLockedMs: 0 }, p2: { hp: 90 } },
  ],
  ["and is locked when nobody attacks", ready("shiba"), "corgi", "skill 1200", { p1: { attackLockedMs: 450 } }],
  [
    "the maltese slides away and hits harder",
    ready("maltese"),
    "corgi",
    "skill 460 2:move-left attack 700",
    { p1: { lane: 0 }, p2: { hp: 88 } },
  ],
  [
    "the maine coon swats",
    ready("maine-coon", { lane: 2 }),
    "corgi",
    "skill 750",
    { p1: { lane: 2 }, p2: { hp: 86, attackLockedMs: 240 } },
  ],
  [
    "the munchkin dances twice and hits harder",
    ready("munchkin"),
    "corgi",
    "skill move-left 50 move-right attack 700",
    { p2: { hp: 88 } },
  ],
  [
    "the orange cat rolls over",
    ready("orange-cat"),
    ["corgi", { lane: 2 }],
    "skill 550",
    { p1: { lane: 2, attackLockedMs: 350 }, p2: { hp: 86, lane: 2 } },
  ],
  [
    "the calico dazzles",
    ready("calico"),
    "corgi",
    "skill 600 2:attack",
    { p2: { hp: 100 }, projectiles: [], events: including("skill-hit") },
  ],
  [
    "the ragdoll throws back what it soaked up",
    ready("ragdoll"),
    "corgi",
    "skill 2:attack 1600",
    { p1: { hp: 98 }, p2: { hp: 94 } },
  ],
])("%s", (_, first, second, script, expected) => {
  expect(duel(first, second, script)).toMatchObject(expected);
});

test("the countdown drops actions, and a step changes nothing that it is given", () => {
  // The step of 50 ms is longer than the 10 ms left. The surplus of 40 is dropped, so play begins
  // with `elapsedMs` at 0.
  const counting = { ...createBarkDuelState(), countdownMs: 10 };
  const begun = stepBarkDuel(counting, 50, { p1: ["attack"] });
  expect(begun).toMatchObject({ phase: "playing", elapsedMs: 0, projectiles: [] });
  const fired = stepBarkDuel(begun, 10, { p1: ["attack"] });
  // A deep copy, since a shallow one would share players and shots with `fired` and hide a change
  // made to them.
  const before = structuredClone(fired);
  // The 5000 ms are cut to 1000, added to the 10 already played.
  expect(stepBarkDuel(fired, 5000).elapsedMs).toBe(1010);
  // A length that is not finite counts as 0: nothing moves on, but the old events are still
  // cleared.
  expect(stepBarkDuel(fired, Number.NaN)).toEqual({ ...fired, events: [] });
  expect(fired).toEqual(before);
});
