import type { GameMatch } from "../kit/game-match.fixture";
import { advanceRelay, beginRelay, handleJigsawPrimary, type JigsawRelay, putBack, steer } from "./relay";
import { newJigsawRound } from "./rules";

export const jigsawMatch: GameMatch<JigsawRelay, (relay: JigsawRelay) => JigsawRelay> = {
  create: (seed) => beginRelay(newJigsawRound(12, seed)),
  step: (relay, act) => advanceRelay(act(relay), 100, { periodMs: 800, sessionSeed: 5 }),
  outcome: ({ state }) => (state.phase === "complete" ? "win" : null),
  maxSteps: 20_000,
  randomInput(random) {
    const direction = () => Math.floor(random() * 3) - 1;
    if (random() < 0.5) return handleJigsawPrimary;
    return random() < 0.1 ? putBack : (relay) => steer(relay, direction(), direction());
  },
};
