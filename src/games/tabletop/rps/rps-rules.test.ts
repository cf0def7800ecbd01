import { expect, it } from "vitest";
import { countTurns } from "../../../../tools/count-turns";
import { AI_DIFFICULTY_IDS, getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import { matchSeed } from "../../kit/match-seed";
import { drawRandom } from "../../kit/seeded-random";
import { playOut } from "../tabletop-match.fixture";
import { NORMAL_PACE } from "../tabletop-rules";
import { type PastThrow, predictPetThrow } from "./rps-ai";
import { RPS_RULES, type RpsState } from "./rps-rules";
import { RPS_THROWS, THROW_BEATS, THROW_COUNTER, type Throw } from "./throws";

const start = (seed = 7, difficulty = "homo-sapiens") => RPS_RULES.create(seed, getAiDifficultyProfile(difficulty));
const throwRound = (state: RpsState, sign: Throw) => playOut(RPS_RULES, state, sign);
const petsNext = ({ rngState, history, profile }: RpsState) => predictPetThrow(rngState, history, profile).value;

const BY_TURNS: Throw[] = ["rock", "scissors", "scissors"];

it.each<[string, (history: readonly PastThrow[], random: () => number) => Throw]>([
  ["always throws the same", () => "rock"],
  ["throws at random", (_, random) => RPS_THROWS[Math.floor(3 * random())]!],
  [
    "never repeats a sign",
    (history, random) => {
      const others = RPS_THROWS.filter((sign) => sign !== history.at(-1)?.player);
      return others[Math.floor(others.length * random())]!;
    },
  ],
  ["throws 1 and 2 in turn", ({ length }) => RPS_THROWS[length % 2]!],
  ["throws 1, 2, 2 over and over", ({ length }) => BY_TURNS[length % 3]!],
])("no harder level is easier for somebody who %s", (_, choose) => {
  const rates = AI_DIFFICULTY_IDS.map((difficulty) => {
    const hands = { rngState: 5 };
    const wins = Array.from({ length: 1000 }, (__, match) => {
      let state = start(matchSeed(3, match), difficulty);
      for (const turn = countTurns(1000, "the winner"); !state.winner; turn())
        state = throwRound(
          state,
          choose(state.history, () => drawRandom(hands)),
        );
      return state.winner === "player";
    });
    return wins.filter(Boolean).length / wins.length;
  });
  for (const [level, rate] of rates.slice(1).entries()) expect(rate).toBeLessThan(rates[level]! + 0.05);
});

it("never lets the pet see the throw that is being made", () => {
  const state = throwRound(throwRound(start(7, "artificial-intelligence"), "rock"), "paper");
  const open = { ...state, phase: "choosing" as const, winner: null };
  const answers = RPS_THROWS.map((sign) => RPS_RULES.play(open, sign, NORMAL_PACE).state.throws?.pet);
  expect(answers).toEqual(Array(3).fill(petsNext(open)));
});

it.each([
  [NORMAL_PACE, 680, 420],
  [{ reducedMotion: true, timelineScale: 1 }, 45, 55],
  [{ reducedMotion: false, timelineScale: 3 }, 2040, 1260],
])("at the pace %j winds up for %i ms, reveals for %i ms and takes no move meanwhile", (pace, windupMs, revealMs) => {
  let { state } = RPS_RULES.play(start(), THROW_COUNTER[petsNext(start())], pace);
  const seen = [windupMs - 1, 1, revealMs - 1, 1].map((ms) => {
    expect(RPS_RULES.play(state, "rock", pace).state).toBe(state);
    const step = RPS_RULES.elapse(state, ms, pace);
    state = step.state;
    return [state.phase, ...step.cues].join();
  });
  expect(seen).toEqual(["windup", "reveal,rps-reveal", "reveal", "resolved,round-win"]);
});

it("counts no draw, and ends at the second star", () => {
  let state = start();
  for (const answer of [null, THROW_BEATS, THROW_COUNTER, null, THROW_COUNTER]) {
    expect(RPS_RULES.settlement(state)).toBeNull();
    state = throwRound(state, answer?.[petsNext(state)] ?? petsNext(state));
  }
  expect(state.round).toBe(5);
  expect(RPS_RULES.settlement(state)).toEqual({
    mode: "solo",
    outcomeForLocalPlayer: "win",
    score: { player: 2, pet: 1 },
  });
  expect(throwRound(state, "rock")).toBe(state);
});
