/*
 * A whole match-3 duel is played in the window while the same duel is calculated beside it with
 * the game's own rules. Both start from one seed, and in each round the plan supplies the user's
 * swap and the pet's answers, which are then carried out on the real board. The two must stay in
 * step, as a planned swap fits only the board it was planned for. Afterwards the trophy is
 * checked, and a new board that has left the fixed seed behind.
 */
import { expect, test } from "vitest";
import { getAiDifficultyProfile } from "../src/games/host/session/ai-difficulty";
import { Player } from "../src/games/kit/key-play.fixture";
import { match3Canvas, planRound, usersTurn, WAYS_TO_SWAP } from "../src/games/match3/match3-probes.fixture";
import { createMatch3State } from "../src/games/match3/match3-rules";
import { countTurns } from "../tools/count-turns";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { openGame, openTrophies, setFrameTime } from "./game-probes";

/** The best swaps win on this board in four moves, with a freeze, a wound, a bomb and a row piece on the way. */
const SEED = 389;

test("the match-3 duel is won by keys, clicks and a drag, for one trophy", async () => {
  const difficulty = "artificial-idiot";
  const desktop = await openDesktop({ files: RETURNING_USER, hasWebGL: false });
  const inPage = (code: string) => desktop.window("pet").locator("html").evaluate(code);
  // Set before the game is opened; the playtest functions called below belong to this mode.
  await inPage("window.__MATCH3_PLAYTEST__ = true");
  const player = new Player(desktop.page, await openGame(desktop, "match3", { difficulty }));
  const { board } = player;
  await match3Canvas(player, '[data-match3-art-state="ready"]').waitFor();
  // Slow enough to meet the pet while it thinks.
  const playOn = () => setFrameTime(desktop, 30);
  await playOn();
  // The calculated state below starts from the same seed, or its swaps would not fit this board.
  await inPage(`__restartMatch3PlaytestSeed(${SEED})`);

  const ways = Object.values(WAYS_TO_SWAP);
  const chipsSeen: (string | null)[] = [];
  let state = createMatch3State({ seed: SEED });
  // Ends a duel that never comes to a result, rather than looping on.
  const turn = countTurns(50, "the end of the duel");
  for (let round = 0; !state.result; turn(), round++) {
    await usersTurn(player, state.turnsPlayed);
    // The user has 15 seconds of the match for a swap. However slow the machine, they are enough.
    await setFrameTime(desktop, 5);
    // Read at the start of the user's turn, before the swap can change it. The list grows over the
    // rounds, so the order of the effects is checked as well.
    for (const chip of await board.locator("[data-status]").all())
      chipsSeen.push(await chip.getAttribute("data-status"));
    const { swap, answers, after } = planRound(state, getAiDifficultyProfile(difficulty).skill);
    // The ways take turns: with three of them, round 3 uses the first again.
    await ways[round % ways.length]!(player, swap);
    await playOn();
    for (const { from, to } of answers) {
      // The pet's move is handed over while it thinks. The call has to return true, so a refused
      // move fails here and not as a puzzling difference later.
      await match3Canvas(player, '[data-match3-phase="pet-thinking"]').waitFor();
      expect(await inPage(`__setMatch3PlaytestAiMove([${from.x}, ${from.y}], [${to.x}, ${to.y}])`)).toBe(true);
    }
    // The loop ends by the calculated result, so the message awaited after it shows that the page
    // came to the same end.
    state = after;
  }
  await board.getByText("You win the duel!").waitFor();
  expect(chipsSeen).toEqual(["freeze", "wound"]);
  expect(await match3Canvas(player).getAttribute("data-match3-event-history")).toContain("special-activated");
  expect(await board.getByTestId("match3-player-p2").getAttribute("data-hp")).toBe("0");

  // Reading the text of a list item fails if there are several, so this also proves that there is
  // just one trophy.
  expect(await (await openTrophies(desktop)).getByRole("listitem").innerText()).toMatch(/Match-3 Duel\s*× 1/);
  await desktop.closeWindow("pets");

  await board.getByTestId("match3-new-board-button").click();
  // The count of turns has to be back at 0 before the new board is looked at.
  await usersTurn(player, 0);
  expect(await match3Canvas(player).getAttribute("data-match3-seed")).not.toBe(String(SEED));
  expect(await board.getByTestId("match3-player-p2").getAttribute("data-hp")).toBe("140");
});
