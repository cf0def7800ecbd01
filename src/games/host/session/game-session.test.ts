/*
 * Pins down how a game session is made, tidied and moved between solo and friend play. The clock
 * and the random source are fixed, so a seed or an id can differ only through what a test passes
 * in. Unusable input is expected to yield a usable value and not an error.
 */
import { expect, it } from "vitest";
import { changeSessionMode, createGameSession, type GameSessionOptions } from "./game-session";
import { normalizeGameCharacter } from "./participants";

const create = (options: Partial<GameSessionOptions> = {}) =>
  createGameSession("bark-duel", { now: 1_800_000_000_000, random: () => 0.75, ...options });

it("starts solo against the standard AI, under an id that the main process accepts", () => {
  // Two blanks trim to nothing, so the id is built from the game, the time and the seed.
  const session = create({
    sessionId: "  ",
    mode: "Hub-Friend",
    aiDifficulty: "godlike",
    primaryCharacter: { imageSrc: "data:," },
  });
  expect(session).toMatchObject({
    sessionId: expect.stringMatching(/^bark-duel-[a-z0-9]+-[a-z0-9]+$/),
    mode: "solo",
    aiDifficulty: "homo-sapiens",
    participants: [
      { controller: "local", character: { displayName: "P1", source: "active-pet" } },
      { controller: "ai", character: { characterId: "guest-hobnest", source: "fallback" } },
    ],
  });
  expect(create({ random: () => 0.5 }).seed).not.toBe(session.seed);
});

it.each([
  [0, 1],
  [-1, 4294967295],
  [4294967296, 1],
  [3.9, 3],
  [Number.NaN, 1],
])("makes of the seed %f %i", (seed, used) => {
  expect(create({ seed }).seed).toBe(used);
});

it("rebinds a copy to a friend and back", () => {
  const solo = create({ aiDifficulty: "worker-intelligence" });
  const withFriend = changeSessionMode(solo, "remote-coop");
  expect(withFriend).toMatchObject({
    mode: "hub-friend",
    participants: [{ controller: "local" }, { controller: "remote" }],
  });
  // `toEqual` compares by value: the characters may be copies, but the id, the seed and the
  // difficulty must have survived both changes.
  expect(changeSessionMode(withFriend, "solo")).toEqual(solo);
});

it("tidies a character", () => {
  // Trimming has to come before the cut: the other way round, the leading blank would use up one
  // of the 80 places and leave 79.
  const given = { displayName: ` ${"x".repeat(81)}`, imageSrc: "", accentColor: "#ABCDEF", revision: 2.5 };
  expect(normalizeGameCharacter("p1", given)).toMatchObject({
    displayName: "x".repeat(80),
    imageSrc: null,
    accentColor: "#abcdef",
    revision: 0,
  });
  expect(normalizeGameCharacter("p2", { accentColor: "#abc" }).accentColor).toBe("#62e7ff");
});
