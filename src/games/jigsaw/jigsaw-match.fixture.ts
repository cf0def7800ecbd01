/*
 * Lets tests play the jigsaw in two ways: as a simulation on the relay state, where each input is
 * a function from one relay to the next, and in a browser page through the keyboard and pointer.
 */
import type { GameMatch } from "../kit/game-match.fixture";
import type { KeyPlay, Player } from "../kit/key-play.fixture";
import { newJigsawRound } from "./jigsaw-rules";
import { advanceRelay, beginRelay, handleJigsawPrimary, type JigsawRelay, putBack, steer } from "./relay";

export const jigsawMatch: GameMatch<JigsawRelay, (relay: JigsawRelay) => JigsawRelay> = {
  create: (seed) => beginRelay(newJigsawRound(12, seed)),
  // The input acts first, then 100 ms pass, so 20,000 steps come to 2,000 seconds of play.
  step: (relay, act) => advanceRelay(act(relay), 100, { periodMs: 800, sessionSeed: 5 }),
  outcome: ({ state }) => (state.phase === "complete" ? "win" : null),
  maxSteps: 20_000,
  randomInput(random) {
    // Gives -1, 0 or 1: a random 0.5 becomes 1 and then 0.
    const direction = () => Math.floor(random() * 3) - 1;
    if (random() < 0.5) return handleJigsawPrimary;
    // Half of the inputs are primary actions, about 5% put the piece back and 45% steer. The
    // directions are drawn when the steering is applied, not when it is chosen.
    return random() < 0.1 ? putBack : (relay) => steer(relay, direction(), direction());
  },
};

/** Takes the selected piece and walks it home. */
export async function placeJigsawPiece(player: Player): Promise<void> {
  const { board, page } = player;
  // Read before the piece is taken, because the element that carries the id then leaves the page.
  // The same id names the cell where the piece belongs.
  const id = await board.locator("[data-piece][aria-pressed=true]").getAttribute("data-piece");
  await page.keyboard.press("KeyF");
  await board.locator(`[data-piece="${id}"]`).waitFor({ state: "detached" });
  await board.locator(`[data-cell="${id}"]`).hover();
  await page.keyboard.press("KeyF");
  await board.locator(`[data-cell="${id}"][data-placed-by]`).waitFor();
}

export const jigsawKeys: KeyPlay = {
  game: "jigsaw",
  begin: ({ board }) => board.getByTestId("jigsaw-start").press("Enter"),
  move: placeJigsawPiece,
};
