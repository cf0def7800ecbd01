/*
 * Plays short matches through DuelMatch with the real rules and checks what the player's input
 * turns into. Each test builds a match already in play, submits input or a bark, and then runs
 * frames, since input is only queued until the next frame. The opponent is locked, so results
 * depend on the player's side alone.
 */
import { expect, test } from "vitest";
import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { DuelRival } from "./bark-duel-ai";
import { DuelMatch } from "./duel-match";
import { playerName, wordsOf } from "./notices";
import { type BarkDuelPlayer, type BarkDuelState, createBarkDuelState } from "./rules/duel-state";

/**
 * The phase is forced to "playing" because submit ignores input in any other phase. The constant
 * 0.5 in place of a random number makes the rival behave the same in each run.
 */
function matchOf(state: BarkDuelState): DuelMatch {
  return new DuelMatch({
    state: { ...state, phase: "playing" },
    playerName: playerName("p1"),
    rival: new DuelRival(getAiDifficultyProfile("homo-sapiens"), () => 0.5),
    status: "",
  });
}

/** Against an opponent that can't do anything. */
function practice(p1: Partial<BarkDuelPlayer> = {}, p2: Partial<BarkDuelPlayer> = {}): DuelMatch {
  const state = createBarkDuelState();
  Object.assign(state.players.p1, p1);
  // applyDuelAction refuses everything while attackLockedMs is above zero, steps and guards
  // included. The lock of 99 s outlasts the longest test, and p2 comes last so that a test can
  // override it.
  Object.assign(state.players.p2, { attackLockedMs: 99_000 }, p2);
  return matchOf(state);
}

/**
 * Whole frames only: 700 ms at 20 ms makes 35 frames, and a remainder shorter than a frame is
 * dropped. Keep frameMs at 80 or less, as runFrame cuts longer frames and the match would fall
 * behind durationMs.
 */
function run(match: DuelMatch, durationMs: number, frameMs = 20, isMute = false): void {
  for (let leftMs = durationMs; leftMs >= frameMs; leftMs -= frameMs) match.runFrame(frameMs, isMute);
}

// The window is 1250 ms. At 500 ms apart the third bark comes 1000 ms after the first and
// completes the combo; at 700 ms it comes after 1400 ms, when the first is forgotten. Attacks by
// hand are never counted. Both gaps exceed the attack's cooldown of 300 ms, so no attack is
// refused.
test.each([
  ["voice", 500, true],
  ["voice", 700, false],
  ["hand", 500, false],
] as const)("three attacks by %s, %i ms apart, make a combo: %s", (source, apartMs, isCombo) => {
  const match = practice();
  for (const _ of [1, 2, 3]) {
    match.submit("attack", source);
    run(match, apartMs);
  }
  expect([match.learned.has("combo"), match.state.players.p1.lastAction]).toEqual([
    isCombo,
    isCombo ? "combo" : "attack",
  ]);
});

// 700 ms is longer than the 650 ms that count as a name. With words recognized the shout only
// changes the status, so nothing is queued and lastAction stays null.
test.each([
  [false, true, "jump"],
  [true, true, null],
  [true, false, "skill"],
])("a long shout with the skill ready: %s, and words recognized: %s, is %s", (skillReady, recognizesWords, action) => {
  const match = practice({ skillReady });
  match.hearBark({ durationMs: 700, pitches: [] }, recognizesWords);
  run(match, 20);
  expect(match.state.players.p1.lastAction).toBe(action);
});

// A basic shot travels 650 ms, so 700 ms are enough for it to land, and the guard of 5000 ms is
// still up by then. With a progress of 3 this hit fills the meter, and the news of the skill takes
// precedence over the damage.
test.each([
  [{}, {}, false, "Hit! -8"],
  [{}, { defendMs: 5000 }, false, "Blocked! Only 3 damage"],
  [{ skillProgress: 3 }, {}, false, "You can shout: Royal Rump Rush"],
  [{ skillProgress: 3 }, {}, true, "Press Q: Royal Rump Rush"],
])("the callout after a shot of %j at %j, without a microphone: %s", (p1, p2, isMute, words) => {
  const match = practice(p1, p2);
  match.submit("attack", "hand");
  run(match, 700, 20, isMute);
  expect(wordsOf(match.callout, "en")).toBe(words);
});

// 8 health is exactly the damage of one basic attack. Submitting alone settles nothing; the shot
// has to be fired and land in the frames that follow.
test("a match is settled with what the players have left", () => {
  const match = practice({}, { hp: 8 });
  match.submit("attack", "hand");
  expect(match.settlement).toBeNull();
  run(match, 2000);
  expect(match.settlement).toEqual({
    mode: "solo",
    outcomeForLocalPlayer: "win",
    score: { playerHp: 100, opponentHp: 0 },
  });
});
